/*
 * Finds the workshop lesson that is due and points the tutorial's hand at the control to press
 * next. GoOn remembers nothing between calls: each time it works out the step afresh from the
 * tutorial's state, the current tank and what is in view, so it has to be called again whenever
 * one of these changes. A lesson that can't be followed is ended, while one whose control is
 * merely out of view stays due.
 */
#include "screens/garage/WorkshopLessons.h"

#include "data/DataManager.h"
#include "data/tanks/TankSteps.h"
#include "engine/interface/Button.h"
#include "framework/ui/UIManager.h"
#include "progression/items/ItemManager.h"
#include "progression/TutorialManager.h"
#include "screens/garage/HoldGrowUnit.h"
#include "widgets/items/ItemShelf.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(WorkshopLessons, engine::Component, grow, btnEquipment, shelf)

namespace {

// The order is the priority: GoOn gives the first one that is due.
constexpr std::array Lessons{ETutorialStep::UpgradeTank, ETutorialStep::EvolveTank, ETutorialStep::EquipFirstItem};

bool isDue(ETutorialStep lesson) {
  return TutorialManager::Instance()->IsTut(lesson);
}

void end(ETutorialStep lesson) {
  TutorialManager::Instance()->EndTut(lesson);
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
}

void pointAt(const engine::Object& control, float handAfter = 0) {
  UIManager::Instance()->ShowUI<UiTutorial>(UIName::Tutorial)->SetupTouch(*control.get<engine::Frame>(), -1, handAfter);
}

}

bool WorkshopLessons::IsDue() {
  return std::ranges::any_of(Lessons, isDue);
}

void WorkshopLessons::GoOn() const {
  const auto screens = UIManager::Instance();
  const auto last = screens->GetLastUiActive();
  // The tutorial doesn't count as a cover, or the hand of one step would keep the next from being
  // shown.
  const bool isCovered = last && last->uiName != UIName::Upgrade && last->uiName != UIName::Tutorial;
  if (isCovered || screens->GetUiActive(UIName::ItemInforUpgrade)) return;
  for (const ETutorialStep lesson : Lessons) {
    // Returns even if the lesson is ended at once; the following one waits for another call.
    if (isDue(lesson)) return lesson == ETutorialStep::EquipFirstItem ? TeachEquipment() : TeachGrowth(lesson);
  }
}

// With the player's first tank. Its star may have a few levels before it.
void WorkshopLessons::TeachGrowth(ETutorialStep lesson) const {
  const DataUnit& tank = *DataManager::Instance()->GetCurrentDataUnit();
  const bool isUpgrade = TankSteps::Next(tank) == TankSteps::Growth::Upgrade;
  // With EvolveTank due and a level next, the hand points at the upgrade button. With UpgradeTank
  // due and a star next, the lesson is over.
  const bool isTaught = isUpgrade || lesson == ETutorialStep::EvolveTank;
  if (tank.type.id != 0 || !isTaught || !TankSteps::CanGrow(tank)) return end(lesson);
  const engine::Object& button = (isUpgrade ? grow->btnUpgrade : grow->btnEvolution)->object();
  if (!button.activeInTree()) return;
  pointAt(button);
  // The lines above it say how far the upgrades go on, and which cards the evolution takes.
  const engine::Object& way = *(isUpgrade ? grow->objLevel : grow->objEvolution);
  // Has to follow pointAt, which opens the tutorial screen that is fetched here.
  UIManager::Instance()->GetUiActive<UiTutorial>(UIName::Tutorial)->Spare(*way.get<engine::Frame>());
}

// With an item for a free place: whoever has put a good one on already shall not take it off for a worse one.
void WorkshopLessons::TeachEquipment() const {
  constexpr float HandAfter = 0.5f;  // seconds
  const ItemManager& items = *ItemManager::Instance();
  const DataUnit& tank = *DataManager::Instance()->GetCurrentDataUnit();
  const auto fitting = std::ranges::find_if(items.ListItemOwn,
                                            [&](const DataItemRef& item) { return items.FitsFreePlace(*item, tank); });
  if (fitting == items.ListItemOwn.end()) return end(ETutorialStep::EquipFirstItem);
  // With the items out of view the hand first points at their tab. Pressing it calls GoOn again,
  // which then gets to the item itself.
  if (!shelf->object().activeInTree()) return pointAt(btnEquipment->object(), HandAfter);
  shelf->onSelectTabWeapon(ItemShelf::AllItems);
  // Without a cell no hand is set, and the lesson stays due.
  if (const auto cell = shelf->CellOf(**fitting)) pointAt(*cell, HandAfter);
}
