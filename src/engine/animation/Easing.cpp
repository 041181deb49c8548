/*
 * Maps the share of time that has passed to the share of the change that is shown, by a named
 * formula or by a curve. One table holds the ease-in shape of each family, and the Out and InOut
 * forms are derived by mirroring it. The enum, the table and the list of names depend on one
 * another's order, so a new family has to go into all three at the same place.
 */
#include "engine/animation/Easing.h"

#include <nlohmann/json.hpp>

namespace engine {

namespace {
constexpr float Overshoot = 1.70158f;

// The ease-in shape of each family, in the order of the names after Linear.
using Shape = float (*)(float);
constexpr std::array<Shape, 10> Shapes{
    [](float t) { return 1 - std::cos(t * Pi / 2); },
    [](float t) { return t * t; },
    [](float t) { return t * t * t; },
    [](float t) { return t * t * t * t; },
    [](float t) { return t * t * t * t * t; },
    [](float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); },
    [](float t) { return 1 - std::sqrt(std::max(0.f, 1 - t * t)); },
    [](float t) { return t * t * ((Overshoot + 1) * t - Overshoot); },
    [](float t) {
      // The formula only comes near 0 and 1 at the ends, so these are returned exactly.
      if (t <= 0 || t >= 1) return t;
      return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * Pi / 0.3f);
    },
    [](float t) {
      // Four hops that grow toward the end.
      const float left = 1 - t;
      constexpr float Height = 7.5625f, Hop = 2.75f;
      // Works backwards from the end: a parabola for the part next to it, then three lower arches.
      // For t = 0.5, left is 0.5, middle 1.5 and ground 0.75, which gives about 0.234.
      if (left < 1 / Hop) return 1 - Height * left * left;
      const float middle = left < 2 / Hop ? 1.5f : left < 2.5f / Hop ? 2.25f : 2.625f;
      const float ground = left < 2 / Hop ? 0.75f : left < 2.5f / Hop ? 0.9375f : 0.984375f;
      const float off = left - middle / Hop;
      return 1 - (Height * off * off + ground);
    },
};

constexpr std::string_view Names =
    "Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, "
    "InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InBack, "
    "OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce";
}

float Easing::operator()(float share) const {
  // A curve goes first, because name_ still holds its default when one is set.
  if (curve_) return (*curve_)(share);
  if (name_ == Linear) return share;
  // Families come in threes: In, Out, InOut. OutBack is 23, so place is 22: shape 22 / 3 = 7 and
  // form 22 % 3 = 1.
  const int place = name_ - InSine;
  const Shape in = Shapes[static_cast<std::size_t>(place / 3)];
  switch (place % 3) {
    case 0:
      return in(share);
    case 1:
      return 1 - in(1 - share);
    default:
      // Two half-size copies that meet at 0.5, the second one mirrored. InOutQuad at 0.75 is 1 -
      // 0.25 / 2 = 0.875.
      return share < 0.5f ? in(2 * share) / 2 : 1 - in(2 - 2 * share) / 2;
  }
}

namespace {
class EasingValue final : public detail::TypedValue<Easing> {
  void read(void* value, const Json& json, Reader& reader) const override {
    Easing& easing = *static_cast<Easing*>(value);
    if (json.is_string()) {
      // The place in Names is cast straight to the enum, so both must list the same names in the
      // same order.
      easing = static_cast<Easing::Name>(detail::readEnum(json, names()));
    } else {
      Curve curve;
      valueType<Curve>().read(&curve, json, reader);
      easing = std::move(curve);
    }
  }
  void write(const void* value, Json& json) const override {
    const Easing& easing = *static_cast<const Easing*>(value);
    if (easing.curve()) {
      valueType<Curve>().write(easing.curve(), json);
    } else {
      json = names().nameOf(easing.name());
    }
  }

  static const EnumInfo& names() {
    static const EnumInfo info("Easing", Names);
    return info;
  }
};
}

template <>
const ValueType& valueType<Easing>() {
  static const EasingValue type;
  return type;
}

}
