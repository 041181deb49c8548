/*
 * Edits a copy of a faction's record, one slot at a time. Show takes the copy and fills the list,
 * each tap changes the copy and redraws the cells, and only Commit, bound to the close button,
 * hands it to CharacterManager. Hide alone drops the choice.
 */
#include "screens/factions/PopupSelectTankFaction.h"

#include "data/DataManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/PowerToast.h"
#include "engine/interface/Button.h"
#include "engine/interface/Hands.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "widgets/tanks/AllTankBtn.h"

DESCRIBE(PopupSelectTankFaction, engine::Component, btnClose, btnTank, holdBtn)

void PopupSelectTankFaction::onCreated() {
  BindClick(btnClose, this, &PopupSelectTankFaction::Commit);
}

// The slot has to exist in the record, since the cells and taps read it with at().
void PopupSelectTankFaction::Show(const DataFaction& faction, std::size_t slotIdx) {
  data = faction;
  this->slotIdx = slotIdx;
  object().show();
  initTank();
}

void PopupSelectTankFaction::Hide() {
  object().hide();
}

void PopupSelectTankFaction::initTank() {
  std::vector<const DataBaseCharacter*> members;
  for (const DataBaseCharacter& tank : DataManager::Instance()->dbCharacter().dataPlayer) {
    if (tank.faction == data.type) members.push_back(&tank);
  }
  MasterHelper::InitListObj(members.size(), btnTank, listBtn, holdBtn, [&](AllTankBtn& cell, std::size_t i) {
    cell.object().show();
    cell.Init(*members[i]);
    const bool isChosen = cell.tank.id == data.slot.at(slotIdx);
    cell.objTick->setActive(isChosen);
    // Taken by another slot. With slots 5 and 7 and the first being edited, tank 5 gets the tick
    // and tank 7 this mark, which makes OnClickBtn refuse it.
    cell.objSelected->setActive(!isChosen && std::ranges::count(data.slot, cell.tank.id) > 0);
    // initTank runs after every tap and reuses the cells, so each is bound just once.
    if (!std::exchange(cell.IsSetup, true)) BindClick(cell.btn, this, [this, &cell] { OnClickBtn(cell); });
  });
}

void PopupSelectTankFaction::OnClickBtn(const AllTankBtn& cell) {
  if (cell.objLock->active() || cell.objSelected->active()) return;
  std::int16_t& idSelect = data.slot.at(slotIdx);
  // A tap on the ticked tank empties the slot.
  idSelect = idSelect == cell.tank.id ? CharacterManager::EmptySlot : cell.tank.id;
  engine::Hands::tappedButtonChanges();
  initTank();
}

void PopupSelectTankFaction::Commit() {
  WithPowerToast([this] { CharacterManager::Instance()->ModifyFaction(data); });
  Hide();
  UIManager::Instance()->RefreshUI();
}
