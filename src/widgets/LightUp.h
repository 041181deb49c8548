#pragma once

namespace engine {
class Object;
}
struct Daylight;

// Shows a land, or a part of it, at that hour. Its sky and its hills are known by their names, all else is its ground.
void LightUp(const engine::Object& scenery, const Daylight& light);
