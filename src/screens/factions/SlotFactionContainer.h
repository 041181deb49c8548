#pragma once

#include "engine/Component.h"

namespace engine {
class Image;
class Label;
}
class HoldStarUi;
struct DataUnit;
struct DB_FactionStats;

// What one slot of a faction gives, in a line.
class SlotFactionContainer : public engine::Component {
  DESCRIBED(SlotFactionContainer)

  engine::Ref<engine::Image> imgStats;
  engine::Ref<engine::Label> txtBuff;
  engine::Ref<engine::Label> txtRequire, txtSlotName;  // these and the rest only in a faction's hall
  engine::Ref<HoldStarUi> holdStar;
  engine::Ref<engine::Object> objLock, objActive;

  // The short form: only what it strengthens.
  void InitName(const DB_FactionStats& stats);
  void Init(const DB_FactionStats& stats, std::string_view desStats, const DataUnit* dataUnit, bool isLock);
};
