/*
 * Draws a frame: each enabled camera's background and the graphics of the layers it sees, then the
 * graphics that lie on the screen. Both passes walk the same sorted list, and the painter's view
 * must be set before each.
 */
#include "engine/drawing/Stage.h"

#include "engine/drawing/Camera.h"
#include "engine/Object.h"
#include "engine/PerRun.h"

namespace engine {

namespace {
PerRun<GraphicList> list;
PerRun<std::vector<Camera*>> watching;

void drawGraphics(Painter& painter, LayerMask sees, bool onScreen) {
  const Rect visible = painter.visible();
  for (const auto& [graphic, order, z, age] : list->sorted()) {
    if (graphic->onScreen() != onScreen || !sees.has(graphic->object().layer())) continue;
    const auto bounds = graphic->bounds();
    // Graphics without bounds are always painted.
    if (bounds && !bounds->touches(visible)) continue;
    graphic->paint(painter);
  }
}
}

GraphicList& Stage::graphics() {
  return *list;
}

std::vector<Camera*>& Stage::cameras() {
  return *watching;
}

void Stage::draw(Painter& painter) {
  const auto turn = [](const Camera* camera) { return std::pair(camera->depth, camera->object().number()); };
  // Higher depths are drawn later and so on top; the object's number settles ties.
  std::ranges::sort(*watching, {}, turn);
  for (const Camera* camera : *watching) {
    painter.setView({});
    if (camera->background.a > 0) painter.rectangle({}, {{}, painter.size()}, camera->background);
    painter.setView(camera->view(painter.size()));
    drawGraphics(painter, camera->sees, false);
  }
  painter.setView({});
  drawGraphics(painter, LayerMask::all(), true);
  painter.flush();
}

}
