/*
 * Measures interleaved stereo in one pass through four chains of filters, and its peak in another
 * pass over the unfiltered samples. The power of both ears is gathered in tenths of a second, from
 * which the loudness is averaged in two rounds. Sums over the whole sound, for two ears, for one
 * speaker and for a phone, give the losses as differences in dB.
 */
#include "listen/Loudness.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <utility>
#include <vector>

namespace {

using std::numbers::pi;

// The floor turns silence into -120 dB instead of minus infinity, so differences between two
// silent sums stay 0.
double decibels(double power) {
  return 10 * std::log10(std::max(power, 1e-12));
}

// A filter of the second order.
struct Filter {
  double b0, b1, b2, a1, a2;
  double x1 = 0, x2 = 0, y1 = 0, y2 = 0;

  // Keeps the last two inputs and outputs, so samples must come in order and each signal needs a
  // filter of its own.
  double operator()(double x) {
    const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
    x2 = std::exchange(x1, x);
    y2 = std::exchange(y1, y);
    return y;
  }
};

Filter highPass(double hertz, double quality) {
  const double k = std::tan(pi * hertz / Loudness::Rate), a0 = 1 + k / quality + k * k;
  return {1 / a0, -2 / a0, 1 / a0, 2 * (k * k - 1) / a0, (1 - k / quality + k * k) / a0};
}

// What the head does to a sound: it strengthens high notes.
Filter head() {
  const double k = std::tan(pi * 1681.974450955533 / Loudness::Rate), quality = 0.7071752369554196;
  const double high = std::pow(10, 3.999843853973347 / 20), middle = std::pow(high, 0.4996667741545416);
  const double a0 = 1 + k / quality + k * k;
  return {(high + middle * k / quality + k * k) / a0, 2 * (k * k - high) / a0,
          (high - middle * k / quality + k * k) / a0, 2 * (k * k - 1) / a0, (1 - k / quality + k * k) / a0};
}

// One ear, or one speaker.
struct Ear {
  std::vector<Filter> filters{head(), highPass(38.13547087602444, 0.5003270373238773)};

  double power(double sample) {
    for (Filter& filter : filters) sample = filter(sample);
    return sample * sample;
  }
};

double meanAbove(const std::vector<double>& powers, double least) {
  double sum = 0;
  int count = 0;
  for (const double power : powers) {
    if (power > least) sum += power, ++count;
  }
  return count > 0 ? sum / count : 0;
}

// In windows of 0.4 seconds that overlap. Those that are silent, or much softer than the rest, don't count.
double loudness(const std::vector<double>& tenths) {
  constexpr std::size_t Tenths = 4;
  constexpr double Offset = -0.691, Silence = -70, Soft = 0.1;
  std::vector<double> windows;
  // The first window is taken even if the sound is shorter than 0.4 seconds, as though silence
  // followed: two tenths with a power of 1 give 2 / 4 = 0.5.
  for (std::size_t i = 0; i == 0 || i + Tenths <= tenths.size(); ++i) {
    double sum = 0;
    for (std::size_t j = i; j < std::min(i + Tenths, tenths.size()); ++j) sum += tenths[j];
    windows.push_back(sum / Tenths);
  }
  // The first round drops windows at or below -70 LUFS, turned back into power; the second drops
  // those at or below a tenth of the remaining mean, which is 10 dB softer. If none is left, the
  // mean is 0 and the result about -120.7.
  const double heard = meanAbove(windows, std::pow(10, (Silence - Offset) / 10));
  return Offset + decibels(meanAbove(windows, heard * Soft));
}

// Three points between each two samples, by the sum of what the neighbours contribute to them.
double truePeak(std::span<const float> samples) {
  constexpr int Parts = 4, Reach = 6;
  std::array<std::array<double, 2 * Reach>, Parts> shares{};
  for (int part = 1; part < Parts; ++part) {
    for (int i = 0; i < 2 * Reach; ++i) {
      // The distance from the point to neighbour i, in samples: for part 1 it is -0.25 at i = 5
      // and 0.75 at i = 6. It is never 0, so the division below holds. The squared cosine lets the
      // shares fade out towards a distance of 6.
      const double x = i - Reach + 1 - double(part) / Parts, angle = pi * x;
      shares[part][i] = std::sin(angle) / angle * std::pow(std::cos(angle / (2 * Reach)), 2);
    }
  }
  double peak = 0;
  for (const float sample : samples) peak = std::max(peak, std::abs(double(sample)));
  // Steps of 2 * j stay within one ear, so 12 neighbours span 24 floats. Shorter sounds are judged
  // by their samples alone.
  for (std::size_t i = 0; i + 4 * Reach <= samples.size(); ++i) {
    for (int part = 1; part < Parts; ++part) {
      double between = 0;
      for (int j = 0; j < 2 * Reach; ++j) between += shares[part][j] * samples[i + 2 * j];
      peak = std::max(peak, std::abs(between));
    }
  }
  // Doubled because the peak is a height and not a power: 0.5 gives -6 dB.
  return 2 * decibels(peak);
}

}

Loudness Loudness::of(std::span<const float> samples) {
  constexpr std::size_t Tenth = Rate / 10;
  constexpr double PhoneFrom = 350;
  Ear left, right, both, phone;
  // Falls by 24 dB an octave, as a small speaker does.
  phone.filters.push_back(highPass(PhoneFrom, 0.54119610));
  // At 350 Hz the two filters pass 0.541 * 1.307 = 0.707 of the height, which is 3 dB down.
  phone.filters.push_back(highPass(PhoneFrom, 1.3065630));
  std::vector<double> stereoTenths;
  double stereoSum = 0, monoSum = 0, phoneSum = 0;
  for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
    const double middle = (samples[i] + samples[i + 1]) / 2;
    const double power = left.power(samples[i]) + right.power(samples[i + 1]);
    // A new tenth begins every 4410 pairs. An unfinished last one is still divided by the full
    // length, so it counts as partly silent.
    if (i / 2 % Tenth == 0) stereoTenths.push_back(0);
    stereoTenths.back() += power / Tenth;
    stereoSum += power;
    // Doubled to match the sum of two ears: equal ears lose 0 dB, while opposite ones cancel in
    // the middle and lose nearly everything.
    monoSum += 2 * both.power(middle);
    phoneSum += 2 * phone.power(middle);
  }
  return {.lufs = loudness(stereoTenths),
          .peak = truePeak(samples),
          .mono = decibels(stereoSum) - decibels(monoSum),
          .phone = decibels(monoSum) - decibels(phoneSum)};
}
