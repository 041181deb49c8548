#pragma once

#include "engine/animation/Tween.h"
#include "engine/Component.h"

namespace engine {
class Frame;
}
class PackBtn;

// A row of pack buttons that moves on by itself, one at a time, and stops at the last.
class ScrollPack : public engine::Component {
  DESCRIBED(ScrollPack)

  engine::Vec2 dfRoot, spaceMove;
  float timeWait = 3;  // seconds
  engine::Ref<engine::Frame> holdPack;
  std::vector<engine::Ref<engine::Frame>> listScroll;

  void Init(const std::vector<engine::Ref<PackBtn>>& list);
  void Scroll();

 private:
  engine::Vec2 PlaceOf(std::size_t index) const { return dfRoot + spaceMove * static_cast<float>(index); }

  std::size_t curIdx = 0;
  engine::Tween waiting;
};
