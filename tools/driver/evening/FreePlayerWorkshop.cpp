#include "driver/evening/FreePlayer.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "gacha/pulls/Gacha.h"
#include "records/tables/DB_ChestSO.h"

void FreePlayer::visitTheWorkshop() {
  if (!finger_.enterIfLit("UiMain/Upgrade")) return;
  if (finger_.tap("Tabs/Story/Dot")) {
    finger_.go({"StoryPage/Claim"});
    finger_.lookAtRewards();
  }
  lookAfterItems();
  growTheTank();
  fillTheFaction();
  if (finger_.tap("Rooms/SkillTree/Dot")) finger_.takeAll("Page/Unlock/Dot");
  note("leaves the workshop");
}

// Items come before the tank: their levels are cheap, and books are what limits them.
void FreePlayer::lookAfterItems() {
  if (!finger_.tap("Tabs/Weapon/Dot")) return;
  if (finger_.sees("Ways/Craft/Dot")) {
    finger_.go({"Ways/Strip", "Ways/Craft", "Page/CraftAll"});
    finger_.backTo("Ways/Best");
  }
  finger_.go({"Ways/Best"});
  for (const std::string slot : {"MainWeapon", "Gear", "Shield", "SubWeapon", "Motor", "Bullet"}) {
    if (!finger_.tap("Slots/" + slot + "//Dot")) continue;
    finger_.go({"Actions/Quick"});
    finger_.backTo("Ways/Best");
  }
}

void FreePlayer::growTheTank() {
  while (finger_.sees("Tabs/Upgrade/Dot")) {
    if (!finger_.sees("Main/Grow")) finger_.go({"Tabs/Upgrade"});
    if (finger_.tap("Grow/Upgrade/Dot")) continue;
    if (!finger_.tap("Grow/Evolve/Dot")) return;
    finger_.go({"Window/Evolve"});
    driver_.run(1);
    finger_.backTo("Tabs/Weapon");
  }
}

// Only the faction of his own tank helps it.
void FreePlayer::fillTheFaction() {
  if (!finger_.tap("Rooms/Factions/Dot")) return;
  if (finger_.tap("Cards/Tinkers/Dot") && finger_.sees("First//Plus"))
    finger_.go({"First/Choose", "Tanks/Kettlebug", "Window/Done"});
  finger_.backTo("Tabs/Weapon");
}

void FreePlayer::lookAfterTheDrone() {
  finger_.goHome();
  if (hub().GetCurrentDataUnit()->drones.empty() || !finger_.tap("UiMain/Drone")) return;
  while (finger_.tap("Growing/Upgrade")) finger_.go({"UIUpgradeDrone/Continue"});
}

// Gems buy the cards that an evolution waits for, and otherwise items, ten at a time.
void FreePlayer::spendGems() {
  constexpr int Savings = 300;
  const int forCards = hub().dbChest->commonChestItemShopInfor.gemCost, forTenItems = Gacha(EGacha::Item).Price(10);
  const auto gems = [] { return hub().GetRes(RES_type::Gem); };
  const auto buysCards = [&] { return lacksCards() && gems() >= forCards; };
  const auto buysItems = [&] { return gems() >= forTenItems + Savings; };
  if (!buysCards() && !buysItems()) return;
  finger_.goHome();
  finger_.go({"Tabs/Shop"});
  while (buysCards()) {
    finger_.go({std::to_string(forCards)});
    finger_.lookAtRewards();
  }
  while (buysItems() && finger_.tap("Ordinary/Buttons/GemsX10")) finger_.backTo("Sections/ToMoney");
  note("has spent gems");
}

bool FreePlayer::lacksCards() {
  const DataUnit& tank = *hub().GetCurrentDataUnit();
  const int cards = hub().GetRes(RES_type::Evolution) + hub().GetRes(RES_type::Evolution_Player, tank.type.id);
  return ConfigStats::CheckEvolution(tank) && cards < ConfigStats::GetPriceEvolution(tank);
}
