#pragma once

#include "engine/Describe.h"

// Bytes that stand for themselves, such as a table of balances. JSON has them as Base64, or null when there are none.
struct ByteImage : std::vector<std::uint8_t> {
  using vector::vector;
};

template <>
const engine::ValueType& engine::valueType<ByteImage>();
