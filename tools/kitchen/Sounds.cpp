#include "Sounds.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <sstream>

#include "listen/Loudness.h"
#include "Tools.h"

namespace fs = std::filesystem;

namespace {
constexpr int RATE = Loudness::Rate;
const std::string BAND = "/usr/share/sounds/sf3/FluidR3Mono_GM.sf3";

// LUFS. A menu plays its tune at three quarters, as loud as a fanfare; a battle, among many sounds, at less than a
// third.
constexpr double TUNE = -13.1, FANFARE = -16, SOUND = -21.5;
// Of the highest wave, in dB. Encoding adds up to half of one.
constexpr double CEILING = -2.2;

using Samples = std::vector<float>;  // left and right in turn

double factor(double decibels) {
  return std::pow(10, decibels / 20);
}

Samples readSamples(const fs::path& raw) {
  const std::string bytes = readFile(raw);
  Samples samples(bytes.size() / sizeof(float));
  std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(float));
  return samples;
}

void encode(const Samples& samples, const fs::path& ogg, const std::string& options) {
  const WorkFolder work;
  const fs::path raw = work / "sound.raw";
  std::vector<std::int16_t> rounded;
  for (const float sample : samples) rounded.push_back(std::int16_t(std::lround(sample * INT16_MAX)));
  writeFile(raw, std::string(reinterpret_cast<const char*>(rounded.data()), rounded.size() * sizeof(std::int16_t)));
  fs::create_directories(ogg.parent_path());
  run("oggenc -Q -q 4 -r -R " + std::to_string(RATE) + " -C 2 -B 16 " + options + " -o " + quoted(ogg) + " " +
      quoted(raw));
}

// Turns down what rises above the ceiling, so softly that one doesn't hear it: in windows of some milliseconds about
// each peak, and across the seam of a loop.
void limit(Samples& samples) {
  constexpr std::size_t Window = 2 * RATE / 100;
  const double ceiling = factor(CEILING);
  const auto count = std::ptrdiff_t((samples.size() + Window - 1) / Window);
  std::vector<double> wanted(count, 1);
  for (std::size_t i = 0; i < samples.size(); ++i) {
    const double height = std::abs(samples[i]);
    if (height > ceiling) wanted[i / Window] = std::min(wanted[i / Window], ceiling / height);
  }
  const auto wrap = [count](std::ptrdiff_t window) { return (window + count) % count; };
  std::vector<double> lowest(count), smooth(count);
  for (std::ptrdiff_t i = 0; i < count; ++i) {
    lowest[i] = wanted[i];
    for (const int side : {-2, -1, 1, 2}) lowest[i] = std::min(lowest[i], wanted[wrap(i + side)]);
  }
  for (std::ptrdiff_t i = 0; i < count; ++i) smooth[i] = (lowest[wrap(i - 1)] + lowest[i] + lowest[wrap(i + 1)]) / 3;
  for (std::size_t i = 0; i < samples.size(); ++i) {
    const double place = double(i) / Window + count - 0.5;  // from the middle of one window to that of the next
    const auto window = std::ptrdiff_t(place);
    const double share = place - double(window);
    samples[i] *= float(smooth[wrap(window)] * (1 - share) + smooth[wrap(window + 1)] * share);
  }
}

// Sets its loudness. What is limited for that grows softer, which the next turn makes up for.
void level(Samples& samples, double lufs) {
  constexpr int Turns = 3;
  for (int turn = 0; turn < Turns; ++turn) {
    const auto gain = float(factor(lufs - Loudness::of(samples).lufs));
    for (float& sample : samples) sample *= gain;
    limit(samples);
  }
}

struct Sound {
  std::string name;
  long line;
  double level;
  std::vector<std::string> layers;
};

// A struck thing is loud for a moment and then falls by equal parts in equal times. Here "decay" stands for the end of
// a fade that is three times as long as the layer.
std::string withDecay(std::string layer) {
  const std::string word = " decay";
  const auto at = layer.find(word);
  if (at == std::string::npos) return layer;
  const double length = std::atof(&layer[layer.find("synth ") + 6]);
  std::ostringstream fade;
  fade << " pad 0 " << 2 * length << " fade l 0 " << 3 * length << " " << 3 * length << " trim 0 " << length;
  return layer.replace(at, word.size(), fade.str());
}

std::vector<Sound> readList(const fs::path& list) {
  std::vector<Sound> sounds;
  std::istringstream lines(readFile(list));
  long number = 0;
  double level = SOUND;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    std::istringstream words(line);
    std::string first;
    if (!(words >> first) || first.starts_with("#")) continue;
    if (first == "level") {
      words >> level;
      continue;
    }
    const bool isLayer = std::isspace(static_cast<unsigned char>(line[0]));
    if (isLayer && sounds.empty()) throw Spoiled(list, number, "a layer without a sound above it");
    if (!isLayer) sounds.push_back({first, number, level, {}});
    std::string synthesis;
    std::getline(words, synthesis);
    sounds.back().layers.push_back(withDecay(isLayer ? first + synthesis : synthesis));
  }
  return sounds;
}

