#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>

#include "engine/animation/Easing.h"
#include "engine/Delay.h"
#include "engine/Object.h"

namespace engine {

enum class Loops { Restart, BackAndForth, Incremental };

// What a tween does while it runs, and everything that was asked of it. Each kind says where it starts and how it looks
// on the way.
class Motion {
 public:
  Motion(Handled& target, float seconds);
  virtual ~Motion() = default;

  // Once, when its delay is over: the place to read where it starts.
  virtual void begin() {}
  // 0 is the start and 1 the end. Easings and loops go beyond both.
  virtual void show(float share) = 0;

  // To a moment after its start, in seconds, with what is to be called on the way.
  void goTo(double at);
  void stop();
  void complete();

  bool over() const { return over_; }
  bool reachable() const { return static_cast<bool>(target_); }
  // Whether the target's memory is gone too, so that nobody will stop or complete this tween any more.
  bool abandoned() const;
  // An object stands for all its components.
  bool concerns(const Handled& what) const { return target_ == &what || object_ == &what; }
  // With its delay and all its loops. Endless ones count once.
  float length() const { return delay + seconds_ * static_cast<float>(loops > 0 ? loops : 1); }
  float seconds() const { return seconds_; }

  Easing easing;
  float delay = 0;
  int loops = 1;  // 0: endless
  Loops kind = Loops::Restart;
  Clock clock = Clock::Game;
  std::string tag;
  std::function<void()> onStart, onStep, onComplete, onEnd;

 protected:
  enum class Callbacks { Call, Skip };
  virtual void loopBegins() {}
  // The parts of a sequence; `what` says which are meant.
  virtual void stopParts(const std::function<bool(const Motion&)>&) {}
  virtual void finishParts(Callbacks) {}
  void finish(Callbacks onTheWay);
  void fire(std::function<void()>& callback, std::string_view name);

  float seconds_;

 private:
  friend class Tweens;
  friend class SequenceMotion;

  bool start();
  float eased(int loop, float share) const;

  Ref<Handled> target_;
  Ref<Object> object_;
  bool started_ = false;
  bool over_ = false;
  bool inSequence_ = false;
  int loop_ = 0;
  double at_ = 0;
  std::uint64_t bornIn_;  // the frame
};

template <class Value>
Value between(Value from, Value to, float share) {
  return share == 1 ? to : from + (to - from) * share;
}
inline Color between(Color from, Color to, float share) {
  const auto part = [share](float a, float b) { return between(a, b, share); };
  return {part(from.r, to.r), part(from.g, to.g), part(from.b, to.b), part(from.a, to.a)};
}

// Takes a value from what it is when the tween starts to another one.
template <class Target, class Value, class Read, class Write>
class Change final : public Motion {
 public:
  Change(Target& target, Value to, float seconds, Read read, Write write)
      : Motion(target, seconds), subject_(target), to_(to), read_(read), write_(write) {}

  void begin() override { from_ = read_(subject_); }
  void show(float share) override { write_(subject_, between(from_, to_, share)); }

 private:
  Target& subject_;
  Value from_{};
  Value to_;
  Read read_;
  Write write_;
};

// All tweens that run by themselves, in the order of their start.
class Tweens {
 public:
  static void add(std::shared_ptr<Motion> motion);
  static void stop(const std::function<bool(const Motion&)>& which);
  static void complete(const std::function<bool(const Motion&)>& which);

 private:
  friend class Engine;
  static void advance();
};

}
