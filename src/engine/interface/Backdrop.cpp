/*
 * Keeps a list of the enabled backdrops for each run and picks from it those whose frames cover
 * the screen at the moment of asking.
 */
#include "engine/interface/Backdrop.h"

#include "engine/drawing/Display.h"
#include "engine/interface/Frame.h"
#include "engine/PerRun.h"

namespace engine {

DESCRIBE(Backdrop, Component)

namespace {
PerRun<std::vector<Ref<Backdrop>>> shown;

bool fillsTheScreen(const Frame& frame) {
  const Rect covered{frame.toScreen(frame.rect().min), frame.toScreen(frame.rect().max)};
  // The corners are tested one pixel inwards, so a frame that ends up to a pixel short still
  // counts.
  return covered.contains({1, 1}) && covered.contains(Display::size() - Vec2{1, 1});
}
}

void Backdrop::onEnabled() {
  shown->push_back(this);
}

void Backdrop::onDisabled() {
  std::erase(*shown, Ref<Backdrop>(this));
}

std::vector<const Backdrop*> Backdrop::thatFillTheScreen() {
  std::vector<const Backdrop*> filling;
  for (const Ref<Backdrop>& backdrop : *shown) {
    if (backdrop && fillsTheScreen(*Frame::of(backdrop->object()))) filling.push_back(backdrop.get());
  }
  return filling;
}

}
