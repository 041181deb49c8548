// How gifts of every kind reach the player.
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/GiftReceiver.h"
#include "data/Receipt.h"
#include "data/tanks/DatabaseCharacterSO.h"

// Turns a list of gifts into changes of the player's state and a receipt to show. Grant lets
// GiftReceiver sort the gifts, saves the new tanks, then adds the resources; ReceiveRes shows the
// receipt and trims the answer only afterwards, so the reward screen still gets tanks and skins.
std::vector<DataResource> DataManager::ReceiveRes(ETypeReceiveGiftt typePopup, std::string_view where,
                                                  const std::vector<DataResource>& gifts,
                                                  std::function<void()> hidePopupCb) {
  if (gifts.empty()) return {};
  Receipt receipt = Grant(where, gifts);
  receipt.Show(typePopup, std::move(hidePopupCb));
  if (typePopup != ETypeReceiveGiftt::none) {
    std::erase_if(receipt.gifts, [](const DataResource& gift) {
      return gift.type.resType == RES_type::Char_Player || DataTypeResource::IsSkinUnit(gift.type);
    });
  }
  return receipt.gifts;
}

Receipt DataManager::Grant(std::string_view where, const std::vector<DataResource>& gifts) {
  GiftReceiver grant(*this);
  grant.Receive(gifts);
  GameManager::OnReceiveGifts(grant.listCopyData);

  engine::OrderedMap<int, int> unlocked;  // by generation
  for (const DataUnitRef& tank : grant.listCharUnLock) {
    SaveDataTank(tank);
    ++unlocked[dbCharacter().GetDatabaseCharacter(tank->type).mix];
  }
  // Told after all tanks are saved, so listeners find them owned. Two tanks of mix 1 and one of
  // mix 3 make the calls (1, 2) and (3, 1).
  for (const auto& [mix, count] : unlocked) GameManager::OnUnlockUnit(mix, count);
  AddRes(where, grant.listRes);
  return {grant.listCopyData, grant.listCharUnLock};
}

std::vector<DataUnit> DataManager::GetListUnitFromReward(const std::vector<DataResource>& gifts) const {
  std::vector<DataUnit> tanks;
  for (const DataResource& gift : gifts) {
    if (gift.IsChar() && !IsOwned(gift.type)) tanks.push_back(dbCharacter().NewUnit(gift.type));
  }
  return tanks;
}
