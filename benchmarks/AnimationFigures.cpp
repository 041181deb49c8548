#include "engine/animation/Skeleton.h"
#include "engine/animation/Tween.h"
#include "engine/Engine.h"
#include "engine/World.h"
#include "Figures.h"

namespace {

using namespace engine;

// A frame in which a thousand objects move by tweens, as a multiple of a plain loop that moves them the same way.
const Figure tweens("tweens", [] {
  Engine::start({.window = false, .sound = false, .seed = 1});
  std::vector<Object*> objects;
  for (int i = 0; i < 1000; ++i) objects.push_back(&World::create("Object"));
  for (Object* object : objects) tween::move(*object, {10, 5}, 1e6f);
  Engine::frame();
  float share = 0;
  const double result = ratio([] { Engine::frame(); },
                              [&] {
                                share += 1e-6f;
                                for (Object* object : objects) object->setPosition(Vec2{10, 5} * Easing()(share));
                              });
  Engine::end();
  return result;
});

// A frame with thirty figures that shoot, as a multiple of placing as many matrices as they have bones.
const Figure skeletons("skeletons", [] {
  Engine::start({.window = false, .sound = false, .seed = 1});
  std::size_t bones = 0;
  for (int i = 0; i < 30; ++i) {
    Skeleton& skeleton = World::create("Figure").add<Skeleton>();
    skeleton.setData(SkeletonData::load("Rig/Kettlebug"));
    skeleton.play(1, "Shoot", true);
    bones += skeleton.data()->bones().size();
  }
  Engine::frame();
  std::vector<Matrix> places(bones + 1);
  const double result = ratio([] { Engine::frame(); },
                              [&] {
                                for (std::size_t i = 0; i < bones; ++i) {
                                  const Vec2 x = Vec2{1, 0}.turned(static_cast<float>(i));
                                  places[i + 1] = places[i] * Matrix{x, {-x.y, x.x}, {1, 0}};
                                }
                              });
  Engine::end();
  return result;
});

}
