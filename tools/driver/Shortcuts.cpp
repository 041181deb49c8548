/*
 * Changes the player's data directly through the game's managers instead of playing for it, apart
 * from the two waits, which run the driver until a condition holds and throw CantDo after 20
 * seconds. The managers must exist before the rest is called, so a caller starts the game and
 * waits first. growTank and armTank work on the current tank, so chooseTank has to come before
 * them if it is to be another.
 */
#include "driver/Shortcuts.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "framework/ui/UIManager.h"
#include "progression/drones/DroneManager.h"
#include "progression/items/ItemManager.h"
#include "progression/TutorialManager.h"

namespace shortcuts {

namespace {
constexpr float LongestSplash = 20;  // seconds
}

Driver::Options plainStart() {
  // No events either, which would bring offers of their own and other loot, and no pause between two rewarded ads.
  return {.scene = 0,
          .preferences = {{"cf_show_langage", 0},
                          {"cf_tutorial", 0},
                          {"time_splash_scr", 1},
                          {"cf_giftDeltatime", 0},
                          {"count_show_ui_login", 99},
                          {"cf_state_request_local_event", 0},
                          {"local_server_events", 0}}};
}

void waitForPlayer(Driver& driver) {
  // The manager doesn't exist in the first frames, so it is tested before its campaign data.
  const auto isLoaded = [] { return DataManager::Instance() && DataManager::Instance()->DbCampain; };
  if (!driver.runUntil(isLoaded, LongestSplash)) throw CantDo("the game doesn't load");
}

void waitForHome(Driver& driver) {
  const auto isHome = [&driver] {
    // An active main screen isn't enough, as the splash may still be seen.
    return UIManager::Instance() && UIManager::Instance()->GetUiActive(UIName::Main) && !driver.shows("Splash");
  };
  if (!driver.runUntil(isHome, LongestSplash)) throw CantDo("home doesn't come");
  for (int frames = 0; frames < 3; ++frames) driver.frame();
}

void skipTutorial() {
  // One past the offer, so that this step counts as done too.
  TutorialManager::Instance()->SetStepTutorial(static_cast<int>(ETutorialStep::StarterOffer) + 1);
  TutorialManager::Instance()->EndTutCampain();
  // The first days' gifts count as taken, or each new day would open their screen over home.
  DataManager::Instance()->SetIntValue(EKeyInt::idx_day_gift7Day, 7);
}

void reachLevel(int level) {
  // The loop works on the campaign's data alone and stops one short of the goal, at 119 for 120,
  // which leaves the last step to the manager. A player who is already there or further stays
  // where he is.
  const auto hub = DataManager::Instance();
  while (hub->DbCampain->Level < std::min<int>(level, ConfigStats::MaxLevelCampain) - 1) hub->DbCampain->NextLevel();
  if (hub->DbCampain->Level < level) hub->NextLevel();  // the last step saves, once
}

void chooseTank(int id) {
  const auto hub = DataManager::Instance();
  const DataTypeResource type{RES_type::Char_Player, static_cast<std::int16_t>(id)};
  // Only a tank that isn't owned yet is saved as a new one, so an owned one keeps its level.
  if (!hub->IsOwned(type)) hub->SaveDataTank(std::make_shared<DataUnit>(DataUnit{.type = type}));
  hub->SaveCurrentDataTank(type);
}

void growTank(int level) {
  const auto hub = DataManager::Instance();
  const DataUnitRef tank = hub->GetCurrentDataUnit();
  // The level is read anew each time from the unit that the manager changes. The cap keeps the
  // loop from waiting for a level above the highest, and a tank beyond the goal is left alone.
  while (tank->level < std::min<int>(level, ConfigStats::MAX_LEVEL_PLAYER)) {
    ConfigStats::CheckEvolution(*tank) ? hub->EvolutionUnit(tank->type) : hub->UpgradeUnit(tank->type);
  }
}

void armTank() {
  constexpr std::int16_t PocketComet = 3;
  const DataTypeResource tank = DataManager::Instance()->GetCurrentDataUnit()->type;
  ItemManager& items = *ItemManager::Instance();
  using enum EItemPosition;
  for (const EItemPosition place : {MainWeapon, SubWeapon, Motor, Bullet, Shield, Gear})
    items.AddItem({{.type = items.GetTypeItem(RES_type::Item_Dame, ERarity::Red, place, 0), .level = 1}});
  // This chooses among what the player owns, so the six items have to be added before.
  items.AutoEquipItem(tank);
  DroneManager& drones = *DroneManager::Instance();
  drones.BuyDrone(PocketComet);
  drones.FitDrone(PocketComet, tank);
}

void makeRich() {
  using enum RES_type;
  // The number says how many ids a kind has, counted from 0: Crystal with 2 gives 500 each of ids
  // 0 and 1.
  constexpr std::pair<RES_type, std::int16_t> KindsWithTheirIds[] = {
      {Evolution, 1}, {SpinTicket, 1},        {SpecialSpin, 1},     {Crystal, 2},  {TicketPlayMode, 11},
      {Booster, 4},   {CommanderCurrency, 1}, {BookUpgradeItem, 6}, {RockDrone, 2}};
  std::vector<DataResource> riches{DataResource::Init(Gold, 0, 5'000'000), DataResource::Init(Gem, 0, 100'000)};
  for (const auto& [kind, ids] : KindsWithTheirIds) {
    for (std::int16_t id = 0; id < ids; ++id) riches.push_back(DataResource::Init(kind, id, 500));
  }
  DataManager::Instance()->AddRes("shortcut", riches);
}

void collectItems(int count) {
  using enum RES_type;
  using enum ERarity;
  constexpr std::array Sets{Item_Tank, Item_Heal, Item_Dame, Item_TankDame};
  constexpr std::array Rarities{Common, Common, Green, Blue, Purple};
  constexpr std::size_t Slots = 6;
  const auto manager = ItemManager::Instance();
  std::vector<DataItem> items;
  // The set changes with each item, the slot with every fourth and the rarity in a cycle of five:
  // item 13 is Item_Heal in slot 3 and Blue. After 120 items each set, slot and place in the
  // rarity cycle have met once. Two of five are Common, and a count of zero or less adds nothing.
  for (std::size_t i = 0; std::cmp_less(i, count); ++i) {
    const auto slot = static_cast<EItemPosition>(i / Sets.size() % Slots);
    const auto type = manager->GetTypeItem(Sets[i % Sets.size()], Rarities[i % Rarities.size()], slot, 0);
    items.push_back({.type = type, .level = 1});
  }
  manager->AddItem(items);
}

void becomeVeteran() {
  skipTutorial();
  reachLevel(120);
  growTank(70);
  makeRich();
  collectItems(1000);
}

}
