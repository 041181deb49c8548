/*
 * Maps world points to pixels and back. While enabled, a camera stands in the Stage's list.
 * toScreen uses view() for the display's size, toWorld and visible() its inverse.
 */
#include "engine/drawing/Camera.h"

#include "engine/drawing/Display.h"
#include "engine/drawing/Stage.h"
#include "engine/Object.h"

namespace engine {

DESCRIBE(Camera, Component, size, depth, sees, background)

void Camera::onEnabled() {
  Stage::cameras().push_back(this);
}
void Camera::onDisabled() {
  std::erase(Stage::cameras(), this);
}

Matrix Camera::view(Vec2 pictureSize) const {
  // With a size of 20 and a picture 720 high, 720 / 40 gives 18 pixels a unit; the width plays no
  // part.
  const float pixelsPerUnit = size > 0 ? pictureSize.y / (2 * size) : 0;
  const float turn = -object().rotation();
  const Vec2 right = Vec2{pixelsPerUnit, 0}.turned(turn), up = Vec2{0, pixelsPerUnit}.turned(turn);
  const Matrix aboutCentre{right, up, pictureSize * 0.5f};
  return aboutCentre * Matrix{{1, 0}, {0, 1}, -object().position()};
}

Vec2 Camera::toScreen(Vec2 worldPoint) const {
  return view(Display::size()).point(worldPoint);
}
Vec2 Camera::toWorld(Vec2 screenPoint) const {
  return view(Display::size()).inverse().point(screenPoint);
}
Rect Camera::visible() const {
  return view(Display::size()).inverse().around({{}, Display::size()});
}

}
