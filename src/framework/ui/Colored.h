#pragma once

#include "engine/Color.h"
#include "engine/Text.h"

// A number that is too small for what is asked is of a light red: a deep one drowns in dark plates.
inline constexpr std::string_view LightRed = "FF8C78";
inline engine::Color RedUnless(bool isEnough) {
  return isEnough ? engine::Color{} : engine::Color::fromText("#" + std::string(LightRed));
}

// Markup for a label: Colored("FAC004", "3/5").
inline std::string Colored(std::string_view color, std::string_view text) {
  return engine::format("<color=#{0}>{1}</color>", color, text);
}
