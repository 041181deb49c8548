#pragma once

#include <string_view>

#include "records/enums/Screens.h"

// Where a screen belongs: its layer, the counters above it, and its template.
struct DataUIBase {
  // What the top bar shows with a screen: a group of content/UI/Top/Bar.json, in its order, or one of the first two.
  // Several screens share a group.
  enum Top {
    None = -2,
    Keep,
    MainPages,
    SkillTree,
    Tank,
    Tournament,
    TankAndBluePulls,
    ItemPulls,
    AllPulls,
    SlotMachine,
    Dice,
    Board,
    Drones
  };

  int rootIdx;  // the layer of the interface that it stands in, 0 to 3, the last above the others
  Top topIdx;
  std::string_view loadPath;  // in the folder UI

  // Nothing for a name without a screen.
  static const DataUIBase* Of(UIName uIScreen);
};
