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
  std::vector<DataResource> GetXGachaReward(EGacha kind, int count);
  DataResource GetNextGachaTankReward();
  DataResource GetNextGachaEquipmentReward();
  DataResource GetNextGachaEquipmentBlueReward();

  // The pulls of the slot machines, which go by tables of their own and know no guarantee.
  SlotPulls GetRewardSlotMachineGacha(EGacha kind, int count, const SlotMachineGachaTable& table);

  bool HasNoti() const;

  // The tanks of a rarity whose cards a pull can give this player.
  static std::vector<const DataBaseCharacter*> DrawableTanks(ERarityUnit rarity);
  // The share of a rarity among the pulls that give a tank.
  static float GetRateGachaTankRarity(ERarityUnit rarity);

 private:
  FactoryGetRewardSlotMachineGacha facGetRewardSlotMachine{&IGetRewardSlotMachineGacha::GetTypeGacha};
};
