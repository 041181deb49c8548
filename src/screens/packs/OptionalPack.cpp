/*
 * Lets the player fill the open slots of a pack before buying it. listIndexSelect holds the option
 * of each slot and curIdx the slot whose options are listed. A click on a slot or an option
 * changes these two, and InitResSelected then draws both lists from them. The purchase reads the
 * same choices through GetGift.
 */
#include "screens/packs/OptionalPack.h"

#include "engine/At.h"
#include "engine/interface/Button.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Toast.h"
#include "widgets/resources/ResUi.h"

DESCRIBE(ResOptionalPack, engine::Component, resPreview, imgSelect, objSelect, btn)
DESCRIBE(OptionalPack, BasePack, resPf, holdResSelected, holdResOption)

void ResOptionalPack::onCreated() {
  // Bound once when the cell is created. Init only swaps the action, so cells can be filled again
  // without adding bindings, and a null action makes the click do nothing.
  BindClick(btn, this, [this] {
    if (const auto action = onClick) action();  // a copy, because the action fills this cell anew
  });
}

void ResOptionalPack::Init(bool isCur, const DataResource* data, std::function<void()> onClick) {
  this->onClick = std::move(onClick);
  object().show();
  objSelect->setActive(isCur);
  imgSelect->setActive(!data);
  resPreview->object().setActive(data);
  if (data) resPreview->Init(*data);
}

void OptionalPack::InitContent() {
  dbOptionalPack = iapManager->GetDbOptionalPack(type);
  if (!dbOptionalPack || dbOptionalPack->data.empty()) return Hide();
  // Filled only once, so a refresh of the popup keeps the choices made.
  if (listIndexSelect.empty()) {
    for (const auto& slot : dbOptionalPack->data) listIndexSelect.push_back(slot.IsFixed() ? slot.idxDefault : None);
    // The last slot is the fallback for a pack with only fixed slots. With a fixed first slot and
    // two open ones, curIdx is 2 here, and SetNewCurIdx moves it to 1. The check for empty data
    // above keeps the subtraction from wrapping.
    curIdx = listIndexSelect.size() - 1;
    SetNewCurIdx();
  }
  InitResSelected();
}

void OptionalPack::InitResSelected() {
  const auto fill = [this](ResOptionalPack& cell, std::size_t slot) {
    const std::function<void()> select = [this, slot] { OnSelect1(slot); };
    // A fixed slot gets no action, so a click cannot make it the current one.
    cell.Init(slot == curIdx, Choice(slot), dbOptionalPack->data[slot].IsFixed() ? nullptr : select);
  };
  MasterHelper::InitListObj(listIndexSelect.size(), resPf, listResSelected, holdResSelected, fill);
  InitOption();
}

void OptionalPack::InitOption() {
  const std::vector<DataResource>& options = dbOptionalPack->data[curIdx].options;
  const auto fill = [&](ResOptionalPack& cell, std::size_t i) {
    cell.Init(false, &options[i], [this, i] { OnSelect2(i); });
  };
  MasterHelper::InitListObj(options.size(), resPf, listResOption, holdResOption, fill);
}

void OptionalPack::OnSelect1(std::size_t idxOption) {
  curIdx = idxOption;
  InitResSelected();
}

void OptionalPack::OnSelect2(std::size_t idxSelect) {
  // The current slot can still be a fixed one when all are fixed. Its options are listed, but a
  // click on them changes nothing.
  if (!dbOptionalPack->data[curIdx].IsFixed()) listIndexSelect[curIdx] = static_cast<int>(idxSelect);
  SetNewCurIdx();
  InitResSelected();
}

// The first empty slot becomes the current one.
void OptionalPack::SetNewCurIdx() {
  // After a choice this moves on to the next gap: {0, 2, None} makes slot 2 current. With no gap
  // left the current slot stays, so its option can still be changed.
  const auto empty = std::ranges::find(listIndexSelect, None);
  if (empty != listIndexSelect.end()) curIdx = static_cast<std::size_t>(empty - listIndexSelect.begin());
}

// Null stands for an empty slot, which Init draws as such and GetGift leaves out.
const DataResource* OptionalPack::Choice(std::size_t slot) const {
  const int option = listIndexSelect[slot];
  return option == None ? nullptr : &engine::at(dbOptionalPack->data[slot].options, option);
}

std::vector<DataResource> OptionalPack::GetGift() const {
  std::vector<DataResource> gifts;
  for (std::size_t slot = 0; slot < listIndexSelect.size(); ++slot) {
    if (const DataResource* const gift = Choice(slot)) gifts.push_back(*gift);
  }
  return gifts;
}

void OptionalPack::OnClickBuy(int index) {
  // GetGift skips empty slots, so fewer gifts than slots means that a choice is still open.
  if (GetGift().size() < listIndexSelect.size()) return ShowToast("select_full_list");
  BasePack::OnClickBuy(index);
}
