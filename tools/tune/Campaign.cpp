// Levels of the campaign, with the tank and the gear that an eager player has by then:
//
//   tune 1 12                          levels 1 to 12, ten battles each, played with simple sense
//   tune 12 12 20 --tank 5             level 12, twenty battles, with a tank of level 5
//   tune 1 3 --clumsy Holds            played by a beginner, who also meets the hints of level 1
//   tune 40 40 1 --pictures /tmp/40    one battle, to be looked at
#include <cstdio>

#include "battle/levels/LevelManager.h"
#include "data/DataManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "driver/BattlePlayer.h"
#include "driver/ClumsyPlayer.h"
#include "driver/Shortcuts.h"
#include "progression/drones/DroneManager.h"
#include "progression/items/ItemManager.h"
#include "progression/TutorialManager.h"
#include "tune/Command.h"
#include "tune/Fight.h"

namespace {

// From this level on he has a merged tank, which is of level 34 at the campaign's end.
constexpr int MergedFrom = 244, GrandSamovar = 18;
constexpr int FirstDroneFrom = 37, Thimble = 0;

int usualTankLevel(int level) {
  return level < MergedFrom ? tankLevelAt(level) : 1 + 33 * (level - MergedFrom) / 60;
}

// One item more with each chapter until he has six, of the colour that draws and crafting bring by then (`tune month
// --diary 1` tells), and upgraded by a level for every eight of the campaign. A stage of the skill tree for every six,
// and the drone that is given away.
void fitOut(int level) {
  using enum EItemPosition;
  constexpr EItemPosition Places[] = {MainWeapon, Gear, Shield, SubWeapon, Motor, Bullet};
  const int chapter = (level - 1) / 8;
  const ERarity colour = chapter <= 4    ? ERarity::Common
                         : chapter <= 5  ? ERarity::Green
                         : chapter <= 11 ? ERarity::Blue
                                         : ERarity::Purple;
  const auto star = static_cast<std::uint8_t>(std::clamp((chapter - 13) / 4, 0, 2));
  ItemManager& items = *ItemManager::Instance();
  for (const EItemPosition place : std::span(Places).first(static_cast<std::size_t>(std::min(6, chapter)))) {
    const DataTypeResource type = items.GetTypeItem(RES_type::Item_TankDame, colour, place, star);
    items.AddItem({{.type = type, .level = static_cast<std::int16_t>(std::min(30, chapter))}});
  }
  items.AutoEquipItem(DataManager::Instance()->GetCurrentDataUnit()->type);
  for (int stage = 0; stage < (level - 8) / 6; ++stage) SkillTreeManager::Instance()->UnlockSkillTree();
  if (level < FirstDroneFrom) return;
  DroneManager& drones = *DroneManager::Instance();
  drones.BuyDrone(Thimble);
  drones.FitDrone(Thimble, DataManager::Instance()->GetCurrentDataUnit()->type);
}

Fight::Result fight(int level, int tankLevel, std::uint64_t seed, const Arguments& given) {
  const std::optional<Clumsiness> clumsiness = engine::fromName<Clumsiness>(given.text("clumsy"));
  const auto start = [&] {
    if (!clumsiness || level > 1) TutorialManager::Instance()->EndTutCampain();
    if (level >= MergedFrom) shortcuts::chooseTank(GrandSamovar);
    raiseTank(tankLevel);
    fitOut(level);
    LevelManager::Instance()->StartLevel(level, ELevelDiff::Easy);
  };
  std::function<void()> play = [player = BattlePlayer()]() mutable { player.play(); };
  if (clumsiness) play = [player = ClumsyPlayer(*clumsiness, seed)]() mutable { player.play(); };
  return Fight{.start = start, .play = play, .seed = seed, .pictures = given.text("pictures")}.run();
}

void run(const Arguments& given) {
  const int first = given.number(0, 1), firstSeed = given.number("seed", 1);
  for (int level = first; level <= given.number(1, first); ++level) {
    const int tankLevel = given.number("tank", usualTankLevel(level));
    std::vector<Fight::Result> results;
    for (int battle = 0; battle < given.number(2, 10); ++battle)
      results.push_back(fight(level, tankLevel, static_cast<std::uint64_t>(firstSeed + battle), given));
    std::printf("level %3d  tank %3d  %s\n", level, tankLevel, summary(results).c_str());
    std::fflush(stdout);
  }
}

const Command campaign("campaign",
                       "FIRST [LAST [BATTLES]] [--tank LEVEL] [--clumsy Holds|Bursts|Raised] [--seed N] "
                       "[--pictures FOLDER]",
                       run);

}
