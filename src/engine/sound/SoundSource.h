#pragma once

#include <memory>
#include <vector>

#include "engine/Component.h"
#include "engine/sound/Speaker.h"

namespace engine {

class Sound;

// Plays one clip, and any number of single sounds beside it, all at its volume. Falls silent when it is disabled.
class SoundSource final : public Component {
  DESCRIBED(SoundSource)

  const std::shared_ptr<Sound>& clip() const { return clip_; }
  void setClip(std::shared_ptr<Sound> clip);  // another one ends what was playing
  bool loop = false;

  float volume() const { return volume_; }
  void setVolume(float volume);  // 0 to 1
  bool muted() const { return muted_; }
  void setMuted(bool muted);

  void play();     // the clip, from its start
  void stop();     // the clip alone
  void silence();  // the clip and all single sounds
  bool playing() const;
  void playOnce(std::shared_ptr<Sound> sound, Speaker::Take take = {});

  void onDisabled() override { silence(); }
  void onPaused(bool paused) override { Speaker::pause(paused); }

 private:
  struct Shot {
    Speaker::Voice voice;
    double end;  // in real time
    float volume = 1;
  };
  float heardVolume() const { return muted_ ? 0 : volume_; }
  void volumeChanged();

  std::shared_ptr<Sound> clip_;
  float volume_ = 1;
  bool muted_ = false;

  bool started_ = false;
  Shot now_{};  // the clip's
  std::vector<Shot> shots_;
};

}
