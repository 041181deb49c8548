#pragma once

#include <future>
#include <memory>
#include <string>
#include <string_view>

struct Mix_Chunk;

namespace engine {

// Something to be heard: "sounds/click" is the file sounds/click.ogg of the content. The table sounds.parts gives more
// names to the same file: { "Audio/SFX/button": "sounds/click" }.
class Sound {
 public:
  // Nothing, and one line in the log, when there is none.
  static std::shared_ptr<Sound> load(std::string_view path);
  Sound(const Sound&) = delete;
  Sound& operator=(const Sound&) = delete;

  const std::string& name() const { return name_; }  // of its file
  float length() const { return length_; }           // seconds

 private:
  friend class Speaker;
  Sound() = default;

  std::string name_, file_;
  float length_ = 0;
  std::shared_future<std::shared_ptr<Mix_Chunk>> chunk_;  // decoded for the speaker's rate, from prepare to release
  int chunkRate_ = 0;
};

}
