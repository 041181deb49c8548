/*
 * Makes the tweens behind the calls in `tween` and lets a Tween handle set, stop and complete
 * them. Such a call builds a Motion that notes where it begins and then writes what belongs to a
 * share of its way in show(); start() adds it to Tweens and wraps it in the returned handle.
 * Settings go through with() to that same Motion, so they can be chained after it has been added.
 * A Sequence is itself such a Motion: it holds others as parts, each at a time of its own, and
 * passes time, loops, stops and completion on to them.
 */
#include "engine/animation/Tween.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Line.h"
#include "engine/drawing/Sprite.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/PerRun.h"
#include "engine/Random.h"
#include "engine/sound/SoundSource.h"

namespace engine {

namespace {
template <class Kind, class... Arguments>
Tween start(Arguments&&... arguments) {
  auto motion = std::make_shared<Kind>(std::forward<Arguments>(arguments)...);
  Tweens::add(motion);
  return Tween(std::move(motion));
}

template <class Target, class Value, class Read, class Write>
Tween change(Target& target, Value to, float seconds, Read read, Write write) {
  return start<Change<Target, Value, Read, Write>>(target, to, seconds, read, write);
}

// The check for an empty tween stands here once, so that the settings below can be chained without
// looking.
template <class Change>
Tween& with(Tween& tween, const std::shared_ptr<Motion>& motion, const Change& change) {
  if (motion) change(*motion);
  return tween;
}
}

Tween& Tween::ease(Easing easing) {
  return with(*this, motion_, [&](Motion& m) { m.easing = std::move(easing); });
}
Tween& Tween::delay(float seconds) {
  return with(*this, motion_, [&](Motion& m) { m.delay = std::max(seconds, 0.f); });
}
// A negative count becomes 0, the endless one that forever() passes.
Tween& Tween::loops(int times, Loops kind) {
  return with(*this, motion_, [&](Motion& m) {
    m.loops = std::max(times, 0);
    m.kind = kind;
  });
}
Tween& Tween::tag(std::string tag) {
  return with(*this, motion_, [&](Motion& m) { m.tag = std::move(tag); });
}
Tween& Tween::realTime() {
  return with(*this, motion_, [&](Motion& m) { m.clock = Clock::Real; });
}
Tween& Tween::onStart(std::function<void()> callback) {
  return with(*this, motion_, [&](Motion& m) { m.onStart = std::move(callback); });
}
Tween& Tween::onStep(std::function<void()> callback) {
  return with(*this, motion_, [&](Motion& m) { m.onStep = std::move(callback); });
}
Tween& Tween::onComplete(std::function<void()> callback) {
  return with(*this, motion_, [&](Motion& m) { m.onComplete = std::move(callback); });
}
Tween& Tween::onEnd(std::function<void()> callback) {
  return with(*this, motion_, [&](Motion& m) { m.onEnd = std::move(callback); });
}

// The local copy keeps the motion alive while its callbacks run, even if one of them replaces or
// destroys this handle.
void Tween::stop() {
  if (const auto motion = motion_; running()) motion->stop();
}
void Tween::complete() {
  if (const auto motion = motion_; running()) motion->complete();
}

namespace tween {

Tween move(Object& object, Vec2 to, float seconds) {
  return change(
      object, to, seconds, [](Object& o) { return o.position(); }, [](Object& o, Vec2 v) { o.setPosition(v); });
}
// The other coordinate is read anew at each step, so a moveY may run on the same object at the
// same time.
Tween moveX(Object& object, float to, float seconds) {
  return change(
      object, to, seconds, [](Object& o) { return o.position().x; },
      [](Object& o, float x) { o.setPosition({x, o.position().y}); });
}
Tween moveY(Object& object, float to, float seconds) {
  return change(
      object, to, seconds, [](Object& o) { return o.position().y; },
      [](Object& o, float y) { o.setPosition({o.position().x, y}); });
}
Tween moveLocal(Object& object, Vec2 to, float seconds) {
  return change(
      object, to, seconds, [](Object& o) { return o.localPosition(); },
      [](Object& o, Vec2 v) { o.setLocalPosition(v); });
}
Tween moveLocalY(Object& object, float to, float seconds) {
  return change(
      object, to, seconds, [](Object& o) { return o.localPosition().y; },
      [](Object& o, float y) { o.setLocalPosition({o.localPosition().x, y}); });
}
Tween scale(Object& object, Vec2 to, float seconds) {
  return change(
      object, to, seconds, [](Object& o) { return o.localScale(); }, [](Object& o, Vec2 v) { o.setLocalScale(v); });
}
// Takes angles as plain numbers: from 350 to 10 it goes back over 340 degrees.
Tween rotate(Object& object, float to, float seconds) {
  return change(
      object, to, seconds, [](Object& o) { return o.localRotation(); },
      [](Object& o, float degrees) { o.setLocalRotation(degrees); });
}
// From 10 to 350 the difference of 340 wraps to -20, so it starts at 370, which looks like 10, and
// turns back 20 degrees.
Tween rotateShortWay(Object& object, float to, float seconds) {
  // The tween starts from the equivalent angle that lies nearest to its goal.
  return change(
      object, to, seconds, [to](Object& o) { return to - wrap180(to - o.localRotation()); },
      [](Object& o, float degrees) { o.setLocalRotation(degrees); });
}

Tween move(Frame& frame, Vec2 to, float seconds) {
  return property(frame, &Frame::position, &Frame::setPosition, to, seconds);
}
Tween moveX(Frame& frame, float to, float seconds) {
  return change(frame, to, seconds, [](Frame& f) { return f.position().x; }, [](Frame& f, float x) { f.setX(x); });
}
Tween moveY(Frame& frame, float to, float seconds) {
  return change(frame, to, seconds, [](Frame& f) { return f.position().y; }, [](Frame& f, float y) { f.setY(y); });
}
Tween size(Frame& frame, Vec2 to, float seconds) {
  return property(frame, &Frame::size, &Frame::setSize, to, seconds);
}

Tween color(Graphic& graphic, Color to, float seconds) {
  return change(graphic, to, seconds, [](Graphic& g) { return g.color(); }, [](Graphic& g, Color c) { g.setColor(c); });
}
Tween fade(Graphic& graphic, float to, float seconds) {
  return change(graphic, to, seconds, [](Graphic& g) { return g.alpha(); }, [](Graphic& g, float a) { g.setAlpha(a); });
}
Tween cameraSize(Camera& camera, float to, float seconds) {
  return change(camera, to, seconds, [](Camera& c) { return c.size; }, [](Camera& c, float size) { c.size = size; });
}
Tween fill(Image& image, float to, float seconds) {
  return property(image, &Image::fill, &Image::setFill, to, seconds);
}
// Begins with the width at the line's start; that of its end isn't looked at.
Tween width(Line& line, float to, float seconds) {
  return change(
      line, to, seconds, [](Line& l) { return l.startWidth; }, [](Line& l, float width) { l.setWidth(width); });
}
// Hides the text at once, not only when the delay is over. The letters are counted anew at each
// step, so a text that changes on the way is still typed by its own length: of 20 letters, half
// the time shows 10. The end passes -1 instead of a count.
Tween letters(Label& label, float seconds) {
  label.showLetters(0);
  return value(label, 0, 1, seconds,
               [&label](float share) {
                 label.showLetters(share < 1 ? static_cast<int>(share * static_cast<float>(label.letters())) : -1);
               })
      .ease(Easing::Linear);
}
Tween volume(SoundSource& source, float to, float seconds) {
  return property(source, &SoundSource::volume, &SoundSource::setVolume, to, seconds);
}

namespace {
// A jump of an object in the world, or of a frame relative to its anchor.
template <class Target>
class Jump final : public Motion {
 public:
  // A count below 1 still makes one arc.
  Jump(Target& target, Vec2 to, float height, int count, float seconds)
      : Motion(target, seconds), subject_(target), to_(to), height_(height), count_(std::max(count, 1)) {}
  void begin() override { from_ = subject_.position(); }
  void show(float share) override {
    const float arc = share * static_cast<float>(count_);
    // How far the current arc has come, 0 to 1. An easing that overshoots takes the share beyond
    // 1; without the 0 a further arc would begin there.
    const float part = share >= 1 ? 0 : arc - std::floor(arc);
    // The parabola 4p(1 - p) is 0 at both ends of an arc and 1 in its middle. With two arcs, a
    // share of 0.25 gives p = 0.5, the full height.
    subject_.setPosition(between(from_, to_, share) + Vec2{0, 4 * height_ * part * (1 - part)});
  }

