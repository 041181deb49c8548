#pragma once

#include "framework/Singleton.h"
#include "records/DataResource.h"
#include "records/saved/DataPacks.h"

struct DataUser;

struct DB_GroupGift {
  DESCRIBED(DB_GroupGift)
  std::vector<DataResource> _data;
};

struct DB_GiftBattlePass {
  DESCRIBED(DB_GiftBattlePass)
  std::int16_t require = 0;
  DB_GroupGift freeGifts, premiumGifts;
};

struct DB_BattlePassSO {
  DESCRIBED(DB_BattlePassSO)
  std::vector<DB_GiftBattlePass> _data;  // in ascending order of what they require
};

// Two passes for gems: one goes with the chapters, the other with the days played. Each tier has a free and a paid
// gift.
class BattlePassManager : public Singleton<BattlePassManager> {
  DESCRIBED(BattlePassManager)
 public:
  enum class Lane { Free, Premium };

  std::shared_ptr<DB_BattlePassSO> gemChapter, gemDaily;
  std::vector<std::shared_ptr<DataPackBattlePass>> listDataPack;

  void onCreated() override;
  void onDestroyed() override;

  // Nothing for a pack that is no pass.
  std::shared_ptr<DB_BattlePassSO> GetDBBattlePass(PackType pass) const;
  std::shared_ptr<DataPackBattlePass> GetDataPackBattlePass(PackType pass);
  void SaveDataPackBattlePass(const DataPackBattlePass& data) const;
  static int GetProgress(PackType pass);

  // A gift waits when its tier is reached; on the premium lane only once the pass's pack has been bought.
  bool CanClaim(PackType pass, std::int16_t tier, Lane lane);
  // Grants and shows a gift that waits. False for any other.
  bool Claim(PackType pass, std::int16_t tier, Lane lane);
  bool hasNotiBattleGemChapter() { return hasNoti(PackType::BattlePass1Pack); }
  bool hasNotiBattleGemDaily() { return hasNoti(PackType::BattlePass2Pack); }

 private:
  bool hasNoti(PackType pass);
  static void posNoti();
  void onSyncData(DataUser& newData);
};
