/*
 * Sends loud and quiet tones through one limiter and checks the peaks that are left.
 */
#include "engine/sound/Limiter.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

constexpr int Rate = 44100;

// The highest sample in each half of two seconds of a tone.
std::pair<float, float> peaks(Limiter& limiter, float height) {
  std::vector<float> tone(2 * Rate);
  for (std::size_t i = 0; i < tone.size(); ++i) tone[i] = height * std::sin(static_cast<float>(i) * 0.05f);
  limiter.apply(tone, Rate);
  // Measured without sign, as the tone swings both ways.
  for (float& sample : tone) sample = std::abs(sample);
  const auto middle = tone.begin() + Rate;
  return {*std::max_element(tone.begin(), middle), *std::max_element(middle, tone.end())};
}

TEST(LimiterTest, TurnsDownOnlyWhatWouldClipAndComesBack) {
  Limiter limiter;
  EXPECT_NEAR(peaks(limiter, 0.5f).first, 0.5f, 0.001f);
  EXPECT_NEAR(peaks(limiter, 6).first, Limiter::Ceiling, 0.001f);
  // The same limiter still holds the level down after the loud tone, so the second half is
  // checked, when it has had a second to recover.
  EXPECT_NEAR(peaks(limiter, 0.5f).second, 0.5f, 0.005f);
}

}
}
