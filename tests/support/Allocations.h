#pragma once

#include <cstddef>

// How often this thread has asked for memory. Others, such as the network's, do so when they like.
std::size_t allocations();
