/*
 * Works out how full a bar is and moves it there, first stopping any tween that still runs on it.
 */
#include "widgets/FillBar.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/interface/Image.h"

float ShareOf(int have, int need) {
  return need > 0 ? std::clamp(static_cast<float>(have) / static_cast<float>(need), 0.f, 1.f) : 1;
}

void MoveBar(engine::Image& bar, float share, bool isAnimated) {
  constexpr float Filling = 1, Delay = 0.1f;  // seconds
  // A tween left running would go on writing its own fill over the new share.
  engine::tween::stop(bar);
  if (!isAnimated) return bar.setFill(share);
  engine::tween::fill(bar, share, Filling).delay(Delay);
}
