#pragma once

#include "records/DataTypeResource.h"
#include "records/enums/Battle.h"
#include "records/enums/Progression.h"
#include "records/KeyValue.h"

// What the player has taken from the shop today.
struct DataShop {
  DESCRIBED(DataShop)
  std::vector<KeyValue<int, std::uint8_t>> stateDailyGold;  // by gold pack: 1, its free claim was taken
  std::vector<KeyValue<int, std::uint8_t>> countAdsGold;    // by gold pack: ads watched
  int adsAtkBoosterDaily = 0;
  int adsHpBoosterDaily = 0;
  int adsAtkSpdBoosterDaily = 0;
  int adsCdBoosterDaily = 0;
  int GetFreeBoosterUsedDaily(EBoostType type) const;
  void ConsumeFreeBoosterDaily(EBoostType type);  // whoever calls it saves the record
  bool shouldAskBuyChest = true;
  int adsDungeonTicketDaily = 0;

  // Only the dungeon's tickets are counted. Whoever consumes one saves the record.
  int GetFreeTicketUsedDaily(GameMode mode) const { return mode == GameMode::Dungeon ? adsDungeonTicketDaily : 0; }
  void ConsumeFreeTicketDaily(GameMode mode) { adsDungeonTicketDaily += mode == GameMode::Dungeon ? 1 : 0; }
};

// Tank prices that a server may send.
struct DB_PriceUnitPlayer {
  DESCRIBED(DB_PriceUnitPlayer)
  DataTypeResource type;
  DataTypeResource typeUnlock;
  std::int16_t value = 0;
};
struct DataPriceUnitPlayer {
  DESCRIBED(DataPriceUnitPlayer)
  std::int16_t verapp = 0;  // the version of the game that it is for
  std::string ver;
  std::vector<DB_PriceUnitPlayer> data;
};
