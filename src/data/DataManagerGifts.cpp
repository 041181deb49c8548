#include "data/ConfigStats.h"
#include "data/DatabaseCharacterSO.h"
#include "data/DataManager.h"
#include "data/GiftReceiver.h"
#include "data/GiftScreen.h"
#include "framework/GameManager.h"
#include "framework/ui/UIManager.h"
#include "progression/items/ItemManager.h"

namespace {

// All that was given, or with `none` only new tanks.
void Present(ETypeReceiveGiftt type, const GiftReceiver& grant, std::function<void()> onClosed) {
  const bool hasList = type != ETypeReceiveGiftt::none;
  const auto screens = UIManager::Instance();
  if (!screens || (!hasList && grant.listCharUnLock.empty())) return;
  if (const auto screen = screens->ShowUI<GiftScreen>(UIName::ReceiveGift, std::move(onClosed))) {
    screen->ShowGift(type, hasList ? grant.listCopyData : std::vector<DataResource>{}, grant.listCharUnLock);
  }
}

}

std::vector<DataResource> DataManager::ReceiveRes(ETypeReceiveGiftt typePopup, std::string_view where,
                                                  const std::vector<DataResource>& gifts,
                                                  std::function<void()> hidePopupCb) {
  if (gifts.empty()) return {};
  GiftReceiver grant(*this);
  grant.Receive(gifts);
  if (!grant.listItem.empty()) ItemManager::Instance()->AddItem(grant.listItem);

  engine::OrderedMap<int, int> unlocked;  // by generation
  for (const DataUnitRef& tank : grant.listCharUnLock) {
    SaveDataTank(tank);
    ++unlocked[dbCharacter().GetDatabaseCharacter(tank->type).mix];
  }
  for (const auto& [mix, count] : unlocked) GameManager::OnUnlockUnit(mix, count);
  AddRes(where, grant.listRes);

  Present(typePopup, grant, std::move(hidePopupCb));
  return grant.listCopyData;
}

std::vector<DataUnit> DataManager::GetListUnitFromReward(const std::vector<DataResource>& gifts) const {
  std::vector<DataUnit> tanks;
  for (const DataResource& gift : gifts) {
    if (!gift.IsChar() || IsOwned(gift.type)) continue;
    const int level = dbCharacter().GetDatabaseCharacter(gift.type).baseLevel;
    tanks.push_back({.type = gift.type, .level = level, .levelEvolution = ConfigStats::ConvertLvToEvolution(level)});
  }
  return tanks;
}
