/*
 * Draws two thousand turned sprites through the engine's stage and compares that with one SDL call
 * for the same corners. fillWorld() makes the objects and their triangles in one loop, so that
 * both sides show the same squares. Both go through Display::shot at the same small size, which
 * puts its cost on both sides of the ratio.
 */
#include <SDL.h>

#include "engine/drawing/Camera.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/Stage.h"
#include "engine/Engine.h"
#include "engine/World.h"
#include "Figures.h"

namespace {

using namespace engine;

constexpr int Sprites = 2000;
constexpr int PictureSize = 16;  // so that the pixels cost next to nothing

// The corners that a frame's sprites come to, as the device takes them.
struct Triangles {
  std::vector<SDL_Vertex> corners;
  std::vector<int> indices;
};

void fillWorld(Triangles& triangles, const std::shared_ptr<Picture>& picture) {
  for (int i = 0; i < Sprites; ++i) {
    Object& object = World::create("Sprite");
    // Fifty columns 0.2 apart and forty rows 0.25 apart: x runs from -5 to 4.8 and y from -5 to
    // 4.75.
    object.setPosition({static_cast<float>(i % 50) / 5 - 5, static_cast<float>(i / 50) / 4 - 5});
    object.setRotation(static_cast<float>(i));
    object.add<Sprite>().picture = picture;

    const int first = 4 * i;
    for (const Vec2 corner : {Vec2{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
      // Ten units of the world fill the 16 pixels, 1.6 pixels to a unit, and y turns over because
      // SDL counts it downwards: the point (-5, -5) lands at (0, 16).
      const Vec2 at = object.matrix().point(corner - Vec2{0.5f, 0.5f}) * (PictureSize / 10.0f);
      triangles.corners.push_back(
          {{at.x + PictureSize / 2, PictureSize / 2 - at.y}, {255, 255, 255, 255}, {corner.x, 1 - corner.y}});
    }
    // Two triangles share the diagonal from corner 0 to corner 2; sprite 3 has the corners 12 to
    // 15.
    for (const int index : {0, 1, 2, 0, 2, 3}) triangles.indices.push_back(first + index);
  }
}

// A frame of many sprites of one sheet, as a multiple of the same triangles handed over in one call.
const Figure drawSprites("draw-sprites", [] {
  Engine::start({.window = false, .sound = false, .seed = 1});
  Pixels white(8, 8);
  white.bytes.assign(white.bytes.size(), 255);
  const auto texture = Texture::make(std::move(white));
  Triangles triangles;
  fillWorld(triangles, Picture::of(texture, 8));
  World::create("Camera").add<Camera>().size = 5;

  const auto device = Display::device();
  SDL_Texture* const onDevice = texture->onDevice(device);
  const auto draw = [](const std::function<void(Painter&)>& draw) { Display::shot(PictureSize, PictureSize, draw); };
  const double result =
      ratio([&] { draw(Stage::draw); },
            [&] {
              draw([&](Painter&) {
                SDL_RenderGeometry(device->renderer, onDevice, triangles.corners.data(),
                                   static_cast<int>(triangles.corners.size()), triangles.indices.data(),
                                   static_cast<int>(triangles.indices.size()));
              });
            });
  Engine::end();
  return result;
});

}
