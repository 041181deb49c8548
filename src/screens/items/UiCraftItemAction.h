#pragma once

#include <vector>

#include "engine/animation/Easing.h"
#include "engine/animation/Tween.h"
#include "framework/ui/UIBase.h"
#include "records/saved/DataItem.h"

namespace engine {
class ClipPlayer;
class Image;
class Label;
}
class HoldCraftStats;
class ItemUi;

// One of the items on its way into a craft.
struct MovingItemCraft {
  DESCRIBED(MovingItemCraft)
  engine::Ref<engine::Frame> rectMove;
  engine::Ref<ItemUi> item;
  engine::Ref<engine::ClipPlayer> animVibrate;
  engine::Vec2 sPos1, ePos1;  // where it rises from, and to
};

// The show of a craft that has been made: the items rise, tremble and meet, and the new one bursts out of them.
class UiCraftItemAction : public UIBase {
  DESCRIBED(UiCraftItemAction)

  std::vector<MovingItemCraft> itemCraft;
  engine::Vec2 pop2;  // where they meet
  engine::Easing animCurve_MoveUp, animCurve_MoveTarget;
  engine::Ref<engine::Object> objItemUpInfor;  // plays its own entrance whenever it is shown
  engine::Ref<ItemUi> itemUp;
  engine::Ref<engine::Image> imgPos;
  engine::Ref<engine::Label> txtItemName;
  engine::Ref<HoldCraftStats> holdStats;

  // The first of the used items is the main one.
  void Init(const std::vector<DataItemRef>& dItemCraft, const DataItem& dItemUp);
  void Show(std::function<void()> onHideDone = {}) override;

 private:
  void ActionCraft();

  engine::Tween sequence;
};
