#include "sdk/ads/AdTurn.h"

#include "engine/At.h"

using engine::countOf;

std::vector<int> AdOrder::from(int position) const {
  wrap(position);
  std::vector<int> ids = ring;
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
  order.wrap(position);
  isInTail = order.ring.empty();
  idx = position;
  count = countOf(isInTail ? order.tail : order.ring);
}

std::optional<int> AdTurn::next(const AdOrder& order) {
  if (count <= 0) return std::nullopt;
  const std::vector<int>& list = isInTail ? order.tail : order.ring;
  const int taken = idx;
  idx = taken + 1 < countOf(list) ? taken + 1 : 0;
  if (--count == 0 && !isInTail) {
    isInTail = true;
    idx = 0;
    count = countOf(order.tail);
  }
  return engine::hasIndex(list, taken) ? std::optional(engine::at(list, taken)) : std::nullopt;
}
