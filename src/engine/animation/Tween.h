// Changes over time:
//
//   tween::move(object(), {10, 0}, 0.5f).ease(Easing::OutBack).delay(0.2f).onComplete([this] { arrive(); });
//
//   tween::sequence(*this)
//       .append(tween::scale(title, 1, 0.7f).ease(Easing::OutBack))
//       .wait(1.5f)
//       .append(tween::scale(title, 0, 0.7f))
//       .onComplete([this] { object().hide(); });
//
// A tween starts by itself, from what it finds when its delay is over. It goes when its target goes, and nothing of it
// is called any more; being switched off doesn't stop it. Its callbacks may use the target, and whatever else lives as
// long.
#pragma once

#include "engine/animation/Motion.h"

namespace engine {

class Camera;
class Frame;
class Graphic;
class Image;
class Label;
class Line;
class SoundSource;
class Sprite;

// Tells a tween how to run, and stops it. Holding it doesn't keep the tween alive. An empty one does nothing.
class Tween {
 public:
  Tween() = default;
  explicit Tween(std::shared_ptr<Motion> motion) : motion_(std::move(motion)) {}

  // Settings, chained to the call that starts the tween.
  Tween& ease(Easing easing);
  Tween& delay(float seconds);
  Tween& loops(int times, Loops kind = Loops::Restart);
  Tween& forever(Loops kind = Loops::Restart) { return loops(0, kind); }
  Tween& tag(std::string tag);
  Tween& realTime();
  Tween& onStart(std::function<void()> callback);  // after the delay
  Tween& onStep(std::function<void()> callback);
  Tween& onComplete(std::function<void()> callback);
  Tween& onEnd(std::function<void()> callback);  // after completing and after stopping

  bool running() const { return motion_ && !motion_->over() && !motion_->abandoned(); }
  void stop();      // where it is
  void complete();  // at its end; one that is endless stops at the end of a loop

 protected:
  friend class Sequence;
  std::shared_ptr<Motion> motion_;
};

// Several tweens, pauses and calls on one line of time. Its easing is of the whole, linear if not told otherwise.
class Sequence : public Tween {
 public:
  explicit Sequence(Handled& owner);

  Sequence& append(const Tween& tween);                 // after all before it
  Sequence& join(const Tween& tween);                   // together with the last one
  Sequence& insert(float seconds, const Tween& tween);  // at a time of its own
  Sequence& wait(float seconds);
  Sequence& call(std::function<void()> callback);
  Sequence& callAt(float seconds, std::function<void()> callback);

  // To the end, without the calls on the way. Its own completion is told all the same.
  void skip();

 private:
  class SequenceMotion& parts() const;
};

namespace tween {

// Places are in the world unless they say otherwise.
Tween move(Object& object, Vec2 to, float seconds);
Tween moveX(Object& object, float to, float seconds);
Tween moveY(Object& object, float to, float seconds);
Tween moveLocal(Object& object, Vec2 to, float seconds);
Tween moveLocalY(Object& object, float to, float seconds);
Tween scale(Object& object, Vec2 to, float seconds);
inline Tween scale(Object& object, float to, float seconds) {
  return scale(object, Vec2{to, to}, seconds);
}
// To a number of degrees under its parent, over full turns too: 720 turns twice.
Tween rotate(Object& object, float to, float seconds);
Tween rotateShortWay(Object& object, float to, float seconds);

// In arcs of this height above the straight way.
Tween jump(Object& object, Vec2 to, float height, int count, float seconds);

enum class Facing { Keep, Along };
// Through all points at one speed.
Tween path(Object& object, std::vector<Vec2> points, float seconds, Facing facing = Facing::Keep);

struct Shake {
  float strength = 1;
  int vibrato = 10;       // swings a second
  float randomness = 90;  // degrees off the straight way back
  bool fades = true;
};
Tween shake(Object& object, float seconds, Shake shake = {});

struct Punch {
  int vibrato = 10;      // swings a second
  float elasticity = 1;  // how far it swings back, 0 to 1
};
// There at once, and back in smaller and smaller swings.
Tween punchScale(Object& object, Vec2 by, float seconds, Punch punch = {});

// In the interface, places are those of the frame: from its anchor, in its own units.
Tween move(Frame& frame, Vec2 to, float seconds);
Tween moveX(Frame& frame, float to, float seconds);
Tween moveY(Frame& frame, float to, float seconds);
Tween jump(Frame& frame, Vec2 to, float height, int count, float seconds);
Tween size(Frame& frame, Vec2 to, float seconds);

// A group fades and colours all that is in it.
Tween color(Graphic& graphic, Color to, float seconds);
Tween fade(Graphic& graphic, float to, float seconds);
Tween fill(Image& image, float to, float seconds);
Tween width(Line& line, float to, float seconds);
// Types the text of a label out. Markup counts for nothing.
Tween letters(Label& label, float seconds);
Tween cameraSize(Camera& camera, float to, float seconds);
Tween volume(SoundSource& source, float to, float seconds);

// Any number. `use` gets each value on the way, whole ones when counting.
Tween value(Handled& owner, float from, float to, float seconds, std::function<void(float)> use);
Tween count(Handled& owner, std::int64_t from, std::int64_t to, float seconds, std::function<void(std::int64_t)> use);
// A call that comes later and can be stopped or completed like every tween.
Tween later(Handled& owner, float seconds, std::function<void()> call);

// Any property: property(bar, &Bar::width, &Bar::setWidth, 100.f, 0.5f).
template <class Target, class Owner, class Value, class Set>
Tween property(Target& target, Value (Owner::*read)() const, void (Owner::*write)(Set), std::type_identity_t<Value> to,
               float seconds) {
  const auto get = [read](Target& t) { return (t.*read)(); };
  const auto set = [write](Target& t, Value value) { (t.*write)(value); };
  auto motion = std::make_shared<Change<Target, Value, decltype(get), decltype(set)>>(target, to, seconds, get, set);
  Tweens::add(motion);
  return Tween(std::move(motion));
}

Sequence sequence(Handled& owner);

// All of a target. An object stands for all its components.
void stop(const Handled& target);
void complete(const Handled& target);
void completeTagged(std::string_view tag);

}

}
