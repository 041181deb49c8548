#pragma once

#include <optional>

#include "records/DataResource.h"
#include "records/enums/Battle.h"

// The item that a won campaign battle may drop. A rewarded ad adds the same item one row higher in its set.
struct WinItem {
  DataResource free, forAd;

  static std::optional<WinItem> Draw(int level, ELevelDiff difficulty, bool isPlayAgain);
};
