#pragma once

#include <functional>

// Runs a change, and shows the player what it has done to the power of his current tank, if anything.
void WithPowerToast(const std::function<void()>& change);
