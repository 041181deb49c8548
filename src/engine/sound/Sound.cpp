/*
 * Finds sounds by path and reads their length without decoding them. A path is first looked up
 * among the other names, then among those known to be missing, and at last handed to
 * Content::shared with a function that opens the file.
 */
#include "engine/sound/Sound.h"

#include <cstring>
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/Content.h"
#include "engine/Log.h"
#include "engine/PerRun.h"

namespace engine {

namespace {
struct Names {
  OrderedMap<std::string, std::string> files;
  std::set<std::string, std::less<>> missing;  // said once
  Names() {
    const auto json = Content::json("sounds", Missing::IsFine);
    if (!json) return;
    for (const auto& [name, file] : json->items()) files[name] = file.get<std::string>();
  }
};
PerRun<Names> names;

// An Ogg Vorbis file says its rate at the beginning and counts its samples in every page, of which none is longer than
// 64 kB.
float lengthOf(std::ifstream& file) {
  constexpr std::size_t RateAt = 40, CountAt = 6, LongestPage = 65536;
  std::string head(RateAt + 4, '\0'), tail(LongestPage, '\0');
  file.read(head.data(), static_cast<std::streamsize>(head.size()));
  file.seekg(0, std::ios::end);
  const std::streamoff size = file.tellg();
  // A file shorter than the longest page is read from its start.
  file.seekg(std::max<std::streamoff>(0, size - static_cast<std::streamoff>(LongestPage)));
  file.read(tail.data(), static_cast<std::streamsize>(tail.size()));
  tail.resize(static_cast<std::size_t>(file.gcount()));
  const std::size_t lastPage = tail.rfind("OggS");
  // The count must lie wholly within what was read. A length of 0 stands for one that can't be
  // told.
  if (lastPage == tail.npos || lastPage + CountAt + 8 > tail.size()) return 0;
  std::uint32_t rate;
  std::int64_t count;
  std::memcpy(&rate, &head[RateAt], sizeof rate);
  // Both numbers are little-endian in the file and copied as they are, so the machine has to be
  // little-endian too. A count of 96000 at a rate of 48000 makes 2 seconds.
  std::memcpy(&count, &tail[lastPage + CountAt], sizeof count);
  return rate > 0 ? static_cast<float>(static_cast<double>(count) / rate) : 0;
}
}

std::shared_ptr<Sound> Sound::load(std::string_view path) {
  // The file found may itself be another name, so the table must not lead in a circle.
  if (const auto other = names->files.find(path); other != names->files.end()) return load(other->second);
  if (names->missing.contains(path)) return nullptr;
  return std::static_pointer_cast<Sound>(
      Content::shared("sound " + std::string(path), [path]() -> std::shared_ptr<void> {
        // The constructor is private, out of reach for std::make_shared.
        const std::shared_ptr<Sound> sound(new Sound);
        sound->name_ = path;
        sound->file_ = (Content::folder() / (std::string(path) + ".ogg")).string();
        std::ifstream file(sound->file_, std::ios::binary);
        if (!file) {
          Log::error("there is no sound " + std::string(path));
          names->missing.emplace(path);
          return nullptr;
        }
        sound->length_ = lengthOf(file);
        return sound;
      }));
}

}
