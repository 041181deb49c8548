#pragma once

#include "records/DataResource.h"
#include "records/saved/DataUnit.h"

class DataManager;

// Works out what a grant gives: gifts may stand for something random, for what is inside them, or for something else
// when the player has them already.
class GiftReceiver {
 public:
  explicit GiftReceiver(DataManager& hub) : hub(hub) {}

  std::vector<DataResource> listCopyData;  // shown to the player
  std::vector<DataUnitRef> listCharUnLock;
  std::vector<DataResource> listRes;  // for the balances

  void Receive(std::vector<DataResource> gifts);

  // Gifts may come from outside. What would take something away, or is nothing, leaves the list and one error line. Of
  // too many items the first thousand stay.
  static void KeepOnlyGifts(std::vector<DataResource>& gifts);
  // Adds a gift to a list; if the list has the same resource already, the amounts are added up.
  static void addSameGift(std::vector<DataResource>& list, const DataResource& gift);
  // The cards of a random tank of the rarity that the gift's id names.
  static DataResource ConvertToSpecificEvolution(const DataManager& hub, const DataResource& gift);

 private:
  void ProcessReceive(const DataResource& gift);
  void ReceiveCharacter(const DataResource& gift);
  void ReceiveItem(DataResource gift);
  void ReceiveRandomItem(const DataResource& gift);
  void ReceiveRandomBookUpgradeItem(DataResource gift);
  void ReceiveRandomEvolution(const DataResource& gift);
  void ReceiveChestGuildBoss(const DataResource& gift);
  void ReceiveVipPoint(const DataResource& gift);
  void ReceiveSkinCharPlayer(const DataResource& gift);
  void ReceiveRes(const DataResource& gift);
  void ConvertEvoToNewCharUnlock();
  bool WillBeOwned(const DataTypeResource& tank) const;
  void Unlock(const DataTypeResource& tank);

  DataManager& hub;
  std::vector<DataResource> listGift;  // grows while chests are opened
};
