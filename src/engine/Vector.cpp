/*
 * Plane math for turning, approaching and wrapping values, plus the inverse of a transform. Angles
 * go in and out in degrees. Nothing here keeps state: smoothDamp leaves its velocity with the
 * caller, who passes the same one to each call.
 */
#include "engine/Vector.h"

#include <algorithm>

namespace engine {

Vec2 slerp(Vec2 a, Vec2 b, float t) {
  t = clamp01(t);
  const float lengthA = a.length(), lengthB = b.length();
  if (lengthA <= 1e-5f || lengthB <= 1e-5f) return lerp(a, b, t);
  // The signed angle between the two, so the turn takes the short way: from (1, 0) to (0, 2) at
  // 0.5 it is 45 degrees at length 1.5.
  const float turn = std::atan2(a.cross(b), a.dot(b)) * RadiansToDegrees;
  return a.normalized().turned(turn * t) * lerp(lengthA, lengthB, t);
}

Vec2 moveTowards(Vec2 from, Vec2 goal, float most) {
  const Vec2 way = goal - from;
  const float length = way.length();
  return length <= most || length == 0 ? goal : from + way / length * most;
}

float moveTowards(float from, float goal, float most) {
  return std::abs(goal - from) <= most ? goal : from + std::copysign(most, goal - from);
}

float smoothDamp(float from, float goal, float& velocity, float smoothTime, float seconds) {
  if (seconds <= 0) return from;
  const float omega = 2 / std::max(smoothTime, 1e-4f);
  const float x = omega * seconds;
  // Stands in for exp(-x), close enough for short steps and cheaper.
  const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  const float change = from - goal;
  const float pull = (velocity + omega * change) * seconds;
  velocity = (velocity - omega * pull) * decay;
  const float result = goal + (change + pull) * decay;
  // The movement may reach the goal, but never pass it.
  if ((goal > from) == (result > goal)) {
    velocity = 0;
    return goal;
  }
  return result;
}

Vec2 smoothDamp(Vec2 from, Vec2 goal, Vec2& velocity, float smoothTime, float seconds) {
  return {smoothDamp(from.x, goal.x, velocity.x, smoothTime, seconds),
          smoothDamp(from.y, goal.y, velocity.y, smoothTime, seconds)};
}

float wrap360(float degrees) {
  if (degrees >= 0 && degrees < 360) return degrees;
  // fmod keeps the sign: -450 gives -90, and then 270.
  const float wrapped = std::fmod(degrees, 360.f);
  const float positive = wrapped < 0 ? wrapped + 360 : wrapped;
  // A tiny negative plus 360 rounds to 360 itself, which is outside the range.
  return positive >= 360 ? 0 : positive;
}

float wrap180(float degrees) {
  const float wrapped = wrap360(degrees);
  return wrapped > 180 ? wrapped - 360 : wrapped;
}

float lerpAngle(float from, float to, float t) {
  return from + wrap180(to - from) * clamp01(t);
}

float quaternionZ(float degrees) {
  return std::sin(wrap180(degrees) * DegreesToRadians / 2);
}

Matrix Matrix::inverse() const {
  const float d = determinant();
  if (d == 0) return {{}, {}, {}};
  Matrix m{{yAxis.y / d, -xAxis.y / d}, {-yAxis.x / d, xAxis.x / d}, {}};
  // Needs the inverted axes above: they bring the old origin back to zero.
  m.origin = -m.direction(origin);
  return m;
}

}
