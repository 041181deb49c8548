#pragma once

#include "engine/Describe.h"

// Raw bytes, such as the table of balances. JSON has them as Base64, or null when there are none.
struct ByteImage : std::vector<std::uint8_t> {
  using vector::vector;
};

template <>
const engine::ValueType& engine::valueType<ByteImage>();
