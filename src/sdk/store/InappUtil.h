#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/Json.h"

struct InappRcvItemsObject {
  std::vector<int> listValue;
};

// What comes with a product besides the gifts of its pack.
struct InappRcvObject {
  int vipPoint = 0;
  int removeads = 0;         // bits, as AdsHelper keeps them
  std::string money, items;  // "gold:500,gem:20"
  std::string equipments;    // "tank_3:1#2#3"

  std::map<std::string, int> getMoneys() const;
  std::map<std::string, int> getItems() const;
  std::map<std::string, InappRcvItemsObject> getEquipments() const;
  int getMoney(const std::string& key) const { return getMoneys()[key]; }
  int getItem(const std::string& key) const { return getItems()[key]; }
  std::optional<InappRcvItemsObject> getEquipment(const std::string& key) const;
  int countAllItemRcv() const;
};

// One product of the catalogue.
struct PkgObject {
  enum class Kind { Consumable, NonConsumable, Subscription };

  std::string id;   // what the game calls it
  std::string sku;  // what the store calls it
  Kind typeInapp = Kind::Consumable;
  int periodSub = 0;  // days with a reward
  std::string price;
  int vip = 0;
  int memPrice = 0;  // 1: a price that is remembered under the SKU is shown in place of the catalogue's
  InappRcvObject rcv;

  // A consumable with a period is a daily pack. Days are day numbers.
  int countRcvDaily = 0;
  int dayPurchased = 0;  // 0: it isn't running
  int dayRcvFakeSub = 0;

  void loadDays();
  void saveDays() const;
};

// The products of one country.
struct InappCountryOb {
  std::string countryCode;
  std::map<std::string, std::shared_ptr<PkgObject>> listWithId, listWithSku;
};

// Reads the catalogue of products. Anything that is missing, of the wrong kind or listed twice throws.
struct InappUtil {
  static void parserDataSkus(const std::string& data, std::map<std::string, InappCountryOb>& listCountry);
  static void getReceiver(const engine::Json& data, PkgObject& ob);
};
