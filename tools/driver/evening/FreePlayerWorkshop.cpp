#include "driver/evening/FreePlayer.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/TankSteps.h"
#include "gacha/pulls/Gacha.h"
#include "progression/items/ItemManager.h"
#include "screens/items/ItemCraftUi.h"

namespace {
constexpr int MergePrice = 3000;  // in gems
}

void FreePlayer::visitTheWorkshop() {
  if (!finger_.enterIfLit("UiMain/Upgrade")) return;
  readTheStory();
  lookAfterItems();
  growTheTank();
  growTheOthers();
  merge();
  fillTheFaction();
  if (finger_.tap("Rooms/SkillTree/Dot")) finger_.takeAll("Page/Unlock/Dot");
  note("leaves the workshop");
}

// The items that his first tank leaves make those beside it in the tournament much stronger. They wear them from the
// end of an evening to the next one's tournament; in between they lie ready for the smith.
void FreePlayer::lendItems() {
  haveOthers("Detail//Best");
}

void FreePlayer::takeItemsBack() {
  haveOthers("Detail//Strip");
}

void FreePlayer::haveOthers(std::string_view dressOrStrip) {
  std::vector<std::string> others;
  for (const std::int16_t id : CommanderDataManager::Data().formation) {
    const DataTypeResource tank{RES_type::Char_Player, id};
    if (hub().IsOwned(tank) && tank != hub().GetCurrentDataUnit()->type) others.push_back(hub().GetName(tank));
  }
  finger_.goHome();
  if (others.empty() || !finger_.tap("UiMain/Upgrade")) return;
  finger_.go({"Rooms/Collection"});
  for (const std::string& tank : others) {
    if (finger_.tap(tank)) finger_.go({dressOrStrip, "Detail/Window/Close"});
  }
  finger_.goHome();
}

// Whoever reads it gets a few gems.
void FreePlayer::readTheStory() {
  if (!finger_.tap("Tabs/Story/Dot")) return;
  finger_.go({"StoryPage/Claim"});
  finger_.lookAtRewards();
}

// Items come before the tank: their levels are cheap, and books are what limits them.
void FreePlayer::lookAfterItems() {
  if (!finger_.tap("Tabs/Weapon/Dot")) return;
  if (finger_.sees("Ways/Craft/Dot")) {
    finger_.go({"Ways/Strip", "Ways/Craft", "Page/CraftAll"});
    finger_.backTo("Page/Craft");
    craftByHand();
    finger_.backTo("Ways/Best");
  }
  finger_.go({"Ways/Best"});
  for (const std::string slot : {"MainWeapon", "Gear", "Shield", "SubWeapon", "Motor", "Bullet"}) {
    if (!finger_.tap("Slots/" + slot + "//Dot")) continue;
    finger_.go({"Actions/Quick"});
    finger_.backTo("Ways/Best");
  }
}

