#pragma once

#include <vector>

#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
class Scroll;
}
class MilitaryObj;

// All ranks, what they take, and which one the player has.
class UiMilitary : public UIBase {
  DESCRIBED(UiMilitary)

  engine::Ref<MilitaryObj> militaryPf;  // the original, hidden
  engine::Ref<engine::Object> holdAllMilitary;
  engine::Ref<engine::Label> txtRankName, txtStar;
  engine::Ref<engine::Image> imgRankIcon;
  engine::Ref<engine::Scroll> scroll;  // the list opens at the player's rank

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  std::vector<engine::Ref<MilitaryObj>> listMilitary;
};