 private:
  Target& subject_;
  Vec2 from_, to_;
  float height_;
  int count_;
};

class Path final : public Motion {
 public:
  Path(Object& object, std::vector<Vec2> points, float seconds, Facing facing)
      : Motion(object, seconds), object_(object), points_(std::move(points)), facing_(facing) {}
  // Puts the place it starts from before the given points, so even a single point makes a way. It
  // must run once only, as it adds a point and adds to the length.
  void begin() override {
    points_.insert(points_.begin(), object_.position());
    for (std::size_t i = 1; i < points_.size(); ++i) length_ += points_[i].distance(points_[i - 1]);
  }
  void show(float share) override {
    const Vec2 place = at(share * length_);
    object_.setPosition(place);
    if (facing_ == Facing::Keep) return;
    // At the end of the way both places are the same and give no direction, so the object keeps
    // the one it had.
    const Vec2 ahead = at(share * length_ + LookAhead);
    if (ahead.distance(place) > 1e-4f) object_.lookAt(ahead);
  }

 private:
  static constexpr float LookAhead = 0.1f;

  // Finds the place a distance along the way by taking off one stretch after another. Over (0, 0),
  // (3, 0), (3, 4) a way of 3.5 leaves 0.5 of the second stretch, so (3, 0.5). A point given twice
  // makes a stretch of 0, which is passed over rather than divided by. Beyond the end it stays at
  // the last point.
  Vec2 at(float way) const {
    for (std::size_t i = 1; i < points_.size(); ++i) {
      const float step = points_[i].distance(points_[i - 1]);
      if (way <= step && step > 0) return lerp(points_[i - 1], points_[i], way / step);
      way -= step;
    }
    return points_.back();
  }

