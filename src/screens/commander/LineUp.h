#pragma once

#include <vector>

#include "engine/Component.h"
#include "records/saved/DataUnit.h"

class FigureUi;

// The tanks that a commander leads into a battle. They drive onto the field when this is shown.
class LineUp : public engine::Component {
  DESCRIBED(LineUp)

  std::vector<engine::Ref<FigureUi>> places;  // in the formation's order

  void Show(const std::vector<DataUnitRef>& tanks);
};
