#pragma once

#include <string>
#include <vector>

#include "engine/Handle.h"

namespace engine {
class Button;
}

// Gives a button the picture of one of its states, such as can't and can, with the pressed picture that goes with it.
void SetButtonSprite(const engine::Ref<engine::Button>& button, const std::vector<std::string>& sprites, int state);
