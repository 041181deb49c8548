#include "driver/evening/FreePlayer.h"

#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ranks/MilitaryManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/Wallet.h"
#include "driver/BattleEnd.h"
#include "driver/BattlePlayer.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/Text.h"
#include "screens/commander/UiShopCommander.h"

namespace {
int numberIn(const std::string& text) {
  return std::stoi(text.substr(text.find_first_of("0123456789")));
}

bool isPlaying() {
  return GameManager::Instance()->gameState == GameState::PLAYING;
}

std::string templateOf(const DataTypeResource& unit) {
  const std::string path = DataManager::Instance()->dbCharacter().GetLoadPath({.type = unit});
  return path.substr(path.rfind('/') + 1);
}

// Writes down whom he meets in a battle: everybody who falls, for as long as it lives. A boss who comes with another
// mini-boss than before is somebody new.
class Witness : public engine::Handled {
 public:
  explicit Witness(std::set<std::string>& met) : met_(met) {
    GameManager::OnKillUnitInGameplay->add(this, [this](const DataTypeResource& unit, int) { writeDown(unit); });
  }

  // The enemies that still stand, one of whom may have beaten him. Tanks of other players are nobody new.
  void writeDownWhoStands() {
    for (const BaseCharacter* const unit : engine::World::findAll<BaseCharacter>()) {
      if (!unit->Data || unit->IsDeath || unit->isSummoned) continue;
      const DataTypeResource& type = unit->Data->type;
      if (type.resType == RES_type::Char_Enemy || type.resType == RES_type::Char_Boss) writeDown(type);
    }
  }

 private:
  void writeDown(const DataTypeResource& unit) {
    const std::string name = templateOf(unit);
    const EEnemyType kind = DataManager::Instance()->dbCharacter().GetEnemyType(unit);
    met_.insert(name);
    if (kind == EEnemyType::MiniBoss) herald_ = name;
    if (kind == EEnemyType::Boss && !herald_.empty()) met_.insert(engine::format("{0}+{1}", herald_, name));
  }

  std::set<std::string>& met_;
  std::string herald_;
};
}

void FreePlayer::openMode(std::string_view tab) {
  const auto headForTheMap = [this] {
    if (finger_.tap("Ways/Continue")) {  // after a win this leads there
      driver_.run(1.2f);
      return finger_.lookAtRewards();
    }
    finger_.goHome();
    finger_.go({"UiMain/Play"});
  };
  finger_.keepTrying(tab, 60, [&] { return finger_.tap(tab); }, headForTheMap);
}

bool FreePlayer::fightNewestLevel() {
  openMode("CampaignTab");
  takeChapterChest();
  finger_.go({"UiSelectLevel/Newest"});
  takeBoosters();
  finger_.go({"Window/Fight"});
  return fight(engine::format("level {0}", campaignLevel()), isFedUp() && spareGems() > 0);
}

// He keeps them for a level that has held twice, and buys some when it has held since yesterday.
void FreePlayer::takeBoosters() {
  if (defeats_ < 2 && !isFedUp()) return;
  for (std::int16_t kind = 0; const std::string booster : {"Damage", "Health", "Speed", "Cooldown"}) {
    const auto held = [id = kind++] { return hub().GetRes(RES_type::Booster, id); };
    if (held() == 0 && isFedUp() && spareGems() > 0) {
      finger_.go({booster + "/More"});
      // A player who is short is led to the shop.
      const bool canPay = spareGems() >= numberIn(driver_.text("Offer/Buy"));
      if (!canPay || !finger_.tap("Offer/Buy")) finger_.go({"UiBuyBooster//Close"});
    }
    if (held() > 0) finger_.go({"Boosters/" + booster});
  }
}

void FreePlayer::openLevel(int level) {
  const auto chapterOf = [](int of) { return (of - 1) / ConfigStats::LEVEL_IN_CHAPTER; };
  openMode("CampaignTab");
  for (int page = chapterOf(campaignLevel()); page > chapterOf(level); --page) finger_.go({"UiSelectLevel/Previous"});
  finger_.go({std::to_string(level)});
}

