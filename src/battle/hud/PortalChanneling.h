#pragma once

#include <functional>

#include "engine/animation/Easing.h"
#include "engine/Component.h"

namespace engine {
class Image;
}

// The way to the next floor: a portal that grows while a bar fills.
class PortalChanneling : public engine::Component {
  DESCRIBED(PortalChanneling)

  engine::Ref<engine::Object> portal;
  engine::Ref<engine::Image> progressBarFillImage;
  engine::Ref<engine::Object> portalVisual;
  engine::Easing portalScaleCurve, portalVisualScaleCurve, progressBarCurve;

  void Show(std::function<void()> onLoadingComplete);
  void UnShow();
  void onCreated() override;

 private:
  engine::Vec2 initPortalVisualScale{1, 1};
};
