#include "sdk/layout/CanvasPropertyOverrider.h"

#include "engine/drawing/Display.h"
#include "engine/interface/Frame.h"
#include "sdk/app/GameHelperAndroid.h"

DESCRIBE(CanvasPropertyOverrider, engine::Component, isSafeCanvas)

// A cut-out on the right takes as much from the left, so that what stood in the middle stays there.
void CanvasPropertyOverrider::UpdateCanvasProperty() {
  const float width = engine::Display::size().x;
  if (!isSafeCanvas || width <= 0) return;
  const engine::Rect safe = engine::Display::safeArea();
  engine::Log::information(engine::format("screen : xMax{0}, xMin{1}, x{2}", safe.max.x, safe.min.x, width));
  const float right = safe.max.x / width, left = std::max(1 - right, safe.min.x / width);
  object().get<engine::Frame>()->setAnchor({{left, 0}, {right, 1}});
}

void CanvasPropertyOverrider::GetNavigationBarHeight() {
  navigationBarHeight = GameHelperAndroid::systemNumber("navigation_bar_height").value_or(navigationBarHeight);
}
