#pragma once

#include <cstddef>

// How often memory was asked for since the program began.
std::size_t allocations();
