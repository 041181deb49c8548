/*
 * Draws a canvas of 240 cells, with a picture and a short text in each, and compares that with one
 * SDL call for as many textured rectangles. A whole frame runs before the timing, which then
 * covers Stage::draw and not the rest of a frame. Both sides go through Display::shot at the same
 * size, so its cost is in both.
 */
#include <SDL.h>

#include "engine/drawing/Display.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/Stage.h"
#include "engine/Engine.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Layout.h"
#include "engine/World.h"
#include "Figures.h"

namespace {

using namespace engine;

constexpr int Cells = 240;
constexpr int PictureSize = 16;  // so that the pixels cost next to nothing

Object& fillScreen(const std::shared_ptr<Picture>& picture) {
  Object& screen = World::create("Canvas");
  screen.add<Frame>();
  screen.add<Canvas>();
  Grid& grid = screen.add<Grid>();
  grid.cellSize = {110, 80};
  grid.spacing = {10, 10};
  for (int i = 0; i < Cells; ++i) {
    Object& cell = World::create("Cell", &screen);
    cell.add<Frame>();
    cell.add<Image>().setPicture(picture);
    cell.add<Label>().setText("1,250");
  }
  return screen;
}

// A frame of a full screen of pictures with numbers, as a multiple of as many rectangles handed over in one call.
const Figure drawInterface("draw-interface", [] {
  Engine::start({.window = false, .sound = false, .seed = 1});
  Pixels white(8, 8);
  white.bytes.assign(white.bytes.size(), 255);
  const auto texture = Texture::make(std::move(white));
  fillScreen(Picture::of(texture, 8));
  Engine::frame();

  std::vector<SDL_Vertex> corners;
  std::vector<int> indices;
  // Six to a cell, one for the picture and one for each of the five characters of "1,250", which
  // makes 1440. A longer text in fillScreen() needs a larger factor here.
  constexpr int Rectangles = Cells * 6;
  for (int i = 0; i < Rectangles; ++i) {
    // Rectangles of one pixel fill the 16 by 16 picture row by row: number 17 is at (1, 1), and
    // number 256 starts over at (0, 0).
    const float x = static_cast<float>(i % PictureSize), y = static_cast<float>(i / PictureSize % PictureSize);
    for (const Vec2 corner : {Vec2{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
      corners.push_back({{x + corner.x, y + corner.y}, {255, 255, 255, 255}, {corner.x, corner.y}});
    }
    for (const int index : {0, 1, 2, 0, 2, 3}) indices.push_back(4 * i + index);
  }
  const auto device = Display::device();
  SDL_Texture* const onDevice = texture->onDevice(device);
  const double result =
      ratio([&] { Display::shot(PictureSize, PictureSize, Stage::draw); },
            [&] {
              Display::shot(PictureSize, PictureSize, [&](Painter&) {
                SDL_RenderGeometry(device->renderer, onDevice, corners.data(), static_cast<int>(corners.size()),
                                   indices.data(), static_cast<int>(indices.size()));
              });
            });
  Engine::end();
  return result;
});

}
