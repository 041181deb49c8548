// What nearly every source file needs, parsed once. Files still include what they use.
#pragma once
#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <cmath>
#include <coroutine>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <random>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

// Few files look inside JSON, but parsing the library takes each of them a second.
#include <nlohmann/json.hpp>

#include "engine/Signal.h"
#include "engine/Template.h"
