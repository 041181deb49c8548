/*
 * Runs tweens through their life: delay, start, loops, steps and end, with callbacks on the way.
 * Once per frame the list adds the passed time to each running tween and sends it to that moment;
 * tweens inside a sequence are left out here. Stopping or completing merely marks a tween as over,
 * and the next advance removes it from the list.
 */
#include "engine/animation/Motion.h"

#include "engine/Guard.h"
#include "engine/PerRun.h"
#include "engine/Time.h"

namespace engine {

namespace {
// Frame times are rounded, so their sum may miss the end by this much.
constexpr double Tolerance = 1e-4;

struct Running {
  std::vector<std::shared_ptr<Motion>> all;
};
PerRun<Running> running;
}

Motion::Motion(Handled& target, float seconds)
    : seconds_(std::max(seconds, 0.f)), target_(&target), bornIn_(Time::frames()) {
  // Remembers the object behind a component, so that concerns() also matches a tween of a
  // component when asked for its object.
  if (auto* component = dynamic_cast<Component*>(&target)) {
    object_ = &component->object();
  } else {
    object_ = dynamic_cast<Object*>(&target);
  }
}

bool Motion::abandoned() const {
  if (target_) return false;
  try {
    *target_;
    return false;  // it is being destroyed, and its last callback may still want something of this
  } catch (const EmptyReference&) {
    return true;
  }
}

void Motion::fire(std::function<void()>& callback, std::string_view name) {
  if (callback) guarded(target_.get(), name, callback);
}

// False if its start callback has ended the tween.
bool Motion::start() {
  if (started_) return true;
  started_ = true;
  // The start value is read before the callback, so what onStart changes does not alter it.
  begin();
  fire(onStart, "a tween's start");
  return !over_;
}

float Motion::eased(int loop, float share) const {
  // Odd loops run backwards through the easing. With Incremental each loop begins where the last
  // one ended: loop 2 at a linear 0.5 shows 2.5.
  if (kind == Loops::BackAndForth && loop % 2) share = 1 - share;
  return easing(share) + (kind == Loops::Incremental ? static_cast<float>(loop) : 0);
}

void Motion::goTo(double at) {
  at -= delay;
  // Before the delay is over nothing happens. A tween that has started can be sent back before its
  // start and then shows its beginning.
  if (over_ || (at < 0 && !started_) || !start()) return;
  at = std::max(at, 0.0);
  if (loops > 0 && at >= static_cast<double>(seconds_) * loops - Tolerance) return finish(Callbacks::Call);
  int loop = 0;
  float share = 1;
  if (seconds_ > 0) {
    loop = static_cast<int>((at + Tolerance) / seconds_);
    // With seconds 0.5, at 1.2 is loop 2, share 0.4. The tolerance may already count the next loop
    // a little early, which would make the share negative.
    share = std::max(0.f, static_cast<float>(at / seconds_ - loop));
  }
  if (loop != loop_) {
    // Only on the way forward; going back to an earlier loop leaves the parts unfinished.
    if (loop > loop_) finishParts(Callbacks::Call);
    loop_ = loop;
    loopBegins();
  }
  show(eased(loop, share));
  fire(onStep, "a tween's step");
}

void Motion::stop() {
  if (over_) return;
  // Set before the callbacks, so a stop() from inside them does nothing.
  over_ = true;
  stopParts([](const Motion&) { return true; });
  fire(onEnd, "a tween's end");
}

void Motion::complete() {
  if (!over_ && start()) finish(Callbacks::Call);
}

void Motion::finish(Callbacks onTheWay) {
  finishParts(onTheWay);
  show(eased(loops > 0 ? loops - 1 : loop_, 1));
  fire(onStep, "a tween's step");
  // The step callback may have stopped the tween, and stop() has then called onEnd already.
  if (over_) return;
  over_ = true;
  fire(onComplete, "a tween's completion");
  fire(onEnd, "a tween's end");
}

void Tweens::add(std::shared_ptr<Motion> motion) {
  running->all.push_back(std::move(motion));
}

void Tweens::advance() {
  // Tweens that are made during this loop wait for the next frame, so that all that start in one frame keep in step.
  const std::size_t count = running->all.size();
  for (std::size_t i = 0; i < count; ++i) {
    Motion& motion = *running->all[i];  // stays until the end of this call
    // A tween made earlier in this same frame waits too, not only one made during the loop.
    if (motion.over_ || motion.inSequence_ || !motion.reachable() || motion.bornIn_ == Time::frames()) continue;
    const float passed = motion.clock == Clock::Real ? Time::realFrame() : Time::frame();
    if (passed == 0) continue;
    motion.at_ += passed;
    try {
      motion.goTo(motion.at_);
    } catch (...) {
      reportError(motion.target_.get(), "a tween");
      // After an exception the tween ends without onComplete or onEnd.
      motion.over_ = true;
    }
  }
  std::erase_if(running->all, [](const std::shared_ptr<Motion>& motion) {
    return motion->over_ || motion->inSequence_ || motion->abandoned();
  });
}

void Tweens::stop(const std::function<bool(const Motion&)>& which) {
  // The size is read anew each round, so tweens that an end callback adds are asked as well.
  for (std::size_t i = 0; i < running->all.size(); ++i) {
    const std::shared_ptr<Motion> motion = running->all[i];
    if (motion->over_ || motion->inSequence_) continue;
    if (which(*motion)) {
      motion->stop();
    } else {
      motion->stopParts(which);
    }
  }
}

void Tweens::complete(const std::function<bool(const Motion&)>& which) {
  // Fixed beforehand, so tweens that a completion callback starts are left running.
  const std::size_t count = running->all.size();
  for (std::size_t i = 0; i < count; ++i) {
    const std::shared_ptr<Motion> motion = running->all[i];
    if (!motion->over_ && !motion->inSequence_ && which(*motion)) motion->complete();
  }
}

}
