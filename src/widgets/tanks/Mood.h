#pragma once

#include "engine/Describe.h"

namespace engine {
class Skeleton;
}

// What the face of a tank or a foe shows. "Hurt" and "Roar" pass by themselves.
ENUM(Mood, Plain, Glad, Sad, Hopeful, Beaten, Hurt, Roar)

// Whatever the figure plays goes on. One without a face stays as it is.
void ShowMood(engine::Skeleton& figure, Mood mood);