  Object& object_;
  std::vector<Vec2> points_;
  Facing facing_;
  float length_ = 0;
};

// Swings about where it was and comes to rest there.
template <class Read, class Write>
class Swing final : public Motion {
 public:
  // The turns are offsets from rest and mustn't be empty, since show() takes the last index from
  // their number.
  Swing(Object& object, float seconds, std::vector<Vec2> turns, Read read, Write write)
      : Motion(object, seconds), object_(object), turns_(std::move(turns)), read_(read), write_(write) {}
  void begin() override { rest_ = read_(object_); }
  void show(float share) override {
    // Writes the rest itself, so no rounding is left over in the object.
    if (share >= 1) return write_(object_, rest_);
    const float way = clamp01(share) * static_cast<float>(turns_.size());
    // Each turn gets an equal part of the time. With 4 turns, a share of 0.3 is 1.2 turns along: a
    // fifth of the time from the first offset to the second. The limit catches a product that
    // rounds up to the number of turns.
    const auto i = std::min(static_cast<std::size_t>(way), turns_.size() - 1);
    const Vec2 from = i > 0 ? turns_[i - 1] : Vec2{};
    write_(object_, rest_ + lerp(from, turns_[i], Easing(Easing::InOutSine)(way - static_cast<float>(i))));
  }

 private:
  Object& object_;
  std::vector<Vec2> turns_;  // the last one is rest
  Vec2 rest_;
  Read read_;
  Write write_;
};

template <class Read, class Write>
Tween swing(Object& object, float seconds, std::vector<Vec2> turns, Read read, Write write) {
  return start<Swing<Read, Write>>(object, seconds, std::move(turns), read, write);
}

// Rounds to the nearest whole number: 0.5 seconds at 10 a second are 5 swings. Two are the least,
// one away and one back to rest.
int swings(float seconds, int vibrato) {
  return std::max(2, static_cast<int>(seconds * static_cast<float>(vibrato) + 0.5f));
}

// Offsets that change sides and shrink evenly. Five swings with an elasticity of 1 give 1, -0.8,
// 0.6, -0.4 and 0 times `by`; an elasticity of 0.5 halves those on the far side only, to -0.4 and
// -0.2.
std::vector<Vec2> punches(Vec2 by, float seconds, Punch punch) {
  const int count = swings(seconds, punch.vibrato);
  std::vector<Vec2> turns;
  for (int i = 0; i < count - 1; ++i) {
    const float left = 1 - static_cast<float>(i) / static_cast<float>(count);
    turns.push_back(by * (i % 2 ? -left * punch.elasticity : left));
  }
  turns.push_back({});
  return turns;
}
}

Tween jump(Object& object, Vec2 to, float height, int count, float seconds) {
  return start<Jump<Object>>(object, to, height, count, seconds);
}
Tween jump(Frame& frame, Vec2 to, float height, int count, float seconds) {
  return start<Jump<Frame>>(frame, to, height, count, seconds);
}

Tween path(Object& object, std::vector<Vec2> points, float seconds, Facing facing) {
  return start<Path>(object, std::move(points), seconds, facing);
}

namespace {
// A shake draws from a generator of its own and leaves the game's luck alone. It begins anew with each run: the battle
// asks the shaken camera whom it sees, so the same luck must bring the same shakes.
struct ShakeChance : Random {
  ShakeChance() : Random(1) {}
};
PerRun<ShakeChance> shakeChance;
}

// All turns are drawn here, when the call is made, and not when the delay is over; the order of
// the calls thus decides which shake gets which numbers. It swings the local position, so the
// parent may move meanwhile.
Tween shake(Object& object, float seconds, Shake shake) {
  Random& chance = *shakeChance;
  const int count = swings(seconds, shake.vibrato);
  std::vector<Vec2> turns;
  float angle = chance.fraction(0, 360);
  for (int i = 0; i < count - 1; ++i) {
    const float left = shake.fades ? 1 - static_cast<float>(i) / static_cast<float>(count) : 1;
    turns.push_back(Vec2{shake.strength * left, 0}.turned(angle));
    // Half a turn leads to the other side of rest, and chance bends it by up to `randomness`
    // degrees. With 0 it swings on one straight line.
    angle += 180 + chance.fraction(-shake.randomness, shake.randomness);
  }
  turns.push_back({});
  return swing(
      object, seconds, std::move(turns), [](Object& o) { return o.localPosition(); },
      [](Object& o, Vec2 v) { o.setLocalPosition(v); });
}

Tween punchScale(Object& object, Vec2 by, float seconds, Punch punch) {
  return swing(
      object, seconds, punches(by, seconds, punch), [](Object& o) { return o.localScale(); },
      [](Object& o, Vec2 v) { o.setLocalScale(v); });
}

namespace {
// Passes numbers to a function instead of a property. The owner only decides how long it lives.
template <class Value, class Use>
class Given final : public Motion {
 public:
  Given(Handled& owner, Value from, Value to, float seconds, Use use)
      : Motion(owner, seconds), from_(from), to_(to), use_(std::move(use)) {}
  void show(float share) override { use_(at(share)); }