void synthesise(const Sound& sound, const fs::path& ogg) {
  constexpr double MostLostOnPhone = 6;  // dB
  const WorkFolder work;
  std::string layers;
  for (std::size_t i = 0; i < sound.layers.size(); ++i) {
    const std::string layer = quoted(work / (std::to_string(i) + ".wav"));
    run("sox -R -n -r " + std::to_string(RATE) + " -c 1 -b 24 " + layer + " " + sound.layers[i]);
    layers += " -v 0.1 " + layer;
  }
  const fs::path raw = work / "sound.raw";
  run("sox " + std::string(sound.layers.size() > 1 ? "-m" : "") + layers + " -t f32 -c 2 " + quoted(raw));
  Samples samples = readSamples(raw);
  const double lost = Loudness::of(samples).phone;
  if (lost > MostLostOnPhone) {
    throw std::runtime_error("too deep for a phone, where " + std::to_string(std::lround(lost)) + " dB of it are lost");
  }
  level(samples, sound.level);
  encode(samples, ogg, "--downmix");
}

// Seconds from the first beat to the end of the last one, told by the tune's MIDI events. The file itself ends a few
// ticks later, hence the rounding to whole quarters.
double length(const fs::path& midi) {
  double ticksPerQuarter = 0, microsecondsPerQuarter = 500000, end = 0, time = 0;
  std::istringstream lines(run("mftext " + quoted(midi)));
  for (std::string line; std::getline(lines, line);) {
    if (const auto at = line.find("division="); at != std::string::npos) ticksPerQuarter = std::atof(&line[at + 9]);
    if (const auto at = line.find("MIDI-quarter-note="); at != std::string::npos)
      microsecondsPerQuarter = std::atof(&line[at + 18]);
    if (std::sscanf(line.c_str(), "Time=%lf", &time) == 1) end = std::max(end, time);
  }
  return std::round(end / ticksPerQuarter) * microsecondsPerQuarter / 1e6;
}

// Lays what still rings after the last beat over the beginning: that is what one hears there from the second time on.
Samples closeLoop(const Samples& played, double seconds) {
  const std::size_t end = std::min(played.size(), std::size_t(std::llround(seconds * RATE)) * 2);
  Samples loop(played.begin(), played.begin() + end);
  for (std::size_t i = end; i < played.size(); ++i) loop[i % end] += played[i];
  return loop;
}

// The tune after a fanfare waits for its end, so what nobody hears of its ringing is cut off.
Samples withoutSilence(const Samples& played) {
  constexpr std::size_t Fading = RATE / 5 * 2;  // samples of both ears in a fifth of a second
  const auto isHeard = [](float sample) { return std::abs(sample) > 0.005f; };
  const auto end = std::find_if(played.rbegin(), played.rend(), isHeard).base();
  Samples kept(played.begin(), end + (end - played.begin()) % 2);
  const std::size_t faded = std::min(Fading, kept.size());
  for (std::size_t i = 0; i < faded; ++i)
    kept[kept.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(faded);
  return kept;
}
}

Paths synthesise(const fs::path& list, const fs::path& folder) {
  Paths done;
  for (const Sound& sound : readList(list)) {
    done.push_back(folder / (sound.name + ".ogg"));
    fs::create_directories(folder);
    try {
      synthesise(sound, done.back());
    } catch (const std::exception& error) {
      throw Spoiled(list, sound.line, sound.name + ": " + error.what());
    }
  }
  return done;
}

void play(const fs::path& tune, bool loops, const fs::path& ogg) {
  const WorkFolder work;
  const fs::path midi = work / "tune.mid", raw = work / "tune.raw";
  std::istringstream said(run("abc2midi " + quoted(tune) + " -o " + quoted(midi)));
  for (std::string line; std::getline(said, line);) {
    long number = 1;
    const auto at = line.find("in line-char ");
    if (at != std::string::npos) number = std::atol(&line[at + 13]);
    if (line.starts_with("Error") || line.starts_with("Warning")) throw Spoiled(tune, number, line);
  }
  // Its chorus would turn the phase of the strings: they'd drown the melody, and vanish where both ears share a
  // speaker.
  run("fluidsynth -ni -q -C 0 -g 0.5 -r " + std::to_string(RATE) + " -O float -T raw -F " + quoted(raw) + " " + BAND +
      " " + quoted(midi));
  const Samples played = readSamples(raw);
  Samples kept = loops ? closeLoop(played, length(midi)) : withoutSilence(played);
  level(kept, loops ? TUNE : FANFARE);
  encode(kept, ogg, "");
}
