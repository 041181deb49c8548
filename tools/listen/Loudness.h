#pragma once

#include <span>

// How loud something is to a listener, by the measure that broadcasters use (ITU-R BS.1770).
struct Loudness {
  double lufs;   // of what can be heard; silence between it doesn't count
  double peak;   // of the wave between the samples too, in dB below full scale
  double mono;   // dB that are lost when both ears share one speaker
  double phone;  // dB that are lost when that speaker gives nothing below 350 Hz

  static constexpr int Rate = 44100;

  // Left and right in turn.
  static Loudness of(std::span<const float> samples);
};
