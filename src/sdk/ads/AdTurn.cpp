/*
 * Lines up the ids of a ring from a given position, with the tail behind them, and hands them out
 * one by one until none is left.
 */
#include "sdk/ads/AdTurn.h"

#include "engine/At.h"

using engine::countOf;

std::vector<int> AdOrder::from(int position) const {
  wrap(position);
  std::vector<int> ids = ring;
  // Ring 1, 2, 3 with tail 9 gives 2, 3, 1, 9 from position 1; from position 3 it starts over with
  // 1.
  std::ranges::rotate(ids, ids.begin() + position);
  ids.insert(ids.end(), tail.begin(), tail.end());
  return ids;
}

void AdOrder::wrap(int& position) const {
  if (position >= countOf(ring)) position = 0;
}

void AdOrder::advance(int& position) const {
  wrap(++position);
}

void AdTurn::begin(const AdOrder& order, int position) {
  ids = order.from(position);
  ringLength = countOf(order.ring);
  taken = 0;
}

std::optional<int> AdTurn::next() {
  if (!engine::hasIndex(ids, taken)) return std::nullopt;
  return engine::at(ids, taken++);
}
