/*
 * Turns the distance between two rows into a scroll offset, with y flipped: -300 becomes 300.
 */
#include "framework/ui/ScrollTo.h"

#include "engine/interface/Scroll.h"

void ScrollToRow(const engine::Object& row, const engine::Object& first) {
  const engine::Vec2 way = row.localPosition() - first.localPosition();
  row.getAbove<engine::Scroll>(engine::Inactive::Include)->setOffset({way.x, -way.y});
}
