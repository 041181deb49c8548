#include "Sounds.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <sstream>

#include "Tools.h"

namespace fs = std::filesystem;

namespace {
constexpr int RATE = 44100;
const std::string ENCODE = "oggenc -Q -q 4 -o ";

struct Sound {
  std::string name;
  long line;
  std::vector<std::string> layers;
};

std::vector<Sound> readList(const fs::path& list) {
  std::vector<Sound> sounds;
  std::istringstream lines(readFile(list));
  long number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    std::istringstream words(line);
    std::string first;
    if (!(words >> first) || first.starts_with("#")) continue;
    const bool isLayer = std::isspace(static_cast<unsigned char>(line[0]));
    if (isLayer && sounds.empty()) throw Spoiled(list, number, "a layer without a sound above it");
    if (!isLayer) sounds.push_back({first, number, {}});
    std::string synthesis;
    std::getline(words, synthesis);
    sounds.back().layers.push_back(isLayer ? first + synthesis : synthesis);
  }
  return sounds;
}

void synthesise(const Sound& sound, const fs::path& ogg) {
  const WorkFolder work;
  std::string layers;
  for (std::size_t i = 0; i < sound.layers.size(); ++i) {
    const std::string layer = quoted(work / (std::to_string(i) + ".wav"));
    run("sox -R -n -r " + std::to_string(RATE) + " -c 1 -b 16 " + layer + " " + sound.layers[i]);
    layers += " -v 1 " + layer;
  }
  const std::string wave = quoted(work / "sound.wav");
  const std::string said = run("sox " + std::string(sound.layers.size() > 1 ? "-m" : "") + layers + " " + wave);
  if (said.find("clipped") != std::string::npos) throw std::runtime_error("too loud: " + said);
  run(ENCODE + quoted(ogg) + " " + wave);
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

using Samples = std::vector<std::int16_t>;  // left and right in turn

Samples readSamples(const fs::path& raw) {
  const std::string bytes = readFile(raw);
  Samples samples(bytes.size() / sizeof(std::int16_t));
  std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(std::int16_t));
  return samples;
}

// Lays what still rings after the last beat over the beginning: that is what one hears there from the second time on.
Samples closeLoop(const Samples& played, double seconds) {
  const std::size_t end = std::min(played.size(), std::size_t(std::llround(seconds * RATE)) * 2);
  Samples loop(played.begin(), played.begin() + end);
  for (std::size_t i = end; i < played.size(); ++i)
    loop[i % end] = std::clamp(loop[i % end] + played[i], INT16_MIN, INT16_MAX);
  return loop;
}

Samples withoutSilence(const Samples& played) {
  const auto isHeard = [](std::int16_t sample) { return std::abs(sample) > 40; };
  const auto end = std::find_if(played.rbegin(), played.rend(), isHeard).base();
  return {played.begin(), end + (end - played.begin()) % 2};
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
  run("fluidsynth -ni -q -g 1.2 -r " + std::to_string(RATE) + " -O s16 -T raw -F " + quoted(raw) +
      " /usr/share/sounds/sf2/TimGM6mb.sf2 " + quoted(midi));
  const Samples played = readSamples(raw), kept = loops ? closeLoop(played, length(midi)) : withoutSilence(played);
  writeFile(raw, std::string(reinterpret_cast<const char*>(kept.data()), kept.size() * sizeof(std::int16_t)));
  fs::create_directories(ogg.parent_path());
  run(ENCODE + quoted(ogg) + " -r -R " + std::to_string(RATE) + " -C 2 -B 16 " + quoted(raw));
}
