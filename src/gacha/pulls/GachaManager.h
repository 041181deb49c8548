#pragma once

#include "framework/Singleton.h"
#include "gacha/pulls/Gacha.h"
#include "gacha/pulls/RewardSlotMachineGacha.h"
#include "records/enums/Equipment.h"
#include "records/enums/Units.h"

struct DataBaseCharacter;

// Decides what pulls give, and counts them. It takes no payment and grants nothing: see Gacha::Pay.
class GachaManager : public master::Singleton<GachaManager> {
  DESCRIBED(GachaManager)
 public:
  // One after the other, so that each pull sees the counters that the one before has left.
  std::vector<DataResource> GetXGachaReward(engine::Random& luck, EGacha kind, int count);
  DataResource GetNextGachaTankReward(engine::Random& luck);
  DataResource GetNextGachaEquipmentReward(engine::Random& luck);
  DataResource GetNextGachaEquipmentBlueReward(engine::Random& luck);

  // The pulls of the slot machines, which go by tables of their own and know no guarantee.
  SlotPulls GetRewardSlotMachineGacha(engine::Random& luck, EGacha kind, int count, const SlotMachineGachaTable& table);

  bool HasNotiGachaTank() const { return Gacha(EGacha::Tank).HasNoti(); }
  bool HasNotiGachaItem() const { return Gacha(EGacha::Item).HasNoti(); }
  bool HasNoti() const { return HasNotiGachaTank() || HasNotiGachaItem(); }

  // The tanks of a rarity whose cards a pull can give this player.
  static std::vector<const DataBaseCharacter*> DrawableTanks(ERarityUnit rarity);
  // The share of a rarity among the tanks that chance gives.
  static float GetRateGachaTankRarity(ERarityUnit rarity);

 private:
  FactoryGetRewardSlotMachineGacha facGetRewardSlotMachine{&IGetRewardSlotMachineGacha::GetTypeGacha};
};
