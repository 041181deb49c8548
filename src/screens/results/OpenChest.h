#pragma once

#include <vector>

#include "engine/animation/Tween.h"
#include "engine/Component.h"
#include "records/DataResource.h"

class ResUi;
namespace engine {
class Frame;
class Particles;
class Skeleton;
}

// A chest jumps into its place and opens once for each reward, which flies out of it into a grid. It only shows;
// whoever owns it grants.
class OpenChest : public engine::Component {
  DESCRIBED(OpenChest)

  engine::Ref<engine::Frame> chestTransform, chestStayPosition;
  engine::Easing chestJumpCurve, chestScaleCurve;
  engine::Ref<engine::Skeleton> chestSkeleton;
  engine::Ref<engine::Particles> lightRay;
  engine::Ref<engine::Frame> container, refContainer;  // the grid, and where it stands
  engine::Ref<ResUi> resourceUI;                       // the original of the cells, hidden
  engine::Ref<engine::Frame> resourceUIPosition;       // that of their places in the grid
  std::vector<RES_type> ignoreType;                    // left out
  std::vector<RES_type> onlyType;                      // if there are any, all others are left out

  void ShowGift(const std::vector<DataResource>& items);

  void onCreated() override;
  void onDisabled() override { reveal.complete(); }

 private:
  void ShowItems(const std::vector<DataResource>& items, engine::Sequence& steps, float begin);
  void FlyOut(engine::Frame& cell, const engine::Frame& slot);
  bool IsShown(RES_type kind) const;

  engine::Vec2 chestStart;
  engine::Tween reveal;
};
