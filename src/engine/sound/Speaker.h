#pragma once

#include <cstdint>

#include "engine/PerRun.h"
#include "engine/Signal.h"

namespace engine {

class Sound;

// Where all sounds come out. Without a device, or in a run that asked for none, the game plays on in silence.
class Speaker {
 public:
  // One sound that was started. It may have ended by now.
  struct Voice {
    int channel = -1;  // -1: none
    std::uint64_t number = 0;
  };

  // How a short sound differs this time. At pitch 2 it is an octave higher; a tone above 0 is brighter, below 0 duller.
  struct Take {
    float pitch = 1, tone = 0;
    float volume = 1;    // 0 to 1, of what its source has
    bool leads = false;  // a crowd of other sounds doesn't soften it
  };

  // Told of every sound that begins, and its volume. Without a device too, so that a test hears what would be played.
  static PerRun<Signal<const Sound&, Voice, float>> began;

  // Decodes a short sound on another thread, so that starting it later costs no frame. It keeps its memory until it is
  // released; what is being heard of it then plays to its end.
  static void prepare(Sound& sound);
  static bool isPreparing(const Sound& sound);
  static void release(Sound& sound);
  static void finishPreparing();  // for a run that is faster than time

  static Voice start(Sound& sound, bool loop, float volume, Take take);  // volumes are 0 to 1
  static void setVolume(Voice voice, float volume);
  static void stop(Voice voice);
  static void pause(bool paused);  // what is started in a pause waits for its end

  // Samples a second. Fewer are easier for a weak machine. The tune goes on; all else that is playing stops.
  static void setRate(int hertz);

 private:
  friend class Engine;
  static void open();
  static void decode(Sound& sound);
  static Voice play(Sound& sound, bool loop, float volume, Take take);
};

}
