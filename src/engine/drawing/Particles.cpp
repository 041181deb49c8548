/*
 * Emits, moves and draws short-lived pictures. After each frame `onAfterFrame` moves what is
 * there, then `advance` cuts the frame into steps within the duration, `emit` turns rates and
 * bursts into counts, and `add` makes the particles. `play`, `stop` and `clear` act on all parts
 * that `allBelow` finds, so an effect of several parts runs as one. Particles are kept in the
 * world's units or the object's, as `inWorld` says, and `move`, `draw` and `bounds` each allow for
 * that.
 */
#include "engine/drawing/Particles.h"

#include "engine/Object.h"
#include "engine/PerRun.h"
#include "engine/Random.h"
#include "engine/Time.h"

namespace engine {

DESCRIBE(Burst, void, time, count, times, interval)
DESCRIBE(Particles, Graphic, duration, loops, playsAtOnce, delay, emits, overTime, overDistance, bursts, most,
         destroysItself, pictures, life, size, speed, angle, spin, startColors, direction, spread, area, fromEdge,
         inWorld, pull, drag, sizes, speeds, colors, alongFlight, stretch, realTime, play, stop, clear, restart)

namespace {
// Apart from the game's own chance, so that what is merely seen never changes what happens.
struct Chance {
  std::minstd_rand source{1};
  // The source starts at 1, hence the subtraction. Its largest values round to exactly 1 as a
  // float, so users must allow for 1.
  float operator()() { return static_cast<float>(source() - 1) / static_cast<float>(std::minstd_rand::max()); }
  float between(float low, float high) { return low + (high - low) * (*this)(); }
};
PerRun<Chance> chance;
}

void Particles::play() {
  for (Particles* part : object().allBelow<Particles>()) part->start();
}
void Particles::stop() {
  for (Particles* part : object().allBelow<Particles>()) part->emitting_ = false;
}
void Particles::clear() {
  for (Particles* part : object().allBelow<Particles>()) part->particles_.clear();
}
void Particles::restart() {
  stop();
  clear();
  play();
}

bool Particles::isPlaying() const {
  return isAlive() || anyAlive(object());
}

// Asked every frame, so it walks the tree without making a list.
bool Particles::anyAlive(const Object& object) {
  for (const Component* component : object.components()) {
    const Particles* const part = dynamic_cast<const Particles*>(component);
    if (part && part->isAlive()) return true;
  }
  return std::any_of(object.children().begin(), object.children().end(), [](auto* child) { return anyAlive(*child); });
}

// An effect that is playing already just goes on.
void Particles::start() {
  if (emitting_ || !enabled()) return;
  emitting_ = played_ = true;
  // Time below zero is the delay still to wait.
  time_ = -delay;
  dueByTime_ = dueByDistance_ = 0;
  // Otherwise the way made before the start would count for `overDistance`.
  lastPlace_ = object().position();
}

void Particles::onEnabled() {
  Graphic::onEnabled();
  if (playsAtOnce) start();
}

void Particles::onDisabled() {
  Graphic::onDisabled();
  emitting_ = false;
  particles_.clear();
}

void Particles::onAfterFrame() {
  if (isAlive()) {
    const float seconds = realTime ? Time::realFrame() : Time::frame();
    // Moves before it emits, so that new particles don't age in the frame of their birth.
    move(seconds);
    if (emitting_) advance(seconds);
  }
  // `played_` spares an effect that hasn't started yet, and `isPlaying` waits for the parts below
  // as well.
  if (destroysItself && played_ && !isPlaying()) object().destroy();
}

void Particles::advance(float seconds) {
  const Vec2 way = object().position() - lastPlace_;
  lastPlace_ = object().position();
  // With 0.05 seconds of delay left in a frame of 0.1, half the frame is waited and the other half
  // emits.
  const float waited = std::clamp(-time_, 0.0f, seconds);  // of the delay
  time_ += waited;
  seconds -= waited;
  while (seconds > 0 && emitting_) {
    // At 0.9 of a duration of 1, a frame of 0.3 is split into 0.1 up to the end and 0.2 of the
    // next round.
    const float step = std::min(seconds, duration - time_);
    emit(time_, time_ + step, way);
    time_ += step;
    seconds -= step;
    if (time_ < duration) continue;
    // A duration of 0 emits once and ends even if it loops, since its steps take no time and the
    // loop would never finish.
    emitting_ = loops && duration > 0;
    time_ = 0;
  }
}

void Particles::emit(float from, float to, Vec2 way) {
  if (!emits) return;
  const float share = duration > 0 ? from / duration : 0;
  // Fractions are carried over: at 30 a second, frames of 0.016 add 0.48 each, so the third brings
  // the first particle and leaves 0.44.
  dueByTime_ += overTime(share, (*chance)()) * (to - from);
  dueByDistance_ += overDistance(share, (*chance)()) * way.length();
  for (float* due : {&dueByTime_, &dueByDistance_}) {
    constexpr float Rounding = 1e-3f;
    // A sum of 0.9995 counts as 1; the small debt stays in `due`.
    const float whole = std::floor(*due + Rounding);
    *due -= whole;
    add(static_cast<int>(whole), way);
  }
  for (const Burst& burst : bursts) {
    for (int i = 0; i < burst.times; ++i) {
      const float at = burst.time + static_cast<float>(i) * burst.interval;
      const bool last = to >= duration && at >= duration;  // one at the very end still comes
      // The start of a step belongs to it and the end doesn't, so a burst on the border of two
      // steps comes once.
      if (at < from || (at >= to && !last)) continue;
      add(static_cast<int>(std::lround(burst.count(share, (*chance)()))), {});
    }
  }
}

// Spread along the way that the object came in this frame.
void Particles::add(int count, Vec2 way) {
  if (particles_.capacity() == 0) particles_.reserve(static_cast<std::size_t>(std::max(most, 0)));
  // Four particles on a way of 8 are set back by 0, 2, 4 and 6.
  for (int i = 0; i < count && this->count() < most; ++i)
    add(way * (static_cast<float>(i) / static_cast<float>(count)));
}

void Particles::add(Vec2 back) {
  Chance& any = *chance;
  const float share = duration > 0 ? clamp01(time_ / duration) : 0;
  const float side = any.between(0, 360);
  const Vec2 outward = Vec2{1, 0}.turned(side);
  // The root spreads them evenly over the area; without it they would crowd in the middle.
  const Vec2 start = outward * area * (fromEdge ? 1 : std::sqrt(any()));
  // `spread` is the whole angle: 30 about a direction of 90 gives 75 to 105.
  const Vec2 flight = fromEdge ? outward : Vec2{1, 0}.turned(direction + any.between(-spread, spread) / 2);

  Particle fresh;
  fresh.place = start;
  fresh.velocity = flight * speed(share, any());
  fresh.age = 0;
  // Ages are divided by the life, so it must not be zero.
  fresh.life = std::max(0.001f, life(share, any()));
  fresh.size = size(share, any());
  fresh.angle = angle(share, any());
  fresh.spin = spin(share, any());
  fresh.color = color() * startColors(any());
  const std::size_t choice = static_cast<std::size_t>(any() * static_cast<float>(pictures.size()));
  // A chance of exactly 1 would point past the end.
  fresh.picture = pictures.empty() ? nullptr : pictures[std::min(choice, pictures.size() - 1)].get();
  // Taken to the world once, at birth, so the object can move on without dragging it along.
  if (inWorld) {
    const Matrix& place = object().matrix();
    fresh.place = place.point(start) - back;
    fresh.velocity = place.direction(fresh.velocity);
    // One factor for both axes: a scale of 2 by 8 gives 4.
    fresh.size *= std::sqrt(std::abs(place.determinant()));
    fresh.angle += object().rotation();
  }
  particles_.push_back(fresh);
}

void Particles::move(float seconds) {
  // Exponential, so the drag doesn't depend on how the time is cut into frames.
  const float kept = std::exp(-drag * seconds);
  const Vec2 gain = pull * (inWorld ? std::sqrt(std::abs(object().matrix().determinant())) : 1) * seconds;
  std::erase_if(particles_, [&](Particle& particle) {
    particle.age += seconds;
    if (particle.age >= particle.life) return true;
    particle.velocity = particle.velocity * kept + gain;
    // `speeds` changes only the way made, not the stored velocity.
    particle.place += particle.velocity * (speeds(particle.age / particle.life) * seconds);
    particle.angle += particle.spin * seconds;
    return false;
  });
}

void Particles::draw(Painter& painter) {
  const Matrix& place = object().matrix();
  for (const Particle& particle : particles_) {
    const float share = particle.age / particle.life;
    const float grown = particle.size * sizes(share);
    Vec2 right = alongFlight ? particle.velocity.normalized() : Vec2{1, 0}.turned(particle.angle);
    // Without a flight there is no direction to follow, so it lies level.
    if (right == Vec2{}) right = {1, 0};
    const Vec2 up = Vec2{-right.y, right.x} * grown;
    // With a size of 2, a stretch of 0.1 and a speed of 30, it is 5 long.
    const float length = grown + stretch * particle.velocity.length();
    Matrix at{right * length, up, particle.place};
    if (!inWorld) at = place * at;
    const Color paint = particle.color * colors(share);
    if (particle.picture) {
      painter.picture(*particle.picture, at, particle.picture->size, paint);
    } else {
      painter.rectangle(at, {{-0.5f, -0.5f}, {0.5f, 0.5f}}, paint);
    }
  }
}

std::optional<Rect> Particles::bounds() const {
  Rect bounds{object().position(), object().position()};
  for (const Particle& particle : particles_) {
    // Half the diagonal reaches the corners however the picture is turned.
    const float own = particle.picture ? particle.picture->size.length() / 2 : 1;
    const float reach =
        own * particle.size * sizes(particle.age / particle.life) + stretch * particle.velocity.length();
    const Vec2 at = inWorld ? particle.place : object().matrix().point(particle.place);
    bounds = bounds.with({at - Vec2{reach, reach}, at + Vec2{reach, reach}});
  }
  return bounds;
}

}
