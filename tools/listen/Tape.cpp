/*
 * Stands in for SDL's audio device, so that the mixer's output lands in a Tape. After each frame a
 * component lengthens the three tracks by a sixtieth of a second and calls the mixer's callback to
 * fill the new end. During that call, hooks add up the voices as effects, and what remains of the
 * full mix is taken as music. The length of the tape is also the mixer's clock, so time passes by
 * frames.
 */
#include "listen/Tape.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <array>
#include <mutex>

#include "engine/Component.h"
#include "engine/sound/Sound.h"
#include "engine/sound/Speaker.h"
#include "engine/World.h"
#include "listen/Loudness.h"

namespace {
SDL_AudioSpec device;
bool isPlaying = false;
std::recursive_mutex lock;
Tape* tape = nullptr;

// 44100 / 60 = 735 pairs, or 1470 floats.
constexpr std::size_t FrameLength = 2 * Loudness::Rate / 60;
std::array<std::size_t, 64> written;  // samples of this frame, by channel

// Each voice comes here before its volume is applied, and all of them before the limiter.
void addVoice(int channel, void* samples, int bytes, void*) {
  const auto voice = static_cast<const float*>(samples);
  const float volume = static_cast<float>(Mix_Volume(channel, -1)) / MIX_MAX_VOLUME;
  // The mixer may hand over a channel's frame in several pieces, as when a short sound repeats;
  // this remembers where the next one goes.
  std::size_t& at = written[static_cast<std::size_t>(channel)];
  float* const effects = &tape->effects[tape->effects.size() - FrameLength + at];
  const std::size_t count = static_cast<std::size_t>(bytes) / sizeof(float);
  for (std::size_t i = 0; i < count; ++i) effects[i] += volume * voice[i];
  at += count;
}
void addMusic(int, void* samples, int, void*) {
  const auto all = static_cast<const float*>(samples);
  const std::size_t begin = tape->effects.size() - FrameLength;
  // Relies on the voices having been added already, since this hook runs on the finished mix.
  for (std::size_t i = 0; i < FrameLength; ++i) tape->music[begin + i] = all[i] - tape->effects[begin + i];
}
}

// The mixer calls these instead of SDL's own.
extern "C" {
SDL_AudioDeviceID SDL_OpenAudioDevice(const char*, int, const SDL_AudioSpec* wanted, SDL_AudioSpec* given, int) {
  // Accepts the wanted format as it is, and changes only the size of a callback to one frame: 1470
  // * 4 = 5880 bytes.
  device = *wanted;
  device.size = FrameLength * sizeof(float);
  device.silence = 0;
  if (given) *given = device;
  // 0 would mean failure, and 1 belongs to the older SDL_OpenAudio.
  return 2;
}
void SDL_PauseAudioDevice(SDL_AudioDeviceID, int isPaused) {
  isPlaying = !isPaused;
}
void SDL_LockAudioDevice(SDL_AudioDeviceID) {
  lock.lock();
}
void SDL_UnlockAudioDevice(SDL_AudioDeviceID) {
  lock.unlock();
}
void SDL_CloseAudioDevice(SDL_AudioDeviceID) {
  isPlaying = false;
}
// It fades by this clock.
Uint32 SDL_GetTicks() {
  // 60 frames make 88200 floats, hence 1000 ms.
  return tape ? static_cast<Uint32>(1000 * tape->seconds()) : 0;
}
}

namespace {
class Recorder : public engine::Component {
  DESCRIBED(Recorder)

  void onCreated() override {
    Mix_RegisterEffect(MIX_CHANNEL_POST, addMusic, nullptr, nullptr);
    engine::Speaker::began->add(this, [](const engine::Sound& sound, engine::Speaker::Voice voice, float volume) {
      if (voice.channel < 0) return;
      tape->starts.push_back({tape->seconds(), sound.name(), volume});
      // The mixer drops a channel's effects when its sound ends, so the hook is registered anew
      // for each start.
      if (voice.channel < Mix_AllocateChannels(-1)) Mix_RegisterEffect(voice.channel, addVoice, nullptr, nullptr);
    });
  }
  void onAfterFrame() override {
    engine::Speaker::finishPreparing();
    // Comes before the callback, as the hooks write into the last frame of each track. It also
    // happens while paused, which leaves silence and keeps the clock going.
    for (auto* const part : {&tape->heard, &tape->music, &tape->effects}) part->resize(part->size() + FrameLength);
    written.fill(0);
    tape->mostVoices = std::max(tape->mostVoices, Mix_Playing(-1));
    if (!isPlaying) return;
    // The callback expects the device to be locked; the mutex is recursive, so mixer calls made
    // within it can lock again.
    const std::lock_guard hold(lock);
    device.callback(device.userdata, reinterpret_cast<Uint8*>(&tape->heard[tape->heard.size() - FrameLength]),
                    FrameLength * sizeof(float));
  }
};
DESCRIBE(Recorder, engine::Component)
}

double Tape::seconds() const {
  return static_cast<double>(heard.size()) / (2 * Loudness::Rate);
}

void Tape::record() {
  // Set before the component exists, because its hooks and the clock read this pointer.
  tape = this;
  engine::Object& object = engine::World::create("Tape");
  object.add<Recorder>();
  object.outliveScene();
}
