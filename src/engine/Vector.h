#pragma once

#include <cmath>

namespace engine {

constexpr float Pi = 3.14159265f;
constexpr float DegreesToRadians = Pi / 180;
constexpr float RadiansToDegrees = 180 / Pi;

// A place or direction in the plane, in world units; y points up.
struct Vec2 {
  float x = 0;
  float y = 0;

  constexpr Vec2 operator-() const { return {-x, -y}; }
  constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
  constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
  constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
  constexpr Vec2 operator*(float k) const { return {x * k, y * k}; }
  constexpr Vec2 operator/(Vec2 o) const { return {x / o.x, y / o.y}; }
  constexpr Vec2 operator/(float k) const { return {x / k, y / k}; }
  constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
  constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
  constexpr Vec2& operator*=(float k) { return *this = *this * k; }
  constexpr bool operator==(const Vec2&) const = default;
  constexpr float operator[](int axis) const { return axis == 0 ? x : y; }
  constexpr float& operator[](int axis) { return axis == 0 ? x : y; }

  constexpr float dot(Vec2 o) const { return x * o.x + y * o.y; }
  constexpr float cross(Vec2 o) const { return x * o.y - y * o.x; }
  constexpr float squaredLength() const { return dot(*this); }
  float length() const { return std::sqrt(squaredLength()); }
  float distance(Vec2 o) const { return (*this - o).length(); }
  // A vector too short to have a direction gives zero.
  Vec2 normalized() const {
    const float l = length();
    return l > 1e-5f ? *this / l : Vec2{};
  }
  // Counter-clockwise.
  Vec2 turned(float degrees) const {
    const float c = std::cos(degrees * DegreesToRadians), s = std::sin(degrees * DegreesToRadians);
    return {x * c - y * s, x * s + y * c};
  }
  // Degrees from the x axis, -180 to 180.
  float angle() const { return std::atan2(y, x) * RadiansToDegrees; }
};

constexpr Vec2 operator*(float k, Vec2 v) {
  return v * k;
}

constexpr float clamp01(float t) {
  return t < 0 ? 0 : t > 1 ? 1 : t;
}
constexpr float lerp(float a, float b, float t) {
  return a + (b - a) * clamp01(t);
}
constexpr Vec2 lerp(Vec2 a, Vec2 b, float t) {
  return a + (b - a) * clamp01(t);
}
// Turns the direction and blends the length.
Vec2 slerp(Vec2 a, Vec2 b, float t);
// Stops exactly on the goal.
Vec2 moveTowards(Vec2 from, Vec2 goal, float most);
float moveTowards(float from, float goal, float most);
// Critically damped; `velocity` is the state between calls. No time, no movement.
Vec2 smoothDamp(Vec2 from, Vec2 goal, Vec2& velocity, float smoothTime, float seconds);
float smoothDamp(float from, float goal, float& velocity, float smoothTime, float seconds);

// Degrees brought into 0 to 360, or -180 to 180.
float wrap360(float degrees);
float wrap180(float degrees);
// Part of the short way between two rotations.
float lerpAngle(float from, float to, float t);
// The z of a rotation's quaternion: a lean to the right is negative.
float quaternionZ(float degrees);

struct Rect {
  Vec2 min;
  Vec2 max;

  constexpr Vec2 size() const { return max - min; }
  constexpr Vec2 center() const { return (min + max) * 0.5f; }
  constexpr bool contains(Vec2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
  constexpr bool operator==(const Rect&) const = default;
  constexpr bool touches(const Rect& o) const {
    return min.x <= o.max.x && o.min.x <= max.x && min.y <= o.max.y && o.min.y <= max.y;
  }
  // The smallest rectangle that holds both.
  constexpr Rect with(const Rect& o) const {
    return {{min.x < o.min.x ? min.x : o.min.x, min.y < o.min.y ? min.y : o.min.y},
            {max.x > o.max.x ? max.x : o.max.x, max.y > o.max.y ? max.y : o.max.y}};
  }
};

// Where a local point lies in the world: two axes and an origin.
struct Matrix {
  Vec2 xAxis{1, 0};
  Vec2 yAxis{0, 1};
  Vec2 origin;

  constexpr bool operator==(const Matrix&) const = default;
  constexpr Vec2 direction(Vec2 v) const { return xAxis * v.x + yAxis * v.y; }
  constexpr Vec2 point(Vec2 p) const { return direction(p) + origin; }
  constexpr Matrix operator*(const Matrix& m) const {
    return {direction(m.xAxis), direction(m.yAxis), point(m.origin)};
  }
  // Negative under a mirrored parent.
  constexpr float determinant() const { return xAxis.cross(yAxis); }
  // A matrix that scales to nothing has no inverse; the result then sends every point to zero.
  Matrix inverse() const;
  // The upright rectangle around a turned one.
  constexpr Rect around(const Rect& r) const {
    const Vec2 a = point(r.min), b = point(r.max), c = point({r.min.x, r.max.y}), d = point({r.max.x, r.min.y});
    return Rect{a, a}.with({b, b}).with({c, c}).with({d, d});
  }
};

}
