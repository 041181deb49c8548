/*
 * Keeps objects only for the rows of a long list that are in view. show() and refresh() size the
 * content for all rows, and update() compares the visible range with shown_, drops what has left
 * it and fills what is new. Dropped objects wait in spare_, unless giveBack takes them.
 */
#include "engine/interface/ReusedList.h"

#include "engine/Guard.h"
#include "engine/World.h"

namespace engine {

DESCRIBE(ReusedList, Component, row, spacing, padding, columns)

void ReusedList::onStarted() {
  if (row) row->hide();
}

Scroll& ReusedList::scroll() const {
  return *object().get<Scroll>();
}

Frame& ReusedList::content() const {
  return scroll().content ? *scroll().content : *Frame::of(*object().child(std::size_t{0}));
}

Vec2 ReusedList::step() const {
  return Frame::of(*row)->size() + spacing;
}

// The upper left corner of a row, measured down and to the right from that of the content.
Vec2 ReusedList::corner(int index) const {
  const int line = index / columns, place = index % columns;
  const Vec2 cell = sideways() ? Vec2{static_cast<float>(line), static_cast<float>(place)}
                               : Vec2{static_cast<float>(place), static_cast<float>(line)};
  return Vec2{padding.min.x, padding.max.y} + cell * step();
}

void ReusedList::show(int count, Fill fill) {
  fill_ = std::move(fill);
  scroll().setOffset({});
  refresh(count);
}

void ReusedList::refresh(int count) {
  count_ = std::max(0, count);
  if (row) row->hide();
  const int lines = (count_ + columns - 1) / columns;
  const int axis = sideways() ? 0 : 1;
  Vec2 size = content().size();
  // The last line has no spacing after it, and an empty list must not get a negative length.
  size[axis] = padding.sum()[axis] + std::max(0.0f, static_cast<float>(lines) * step()[axis] - spacing[axis]);
  content().setSize(size);
  scroll().setOffset(scroll().offset());
  refresh();
}

void ReusedList::refresh() {
  // The map is emptied before anything is dropped; update() then fills every visible row again, so
  // changed data appears.
  for (auto& [index, object] : std::exchange(shown_, {})) {
    if (object) drop(*object);
  }
  update();
}

void ReusedList::showRow(int index) {
  scroll().setOffset(corner(index));
  update();
}

Ref<Object> ReusedList::at(int index) const {
  const auto found = shown_.find(index);
  return found == shown_.end() ? nullptr : found->second;
}

void ReusedList::update() {
  if (!row || !fill_) return;
  const int axis = sideways() ? 0 : 1;
  const float length = step()[axis], view = Frame::of(object())->size()[axis];
  const float from = scroll().offset()[axis] - (axis == 0 ? padding.min.x : padding.max.y);
  const int first = std::max(0, static_cast<int>(std::floor(from / length))) * columns;
  const int end = std::min(count_, (static_cast<int>(std::floor((from + view) / length)) + 1) * columns);

  // Rows out of view go first, so that their objects can serve the new ones below.
  for (auto entry = shown_.begin(); entry != shown_.end();) {
    const auto [index, object] = *entry;
    if (object && index >= first && index < end) {
      ++entry;
      continue;
    }
    entry = shown_.erase(entry);
    if (object) drop(*object);
  }
  for (int i = first; i < end; ++i) {
    if (shown_.contains(i)) continue;
    Ref<Object> object;
    if (get) {
      object = get(i);
    } else if (!spare_.empty()) {
      object = spare_.back();
      spare_.pop_back();
    } else {
      object = World::copy(*row, &content().object());
    }
    if (!object) continue;
    // Entered before put(), so that at() already finds the row while fill_ runs.
    shown_[i] = object;
    put(*object, i);
  }
}

void ReusedList::put(Object& object, int index) {
  Frame& frame = *Frame::of(object);
  // A row anchored across the content keeps its anchors; others are pinned to the upper left.
  const bool wide = frame.anchor().min.x != frame.anchor().max.x;
  if (!wide) frame.setAnchor(Anchor::point({0, 1}));
  const Vec2 corner = this->corner(index), size = frame.size(), pivot = frame.pivot();
  // Corners count downwards but positions upwards: a corner at 100, a height of 40 and a pivot of
  // 0.5 give -120.
  frame.setPosition({wide ? 0 : corner.x + size.x * pivot.x, -corner.y - size.y * (1 - pivot.y)});
  object.show();
  guarded(this, "row", [&] { fill_(object, index); });
}

void ReusedList::drop(Object& object) {
  if (giveBack) return giveBack(object);
  object.hide();
  spare_.push_back(&object);
}

}
