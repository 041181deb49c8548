#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/modes/DungeonDataManager.h"
#include "data/modes/GachaDataManager.h"
#include "data/modes/MinigameDataManager.h"
#include "data/modes/ModeEntry.h"
#include "data/modes/SecretTreasureDataManager.h"
#include "data/Prize.h"
#include "engine/Numbers.h"
#include "framework/MGTime.h"
#include "framework/NotiEventDispatcher.h"
#include "sdk/analytics/LogServer.h"

// What the hub does when a day or a week begins, and what its changes tell others.

void DataManager::RegisterListener() {
  GameManager::OnStartGame->add(this, &DataManager::OnStart);
  GameManager::OnNewDay->add(this, &DataManager::OnNewDay);
  GameManager::OnNewWeek->add(this, &DataManager::OnNewWeek);
  GameManager::OnAddRes->add(this, &DataManager::OnAddRes);
}

void DataManager::RegisterNoti() {
  auto& dots = NotiEventDispatcher::Instance();
  dots.RegisterCallback(ENotiEvent::Noti_UpgradeCharacter, [this] { return HasUpgradeUnit(); });
  dots.RegisterCallback(ENotiEvent::Noti_EvolutionCharacter, [this] { return HasEvolutionUnit(); });
  dots.RegisterCallback(ENotiEvent::Noti_ClaimStory, [this] { return HasNotiClaimStory(); });
  dots.RegisterCallback(ENotiEvent::Noti_UnlockUnit, [this] { return HasNotiUnlockUnit(); });
}

void DataManager::onDestroyed() {
  RemoveNoti();
}

void DataManager::RemoveNoti() {
  using enum ENotiEvent;
  for (const ENotiEvent dot : {Noti_UpgradeCharacter, Noti_EvolutionCharacter, Noti_ClaimStory, Noti_UnlockUnit}) {
    NotiEventDispatcher::Instance().RemoveCallBack(dot);
  }
}

void DataManager::OnStart() {
  Prize::HandOverLeftBehind().Show(ETypeReceiveGiftt::fixed_ui);
}

void DataManager::OnNewDay() {
  ResetDataShopOnNewDay();
  SetDontAskAgainToday(0, false);
  SetLongValue(EKeyLong::last_time_login, MGTime::GetUtcTime());
  SetIntValue(EKeyInt::count_ads_x4_dropgold, 0);
  SetIntValue(EKeyInt::total_login, TotalLogin() + 1);
  minigameDataManager->OnNewDay();
  gachaDataManager->OnNewDay();
  commanderDataManager->OnNewDay();
  dungeonDataManager->ResetFreeEntrance(ModeEntry(GameMode::Dungeon).FreeEntranceADay());
  secretTreasureDataManager->ResetFreeEntrance(ModeEntry(GameMode::SecretTreasure).FreeEntranceADay());
}

void DataManager::ResetDataShopOnNewDay() {
  *dataShop = {};
  SetIntValue(EKeyInt::count_chest_common_open_ads_daily, 0);
  AddRes({RES_type::Chest, 0}, 1, LogServer::FreeDailyCommonChest);
  SaveDataShop();
}

void DataManager::OnNewWeek() {
  gachaDataManager->OnNewWeek();
}

void DataManager::OnAddRes(const DataTypeResource& type, int amount) {
  auto& dots = NotiEventDispatcher::Instance();
  switch (type.resType) {
    case RES_type::Evolution_Player:
    case RES_type::Evolution:
      return dots.PostEventNoti(ENotiEvent::Noti_EvolutionCharacter);
    case RES_type::Gold:
      dots.PostEventNoti(ENotiEvent::Noti_UpgradeCharacter);
      dots.PostEventNoti(ENotiEvent::Noti_EvolutionCharacter);
      return dots.PostEventNoti(ENotiEvent::Noti_UpgradeItem);
    case RES_type::BookUpgradeItem:
      return dots.PostEventNoti(ENotiEvent::Noti_UpgradeItem);
    case RES_type::Crystal:
      return dots.PostEventNoti(ENotiEvent::Noti_SkillTree);
    case RES_type::Gem:
      if (amount < 0) GameManager::OnAddProgressTask(ETaskName::SpendGem, -amount, true);
      return;
    default:
      return;
  }
}
