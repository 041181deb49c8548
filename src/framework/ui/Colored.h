#pragma once

#include "engine/Text.h"

// Markup for a label: Colored("FAC004", "3/5").
inline std::string Colored(std::string_view color, std::string_view text) {
  return engine::format("<color=#{0}>{1}</color>", color, text);
}
