#pragma once

#include <functional>
#include <vector>

#include "engine/Component.h"
#include "records/saved/DataItem.h"

namespace engine {
class Image;
class Label;
class ReusedList;
}

// Shows an item in a cell of a long list. The list's owner knows what kind of cell that is.
using FillItemCell = std::function<void(engine::Object& cell, const DataItemRef& item)>;

// The player's items of one set in a row that scrolls sideways, under the set's name and its bonuses.
class SetItem2Ui : public engine::Component {
  DESCRIBED(SetItem2Ui)

  engine::Ref<engine::Image> imgSet;
  engine::Ref<engine::Label> txtTitle, txtStatsPf;
  engine::Ref<engine::ReusedList> scrollItem;

  void InitSameSet(RES_type set, std::vector<DataItemRef> items, FillItemCell fill);

 protected:
  std::string_view afterBonus = ". ";
};

// The row of a set on the crafting screen, which leaves more room between two bonuses.
class SetItemCraft2Ui : public SetItem2Ui {
  DESCRIBED(SetItemCraft2Ui)
  SetItemCraft2Ui() { afterBonus = ".  "; }
};
