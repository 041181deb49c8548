#pragma once
#include <cstdint>
#include <random>
#include <span>
#include <string>
#include <utility>

#include "engine/At.h"

namespace engine {

// A source of chance. The game draws from the shared one; a wheel or a test may own another. The same seed gives the
// same draws on every machine.
class Random {
 public:
  struct Point {
    float x, y;
  };

  Random() : Random(std::random_device()()) {}
  explicit Random(std::uint64_t seed) : engine_(seed) {}

  static Random& shared();

  void seed(std::uint64_t seed) { engine_.seed(seed); }

  // From `low` to below `end`. An empty range gives `low`.
  int whole(int low, int end);

  // Both ends can come.
  int within(int least, int most);

  // Any element, each as likely as the others. Throws when the list is empty.
  template <class List>
  auto& oneOf(List& list) {
    return at(list, whole(0, countOf(list)));
  }

  // The result may be `low` or `high` itself.
  float fraction(float low, float high);

  // From 0 to below 1.
  double unit();

  // Evenly spread over the circle of radius 1 around (0, 0).
  Point inCircle();

  template <class List>
  void shuffle(List& list) {
    const std::span items(list);
    for (auto left = static_cast<int>(items.size()); left > 1; --left)
      std::swap(items[left - 1], items[whole(0, left)]);
  }

 private:
  std::mt19937_64 engine_;
};

// A name that nothing else has, such as "0f8fad5b-d9cb-469f-a165-70867728950e". No seed repeats it.
std::string newId();

}
