#pragma once

#include <optional>
#include <vector>

// The networks of one kind of ad: those of the ring take turns in coming first, and the tail is tried after them.
struct AdOrder {
  const std::vector<int>& ring;
  const std::vector<int>& tail;

  bool empty() const { return ring.empty() && tail.empty(); }
  // Once round the ring from this position, then the tail.
  std::vector<int> from(int position) const;
  // Puts a position that lies beyond the ring back to its start.
  void wrap(int& position) const;
  void advance(int& position) const;
};

// How far a walk over an order has come, in which each network answers before the next is asked. A new turn of the same
// kind takes over the steps that are still under way.
class AdTurn {
 public:
  void begin(const AdOrder& order, int position);
  // The next network's id; nothing at the end.
  std::optional<int> next(const AdOrder& order);

  bool isInRing() const { return !isInTail; }
  int index() const { return idx; }
  int stepsLeft() const { return count; }

 private:
  int idx = 0;
  int count = 0;  // steps left in the ring or in the tail
  bool isInTail = false;
};
