/*
 * Lets a few reused cards stand for all tanks and has the one in the middle greet. The base calls
 * OnSetupUnit when a card enters the row and OnSelectUnit when it reaches the middle. The first
 * writes the card's Idx, from which the lock and the press later find the tank. Initialize has to
 * run before ResetSelectUnit, which needs curUnit.
 */
#include "widgets/tanks/ScrollUnit.h"

#include "data/DataManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/animation/Skeleton.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "widgets/tanks/ScrollUnitResource.h"

DESCRIBE(ScrollUnit, HorizontalScrollResource, objPf)

namespace {

const DataTypeResource& tankAt(int index) {
  return engine::at(DataManager::Instance()->dbCharacter().dataPlayer, index).resType;
}

void showLock(HoldTankUi& card) {
  card.SetLockSate(!DataManager::Instance()->IsOwned(tankAt(card.Idx)));
}

}

void ScrollUnit::Initialize() {
  SelectIdx = ScrollUnitResource::IndexOfCurrentTank();
  Init(SelectIdx, engine::countOf(DataManager::Instance()->dbCharacter().dataPlayer),
       std::bind_front(&ScrollUnit::OnSetupUnit, this), std::bind_front(&ScrollUnit::OnSelectUnit, this));
}

void ScrollUnit::ResetSelectUnit(bool isGotoObj) {
  const int before = std::exchange(SelectIdx, ScrollUnitResource::IndexOfCurrentTank());
  // For the same tank only the lock can need a change, so the row isn't rebuilt and no greeting
  // starts again.
  SelectIdx == before ? showLock(*curUnit) : GoToObj(SelectIdx, isGotoObj);
}

void ScrollUnit::OnSetupUnit(int index, HoldTankUi& card, engine::Vec2 position) {
  card.Idx = index;
  card.object().show();
  card.object().get<engine::Frame>()->setPosition(position);
  card.ske->setData(CharacterManager::Instance()->LoadSkeletonDataUnit(tankAt(index), 0));
  // Has to follow setData, as the fit depends on the height of the new skeleton.
  card.FitFrame();
  showLock(card);
}

void ScrollUnit::OnSelectUnit(int, HoldTankUi& card) {
  // Comes before Intro because a reused card can be the same one again, and its fresh effects
  // would then be cleared.
  if (curUnit) curUnit->OffIntro();
  curUnit = &card;
  card.Intro();
  // A card comes to the middle many times, but its press is bound once. The handler reads Idx when
  // pressed, so it leads to the tank that the card shows by then.
  if (!card.btnSelect || std::exchange(card.IsSetup, true)) return;
  card.btnSelect->clicked.add(this, [&card] { ScrollUnitResource::OnClickUnit(card.Idx); });
}
