#pragma once

#include <vector>

#include "framework/ui/UIBase.h"
#include "records/saved/DataItem.h"

namespace engine {
class ReusedList;
}

// All that an auto craft has made. The items appear one after the other.
class TabItemCraftAll : public UIBase {
  DESCRIBED(TabItemCraftAll)

  engine::Ref<engine::ReusedList> listItem;

  void ShowItems(std::vector<DataItemRef> items, std::function<void()> onHide);
};
