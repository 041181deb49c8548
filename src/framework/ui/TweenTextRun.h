#pragma once

#include "engine/animation/Tween.h"
#include "engine/Component.h"

// Counts a number up or down on its label each time it is enabled, and lets the label jump at the end.
class TweenTextRun : public engine::Component {
  DESCRIBED(TweenTextRun)

  float duration = 1;   // seconds
  float delayCall = 0;  // seconds
  bool isScaleEnd = true;
  float valueScale = 2;
  float value1 = 0, value2 = 0;  // from and to
  std::string color;             // of the number, "#RRGGBB"; may be empty
  std::string strPre, strAf;     // before and after it
  bool isPlayAnim = true;        // else the end is shown at once

  void Init(float value1, float value2, std::string color = {}, std::string strPre = {}, std::string strAf = {});
  void SetText(float x);

  void onEnabled() override;
  void onDisabled() override { running.stop(); }

 private:
  engine::Tween running;
};
