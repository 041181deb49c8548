#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>

struct InappCountryOb;
struct PkgObject;

// One subscription of the player. Times are Unix seconds.
struct SubResultOb {
  enum Status { Inactive, Obtained, Running };

  std::string skuId;
  std::shared_ptr<PkgObject> objInapp;
  int statusSub = Inactive;
  int countRcv = 0;  // rewards given
  std::int64_t purchaseDate = 0;
  std::int64_t purchaseExpire = 0;
  std::int64_t dayDailyRcv = 0;  // of the last reward

  bool isActive() const;
  void loadData();
  void saveData() const;
};

// The book of subscriptions. Each gives one reward on every day on which the game is started, until its period is over;
// missed days are not made up.
class HandleSub {
 public:
  std::map<std::string, SubResultOb> listSubs;  // by the product's id

  void checkStartSub(const InappCountryOb& products);
  // Starts a subscription, unless it is running.
  void obtain(const std::shared_ptr<PkgObject>& product);
  // Gives the rewards that are due.
  void checkHandSub();
  // Ads stay away until the last subscription that removes them has ended.
  void checkHasSubContainRemoveAds() const;

  bool hasSub(const std::string& skuid) const;
  // Whether today is a later day on the player's wall than that of a reward.
  static bool isRcvSubOfDay(std::int64_t tmpRcv);

 private:
  void handleFirstSub();
  void handleDailySub();
};
