/*
 * Gives the tests of the battle modes a look into the current battle and ways to force its end.
 * tank() and enemies() ask the LevelManager anew each time and return nothing when there is no
 * level, so the helpers may already run while a battle is still loading. winUntil and dieUntil
 * deal their blows inside the condition of runUntil, again and again until the wanted state is
 * reached. What the game reports at the end of a battle is gathered in ends.
 */
#pragma once

#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/GameManager.h"
#include "support/GameTest.h"
#include "support/WatchAds.h"

// A player for whom every mode is open, and who decides his battles without fighting them.
class ModeTest : public GameTest {
 protected:
  explicit ModeTest(const std::function<void()>& prepare = openModes, const Options& options = shortcuts::plainStart())
      : GameTest(prepare, options) {
    watchAds();
    watchEnds();
  }

  // Once for each start of the game.
  void watchEnds() {
    ends.clear();
    GameManager::OnEndGameplay->add(
        [this](GameMode, LevelPassStatus status, int, ELevelDiff, const std::string&) { ends.push_back(status); });
  }

  static void openModes() {
    shortcuts::skipTutorial();
    shortcuts::reachLevel(45);
    shortcuts::growTank(30);
  }

  static LevelManager& levels() { return *LevelManager::Instance(); }
  static engine::Ref<BaseCharacter> tank() { return levels().currentLevel ? levels().currentLevel->player : nullptr; }

  // The list is a copy made for the caller, so units may fall while he goes through it.
  static std::vector<engine::Ref<BaseCharacter>> enemies() {
    std::vector<engine::Ref<BaseCharacter>> living;
    if (!levels().currentLevel) return living;
    for (BaseCharacter* const unit : levels().currentLevel->object().allBelow<BaseCharacter>())
      if (unit->Team == ETeam::Enemy && !unit->IsDeath && unit->object().activeInTree()) living.emplace_back(unit);
    return living;
  }

  static void hit(BaseCharacter& unit, int damage = 10'000'000) { unit.TakeDamage(damage, {}, 0, false); }

  // Every enemy falls as soon as it can be hurt.
  bool winUntil(const std::function<bool()>& condition) {
    const auto strike = [&] {
      // The condition is asked before each blow, so no further enemy is hit once it holds. A
      // reference may have become empty through an earlier blow.
      for (const auto& enemy : enemies())
        if (enemy && !condition()) hit(*enemy);
      return condition();
    };
    return runUntil(strike, 120);
  }
  bool winUntil(std::string_view shown) {
    return winUntil([&] { return shows(shown); });
  }

  bool dieUntil(std::string_view shown) {
    const auto suffer = [&] {
      if (tank() && !tank()->IsDeath) hit(*tank());
      return shows(shown);
    };
    return runUntil(suffer, 60);
  }

  void waitForTank() {
    ASSERT_TRUE(runUntil([] { return tank() && !tank()->IsDeath; }, 5));
  }

  std::vector<LevelPassStatus> ends;  // as they were reported, until the first restart
};
