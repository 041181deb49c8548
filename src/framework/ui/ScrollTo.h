#pragma once

#include <algorithm>
#include <vector>

#include "engine/Object.h"

// Moves the list in which two rows stand until `row` is where `first` is at the list's start, or as near as it gets.
void ScrollToRow(const engine::Object& row, const engine::Object& first);

// Opens a list of gifts where the player has left off: the first row that is not done, with the one before it in sight.
template <class Row>
void ScrollPastDone(const std::vector<engine::Ref<Row>>& rows, const auto& isDone) {
  std::size_t done = 0;
  while (done < rows.size() && isDone(done)) ++done;
  if (!rows.empty()) ScrollToRow(rows[std::max<std::size_t>(done, 1) - 1]->object(), rows.front()->object());
}
