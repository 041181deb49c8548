#pragma once

#include <string_view>

#include "engine/Text.h"

// A short message over whatever is open: the text of a key, with its marker filled by the value.
//
//   return ShowToast("pass_level_x", 4);
void ShowToast(std::string_view key);
void ShowToast(std::string_view key, engine::FormatValue value);
// A text that is made already.
void ShowToastText(std::string_view text);
