/*
 * Two figures weigh the engine's core against plain C++: the calls of a frame against a loop of
 * virtual calls, and instantiating a template against building the same thirty objects by hand.
 * Each runs between its own Engine::start and Engine::end. The two sides must do like work, so a
 * change to Part or tree() needs the same change in buildByHand().
 */
#include <nlohmann/json.hpp>

#include "engine/Engine.h"
#include "engine/Template.h"
#include "Figures.h"

using namespace engine;

namespace {

class Ticker : public Component {
  DESCRIBED(Ticker)
  int ticks = 0;
  void onFrame() override { ++ticks; }
};
DESCRIBE(Ticker, Component)

struct BareTicker {
  virtual ~BareTicker() = default;
  virtual void onFrame() { ++ticks; }
  int ticks = 0;
};

// What the engine adds to the calls of a frame.
const Figure callbacks("frame-callbacks", [] {
  constexpr int Count = 10'000;
  Engine::start({.window = false, .sound = false});
  std::vector<std::unique_ptr<BareTicker>> bare;
  for (int i = 0; i < Count; ++i) {
    World::create("Ticker").add<Ticker>();
    bare.push_back(std::make_unique<BareTicker>());
  }
  Engine::frame();
  const double result = ratio(World::frame, [&bare] {
    for (const auto& ticker : bare) ticker->onFrame();
  });
  Engine::end();
  return result;
});

class Part : public Component {
  DESCRIBED(Part)
  std::string title;
  float weight = 0;
  Vec2 size;
  bool loose = false;
  Ref<Object> neighbour;
};
DESCRIBE(Part, Component, title, weight, size, loose, neighbour)

constexpr int Parts = 30;

Json tree() {
  Json root{{"name", "Part 0"}, {"children", Json::array()}};
  for (int i = 0; i < Parts; ++i) {
    const Json fields{
        {"title", "Wheel"}, {"weight", i}, {"size", {1, 2}}, {"neighbour", "Part " + std::to_string((i + 1) % Parts)}};
    Json object{{"name", "Part " + std::to_string(i)}, {"position", {i, 1}}, {"components", {{"Part", fields}}}};
    if (i == 0) {
      // Part 0 is the root itself. Its object has no children key, so update leaves the array from
      // above in place for the other 29 parts.
      root.update(object);
    } else {
      root["children"].push_back(object);
    }
  }
  return root;
}

void buildByHand() {
  std::array<Object*, Parts> objects;
  for (int i = 0; i < Parts; ++i) {
    // Part 0 comes first and has no parent, so objects[0] is set before a later part reads it.
    Object& object = World::create("Part " + std::to_string(i), i == 0 ? nullptr : objects[0]);
    object.setLocalPosition({static_cast<float>(i), 1});
    Part& part = object.add<Part>();
    part.title = "Wheel";
    part.weight = static_cast<float>(i);
    part.size = {1, 2};
    objects[i] = &object;
  }
  // A second loop, as a part's neighbour may be made after it; the index wraps, so part 29 points
  // to part 0.
  for (int i = 0; i < Parts; ++i) objects[i]->get<Part>()->neighbour = objects[(i + 1) % Parts];
}

// Copying a template, as a multiple of making the same objects in code.
const Figure copying("instantiate", [] {
  Engine::start({.window = false, .sound = false});
  const TemplateRef original = Template::fromJson(tree(), "tree");
  const double result = ratio([&original] { instantiate(original); }, buildByHand, 1001);
  Engine::end();
  return result;
});

}
