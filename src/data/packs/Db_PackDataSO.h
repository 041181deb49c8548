#pragma once

#include "records/DataResource.h"
#include "records/enums/Packs.h"
#include "records/enums/Screens.h"

// One thing to buy within a pack: an option.
struct GroupPackData {
  DESCRIBED(GroupPackData)
  std::string sku;                // the id of its product
  std::string oldPriceSku;        // the product whose price is shown as the old one
  std::string xValue, saleValue;  // on its badges
  std::vector<DataResource> gifts;

  std::optional<DataTypeResource> Tank() const;  // the first among its gifts, whole or as cards
  // The player has what he would buy it for: its tank, or a game without ads.
  bool IsHeld() const;
};

struct PackData {
  DESCRIBED(PackData)
  std::string name;              // text key, and the pack's name in the logs
  std::vector<std::string> des;  // text keys
  std::string icon, bg;
  PackType type = PackType::StarterPack;
  PositionPack position = PositionPack::LEFT;
  int priority = 0;           // among packs without a time limit the lower one ranks first
  int maxNumOfPurchases = 1;  // below 1: any number
  std::int64_t showTime = 0;  // seconds on offer; 0: for ever
  std::string templateDir;    // of its popup
  std::vector<GroupPackData> groupData;
};

// When a pack is activated and when it is offered. Each show rule reads the fields that it needs.
struct DB_PackConfig {
  DESCRIBED(DB_PackConfig)
  PackType type = PackType::StarterPack;
  EShowPack typeShow = EShowPack::Normal;
  std::int16_t lvActive = 0;  // the campaign level from which it is on offer
  bool activeNewDay = false;  // it pops up on a new day
  bool activeOnStart = false;
  std::uint8_t showInSection = 0;       // offers in one run after the same level; 0: any number
  std::uint8_t passLevelDailyShow = 0;  // the win of the day after which it pops up
  std::int16_t levelLoop = 0;           // it pops up after the multiples of this level, or else after those in `lv`
  std::vector<std::int16_t> lv;
  bool showAnyWhere = false;  // or only on the screens in `pos`
  std::vector<UIName> pos;
};

// A row of the chapter pack. Its bundle is the pack's option at the same position.
struct DB_PackChapter {
  DESCRIBED(DB_PackChapter)
  int idx = 0;
  bool claimByAds = false;
  int levelRequire = 0;
  DataResource giftChapter;

  bool IsUnlocked() const;
};

// What a boss pack pays for one boss of the campaign.
struct DB_BossPackGift {
  DESCRIBED(DB_BossPackGift)
  std::string name;  // of the boss
  int id = 0;        // its position in the pack
  int levelRequire = 0;
  std::vector<DataResource> gifts;

  bool IsCleared() const;
};

struct DB_BossPack {
  DESCRIBED(DB_BossPack)
  PackType packType = PackType::BossPack1;
  std::vector<DB_BossPackGift> data;
};

// One slot of a pack that the player fills himself.
struct DB_ResOptionalPack {
  DESCRIBED(DB_ResOptionalPack)
  int idxDefault = -1;  // when it names an option, the slot is fixed to that one
  std::vector<DataResource> options;

  bool IsFixed() const { return idxDefault >= 0 && std::cmp_less(idxDefault, options.size()); }
};

struct DB_OptionalPack {
  DESCRIBED(DB_OptionalPack)
  PackType packType = PackType::OptionalPack;
  std::vector<DB_ResOptionalPack> data;
};

// The catalogue of everything that is sold for money.
struct Db_PackDataSO {
  DESCRIBED(Db_PackDataSO)
  std::vector<PackData> allPackData;
  std::vector<DB_PackConfig> dataConfig;  // offers that are due together come in this order
  std::vector<DB_PackChapter> dbPackChapter;
  std::vector<DB_BossPack> dbBossPack;
  std::vector<DB_OptionalPack> _dbOptionalPack;

  // Numbers the gifts of the boss packs.
  void SetUp();
};