// A first win on Hard pays as much gold as a late level once more, and gems, a book and crystals on top; one on Normal
// opens the way there. He takes the latest level that is within his reach, and looks further back after a defeat.
bool FreePlayer::fightForAStar() {
  struct Goal {
    int starsBefore;
    double reach;  // a part of his way
  };
  constexpr Goal Hard{2, 0.5}, Normal{1, 0.65};
  constexpr int LevelsBack = 5;
  for (const auto& [starsBefore, reach] : {Hard, Normal}) {
    int level = static_cast<int>(reach * campaignLevel()) - LevelsBack * starMishaps_;
    while (level > 0 && engine::at(hub().DbCampain->listProgressLevel, level - 1) != starsBefore) --level;
    if (level <= 0) continue;
    openLevel(level);
    finger_.go({"Window/Fight"});
    ++stars;
    if (!fight(engine::format("level {0} for star {1}", level, starsBefore + 1))) ++starMishaps_;
    return true;
  }
  return false;
}

// A level that was won pays its gold again. He goes further back when he loses even there.
void FreePlayer::fightForGold() {
  constexpr int LevelsBack = 7;
  const int level = std::max(1, campaignLevel() - LevelsBack - mishaps_);
  openLevel(level);
  finger_.go({"Difficulties/Easy", "Window/Fight"});
  ++replays;
  if (!fight(engine::format("level {0} once more", level))) ++mishaps_;
}

void FreePlayer::playTheDailyModes() {
  // Only a win uses the entry up, so he goes back until he wins.
  constexpr int StagesBack = 4;
  for (bool hasWon = false; !hasWon; treasuresBack_ += hasWon ? 0 : StagesBack) {
    openMode("TreasureTab");
    for (int back = 0; back < treasuresBack_; ++back) finger_.tap("Treasure//Previous");
    if (!finger_.tap("Treasure//Enter")) break;
    hasWon = fight("the treasure run");
  }

  // Every stage of the dungeon has the same chest, so he takes one that he is sure of.
  constexpr int LevelsAStage = 30;
  openMode("DungeonTab");
  const auto isTooDeep = [this] { return numberIn(driver_.text("Dungeon//Stepper")) > campaignLevel() / LevelsAStage; };
  while (finger_.reaches("Dungeon//Enter") && isTooDeep() && finger_.tap("Dungeon//Previous")) continue;
  if (finger_.tap("Dungeon//Enter")) fight("the dungeon");

  openMode("ShipTab");
  if (!finger_.tap("Ship//Free")) return;
  fight("the ship");
  lookAfterTheDrone();
}

bool FreePlayer::climbATower() {
  openMode("TowersTab");
  return finger_.tap("All//Climb") && fight("a floor of the tower");
}

void FreePlayer::playTheTournament() {
  constexpr int FightsAtFullPay = 3;
  finger_.goHome();
  if (!finger_.tap("Tournament/Open")) return;
  driver_.run(1);
  if (finger_.tap("Ways/Formation")) chooseTheStrongest();
  for (int fights = 0; fights < FightsAtFullPay && finger_.tap("UiSelectLevelCommander/Fight"); ++fights) {
    fight("the tournament");
    driver_.run(3);  // the button grows
    finger_.go({"Ways/Next"});
    driver_.run(1);
  }
  finger_.takeAll("Chests//Full");
  spendCoins();
}

// He saves the coins for the tank that only their shop has. After that he buys whatever else it has.
void FreePlayer::spendCoins() {
  constexpr DataTypeResource Skyharrow{RES_type::Char_Player, 17};
  constexpr int ForSkyharrow = 2000;
  const bool hasIt = hub().IsOwned(Skyharrow);
  if (!hasIt && hub().GetRes(RES_type::CommanderCurrency) < ForSkyharrow) return;
  finger_.go({"Ways/Shop"});
  if (!hasIt) finger_.go({std::to_string(ForSkyharrow)});
  const auto offer = [this]() -> engine::Ref<engine::Object> {
    for (const auto* cell : driver_.find("Offers")->allBelow<ItemInCommanderShopPopup>()) {
      if (cell->data.Left() > 0 && Wallet::CanPay(cell->data.price)) return &cell->btnBuy->object();
    }
    return {};
  };
  for (finger_.lookAtRewards(); const auto button = offer(); finger_.lookAtRewards()) finger_.goTo(*button);
  finger_.go({"UiShopCommander//Close"});
}

