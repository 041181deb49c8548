// Renders any template, screen or moment of a running scene to a picture, without a window:
//
//   look Effects/ExplosionBig out.png --at 0.1,0.4,0.8     three moments, side by side
//   look --scene 0 out.png --at 5                          a scene after five seconds
//   look Tanks/Kettlebug out.png --scene 1                 a template put into that scene
//   look UI/UiMail out.png --size 1920x1080                a screen without what its code fills in, or any part of one
//
// Without a scene, what stands in the world is framed by its bounds before a neutral background, or seen through the
// template's own camera. --size 1920x1080 is the size of one moment, --frame x,y,height the part of the world to show.
// --content names another folder than the one beside the program.
#include <cstdio>
#include <cstring>
#include <nlohmann/json.hpp>

#include "data/GameManager.h"
#include "driver/TemporaryFolder.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Stage.h"
#include "engine/Engine.h"
#include "engine/interface/Canvas.h"
#include "engine/Scenes.h"
#include "engine/Template.h"
#include "engine/Text.h"
#include "engine/World.h"

using namespace engine;

namespace {
struct Wish {
  std::string path;
  std::string target;
  std::vector<float> moments{0.5f};
  int width = 1280;
  int height = 720;
  int scene = -1;
  std::optional<std::array<float, 3>> frame;
  std::string content;
};

std::vector<float> numbers(const std::string& text) {
  std::vector<float> all;
  for (const std::string& one : engine::itemsOf(text, ',')) all.push_back(std::stof(one));
  return all;
}

std::optional<Wish> read(std::vector<std::string> arguments) {
  Wish wish;
  std::vector<std::string> plain;
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    const std::string name = arguments[i];
    if (!name.starts_with("--")) {
      plain.push_back(name);
      continue;
    }
    if (++i == arguments.size()) return std::nullopt;
    const std::string& value = arguments[i];
    if (name == "--at") {
      wish.moments = numbers(value);
    } else if (name == "--size") {
      if (std::sscanf(value.c_str(), "%dx%d", &wish.width, &wish.height) != 2) return std::nullopt;
    } else if (name == "--scene") {
      wish.scene = std::stoi(value);
    } else if (name == "--frame") {
      const auto frame = numbers(value);
      if (frame.size() != 3) return std::nullopt;
      wish.frame = {frame[0], frame[1], frame[2]};
    } else if (name == "--content") {
      wish.content = value;
    } else {
      return std::nullopt;
    }
  }
  if (plain.empty() || plain.size() > 2 || (plain.size() == 1 && wish.scene < 0)) return std::nullopt;
  wish.target = plain.back();
  if (plain.size() == 2) wish.path = plain.front();
  return wish;
}

constexpr float FramesASecond = 60;

void runUntil(float seconds, int& frames) {
  for (; static_cast<float>(frames) < seconds * FramesASecond; ++frames) Engine::frame();
}

// For a part of the interface.
Object& newCanvas() {
  Object& canvas = World::create("Canvas");
  canvas.add<Frame>();
  canvas.add<Canvas>();
  return canvas;
}

void start(const Wish& wish) {
  static const TemporaryFolder data;
  Engine::start({.content = wish.content,
                 .data = data.path(),
                 .window = false,
                 .sound = false,
                 .width = wish.width,
                 .height = wish.height,
                 .seed = 1});
  if (wish.scene >= 0) {
    Scenes::load(wish.scene);
    Engine::frame();
  } else {
    World::create("Game").add<GameManager>();  // a tank asks it whether a battle is on
  }
  if (!wish.path.empty()) {
    const TemplateRef original = Template::load(wish.path);
    if (!original) throw std::runtime_error("there is no template " + wish.path);
    instantiate(original, original->get<Frame>() && !original->get<Canvas>() ? &newCanvas() : nullptr);
  }
}

std::optional<Rect> boundsOfWorld() {
  std::optional<Rect> bounds;
  for (const Graphic* graphic : Stage::graphics().all()) {
    const auto own = graphic->onScreen() ? std::nullopt : graphic->bounds();
    if (own) bounds = bounds ? bounds->with(*own) : own;
  }
  return bounds;
}

// What is seen at any of the moments, so that all are framed alike.
std::optional<Rect> boundsOver(const Wish& wish) {
  std::optional<Rect> bounds;
  int frames = 0;
  start(wish);
  for (const float moment : wish.moments) {
    runUntil(moment, frames);
    const auto now = boundsOfWorld();
    if (now) bounds = bounds ? bounds->with(*now) : now;
  }
  Engine::end();
  return bounds;
}

void addCamera(const Wish& wish, std::optional<Rect> bounds) {
  Camera& camera = World::create("Camera").add<Camera>();
  camera.background = Color::fromText("#8ea0b4");
  if (wish.frame) {
    const auto [x, y, height] = *wish.frame;
    camera.object().setPosition({x, y});
    camera.size = height / 2;
  } else if (bounds) {
    constexpr float Margin = 1.1f;
    const float shape = static_cast<float>(wish.width) / static_cast<float>(wish.height);
    camera.object().setPosition(bounds->center());
    camera.size = std::max({bounds->size().y, bounds->size().x / shape, 0.1f}) / 2 * Margin;
  }
}

void look(const Wish& wish) {
  const auto bounds = wish.frame || wish.scene >= 0 ? std::nullopt : boundsOver(wish);
  start(wish);
  if (!World::find<Camera>()) addCamera(wish, bounds);

  Pixels strip(wish.width * static_cast<int>(wish.moments.size()), wish.height);
  int frames = 0, left = 0;
  for (const float moment : wish.moments) {
    runUntil(moment, frames);
    const Pixels shot = Display::shot();
    for (int y = 0; y < wish.height; ++y) {
      std::memcpy(strip.at(left, y), shot.at(0, y), static_cast<std::size_t>(wish.width) * 4);
    }
    left += wish.width;
  }
  strip.save(wish.target);
  Engine::end();
}
}

int main(int count, char** arguments) try {
  const auto wish = read({arguments + 1, arguments + count});
  if (!wish) {
    std::fprintf(stderr,
                 "usage: look [TEMPLATE] PICTURE.png [--at SECONDS,...] [--size 1280x720] [--scene N]\n"
                 "            [--frame X,Y,HEIGHT] [--content FOLDER]\n");
    return 2;
  }
  look(*wish);
  return 0;
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
