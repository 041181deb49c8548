#pragma once

#include <vector>

#include "engine/animation/Tween.h"
#include "engine/Component.h"

namespace engine {
class Image;
class Label;
}

// The stars of a tank or an item. Each tier has stars of its own colour.
class HoldStarUi : public engine::Component {
  DESCRIBED(HoldStarUi)

  engine::Ref<engine::Image> starPf;  // the original, hidden
  engine::Ref<engine::Object> holdStar;
  engine::Ref<engine::Label> txtCount;  // where there is no room for a row: how many the only star stands for
  std::string spMissing;                // of a star that is still to be earned
  float delayActive = 0;                // seconds before the first
  float delayActiveStar = 0.3f;         // seconds between two
  std::string sound;                    // of each that appears, below "Audio/"

  // A tank shows all its stars in the colour of its tier, `mix`; an item five for each tier. With isAnim those that
  // aren't seen yet appear one by one.
  void InitStar(int star, bool isChar, int mix = 0, bool isAnim = false);
  // Those after the first `earned` are still missing.
  void ShowMissing(int earned) const;

 private:
  std::vector<engine::Ref<engine::Image>> listStar;
  engine::Tween sequence;
};
