/*
 * Shows all tanks in a row, each on a card made from the template of its skin. As the skin decides
 * the template, cards aren't reused: OnGetObj makes a new one, and the base destroys it when it
 * leaves. SelectIdx and SelectSkinIdx keep what was last selected, so that ResetSelectUnit can
 * tell what has changed. curUnit and curSkin belong to the card in the middle. Initialize has to
 * come before the other calls that work on the row.
 */
#include "widgets/tanks/ScrollUnitResource.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "framework/ui/UIManager.h"
#include "screens/home/UiMain.h"
#include "sdk/analytics/LogEvent.h"
#include "widgets/tanks/HoldTankUi.h"

DESCRIBE(ScrollUnitResource, HorizontalScrollResource)

using engine::Ref;

namespace {

const std::vector<DataBaseCharacter>& tanks() {
  return DataManager::Instance()->dbCharacter().dataPlayer;
}

const DataTypeResource& tankAt(int index) {
  return engine::at(tanks(), index).resType;
}

// Null stands for a tank that isn't the player's. Callers use the answer both as the card's data
// and to set its lock.
DataUnitRef ownedAt(int index) {
  const auto hub = DataManager::Instance();
  return hub->IsOwned(tankAt(index)) ? hub->GetOwned(tankAt(index)) : nullptr;
}

const DB_SkinUnit& ownSkinAt(int index) {
  const DataUnitRef owned = ownedAt(index);
  // A tank that isn't owned appears in skin 0. The result is dereferenced unchecked, so the record
  // must have the skin asked for.
  return *engine::at(tanks(), index).GetDbSkin(owned ? owned->skin : 0);
}

}

void ScrollUnitResource::Initialize(bool onUpgrade) {
  OnUpgrade = onUpgrade;
  ReadSelected();
  Init(SelectIdx, engine::countOf(tanks()));
}

int ScrollUnitResource::IndexOf(const DataTypeResource& tank) {
  // A tank that isn't in the list gives the number of tanks, which is one past the last valid
  // index.
  return static_cast<int>(std::ranges::find(tanks(), tank, &DataBaseCharacter::resType) - tanks().begin());
}

int ScrollUnitResource::IndexOfCurrentTank() {
  return IndexOf(DataManager::Instance()->GetCurrentDataUnit()->type);
}

void ScrollUnitResource::ReadSelected() {
  SelectIdx = IndexOfCurrentTank();
  SelectSkinIdx = DataManager::Instance()->GetCurrentDataUnit()->skin;
}

void ScrollUnitResource::ResetSelectUnit(bool isGotoObj) {
  // Kept aside first, since ReadSelected overwrites both.
  const int tank = SelectIdx, skin = SelectSkinIdx;
  ReadSelected();
  if (SelectIdx != tank) {
    GoToObj(SelectIdx, isGotoObj);
  } else if (SelectSkinIdx != skin) {
    // Another skin means another template, so refreshing the present card wouldn't be enough.
    GoToObj(SelectIdx, true);
  } else {
    // Goes by the card's own index, as the row may have been moved away from the selected tank.
    curUnit->Init(ownedAt(curUnit->Idx));
    curUnit->SetLockSate(!ownedAt(curUnit->Idx));
  }
}

void ScrollUnitResource::GoTo(int idx) {
  // This need not be the player's current tank. After GoTo(5) with tank 2 current, the next
  // ResetSelectUnit reads 2, sees a difference and goes there.
  SelectIdx = idx;
  GoToObj(idx, true);
}

void ScrollUnitResource::IntroSkin(const DB_SkinUnit& db, bool isLocked) {
  // Skins are compared by address, so the records must stay where they are. The same skin again
  // changes only the lock.
  if (std::exchange(curSkin, &db) != &db) {
    const Ref<HoldTankUi> card = Spawn(db, curUnit->Idx);
    ReplaceCurrent(&card->object());
    // ReplaceCurrent has just destroyed the old card, so curUnit must move on before anything uses
    // it.
    curUnit = card;
    card->Init(ownedAt(card->Idx));
    card->Intro();
  }
  curUnit->SetLockSate(isLocked);
}

void ScrollUnitResource::TakeOffSkin() {
  IntroSkin(ownSkinAt(curUnit->Idx), !ownedAt(curUnit->Idx));
}

Ref<HoldTankUi> ScrollUnitResource::Spawn(const DB_SkinUnit& skin, int index) {
  const auto card = HoldTankUi::Spawn(skin, holdAll->object());
  card->Idx = index;
  if (!card->btnSelect) return card;
  card->btnSelect->clicked.add(this, [this, index] {
    // The index can be captured by value because a card here keeps its tank for life. A press on a
    // neighbour does nothing.
    if (index == CurIdx()) OnClickUnit(index);
  });
  return card;
}

Ref<engine::Object> ScrollUnitResource::OnGetObj(int index, engine::Vec2 position) {
  const DataUnitRef owned = ownedAt(index);
  const auto card = Spawn(ownSkinAt(index), index);
  card->Init(owned);
  card->SetLockSate(!owned);
  card->object().get<engine::Frame>()->setPosition(position);
  return &card->object();
}

void ScrollUnitResource::OnGotoObj(int index, engine::Object& card) {
  if (curUnit) curUnit->OffIntro();
  curSkin = &ownSkinAt(index);
  curUnit = card.get<HoldTankUi>();
  curUnit->Intro(OnUpgrade);
}

void ScrollUnitResource::OnClickUnit(int index) {
  const auto top = UIManager::Instance()->GetLastUiActive().as<UiMain>();
  if (!top) return;
  GameManager::LogEvent(LogEvent::ClickBtnInUiMain("tank"));
  top->OpenUpgrade(index);
}
