/*
 * Finds the colour at a place by mixing the two keys around it, and reads or writes the keys as
 * JSON. The lookup walks the keys from the front and counts on their order; the reader checks
 * that, while the constructors take what they are given.
 */
#include "engine/animation/Gradient.h"

#include <nlohmann/json.hpp>

namespace engine {

Color Gradient::operator()(float at) const {
  if (keys_.empty()) return {};
  // Whatever lies before the first key has its colour. This also ensures at > a.at on the first
  // round below.
  if (at <= keys_.front().at) return keys_.front().color;
  for (std::size_t i = 1; i < keys_.size(); ++i) {
    const Key& a = keys_[i - 1];
    const Key& b = keys_[i];
    // Here a.at <= at < b.at, so the divisor is above 0. Two keys at one place make a hard edge,
    // and the later one counts there.
    if (at < b.at) return lerp(a.color, b.color, (at - a.at) / (b.at - a.at));
  }
  return keys_.back().color;
}

namespace {
class GradientValue final : public detail::TypedValue<Gradient> {
  void read(void* value, const Json& json, Reader& reader) const override {
    const auto color = [&reader](const Json& text) {
      Color read;
      valueType<Color>().read(&read, text, reader);
      return read;
    };
    Gradient& gradient = *static_cast<Gradient*>(value);
    if (json.is_string()) {
      gradient = Gradient(color(json));
      return;
    }
    if (!json.is_array()) throw JsonError("expected a gradient: a list of colours");
    std::vector<Gradient::Key> keys;
    for (const Json& entry : json) {
      if (entry.is_string()) {
        // Three colours stand at 0, 0.5 and 1. The minimum of 2 keeps a list of one colour from
        // dividing by 0.
        const auto steps = static_cast<float>(std::max<std::size_t>(json.size(), 2) - 1);
        keys.push_back({static_cast<float>(keys.size()) / steps, color(entry)});
      } else if (entry.is_array() && entry.size() == 2) {
        keys.push_back({static_cast<float>(detail::readNumber(entry[0])), color(entry[1])});
      } else {
        throw JsonError("expected a colour, or [at, colour]");
      }
      // Also catches lists that mix plain colours with placed ones and so run backwards.
      if (keys.size() > 1 && keys.back().at < keys[keys.size() - 2].at) throw JsonError("the keys are out of order");
    }
    gradient = Gradient(std::move(keys));
  }
  void write(const void* value, Json& json) const override {
    json = Json::array();
    for (const Gradient::Key& key : static_cast<const Gradient*>(value)->keys()) {
      // The null holds the first place until writeFloat fills it in. A plain colour is written as
      // one key at 0.
      Json& entry = json.emplace_back(Json::array({nullptr, key.color.toText()}));
      detail::writeFloat(entry[0], key.at);
    }
  }
};
}

template <>
const ValueType& valueType<Gradient>() {
  static const GradientValue type;
  return type;
}

}
