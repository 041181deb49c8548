#pragma once

#include <vector>

#include "engine/Component.h"
#include "records/DataResource.h"

class RewardUi;

// A list of rewards, each of which can be marked as taken.
class ListRewardUi : public engine::Component {
  DESCRIBED(ListRewardUi)

  engine::Ref<RewardUi> itemPf;  // the original, hidden
  engine::Ref<engine::Object> holdItem;

  void Init(const std::vector<DataResource>& items, bool isItemDone = false);

 private:
  std::vector<engine::Ref<RewardUi>> listItem;
};
