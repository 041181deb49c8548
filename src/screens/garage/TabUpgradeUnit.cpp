/*
 * Runs the first page of the workshop, which switches between a main view and the list of all
 * values. Open stores the tank and redraws whichever view was last chosen, so a refresh doesn't
 * throw the player back. The main view shows cards, stats and skills, and then either the growth
 * panel for an owned tank or the unlock panel for another. The stat numbers remember what was last
 * shown, so that they can count up from there.
 */
#include "screens/garage/TabUpgradeUnit.h"

#include "data/ConfigStats.h"
#include "data/tanks/TankSteps.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "records/tables/DataBaseCharacter.h"
#include "screens/garage/HoldGrowUnit.h"
#include "screens/garage/HoldSkillsUnit.h"
#include "screens/garage/HoldUnlockUnit.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(TabUpgradeUnit, TabUnit, objMain, tabAllStats, btnInfor1, btnInfor2, txtHp, txtAtk, txtArmor, txtEvoCount,
         visualIconFill, holdSkills, holdGrow, holdUnlock)

void TabUpgradeUnit::onCreated() {
  btnInfor1->clicked.add(this, [this] { ShowSubTab(1); });
  btnInfor2->clicked.add(this, [this] { ShowSubTab(0); });
}

void TabUpgradeUnit::Open(const ShownUnit& shown) {
  this->shown = shown;
  ShowSubTab(curTabUpgrade);
}

// Of the player's own tanks only the one that he drives has a dot.
bool TabUpgradeUnit::Waits(const ShownUnit& shown) const {
  if (!shown.isOwned) return TankSteps::CanUnlock(*shown.character);
  return shown.IsCurrent() && TankSteps::CanGrow(*shown.unit);
}

void TabUpgradeUnit::ShowSubTab(int index) {
  curTabUpgrade = index;
  objMain->setActive(index == 0);
  tabAllStats->object().setActive(index == 1);
  // The main view isn't redrawn here, so a rise in stats meanwhile is counted up when the player
  // comes back to it.
  if (index == 1) return tabAllStats->Open(shown);

  ShowCards();
  ShowStats();
  holdSkills->initBtnSkill(*shown.character, *shown.unit);
  holdGrow->object().setActive(shown.isOwned);
  holdUnlock->object().setActive(!shown.isOwned);
  shown.isOwned ? holdGrow->Init(shown, Waits(shown)) : holdUnlock->Init(shown, Waits(shown));
}

void TabUpgradeUnit::ShowCards() {
  // At the highest star there is no next evolution, so the counter goes; below it, 12 cards held
  // of 20 read \"12/20\".
  const bool hasStarAhead = shown.isOwned && shown.unit->levelEvolution < ConfigStats::MOST_STARS;
  txtEvoCount->object().setActive(hasStarAhead);
  if (!hasStarAhead) return;
  txtEvoCount->setText(
      engine::format("{0}/{1}", TankSteps::CardsHeld(*shown.unit), ConfigStats::GetPriceEvolution(*shown.unit)));
  visualIconFill->Init(shown.character->evoType);
}

// The numbers run up when the same tank has become stronger.
void TabUpgradeUnit::ShowStats() {
  constexpr float Run = 0.7f;  // seconds
  // Draws all three numbers at a share of the way from the old to the new: from 100 to 200, a
  // share of 0.5 writes 150. The green gain belongs to the next level and stands still meanwhile.
  const auto write = [this](float share) {
    const auto show = [&](engine::Label& label, int before, int now, int next) {
      const auto value =
          static_cast<int>(std::lround(std::lerp(static_cast<float>(before), static_cast<float>(now), share)));
      label.setText(std::to_string(value) + Gain(static_cast<float>(next - now)));
    };
    const Stats &now = shown.currentStats, &next = shown.nextStats;
    show(*txtHp, seen.health, now.health, next.health);
    show(*txtAtk, seen.damage, now.damage, next.damage);
    show(*txtArmor, seen.armor, now.armor, next.armor);
    // Stored only at the end of the run. If a run is stopped halfway, the next one starts again
    // from the last finished numbers.
    if (share == 1) seen = now.Numbers();
  };
  // A run still under way would go on writing its numbers over the new ones.
  statsRun.stop();
  // The exchange stores the new tank and compares the previous one. On the first opening it is
  // empty and so counts as another tank.
  const bool isSame = std::exchange(seenOf, shown.character->resType) == shown.character->resType;
  // Another tank, or the same health as before, is written at once; write(1) also makes these
  // numbers the start of the next run.
  if (!isSame || seen.health == shown.currentStats.health) return write(1);
  statsRun = engine::tween::value(*this, 0, 1, Run, write);
}
