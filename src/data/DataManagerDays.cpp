// What the hub does when a day or a week begins, and what its changes tell others.
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/modes/DungeonDataManager.h"
#include "data/modes/GachaDataManager.h"
#include "data/modes/MinigameDataManager.h"
#include "data/modes/ModeEntry.h"
#include "data/modes/SecretTreasureDataManager.h"
#include "data/Prize.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/TankSteps.h"
#include "engine/Numbers.h"
#include "framework/MGTime.h"
#include "framework/NotiEventDispatcher.h"
#include "sdk/analytics/LogServer.h"

// Ties the hub to the game's events and to the notification dots. The day's event resets the shop,
// counters and free entrances and passes the news on to the modes, and the week's goes to the
// gacha alone. A changed balance makes the dispatcher post every dot again, which runs the
// conditions set in RegisterNoti against the tanks as they are then. Those conditions hold a
// pointer to the hub, so onDestroyed takes them back.
void DataManager::RegisterListener() {
  GameManager::OnStartGame->add(this, &DataManager::OnStart);
  GameManager::OnNewDay->add(this, &DataManager::OnNewDay);
  GameManager::OnNewWeek->add(this, &DataManager::OnNewWeek);
  GameManager::OnAddRes->add(this, &DataManager::OnAddRes);
}

void DataManager::RegisterNoti() {
  using enum ENotiEvent;
  auto& dots = NotiEventDispatcher::Instance();
  // Only the tank that goes into battle is asked. It has one next step at a time, so the upgrade
  // and evolution dots can't both be lit for the same state.
  const auto growsBy = [this](TankSteps::Growth step) {
    const DataUnit& tank = *GetCurrentDataUnit();
    return TankSteps::Next(tank) == step && TankSteps::CanGrow(tank);
  };
  // Goes through the whole table rather than the owned tanks, since a tank that can be unlocked
  // isn't owned yet.
  const auto anyTank = [this](bool (*waits)(const DataBaseCharacter&)) {
    return std::ranges::any_of(dbCharacter().dataPlayer, waits);
  };
  dots.RegisterCallback(Noti_UpgradeCharacter, [=] { return growsBy(TankSteps::Growth::Upgrade); });
  dots.RegisterCallback(Noti_EvolutionCharacter, [=] { return growsBy(TankSteps::Growth::Evolution); });
  dots.RegisterCallback(Noti_ClaimStory, [=] { return anyTank(TankSteps::HasStoryGift); });
  dots.RegisterCallback(Noti_UnlockUnit, [=] { return anyTank(TankSteps::CanUnlock); });
}

void DataManager::onDestroyed() {
  RemoveNoti();
}

void DataManager::RemoveNoti() {
  using enum ENotiEvent;
  // This list must match the dots in RegisterNoti: one left out would keep calling into a hub that
  // is gone.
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
  // Counts runs of this handler, not starts of the game: a total of 4 becomes 5 however often the
  // game is opened before the next one.
  SetIntValue(EKeyInt::total_login, TotalLogin() + 1);
  minigameDataManager->OnNewDay();
  gachaDataManager->OnNewDay();
  commanderDataManager->OnNewDay();
  dungeonDataManager->ResetFreeEntrance(ModeEntry(GameMode::Dungeon).FreeEntranceADay());
  secretTreasureDataManager->ResetFreeEntrance(ModeEntry(GameMode::SecretTreasure).FreeEntranceADay());
}

// Each call grants a common chest besides clearing the shop, so it must run once a day. The record
// is cleared in place, so whoever shares the pointer sees the new day.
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
  NotiEventDispatcher::Instance().PostAll();
  // Spending arrives as a negative amount and is reported as a positive one: -50 gems add 50 to
  // the task, while gems gained add nothing.
  if (type.resType == RES_type::Gem && amount < 0) GameManager::OnAddProgressTask(ETaskName::SpendGem, -amount, true);
}
