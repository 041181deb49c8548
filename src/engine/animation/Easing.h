#pragma once

#include <memory>

#include "engine/animation/Curve.h"

namespace engine {

// How a change hurries or lingers on its way from 0 to 1. Authored by name, "OutBack", or as a curve. Where nothing is
// said it is OutQuad.
class Easing {
 public:
  // clang-format off
  enum Name {
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
  };
  // clang-format on

  Easing(Name name = OutQuad) : name_(name) {}
  Easing(Curve curve) : curve_(std::make_shared<const Curve>(std::move(curve))) {}

  // `share` is the part of the time that has passed, 0 to 1.
  float operator()(float share) const;

  Name name() const { return name_; }
  const Curve* curve() const { return curve_.get(); }
  bool operator==(const Easing& o) const {
    return curve_ && o.curve_ ? *curve_ == *o.curve_ : name_ == o.name_ && curve_ == o.curve_;
  }

 private:
  Name name_ = OutQuad;
  std::shared_ptr<const Curve> curve_;
};

template <>
const ValueType& valueType<Easing>();

}
