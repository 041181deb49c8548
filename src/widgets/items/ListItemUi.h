#pragma once

#include <vector>

#include "engine/Component.h"
#include "records/saved/DataItem.h"

class ItemUi;

// A few items side by side, a cell for each.
class ListItemUi : public engine::Component {
  DESCRIBED(ListItemUi)

  engine::Ref<ItemUi> itemPf;  // the original, hidden
  engine::Ref<engine::Object> holdItem;

  void Init(const std::vector<DataItemRef>& items);

 private:
  std::vector<engine::Ref<ItemUi>> listItem;
};
