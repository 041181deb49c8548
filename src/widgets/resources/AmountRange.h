#pragma once

#include <string>

// An amount that is still to be drawn: "5-10", or "5" when it can only be one.
inline std::string AmountRange(int minAmount, int maxAmount) {
  return minAmount == maxAmount ? std::to_string(minAmount)
                                : std::to_string(minAmount) + "-" + std::to_string(maxAmount);
}
