/*
 * Turns the JSON catalogue into PkgObjects and reads the short texts in which a product lists its
 * gifts. parserDataSkus goes country by country through readCountry and readProduct, which ends in
 * getReceiver. Money, items and equipments stay texts in InappRcvObject and are split by pairsOf
 * at each request. So a bad number in a JSON field throws and stops the parsing, while one inside
 * those texts is only logged, and only when somebody asks. loadDays and saveDays keep a pack's
 * days in PrefsBase under keys built from its id.
 */
#include "sdk/store/InappUtil.h"

#include <nlohmann/json.hpp>

#include "engine/Numbers.h"
#include "engine/Text.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"

using engine::Json;

namespace {

int toNumber(const std::string& text) {
  if (const auto number = engine::readWhole(text)) return *number;
  throw engine::JsonError("\"" + text + "\" is no number");
}

InappRcvItemsObject toNumbers(const std::string& text) {
  InappRcvItemsObject numbers;
  // "1#2#3" gives 1, 2 and 3. One bad piece throws, so pairsOf drops the whole entry rather than
  // keep half a list.
  for (const std::string& piece : engine::fieldsOf(text, '#')) numbers.listValue.push_back(toNumber(piece));
  return numbers;
}

// A value that can't be read ends the list; the pairs before it count.
template <class Value>
std::map<std::string, Value> pairsOf(const std::string& text, Value (*read)(const std::string&)) {
  std::map<std::string, Value> pairs;
  try {
    for (const std::string& pair : engine::fieldsOf(text, ',')) {
      // A piece that isn't exactly a key and a value is skipped, and the loop goes on. emplace
      // keeps the first of two equal keys, so "gold:500,gold:20" gives 500.
      if (const auto pieces = engine::fieldsOf(pair, ':'); pieces.size() == 2)
        pairs.emplace(pieces[0], read(pieces[1]));
    }
  } catch (const engine::JsonError& error) {
    SdkUtil::logd(std::string("ex=") + error.what());
  }
  return pairs;
}

// A number may be written as a text. One that is left out is 0.
int numberAt(const Json& object, const char* key) {
  if (!object.contains(key)) return 0;
  // Both 30 and "30" give 30; a text that is no whole number throws from toNumber.
  return object[key].is_string() ? toNumber(object[key].get<std::string>()) : engine::valueAt<int>(object, key);
}

std::string textAt(const Json& object, const char* key) {
  return object.contains(key) ? engine::valueAt<std::string>(object, key) : "";
}

PkgObject readProduct(const Json& data, PkgObject::Kind kind) {
  PkgObject product{.id = engine::valueAt<std::string>(data, "id"),
                    .sku = engine::valueAt<std::string>(data, "pkg"),
                    .typeInapp = kind,
                    .periodSub = kind == PkgObject::Kind::NonConsumable ? 0 : numberAt(data, "period"),
                    .price = engine::valueAt<std::string>(data, "price"),
                    .vip = numberAt(data, "vip"),
                    .memPrice = numberAt(data, "mem_price")};
  // The keys of loadDays contain the id, so it must be set by now. Products of another kind keep
  // their days at 0.
  if (kind == PkgObject::Kind::Consumable) product.loadDays();
  if (product.memPrice == 1) product.price = PrefsBase::getString(product.sku, product.price);
  InappUtil::getReceiver(data, product);
  return product;
}

InappCountryOb readCountry(const std::string& code, const Json& lists) {
  using enum PkgObject::Kind;
  InappCountryOb country{code};
  for (const auto& [name, kind] :
       {std::pair{"sub", Subscription}, {"consum", Consumable}, {"non_consum", NonConsumable}}) {
    for (const Json& data : lists.value(name, Json::array())) {
      const auto product = std::make_shared<PkgObject>(readProduct(data, kind));
      // Both maps hold the same object, so days changed through listWithSku are seen through
      // listWithId. They span all three kinds, so a subscription and a consumable can't share an
      // id or a SKU.
      const bool isNew = country.listWithId.emplace(product->id, product).second &&
                         country.listWithSku.emplace(product->sku, product).second;
      if (!isNew) throw engine::JsonError("the product " + product->id + " is listed twice");
    }
  }
  return country;
}

}

std::map<std::string, int> InappRcvObject::getMoneys() const {
  return pairsOf(money, toNumber);
}
std::map<std::string, int> InappRcvObject::getItems() const {
  return pairsOf(items, toNumber);
}
std::map<std::string, InappRcvItemsObject> InappRcvObject::getEquipments() const {
  return pairsOf(equipments, toNumbers);
}

std::optional<InappRcvItemsObject> InappRcvObject::getEquipment(const std::string& key) const {
  const auto all = getEquipments();
  return all.contains(key) ? std::optional(all.at(key)) : std::nullopt;
}

int InappRcvObject::countAllItemRcv() const {
  const auto count = [](const std::string& text) {
    // The shortest pair, such as "a:1", has three characters, so a shorter text counts as none.
    // "gold:500,gem:20" counts 2.
    return text.size() < 3 ? 0 : std::ssize(engine::fieldsOf(text, ','));
  };
  return static_cast<int>(count(money) + count(items));
}

void PkgObject::loadDays() {
  countRcvDaily = PrefsBase::getInt("iap_" + id + "_dayrcv", 0);
  dayPurchased = PrefsBase::getInt("iap_" + id + "_daypur", 0);
  dayRcvFakeSub = PrefsBase::getInt("iap_" + id + "_dayrcvpur", 0);
}

void PkgObject::saveDays() const {
  PrefsBase::setInt("iap_" + id + "_dayrcv", countRcvDaily);
  PrefsBase::setInt("iap_" + id + "_daypur", dayPurchased);
  PrefsBase::setInt("iap_" + id + "_dayrcvpur", dayRcvFakeSub);
}

void InappUtil::parserDataSkus(const std::string& data, std::map<std::string, InappCountryOb>& listCountry) {
  listCountry.clear();
  const Json countries = engine::parseJson(data, "the catalogue of products");
  if (!countries.is_object()) throw engine::JsonError("the catalogue of products is no object");
  // A country is stored only once it has been read whole. When one throws, those read before it
  // stay in listCountry.
  for (const auto& [code, lists] : countries.items()) listCountry[code] = readCountry(code, lists);
}

void InappUtil::getReceiver(const Json& data, PkgObject& ob) {
  const Json receiver = data.value("receiver", Json::object());
  ob.rcv = {numberAt(receiver, "vipPoint"), numberAt(receiver, "removeads"), textAt(receiver, "money"),
            textAt(receiver, "items"), textAt(receiver, "equipments")};
}