// A merged tank can't take part.
void FreePlayer::chooseTheStrongest() {
  std::vector<std::pair<int, std::string>> tanks;
  for (const auto& [type, tank] : hub().AllDataTankOwn) {
    if (hub().dbCharacter().GetDatabaseCharacter(type).mix > 0) continue;
    tanks.emplace_back(-ConfigStats::GetPower(ConfigStats::GetUnitStats(*tank)), hub().GetName(type));
  }
  std::ranges::sort(tanks);
  const auto rest = tanks.begin() + std::min<std::ptrdiff_t>(ConfigStats::cfMaxChooseCardTank, std::ssize(tanks));
  for (auto tank = rest; tank != tanks.end(); ++tank) finger_.tap("Chosen//" + tank->second);
  for (auto tank = tanks.begin(); tank != rest; ++tank) finger_.tap("Others//" + tank->second);
  finger_.go({"Editor//Close"});
}

void FreePlayer::celebrateHalloween() {
  if (!finger_.enterIfLit("UiMain/Halloween")) return;
  if (finger_.tap("Tabs/Treats/Dot")) finger_.takeAll("Calendar/Take");
  finger_.go({"Tabs/Boss"});
  if (finger_.tap("Stage/Fight/Dot")) fight("the pumpkin's fight");
  finger_.backTo("Tabs/Boss");
  finger_.takeAll("Step//Claim/Dot");
  if (!finger_.tap("Tabs/Spin/Dot")) return;
  finger_.takeAll("Extras/Daily/Dot");
  turnWhileLit("Ring/Spin");
}

void FreePlayer::visitTheGuild() {
  if (MilitaryManager::Instance()->GetCurRank() < ConfigStats::cfRpMilitaryRankUnlockGuild()) return;
  finger_.goHome();
  finger_.go({"Tabs/Guild"});
  if (finger_.tap("QuickJoin")) note("joins a guild");
  if (!finger_.tap("UiGuild//BossTab/Dot")) return;
  while (finger_.tap("BossPage/Attack/Dot")) {
    fight("the guild's boss");
    finger_.backTo("UiGuild//BossTab");
  }
  finger_.takeAll("Step//Claim/Dot");
}

bool FreePlayer::fight(const std::string& what, bool revives) {
  constexpr float Longest = 600;  // seconds
  constexpr int Cards = 5, FramesACard = 20;
  finger_.keepTrying(what, 20, isPlaying, [this] { driver_.frame(); });
  setsOut();
  met.insert(std::string(engine::nameOf(GameManager::Instance()->gameMode)));
  Witness witness(met);
  BattleEnd end;
  BattlePlayer player;
  Keys keys;
  int frames = 0;
  const auto isOver = [this] {
    return !isPlaying() && finger_.sees("Window/Ways") && !Finger::isOpen(UIName::SecondChange);
  };
  finger_.keepTrying("the end of " + what, Longest, isOver, [&] {
    if (Finger::isOpen(UIName::SecondChange)) {
      if (!revives || !finger_.tap("UiSeconChange//Gems")) finger_.tap("UiSeconChange/No");
    } else if (Finger::isOpen(UIName::Tutorial)) {
      keys.letGo();
      finger_.followHand(0.3f);
    } else if (Finger::isOpen(UIName::GameplayCommander)) {
      if (++frames % FramesACard == 0) keys.tap(std::to_string(1 + frames / FramesACard % Cards));  // each in turn
    } else {
      player.play(&keys);
    }
    driver_.run(isPlaying() ? 0.01f : 0.2f);
  });
  keys.letGo();
  witness.writeDownWhoStands();
  note((end.isWon ? "wins " : "loses ") + what);
  return end.isWon;
}