 private:
  Value at(float share) const {
    if constexpr (std::is_integral_v<Value>) {
      // The goal is returned as it is, because a double can't hold each large 64-bit number
      // exactly.
      if (share == 1) return to_;
      // Subtracting as doubles avoids an overflow between numbers far apart. The way is rounded,
      // not cut off: from 0 to 10, a share of 0.25 gives 3.
      const double way = static_cast<double>(to_) - static_cast<double>(from_);
      return from_ + static_cast<Value>(std::llround(way * share));
    } else {
      return between(from_, to_, share);
    }
  }
  Value from_, to_;
  Use use_;
};

// Changes nothing; it is there for its time and its callbacks.
class Pause final : public Motion {
 public:
  using Motion::Motion;
  void show(float) override {}
};
}

Tween value(Handled& owner, float from, float to, float seconds, std::function<void(float)> use) {
  return start<Given<float, std::function<void(float)>>>(owner, from, to, seconds, std::move(use));
}
Tween count(Handled& owner, std::int64_t from, std::int64_t to, float seconds, std::function<void(std::int64_t)> use) {
  return start<Given<std::int64_t, std::function<void(std::int64_t)>>>(owner, from, to, seconds, std::move(use));
}
// Hangs on completion and not on the end, so stopping it drops the call while completing it makes
// the call at once.
Tween later(Handled& owner, float seconds, std::function<void()> call) {
  return start<Pause>(owner, seconds).onComplete(std::move(call));
}

Sequence sequence(Handled& owner) {
  return Sequence(owner);
}

void stop(const Handled& target) {
  Tweens::stop([&target](const Motion& m) { return m.concerns(target); });
}
void complete(const Handled& target) {
  Tweens::complete([&target](const Motion& m) { return m.concerns(target); });
}
void completeTagged(std::string_view tag) {
  Tweens::complete([tag](const Motion& m) { return m.tag == tag; });
}

}

// Walks over its parts in the order of their times. Each part's own clock is that of the whole.
class SequenceMotion final : public Motion {
 public:
  // Starts without length and grows with its parts. It is linear so that the parts keep their own
  // times.
  explicit SequenceMotion(Handled& owner) : Motion(owner, 0) { easing = Easing::Linear; }

