#include "driver/evening/FreePlayer.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "engine/Text.h"
#include "framework/MGTime.h"
#include "progression/items/ItemManager.h"
#include "progression/TutorialManager.h"

namespace {
constexpr std::int64_t Minute = engine::Millis::Minute, Evening = 25 * Minute;
}

// Every seed begins on another day of the month and of the week, which decide what events he meets.
Driver::Options FreePlayer::firstStart(std::uint64_t seed) {
  constexpr std::int64_t FromMorningToEvening = 10 * 60 * Minute;
  const auto daysLater = static_cast<std::int64_t>(seed - 1) * 5;
  return {.scene = 0, .clock = Driver::Options().clock + FromMorningToEvening + daysLater * MGTime::Day, .seed = seed};
}

void FreePlayer::playAnEvening() {
  began_ = driver_.now();
  finger_.giveUpAt(began_ + 3 * Evening);
  arrive();
  yesterdaysLevel_ = campaignLevel();
  stars = replays = mishaps_ = starMishaps_ = 0;
  followTheTutorial();

  takeLoginGifts();
  drawForFree();
  visitTheShop();
  spinTheWheel();
  playTheGamesOfLuck();
  note("has taken the gifts");

  playTheDailyModes();
  climbATower();
  playTheTournament();
  takeItemsBack();
  celebrateHalloween();
  visitTheGuild();
  spendGems();
  visitTheWorkshop();
  pushTheCampaign();
  playTheDailyModes();  // those that tonight's wins have opened

  takeQuestRewards();
  takeEventRewards();
  visitTheWorkshop();
  lendItems();
  note("goes to bed with " + outfit());
}

void FreePlayer::sleep() {
  driver_.sleep(began_ + MGTime::Day - driver_.now());
  driver_.restart();
}

// At the first start he is asked for his language and his age.
void FreePlayer::arrive() {
  const auto isThere = [this] { return finger_.sees("UiMain") && !driver_.shows("Splash"); };
  finger_.keepTrying("home", 30, isThere, [this] {
    if (!finger_.tap("CONTINUE")) driver_.run(0.5f);
  });
  driver_.run(1);
}

void FreePlayer::followTheTutorial() {
  const auto isOver = [] {
    return TutorialManager::Instance()->StepTutorial() > static_cast<int>(ETutorialStep::StarterOffer);
  };
  finger_.keepTrying("the end of the tutorial", 20 * 60, isOver, [this] {
    if (Finger::isOpen(UIName::IntroTutorial)) {
      if (!finger_.followHand(1)) driver_.run(0.2f);  // the opening's controls are held
    } else if (GameManager::Instance()->gameState == GameState::PLAYING) {
      fight("a level of the tutorial");
    } else if (!finger_.followHand()) {
      driver_.run(0.2f);
    }
  });
}

void FreePlayer::pushTheCampaign() {
  constexpr int LevelsBetweenVisits = 4;
  while (hasTimeForABattle()) {
    if (fightNewestLevel()) {
      defeats_ = 0;
      if (campaignLevel() % LevelsBetweenVisits == 1) visitTheWorkshop();
    } else {
      takeQuestRewards();
      visitTheWorkshop();
      if (++defeats_ % 2 == 0 || partner()) fetchGold();  // otherwise he tries again at once
    }
  }
}

// An old level pays for the next steps of his tank, best of all one whose star he hasn't got. Whoever saves for a merge
// needs nothing but gold, and the early levels whose stars are left by then pay a sixth of a late one.
void FreePlayer::fetchGold() {
  do {
    if (!(lacksCards() && climbATower()) && (partner() || !fightForAStar())) fightForGold();
    spendGems();
    visitTheWorkshop();
  } while (partner() && hasTimeForABattle());
}

bool FreePlayer::hasTimeForABattle() const {
  const std::int64_t forTheMerge = partner() ? 5 * Minute : 0;
  return driver_.now() + 2 * Minute < began_ + Evening + forTheMerge;
}

void FreePlayer::note(const std::string& deed) const {
  const auto seconds = static_cast<int>((driver_.now() - began_) / 1000);
  diary(engine::format("{0:00}:{1:00} {2}; tank {3}, power {4}, {5} gold, {6} gems, {7} cards", seconds / 60,
                       seconds % 60, deed, tankLevel(), hub().GetCurrentPower(), hub().GetRes(RES_type::Gold),
                       hub().GetRes(RES_type::Gem),
                       hub().GetRes(RES_type::Evolution) + hub().GetRes(RES_type::Evolution_Player)));
}

std::string FreePlayer::outfit() {
  const DataUnit& tank = *hub().GetCurrentDataUnit();
  const Stats stats = ConfigStats::GetPlayerStats(tank, false);
  std::string text = engine::format("health {0}, damage {1}, node {2} of the tree", stats.health, stats.damage,
                                    SkillTreeManager::Instance()->data->curIdx + 1);
  for (const DataDroneRef& drone : tank.drones) text += engine::format(", drone {0}", drone->lv);
  for (const DataItemRef& item : tank.ListItem) {
    const ERarity colour = ItemManager::Instance()->GetDbItem(item->type).rarity;
    text += engine::format(", {0} {1}", std::string(engine::nameOf(colour)), item->level);
  }
  return text;
}

DataManager& FreePlayer::hub() {
  return *DataManager::Instance();
}

int FreePlayer::campaignLevel() {
  return hub().DbCampain->Level;
}

int FreePlayer::tankLevel() {
  return hub().GetCurrentDataUnit()->level;
}
