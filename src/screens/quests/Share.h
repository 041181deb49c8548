#pragma once

#include <algorithm>

// How full a bar is, from 0 to 1. One that asks for nothing is full.
inline float ShareOf(int have, int need) {
  return need > 0 ? std::clamp(static_cast<float>(have) / static_cast<float>(need), 0.f, 1.f) : 1;
}