// "Craft all" leaves the rare ones. What can be crafted lies first on the shelf, and then whatever goes with it.
void FreePlayer::craftByHand() {
  const auto cellThatFits = [this]() -> engine::Ref<engine::Object> {
    for (const ItemCraftUi* cell : driver_.find("Shelf/Items")->allBelow<ItemCraftUi>()) {
      if (!cell->objLockCraft->active() && !cell->objTick->active()) return &cell->object();
    }
    return {};
  };
  while (const auto cell = cellThatFits()) {
    finger_.goTo(*cell);
    finger_.go({"Page/Craft"});
    if (!finger_.sees("Show/First")) continue;
    finger_.go({"Made/Continue"});
    finger_.lookAtRewards();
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

// The tank that his own merges with; nothing before his own is at the top.
DataUnitRef FreePlayer::partner() {
  const DataUnit& own = *hub().GetCurrentDataUnit();
  if (TankSteps::Next(own) != TankSteps::Growth::Merge) return nullptr;
  const auto merged = hub().dbCharacter().GetTargetMerge(own).front();
  const auto& parents = hub().dbCharacter().GetDatabaseCharacter(merged).resMix;
  return hub().GetOwned(parents.front() == own.type ? parents.back() : parents.front());
}

// Into the partner goes all he has. The others are for the tournament, so a level may cost little beside one of his own
// tank, and a star leaves him the cards for his own next one.
bool FreePlayer::isWorthIt(const DataUnit& other) {
  constexpr int Little = 10;  // times less
  if (!TankSteps::CanGrow(other)) return false;
  if (const DataUnitRef second = partner()) return second->type == other.type;
  const DataUnit& own = *hub().GetCurrentDataUnit();
  const int cards = TankSteps::Next(other) == TankSteps::Growth::Evolution ? ConfigStats::GetPriceEvolution(other) : 0;
  return ConfigStats::GetPriceUpgrade(other).amount * Little <= ConfigStats::GetPriceUpgrade(own).amount &&
         (cards == 0 || hub().GetRes(RES_type::Evolution) >= cards + ConfigStats::GetPriceEvolution(own));
}

// All tanks stand in one row in the workshop.
void FreePlayer::growTheOthers() {
  const auto& row = hub().dbCharacter().dataPlayer;
  const auto placeOf = [&](const DataTypeResource& type) {
    return static_cast<int>(std::ranges::find(row, type, &DataBaseCharacter::resType) - row.begin());
  };
  const int home = placeOf(hub().GetCurrentDataUnit()->type);
  int place = home;
  const auto walkTo = [&](int goal) {
    for (; place < goal; ++place) finger_.go({"Stage/Next"});
    for (; place > goal; --place) finger_.go({"Stage/Back"});
  };
  for (const auto& [key, tank] : hub().AllDataTankOwn) {
    const bool hasGift = TankSteps::HasStoryGift(hub().dbCharacter().GetDatabaseCharacter(tank->type));
    if (tank == hub().GetCurrentDataUnit() || (!hasGift && !isWorthIt(*tank))) continue;
    walkTo(placeOf(tank->type));
    readTheStory();
    finger_.go({"Tabs/Upgrade"});
    while (isWorthIt(*tank)) {
      if (finger_.tap("Grow/Upgrade")) continue;
      finger_.go({"Grow/Evolve", "Window/Evolve"});
      driver_.run(1);
      finger_.backTo("Tabs/Weapon");
    }
  }
  walkTo(home);
}

// The merged tank takes over what the first one wore.
void FreePlayer::merge() {
  const DataUnitRef second = partner();
  if (!second || second->level < ConfigStats::MAX_LEVEL_PLAYER || hub().GetRes(RES_type::Gem) < MergePrice) return;
  const bool hasDrone = !hub().GetCurrentDataUnit()->drones.empty();
  finger_.go({"Tabs/Weapon", "Ways/Strip", "Tabs/Upgrade", "Grow/Merge", "Window/Merge", "Question//Yes"});
  finger_.go({"Show//Continue"});
  finger_.lookAtRewards();
  note("has merged his first tank");
  finger_.goHome();
  if (hasDrone) finger_.go({"UiMain/Drone", "Stage/Select"});
  visitTheWorkshop();
}

// Only the faction of his own tank helps it.
void FreePlayer::fillTheFaction() {
  if (!finger_.tap("Rooms/Factions/Dot")) return;
  if (finger_.tap("Cards/Tinkers/Dot") && finger_.sees("First//Plus"))
    finger_.go({"First/Choose", "Tanks/Kettlebug", "Window/Done"});
  finger_.backTo("Tabs/Weapon");
}

// The second one comes with the first VIP rank, and the third for a few ads. Each grows once the one before it is at
// the top.
void FreePlayer::lookAfterTheDrone() {
  constexpr float LengthOfAnAd = 6, PauseAfterAnAd = 5;  // seconds
  finger_.goHome();
  if (hub().GetCurrentDataUnit()->drones.empty() || !finger_.tap("UiMain/Drone")) return;
  for (const char* const drone : {"Drones/Thimble", "Drones/Copperflit", "Drones/Puffball"}) {
    finger_.go({drone});
    while (finger_.tap("Locked/Watch")) {
      driver_.run(LengthOfAnAd);
      finger_.go({"Ad/Close"});
      driver_.run(PauseAfterAnAd);
    }
    finger_.lookAtRewards();
    while (finger_.tap("Growing/Upgrade")) finger_.go({"UIUpgradeDrone/Continue"});
    if (finger_.sees("Own/Growing")) return;
  }
}

// The merge takes more gems than he has at any time, so he puts them by in good time and spends only what is over.
int FreePlayer::spareGems() {
  const bool isNearTheTop = tankLevel() > ConfigStats::MAX_LEVEL_PLAYER - 3 * ConfigStats::LEVEL_PER_EVO;
  return std::max(0, hub().GetRes(RES_type::Gem) - (isNearTheTop ? MergePrice : 0));
}

void FreePlayer::spendGems() {
  // Whoever wears nothing but purple gets nothing better from the ordinary pulls.
  const bool wantsBlue = std::ranges::all_of(hub().GetCurrentDataUnit()->ListItem, [](const DataItemRef& item) {
    return ItemManager::Instance()->GetDbItem(item->type).rarity >= ERarity::Purple;
  });
  const std::string pulls = wantsBlue ? "Blue/Buttons/GemsX10" : "Ordinary/Buttons/GemsX10";
  const int forTenItems = Gacha(wantsBlue ? EGacha::ItemBlue : EGacha::Item).Price(10);
  constexpr int ForBoosters = 300;
  const auto canPay = [&] { return spareGems() >= forTenItems + ForBoosters; };
  if (!canPay()) return;
  finger_.goHome();
  finger_.go({"Tabs/Shop"});
  while (canPay() && finger_.tap(pulls)) finger_.backTo("Sections/ToMoney");
  note("has spent gems");
}

bool FreePlayer::lacksCards() {
  const DataUnitRef second = partner();
  const DataUnit& tank = second ? *second : *hub().GetCurrentDataUnit();
  const int cards = hub().GetRes(RES_type::Evolution) + hub().GetRes(RES_type::Evolution_Player, tank.type.id);
  return ConfigStats::CheckEvolution(tank) && cards < ConfigStats::GetPriceEvolution(tank);
}
