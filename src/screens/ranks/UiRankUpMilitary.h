#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
}

// The player has risen in rank.
class UiRankUpMilitary : public UIBase {
  DESCRIBED(UiRankUpMilitary)

  engine::Ref<engine::Label> currentRankTxt, nextRankTxt;  // the old and the new one
  engine::Ref<engine::Image> currentRankImg, nextRankImg;
  engine::Ref<engine::Label> buffdmgTxt;

  void Show(std::function<void()> onHideDone = {}) override;
};
