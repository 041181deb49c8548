/*
 * Places child frames in lines or grids. cells() collects the children that count, a subclass
 * works out the size of the content, start() finds its upper left corner, and place() gives each
 * cell its size and corner. Rows and columns share one implementation, in which axis_ picks x or y
 * of each vector.
 */
#include "engine/interface/Layout.h"

#include "engine/Object.h"

namespace engine {

DESCRIBE(Layout, Component, padding, align, layOut)
DESCRIBE(LineLayout, Layout, spacing, stretch)
DESCRIBE(Row, LineLayout)
DESCRIBE(Column, LineLayout)
DESCRIBE(Grid, Layout, cellSize, spacing, columns, centersLastRow)

void Layout::layOut() {
  if (Frame* const frame = Frame::of(object())) frame->contentChanged();
}
void Layout::onDisabled() {
  if (alive()) layOut();
}

std::vector<Frame*> Layout::cells() const {
  std::vector<Frame*> cells;
  for (const Object* child : object().children()) {
    if (!child->active() || !child->alive()) continue;
    if (Frame* const frame = Frame::of(*child); frame && !frame->free()) cells.push_back(frame);
  }
  return cells;
}

Vec2 Layout::start(const Frame& frame, Vec2 content) const {
  const Vec2 size = sizeOf(frame);
  // Positions count from the frame's pivot. For a frame of 400 by 200 with its pivot in the middle
  // and a padding of 10, the lower corner is (-190, -90); content of 100 by 50, aligned to the
  // upper left, then starts at (-190, 90).
  const Vec2 lower = padding.min - frame.pivot() * size;
  const Vec2 spare = size - padding.sum() - content;
  return lower + spare * align.min + Vec2{0, content.y};
}

void Layout::place(Frame& cell, Vec2 upperLeft, Vec2 size) {
  cell.give(size);
  // Callers think in upper left corners, but the frame takes the lower left one.
  cell.giveCorner(upperLeft - Vec2{0, size.y});
}

// Rows and columns

std::vector<Vec2> LineLayout::wantedSizes(const std::vector<Frame*>& cells, Vec2 room) const {
  std::vector<Vec2> sizes;
  for (const Frame* cell : cells) {
    const bool widthIsGiven = stretch && axis_ == 1 && room.x > 0;
    // A stretched column passes its width on, since a cell's height may depend on it, as with
    // wrapped text.
    Vec2 size = wantedSize(*cell, widthIsGiven ? room.x : 0);
    if (widthIsGiven) size.x = room.x;
    if (stretch && axis_ == 0 && room.y > 0) size.y = room.y;
    sizes.push_back(size);
  }
  return sizes;
}

Vec2 LineLayout::preferredSize(float width) const {
  const std::vector<Frame*> cells = this->cells();
  Vec2 total = padding.sum();
  // There is one gap fewer than cells. Without cells the unsigned subtraction would wrap around.
  float along = cells.empty() ? 0 : spacing * static_cast<float>(cells.size() - 1), across = 0;
  for (const Vec2 size : wantedSizes(cells, {width - total.x, 0})) {
    along += size[axis_];
    across = std::max(across, size[1 - axis_]);
  }
  total[axis_] += along;
  total[1 - axis_] += across;
  return total;
}

void LineLayout::arrange(Frame& frame) {
  const std::vector<Frame*> cells = this->cells();
  if (cells.empty()) return;
  const Vec2 room = sizeOf(frame) - padding.sum();
  std::vector<Vec2> sizes = wantedSizes(cells, room);

  float along = spacing * static_cast<float>(cells.size() - 1), shares = 0;
  for (std::size_t i = 0; i < cells.size(); ++i) {
    along += sizes[i][axis_];
    shares += cells[i]->grow();
  }
  // Room left over is shared out by grow(): 200 spare units between cells of 1 and 3 become 50 and
  // 150. Cells are never shrunk when room is lacking.
  if (const float spare = room[axis_] - along; shares > 0 && spare > 0) {
    for (std::size_t i = 0; i < cells.size(); ++i) sizes[i][axis_] += spare * cells[i]->grow() / shares;
    along += spare;
  }

  float across = 0;
  for (const Vec2 size : sizes) across = std::max(across, size[1 - axis_]);
  Vec2 at = start(frame, axis_ == 0 ? Vec2{along, across} : Vec2{across, along});
  for (std::size_t i = 0; i < cells.size(); ++i) {
    const Vec2 size = sizes[i];
    if (axis_ == 0) {
      // Moves shorter cells down: 40 high in a row of 100, aligned at 0.5, by 30.
      place(*cells[i], at - Vec2{0, (across - size.y) * (1 - align.min.y)}, size);
      at.x += size.x + spacing;
    } else {
      place(*cells[i], at + Vec2{(across - size.x) * align.min.x, 0}, size);
      at.y -= size.y + spacing;
    }
  }
}

// Grids

int Grid::columnsIn(float width) const {
  if (columns > 0) return columns;
  // One spacing is added because the last column has none after it: cells of 100 with gaps of 10
  // fit four times into 430, as 440 / 110 = 4. The small extra keeps rounding from losing a
  // column.
  const float room = width - padding.sum().x + spacing.x + 0.01f;
  return std::max(1, static_cast<int>(room / std::max(1.0f, cellSize.x + spacing.x)));
}

Vec2 Grid::contentSize(int count, int perRow) const {
  if (count == 0) return {};
  const int rows = (count + perRow - 1) / perRow;
  const Vec2 cells{static_cast<float>(std::min(count, perRow)), static_cast<float>(rows)};
  return cells * (cellSize + spacing) - spacing;
}

Vec2 Grid::preferredSize(float width) const {
  const int count = static_cast<int>(cells().size());
  // With neither a width nor a number of columns, all cells are wished for in one row.
  return contentSize(count, width > 0 || columns > 0 ? columnsIn(width) : std::max(1, count)) + padding.sum();
}

void Grid::arrange(Frame& frame) {
  const std::vector<Frame*> cells = this->cells();
  const int perRow = columnsIn(sizeOf(frame).x);
  const Vec2 corner = start(frame, contentSize(static_cast<int>(cells.size()), perRow));
  const int count = static_cast<int>(cells.size()), inLastRow = count % perRow;
  for (int index = 0; index < count; ++index) {
    Vec2 step{static_cast<float>(index % perRow), -static_cast<float>(index / perRow)};
    const bool isBelowOthers = count > perRow && index >= count - inLastRow;
    // Seven cells in rows of three leave one, which moves by (3 - 1) / 2 = 1 step. A full last row
    // has a remainder of 0 and stays.
    if (centersLastRow && isBelowOthers) step.x += static_cast<float>(perRow - inLastRow) / 2;
    place(*cells[static_cast<std::size_t>(index)], corner + step * (cellSize + spacing), cellSize);
  }
}

}
