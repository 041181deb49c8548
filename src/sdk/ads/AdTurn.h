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

// A walk over an order, in which each network answers before the next is asked. A new turn of the same kind takes over
// the steps that are still under way.
class AdTurn {
 public:
  void begin(const AdOrder& order, int position);
  // The next network's id; nothing at the end.
  std::optional<int> next();

  bool isInRing() const { return taken < ringLength; }
  int stepsTaken() const { return taken; }

 private:
  std::vector<int> ids;
  int ringLength = 0;
  int taken = 0;
};
