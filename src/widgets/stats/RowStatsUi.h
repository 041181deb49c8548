#pragma once

#include "engine/Component.h"
#include "records/tables/DB_Item.h"

namespace engine {
class Label;
}

// One attribute of an item: its name and its value.
class RowStatsUi : public engine::Component {
  DESCRIBED(RowStatsUi)

  engine::Ref<engine::Label> txtTitle, txtValue;

  void Init(const DataItemAttributes& data, float sizeTitle = 1, float sizeValue = 1);
  static std::string ValueText(const DataItemAttributes& data);  // 12.5%, or 80
};
