#include "engine/Engine.h"

#include <malloc.h>
#include <sys/prctl.h>

#include <chrono>
#include <thread>

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Motion.h"
#include "engine/animation/Skeleton.h"
#include "engine/Content.h"
#include "engine/Delay.h"
#include "engine/drawing/Display.h"
#include "engine/Files.h"
#include "engine/Guard.h"
#include "engine/interface/Touches.h"
#include "engine/Layers.h"
#include "engine/MainThreadQueue.h"
#include "engine/PerRun.h"
#include "engine/physics/Physics.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Routine.h"
#include "engine/Scenes.h"
#include "engine/sound/Speaker.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "platform/Http.h"

namespace engine {

namespace {
struct Run {
  Engine::Options options;
  bool quitting = false;
  bool inFront = true;
  bool covered = false;
  bool paused = false;  // as the world was last told
};
PerRun<Run> current;

std::filesystem::path besideProgram() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path();
}

// Left to itself, the allocator soon takes blocks the size of a picture sheet from the heap, where the holes that they
// leave are never given back. Two hours of play cost 250 MB that way.
void giveLargeBlocksBack() {
  mallopt(M_MMAP_THRESHOLD, 512 << 10);
}

// ./play asks for a heap in large pages, which come in a fraction of the time. Hours of play would waste a good part of
// each, so only the first seconds have them. Later, what lies free between blocks in use is given back now and then.
void tidyMemory() {
  constexpr std::uint64_t TenSeconds = 600;  // in frames
  if (Time::frames() == 0 || Time::frames() % TenSeconds != 0) return;
  prctl(PR_SET_THP_DISABLE, 1, 0, 0, 0);
  malloc_trim(0);
}

void pauseOrResume() {
  const bool paused = !current->inFront || current->covered;
  if (std::exchange(current->paused, paused) == paused) return;
  World::tellFocus(!paused);
  World::tellPaused(paused);
  if (paused) Engine::save();
}
}

void Engine::start(const Options& options) {
  giveLargeBlocksBack();
  current->options = options;
  Content::setFolder(options.content.empty() ? besideProgram() / "content" : options.content);
  Layers::load();
  if (!options.data.empty()) Files::setFolder(options.data);
  Preferences::shared().loadSettings(Content::text("settings.json").value_or(""));
  if (options.seed != 0) Random::shared().seed(options.seed);
  if (options.sound) Speaker::open();
  if (!Display::open(options.window, options.width, options.height)) quit();
}

void Engine::end() {
  World::tellQuit();
  World::clear();
  save();
  MainThreadQueue::shared().clear();
  PerRunBase::forgetAll();
  Files::close();
}

// The time scale is the game's own, so a cover stops game time without leaving a trace in it.
int Engine::advanceClocks(double seconds) {
  const float scale = Time::scale();
  if (current->covered) Time::setScale(0);
  const int steps = Time::beginFrame(seconds);
  Time::setScale(scale);
  return steps;
}

void Engine::frame(double seconds) {
  Touches::listen();
  if (!current->inFront) return Display::drawFrame();
  Touches::beginFrame();
  Http::shared().deliver();
  MainThreadQueue::shared().drain();
  Content::loadWaiting();
  Scenes::change();

  for (int steps = advanceClocks(seconds); steps > 0; --steps) {
    Time::beginStep();
    World::step();
    Physics::step();
    World::startNew();
    Routines::resumeAfterStep();
  }
  Time::endSteps();
  tidyMemory();

  World::frame();
  Scenes::finish();
  Routines::resumeInFrame();
  Delay::runDue();
  Tweens::advance();
  ClipPlayer::advanceAll();
  Skeleton::advanceAll();
  World::afterFrame();
  World::endFrame();
  if (!Files::refusal()) save();  // else SaveWatch tries again, at its own pace
  Display::drawFrame();
}

bool Engine::save() {
  Preferences::shared().keep();
  Files::save();
  return !Files::refusal() && !Files::isHeldBack();
}

void Engine::run() {
  using Clock = std::chrono::steady_clock;
  constexpr int FrameRateBehind = 10;  // enough to keep the window's picture fresh
  auto last = Clock::now(), due = last;
  while (!quitting()) {
    const auto now = Clock::now();
    frame(std::chrono::duration<double>(now - last).count());
    last = now;
    // The next frame is timed from when the last one was due; otherwise every late frame would slow the game down.
    const int frameRate = current->inFront ? Display::frameRate() : FrameRateBehind;
    due = std::max(due, now - std::chrono::milliseconds(5)) +
          std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1.0 / frameRate));
    std::this_thread::sleep_until(due);
  }
}

void Engine::setInFront(bool inFront) {
  current->inFront = inFront;
  pauseOrResume();
}

void Engine::setCovered(bool covered) {
  current->covered = covered;
  pauseOrResume();
}

void Engine::quit() {
  current->quitting = true;
}
bool Engine::quitting() {
  return current->quitting;
}

}
