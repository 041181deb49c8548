#pragma once

#include <vector>

#include "engine/interface/Frame.h"

namespace engine {

// Puts the children of its frame in their places. A child that is hidden or `free` takes no place.
class Layout : public Component, public Sized {
  DESCRIBED(Layout)

  Margin padding;
  Anchor align = Anchor::point({0, 1});  // where the children stand when there is room to spare

  // Needed after its fields have been changed by code.
  void layOut();
  // Those that take a place, in their order.
  std::vector<Frame*> cells() const;

  void onEnabled() override { layOut(); }
  void onDisabled() override;

 protected:
  friend class Frame;
  virtual void arrange(Frame& frame) = 0;

  // Where the upper left corner of the content comes to stand.
  Vec2 start(const Frame& frame, Vec2 content) const;
  static Vec2 wantedSize(const Frame& cell, float width) { return cell.wantedSize(width); }
  static void place(Frame& cell, Vec2 upperLeft, Vec2 size);
  static Vec2 sizeOf(const Frame& frame) { return frame.now_; }
};

// One after the other, from the left or from the top.
class LineLayout : public Layout {
  DESCRIBED(LineLayout)

  float spacing = 0;
  bool stretch = false;  // across its direction, the children take all the room

  Vec2 preferredSize(float width) const override;

 protected:
  explicit LineLayout(int axis) : axis_(axis) {}
  void arrange(Frame& frame) override;

 private:
  std::vector<Vec2> wantedSizes(const std::vector<Frame*>& cells, Vec2 room) const;
  int axis_;
};

//   "Row": { "spacing": 12, "padding": [20, 10], "align": "center" }
class Row final : public LineLayout {
  DESCRIBED(Row)
  Row() : LineLayout(0) { align = Anchor::point({0, 0.5f}); }
};
class Column final : public LineLayout {
  DESCRIBED(Column)
  Column() : LineLayout(1) { align = Anchor::point({0.5f, 1}); }
};

// Cells of one size, row by row from the upper left.
class Grid final : public Layout {
  DESCRIBED(Grid)

  Vec2 cellSize{100, 100};
  Vec2 spacing;
  int columns = 0;              // 0: as many as fit
  bool centersLastRow = false;  // when it isn't full

  Vec2 preferredSize(float width) const override;

 protected:
  void arrange(Frame& frame) override;

 private:
  int columnsIn(float width) const;
  Vec2 contentSize(int count, int perRow) const;
};

}
