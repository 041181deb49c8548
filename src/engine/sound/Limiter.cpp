#include "engine/sound/Limiter.h"

namespace engine {

void Limiter::apply(std::span<float> samples, int samplesASecond) {
  constexpr float Recovery = 0.25f;  // seconds; much faster, and it would bend the waves of a deep sound
  const float step = 1 / (Recovery * static_cast<float>(samplesASecond));
  for (float& sample : samples) {
    gain_ += (1 - gain_) * step;
    if (std::abs(sample) * gain_ > Ceiling) gain_ = Ceiling / std::abs(sample);
    sample *= gain_;
  }
}

}
