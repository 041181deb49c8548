/*
 * Holds purchase counts, claim states and activation times for several kinds of pack. The claims
 * are lists of key and byte, read and set through the methods; the other records are plain values.
 * A DataPackage counts purchases for a pack type and, in dataSku, for single SKUs.
 */
#pragma once

#include "records/DataTypeResource.h"
#include "records/enums/Packs.h"
#include "records/KeyValue.h"

// What the player has bought and taken of the packs.

struct DataBossPack {
  DESCRIBED(DataBossPack)
  PackType type = PackType::StarterPack;
  std::vector<KeyValue<int, std::uint8_t>> stateClaim;  // by gift: 1, taken

  bool GetIsClaim(int idx) const;
  void SetClaim(int idx, bool isClaim);
};

struct DataPackChapter {
  DESCRIBED(DataPackChapter)
  std::vector<KeyValue<int, std::uint8_t>> stateClaim;

  bool GetIsClaim(int idx) const;
  void SetClaim(int idx, bool isClaim);
};

struct DataEvoPackActive {
  DESCRIBED(DataEvoPackActive)
  std::int64_t lastTimeActive = 0;  // Unix ms
  std::uint8_t idxActive = 0;
  DataTypeResource typeEvo;
};

struct DataEvolutionPack {
  DESCRIBED(DataEvolutionPack)
  std::vector<std::shared_ptr<DataEvoPackActive>> listPackActive;
};

struct DataPackBattlePass {
  DESCRIBED(DataPackBattlePass)
  PackType packType = PackType::BattlePass1Pack;
  std::int16_t progress = 0;
  std::vector<KeyValue<std::int16_t, std::uint8_t>> stateFreeClaim;  // by tier: 1, taken
  // By tier as well; a tier can be taken here, on the free track, on both or on neither.
  std::vector<KeyValue<std::int16_t, std::uint8_t>> statePremiumClaim;

  // The description publishes this and GetProgress as the properties PackType and Progress.
  PackType GetPackType() const { return packType; }
  std::int16_t GetProgress() const { return progress; }
  bool IsFreeClaim(std::int16_t tier) const;
  bool IsPremiumClaim(std::int16_t tier) const;
  void ClaimFree(std::int16_t tier);
  void ClaimPremium(std::int16_t tier);
};

struct DataSkuPackage {
  DESCRIBED(DataSkuPackage)
  std::string sku;
  int numPurchase = 0;
  int numDailyPurchase = 0;
};

struct DataPackage {
  DESCRIBED(DataPackage)
  PackType type = PackType::StarterPack;
  int numPurchase = 0;
  std::vector<DataSkuPackage> dataSku;
};
