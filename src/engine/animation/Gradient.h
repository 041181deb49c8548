#pragma once

#include <vector>

#include "engine/Describe.h"

namespace engine {

// A colour that changes from 0 to 1.
//
// Authored as colours at equal distances, ["#ff4040", "#ffd040", "#40d060"], or each with its place,
// [[0, "#ff4040"], [0.3, "#ffd040"], [1, "#40d060"]]. One plain colour never changes.
class Gradient {
 public:
  struct Key {
    float at = 0;
    Color color;

    bool operator==(const Key&) const = default;
  };

  Gradient() = default;  // always white
  explicit Gradient(Color color) : keys_{{0, color}} {}
  explicit Gradient(std::vector<Key> keys) : keys_(std::move(keys)) {}

  Color operator()(float at) const;
  const std::vector<Key>& keys() const { return keys_; }

  bool operator==(const Gradient&) const = default;

 private:
  std::vector<Key> keys_;  // in order of their place
};

template <>
const ValueType& valueType<Gradient>();

}
