#pragma once

#include "engine/animation/Tween.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

// Counts a number up or down on its label each time it is enabled, and lets the label jump at the end.
class TweenTextRun : public engine::Component {
  DESCRIBED(TweenTextRun)

  engine::Ref<engine::Label> _tx;  // its own label unless another is named
  float duration = 1;              // seconds
  float delayCall = 0;             // seconds
  bool isScaleEnd = true;
  float valueScale = 2;
  float value1 = 0, value2 = 0;  // from and to
  std::string color;             // of the number, "#RRGGBB"; may be empty
  std::string strPre, strAf;     // before and after it
  bool isPlayAnim = true;        // else the end is shown at once

  // A `timeRun` of -1 keeps the duration.
  void Init(float value1, float value2, std::string color = {}, std::string strPre = {}, std::string strAf = {},
            float timeRun = -1, bool isPlayAnim = true);
  void SetText(float x);

  void onEnabled() override;
  void onDisabled() override { running.stop(); }

 private:
  engine::Label& tx();

  engine::Tween running;
};
