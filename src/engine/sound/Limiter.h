#pragma once

#include <span>

namespace engine {

// Keeps the sum of all sounds below full scale, where it would crackle. It turns everything down at once when a peak
// comes, and slowly up again.
class Limiter {
 public:
  // Of full scale: 2.5 dB below it, since the wave rises higher between two samples.
  static constexpr float Ceiling = 0.75f;

  // Samples of both ears in turn, 1 being full scale.
  void apply(std::span<float> samples, int samplesASecond);

 private:
  float gain_ = 1;
};

}
