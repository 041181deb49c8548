#include "engine/drawing/Stage.h"

#include "engine/drawing/Camera.h"
#include "engine/PerRun.h"
#include "engine/World.h"

namespace engine {

namespace {
PerRun<GraphicList> list;

void drawGraphics(Painter& painter, LayerMask sees, bool onScreen) {
  const Rect visible = painter.visible();
  for (const auto& [graphic, order, z, age] : list->sorted()) {
    if (graphic->onScreen() != onScreen || !sees.has(graphic->object().layer())) continue;
    const auto bounds = graphic->bounds();
    if (bounds && !bounds->touches(visible)) continue;
    graphic->paint(painter);
  }
}
}

GraphicList& Stage::graphics() {
  return *list;
}

void Stage::draw(Painter& painter) {
  std::vector<Camera*> cameras = World::findAll<Camera>();
  std::erase_if(cameras, [](const Camera* camera) { return !camera->enabled(); });
  std::stable_sort(cameras.begin(), cameras.end(), [](auto* a, auto* b) { return a->depth < b->depth; });
  for (const Camera* camera : cameras) {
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