  // The tween is already in Tweens when it comes here; the mark tells that it now belongs to a
  // sequence. Its length is read only now, so what changes the length must be set before it is
  // added.
  void add(float at, const std::shared_ptr<Motion>& motion) {
    motion->inSequence_ = true;
    const auto later = [](float t, const Part& part) { return t < part.at; };
    // Goes in behind parts with the same time, so these run in the order they were added.
    parts_.insert(std::upper_bound(parts_.begin(), parts_.end(), at, later), {at, motion});
    last_ = at;
    seconds_ = std::max(seconds_, at + motion->length());
  }
  // A call is a part without length, so it takes its turn among the others and, once over, isn't
  // made again within the same loop.
  void callAt(float at, std::function<void()> callback) {
    auto call = std::make_shared<tween::Pause>(*target_, 0.f);
    call->onComplete = std::move(callback);
    add(at, call);
  }
  // Moves only the end. A join() after a wait() still goes with the part before the wait.
  void lengthen(float seconds) { seconds_ += std::max(seconds, 0.f); }
  float last() const { return last_; }

  void show(float share) override {
    const float now = share * seconds_;
    // The small margin lets a part at the very end begin although share * seconds_ may round to
    // just below its time. Callbacks may add parts and move the list, hence the index and the
    // copied pointer.
    for (std::size_t i = 0; i < parts_.size() && parts_[i].at <= now + 1e-4f; ++i) {
      const std::shared_ptr<Motion> motion = parts_[i].motion;
      if (over_) return;  // a part's callback has ended it
      // Hands over the time since the part began: at 2.5, a part from 2.2 goes to 0.3. The margin
      // above can make this slightly negative, so it stops at 0.
      if (!motion->over_ && motion->reachable()) motion->goTo(std::max(0.f, now - parts_[i].at));
    }
  }

  void skip() {
    // It has to be started before it can be finished, as skip() may come during the delay.
    if (!over_ && start()) finish(Callbacks::Skip);
  }

 protected:
  // Parts that are over are passed by in show(), so without this a second loop would show nothing.
  void loopBegins() override {
    for (const Part& part : parts_) part.motion->over_ = false;
  }
  // A part that doesn't match may be a sequence with parts that do, so it is asked in turn. The
  // parts that don't match go on.
  void stopParts(const std::function<bool(const Motion&)>& which) override {
    for (std::size_t i = 0; i < parts_.size(); ++i) {
      const std::shared_ptr<Motion> motion = parts_[i].motion;
      if (motion->over_) continue;
      if (which(*motion)) {
        motion->stop();
      } else {
        motion->stopParts(which);
      }
    }
  }
  // Brings the parts that aren't over to their end in the order of their times, so a later one
  // starts from where an earlier one has left the target. A callback on the way may end the whole
  // sequence, which is why that is asked before each part.
  void finishParts(Callbacks onTheWay) override {
    for (std::size_t i = 0; i < parts_.size(); ++i) {
      const std::shared_ptr<Motion> motion = parts_[i].motion;
      if (over_) return;
      if (motion->over_ || !motion->reachable()) continue;
      if (onTheWay == Callbacks::Skip) {
        // Cleared before start(), which would otherwise still tell of the beginning. Parts already
        // over keep theirs.
        motion->onStart = motion->onStep = motion->onComplete = motion->onEnd = nullptr;
      }
      if (motion->start()) motion->finish(onTheWay);
    }
  }

 private:
  struct Part {
    float at;
    std::shared_ptr<Motion> motion;
  };
  std::vector<Part> parts_;
  float last_ = 0;  // where the part that was added last begins
};

Sequence::Sequence(Handled& owner) : Tween(std::make_shared<SequenceMotion>(owner)) {
  Tweens::add(motion_);
}

// The cast isn't checked; it relies on the constructor having put a SequenceMotion there.
SequenceMotion& Sequence::parts() const {
  return static_cast<SequenceMotion&>(*motion_);
}
// The end so far is where the new part begins. After a part of 0.7 seconds and a wait of 1.5 that
// is 2.2.
Sequence& Sequence::append(const Tween& tween) {
  return insert(parts().seconds(), tween);
}
// Begins with the part that was added last, which after an insert() needn't be the latest in time.
// A call counts as such a part too.
Sequence& Sequence::join(const Tween& tween) {
  return insert(parts().last(), tween);
}
Sequence& Sequence::insert(float seconds, const Tween& tween) {
  if (tween.motion_) parts().add(seconds, tween.motion_);
  return *this;
}
Sequence& Sequence::wait(float seconds) {
  parts().lengthen(seconds);
  return *this;
}
Sequence& Sequence::call(std::function<void()> callback) {
  return callAt(parts().seconds(), std::move(callback));
}
Sequence& Sequence::callAt(float seconds, std::function<void()> callback) {
  parts().callAt(seconds, std::move(callback));
  return *this;
}
void Sequence::skip() {
  if (running()) parts().skip();
}

}
