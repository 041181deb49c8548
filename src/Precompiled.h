// What nearly every source file needs, parsed once. Files still include what they use.
#pragma once
#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <cmath>
#include <coroutine>
#include <cstdint>
#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <random>
#include <set>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

// Not the JSON library: every file would instantiate a part of it anew, used or not.
#include "engine/Delay.h"
#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/Signal.h"
#include "engine/Template.h"
#include "engine/Text.h"
