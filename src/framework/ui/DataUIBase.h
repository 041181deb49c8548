#pragma once

#include <string_view>

#include "records/enums/Screens.h"

// Where a screen belongs: its layer, the counters above it, and its template.
struct DataUIBase {
  // Values of `topIdx` that name no group of the top bar.
  static constexpr int KeepTop = -1;
  static constexpr int NoTop = -2;

  int rootIdx;                // the layer of the interface that it stands in, 0 to 3, the last above the others
  int topIdx;                 // the group of counters that the top bar shows with it
  std::string_view loadPath;  // in the folder UI

  // Nothing for a name without a screen.
  static const DataUIBase* Of(UIName uIScreen);
};
