#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/animation/Skeleton.h"
#include "engine/animation/Tween.h"
#include "engine/Engine.h"
#include "engine/World.h"

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

template <class Work>
double secondsOf(const Work& work) {
  const auto start = Clock::now();
  work();
  return std::chrono::duration<double>(Clock::now() - start).count();
}

// A frame in which a thousand objects move by tweens; the ratio is to a plain loop that moves them the same way.
void tweens(benchmark::State& state) {
  Engine::start({.window = false, .sound = false, .seed = 1});
  std::vector<Object*> objects;
  for (int i = 0; i < 1000; ++i) objects.push_back(&World::create("Object"));
  for (Object* object : objects) tween::move(*object, {10, 5}, 1e6f);
  Engine::frame();
  double byTween = 0, byHand = 0;
  float share = 0;
  for (auto _ : state) {
    byTween += secondsOf([] { Engine::frame(); });
    byHand += secondsOf([&] {
      share += 1e-6f;
      for (Object* object : objects) object->setPosition(Vec2{10, 5} * Easing()(share));
    });
  }
  state.counters["ratio"] = byTween / byHand;
  Engine::end();
}
BENCHMARK(tweens);

// A frame with thirty figures that shoot; the ratio is to placing as many matrices as they have bones.
void skeletons(benchmark::State& state) {
  Engine::start({.window = false, .sound = false, .seed = 1});
  std::size_t bones = 0;
  for (int i = 0; i < 30; ++i) {
    Skeleton& skeleton = World::create("Figure").add<Skeleton>();
    skeleton.setData(SkeletonData::load("Rig/Kettlebug"));
    skeleton.play(1, "Shoot", true);
    bones += skeleton.data()->bones().size();
  }
  Engine::frame();
  double byFigure = 0, byHand = 0;
  std::vector<Matrix> places(bones + 1);
  for (auto _ : state) {
    byFigure += secondsOf([] { Engine::frame(); });
    byHand += secondsOf([&] {
      for (std::size_t i = 0; i < bones; ++i) {
        const Vec2 x = Vec2{1, 0}.turned(static_cast<float>(i));
        places[i + 1] = places[i] * Matrix{x, {-x.y, x.x}, {1, 0}};
      }
      benchmark::DoNotOptimize(places.data());
    });
  }
  state.counters["ratio"] = byFigure / byHand;
  Engine::end();
}
BENCHMARK(skeletons);

}
}
