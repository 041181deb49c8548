#pragma once

#include "framework/Singleton.h"
#include "records/DataResource.h"
#include "records/enums/Progression.h"
#include "records/saved/DataVip.h"

struct DataUser;

struct DB_VipBonus {
  DESCRIBED(DB_VipBonus)
  std::string des;  // text key
  EVipBonus type = EVipBonus::Dame;
  float value = 0;
  bool isPercent = false;
};

struct DB_Vip {
  DESCRIBED(DB_Vip)
  int require = 0;  // points from the level before
  std::vector<DB_VipBonus> value;
  std::vector<DataResource> firstGift;
};

// VIP levels: packs carry points, points fill one level after the other, and each level has its perks and a first gift.
class VipManager : public master::Singleton<VipManager> {
  DESCRIBED(VipManager)
 public:
  std::vector<DB_Vip> _dbVip;         // the first entry is level 1
  std::vector<std::string> _iconVip;  // badges by level, from 0
  std::shared_ptr<DataVip> dataVip;

  void onCreated() override;

  static int GetPointVip(int price) { return price * 250; }
  void AddVip(int point);

  // What a perk of a level adds to a value.
  float GetVipBonus(int vip, EVipBonus type, float baseValue) const;
  // -1 asks for the player's own level. Nothing below level 1; beyond the table, its last entry.
  const DB_Vip* GetDbVip(int vip) const;
  std::string GetIconVip(int vip) const;

  // The gift for first reaching a VIP level; the index counts from 0.
  bool IsClaimFirst(int index) const;
  void SetClaimFirst(int index, bool isClaim);
  bool HasNoti() const;

  void LoadDataVip();
  void SaveDataVip() const;

 private:
  void OnSynchData(DataUser& newData);
};
