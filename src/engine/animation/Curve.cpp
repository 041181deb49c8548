/*
 * Turns a sorted list of keys into a smooth line and reads or writes that list as JSON. Evaluation
 * finds the two keys around a place and joins them with a cubic that meets both values and both
 * slopes. Keys authored without slopes get them from their neighbours, which needs the keys in
 * order first, so both constructors sort and the reader refuses a list that runs backwards.
 */
#include "engine/animation/Curve.h"

#include <nlohmann/json.hpp>

namespace engine {

namespace {
void sortKeys(std::vector<Curve::Key>& keys) {
  // Stable, so two keys at the same place keep their given order and form a jump from the first
  // value to the second.
  std::stable_sort(keys.begin(), keys.end(), [](const auto& a, const auto& b) { return a.at < b.at; });
}

float slopeBetween(const Curve::Key& a, const Curve::Key& b) {
  // Two keys at one place have no slope between them; 0 avoids the division by zero.
  return b.at > a.at ? (b.value - a.value) / (b.at - a.at) : 0;
}

// Toward the next key at the ends, otherwise parallel to the line between the neighbours.
float smoothSlope(const std::vector<Curve::Key>& keys, std::size_t i) {
  // At an end the missing neighbour is the key itself. For [[0, 0], [0.6, 1.2], [1, 1]] the slopes
  // are 2, 1 and -0.5. A single key gets 0.
  const std::size_t before = i > 0 ? i - 1 : 0;
  const std::size_t after = std::min(i + 1, keys.size() - 1);
  return slopeBetween(keys[before], keys[after]);
}
}

Curve::Curve(const std::vector<Vec2>& points) {
  for (const Vec2 point : points) keys_.push_back({point.x, point.y});
  sortKeys(keys_);
  for (std::size_t i = 0; i < keys_.size(); ++i) {
    keys_[i].slopeBefore = keys_[i].slopeAfter = smoothSlope(keys_, i);
  }
}

Curve::Curve(std::vector<Key> keys) : keys_(std::move(keys)) {
  sortKeys(keys_);
}

float Curve::operator()(float at) const {
  if (keys_.empty()) return 0;
  // The first key strictly after `at`, so a.at <= at < b.at below and length is above 0. Exactly
  // on a jump the later key counts.
  const auto after = std::upper_bound(keys_.begin(), keys_.end(), at, [](float t, const Key& k) { return t < k.at; });
  if (after == keys_.begin()) return keys_.front().value;
  if (after == keys_.end()) return keys_.back().value;
  const Key& a = after[-1];
  const Key& b = *after;
  const float length = b.at - a.at;
  const float t = (at - a.at) / length;
  const float u = 1 - t;
  // The slopes are per unit of `at`, hence the factor length. With the three keys above, at 0.3
  // gives t = 0.5 and 0.15 + 0.6 - 0.075 = 0.675.
  return a.value * (1 + 2 * t) * u * u + a.slopeAfter * length * t * u * u + b.value * t * t * (3 - 2 * t) -
         b.slopeBefore * length * t * t * u;
}

namespace {
class CurveValue final : public detail::TypedValue<Curve> {
  void read(void* value, const Json& json, Reader&) const override {
    Curve& curve = *static_cast<Curve*>(value);
    if (json.is_number()) {
      curve = Curve::constant(static_cast<float>(detail::readNumber(json)));
      return;
    }
    if (!json.is_array()) throw JsonError("expected a curve: a number or a list of [at, value]");
    std::vector<Curve::Key> keys;
    // Slopes of these keys depend on the key that follows, which is not read yet, so they are
    // filled in after the loop.
    std::vector<std::size_t> smooth;
    for (const Json& entry : json) {
      if (!entry.is_array() || entry.size() < 2 || entry.size() > 4) throw JsonError("expected a key as [at, value]");
      const auto number = [&](std::size_t i) { return static_cast<float>(detail::readNumber(entry[i])); };
      if (entry.size() == 2) smooth.push_back(keys.size());
      const float before = entry.size() > 2 ? number(2) : 0;
      keys.push_back({number(0), number(1), before, entry.size() > 3 ? number(3) : before});
      // Equal places pass, since they make a jump.
      if (keys.size() > 1 && keys.back().at < keys[keys.size() - 2].at) throw JsonError("the keys are out of order");
    }
    for (const std::size_t i : smooth) keys[i].slopeBefore = keys[i].slopeAfter = smoothSlope(keys, i);
    curve = Curve(std::move(keys));
  }
  void write(const void* value, Json& json) const override {
    // Writes four numbers per key, so computed slopes come back as they are; a plain number
    // returns as a list of one key.
    json = Json::array();
    for (const Curve::Key& key : static_cast<const Curve*>(value)->keys()) {
      Json& entry = json.emplace_back(Json::array());
      for (const float number : {key.at, key.value, key.slopeBefore, key.slopeAfter}) {
        detail::writeFloat(entry.emplace_back(), number);
      }
    }
  }
};
}

template <>
const ValueType& valueType<Curve>() {
  static const CurveValue type;
  return type;
}

}
