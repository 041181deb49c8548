#pragma once

namespace engine {
class Image;
}

// How full a bar is, from 0 to 1. One that asks for nothing is full.
float ShareOf(int have, int need);

// Runs a bar to this share, or sets it there at once.
void MoveBar(engine::Image& bar, float share, bool isAnimated = true);
