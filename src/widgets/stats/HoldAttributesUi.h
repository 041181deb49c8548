#pragma once

#include <vector>

#include "engine/Component.h"
#include "records/tables/DB_Item.h"

class RowStatsUi;

// An item's attributes, one to a row.
class HoldAttributesUi : public engine::Component {
  DESCRIBED(HoldAttributesUi)

  engine::Ref<RowStatsUi> rowStatsUiPf;  // the original, hidden
  engine::Ref<engine::Object> holdRow;

  void Init(const std::vector<DataItemAttributes>& dataItemAttributes);

 private:
  std::vector<engine::Ref<RowStatsUi>> listRow;
};
