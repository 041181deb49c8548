#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Describe.h"

namespace engine {

// Which layers a query or a camera asks for. Authored as a list of names.
struct LayerMask {
  std::uint32_t bits = 0;

  static constexpr LayerMask all() { return {~0u}; }
  static constexpr LayerMask of(int layer) { return {1u << layer}; }
  constexpr bool has(int layer) const { return bits >> layer & 1; }
  constexpr LayerMask operator|(LayerMask o) const { return {bits | o.bits}; }
  constexpr LayerMask without(LayerMask o) const { return {bits & ~o.bits}; }
  constexpr bool operator==(const LayerMask&) const = default;
};

template <>
const ValueType& valueType<LayerMask>();

// The names of the 32 layers and which of them touch each other, from content/layers.json.
class Layers {
 public:
  static void load();
  static int named(std::string_view name);  // throws when there is none
  static std::string_view nameOf(int layer);
  static bool touch(int a, int b) { return matrix_[static_cast<std::size_t>(a)].has(b); }
  static void setTouch(int a, int b, bool touch);

 private:
  static std::array<LayerMask, 32> matrix_;
};

}
