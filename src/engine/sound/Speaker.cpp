#include "engine/sound/Speaker.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/sound/Limiter.h"
#include "engine/sound/Sound.h"

namespace engine {

namespace {
constexpr int Channels = 32;
constexpr int Stream = Channels;  // the voice of a long sound that is read while it plays; there is one
constexpr float LongSound = 10;   // seconds

using Chunk = std::shared_ptr<Mix_Chunk>;

bool isDone(const std::shared_future<Chunk>& decoding) {
  return decoding.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

// As a tape sounds that runs faster or slower, with its treble turned up or down.
Chunk again(const Mix_Chunk& chunk, Speaker::Take take) {
  constexpr std::size_t Ears = 2;
  constexpr float Bass = 0.2f;  // how fast it follows: up to some 1500 Hz
  std::array<float, Ears> low{};
  const auto original = reinterpret_cast<const float*>(chunk.abuf);
  const std::size_t length = chunk.alen / (Ears * sizeof(float));
  const auto samples = std::make_shared<std::vector<float>>();
  samples->reserve(Ears * static_cast<std::size_t>(static_cast<float>(length) / take.pitch) + Ears);
  for (std::size_t i = 0;; ++i) {
    const float place = static_cast<float>(i) * take.pitch;
    const auto before = static_cast<std::size_t>(place);
    if (before + 1 >= length) break;
    const float share = place - static_cast<float>(before);
    for (std::size_t ear = 0; ear < Ears; ++ear) {
      const float* const samplesThere = original + Ears * before + ear;
      const float sample = std::lerp(samplesThere[0], samplesThere[Ears], share);
      low[ear] += Bass * (sample - low[ear]);
      samples->push_back(low[ear] + (sample - low[ear]) * (1 + take.tone));
    }
  }
  const auto bytes = static_cast<Uint32>(samples->size() * sizeof(float));
  return {Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(samples->data()), bytes),
          [samples](Mix_Chunk* varied) { Mix_FreeChunk(varied); }};
}

struct Device {
  bool open = false;
  bool paused = false;
  bool isDecoderOpen = false;
  int rate = 44100;
  Limiter limiter;
  struct Tune {
    std::string file;
    int loops = 0;
  };
  Tune tune;
  Mix_Music* music = nullptr;
  std::array<std::uint64_t, Channels + 1> voices{};  // the number of the last one on each channel
  std::uint64_t lastNumber = 0;
  std::array<Chunk, Channels> heard;                 // the last one on each channel
  std::vector<std::shared_future<Chunk>> decodings;  // they need the device until they are done

  ~Device() { close(); }

  void openAt(int hertz) {
    close();
    rate = hertz;
    constexpr int Buffer = 1024;
    // A device may have a rate of its own, but all sounds are reckoned for two ears.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 ||
        Mix_OpenAudioDevice(rate, AUDIO_F32SYS, 2, Buffer, nullptr, SDL_AUDIO_ALLOW_FREQUENCY_CHANGE) != 0) {
      Log::warning("there will be no sound: " + std::string(SDL_GetError()));
      return;
    }
    Mix_Init(MIX_INIT_OGG);  // or the first two threads that decode would both load the decoder
    isDecoderOpen = false;
    Mix_AllocateChannels(Channels);
    Mix_SetPostMix(limit, this);
    open = true;
  }
  // On the device's thread. Sounds are added up as fractions, so nothing has been cut off before.
  static void limit(void* self, Uint8* mixed, int bytes) {
    Device& device = *static_cast<Device*>(self);
    device.limiter.apply({reinterpret_cast<float*>(mixed), static_cast<std::size_t>(bytes) / sizeof(float)},
                         2 * device.rate);
  }
  bool playTune(Tune next, int volume, double from = 0) {
    freeMusic();
    tune = std::move(next);
    music = Mix_LoadMUS(tune.file.c_str());
    Mix_VolumeMusic(volume);
    if (!music || Mix_PlayMusic(music, tune.loops) != 0) return false;
    if (from > 0) Mix_SetMusicPosition(from);
    return true;
  }
  void freeMusic() {
    if (music) Mix_FreeMusic(std::exchange(music, nullptr));
  }
  void close() {
    if (!open) return;
    for (const auto& decoding : std::exchange(decodings, {})) decoding.wait();
    Mix_HaltChannel(-1);
    heard = {};
    freeMusic();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    open = false;
  }
};
PerRun<Device> device;

int volumeOf(float volume) {
  return static_cast<int>(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME + 0.5f);
}

// The more is heard already, the softer each sound begins, so that a crowd doesn't drown the music.
int effectVolumeOf(float volume) {
  return volumeOf(volume / std::sqrt(1 + static_cast<float>(Mix_Playing(-1))));
}

bool isCurrent(Speaker::Voice voice) {
  return device->open && voice.channel >= 0 && device->voices[static_cast<std::size_t>(voice.channel)] == voice.number;
}
}

PerRun<Signal<const Sound&, Speaker::Voice, float>> Speaker::began;

void Speaker::open() {
  device->openAt(device->rate);
}

void Speaker::setRate(int hertz) {
  if (device->rate == hertz) return;
  if (!device->open) {
    device->rate = hertz;
    return;
  }
  const bool hasTune = Mix_PlayingMusic();
  const int volume = Mix_VolumeMusic(-1);
  const double position = hasTune ? Mix_GetMusicPosition(device->music) : 0;
  device->openAt(hertz);
  if (hasTune && device->open) device->playTune(device->tune, volume, position);
  if (device->paused) pause(true);
}

void Speaker::decode(Sound& sound) {
  if (sound.chunk_.valid() && sound.chunkRate_ == device->rate) return;
  sound.chunkRate_ = device->rate;
  sound.chunk_ =
      std::async(std::launch::async, [file = sound.file_] { return Chunk(Mix_LoadWAV(file.c_str()), Mix_FreeChunk); });
  // The first one opens the decoder. Two threads that do so at once can spoil it for one of them, whose sound would
  // then be silent for the whole run.
  if (!std::exchange(device->isDecoderOpen, true)) sound.chunk_.wait();
  std::erase_if(device->decodings, isDone);
  device->decodings.push_back(sound.chunk_);
}

void Speaker::prepare(Sound& sound) {
  if (device->open && sound.length_ <= LongSound) decode(sound);
}
bool Speaker::isPreparing(const Sound& sound) {
  return sound.chunk_.valid() && !isDone(sound.chunk_);
}
void Speaker::finishPreparing() {
  for (const auto& decoding : device->decodings) decoding.wait();
}
void Speaker::release(Sound& sound) {
  sound.chunk_ = {};
  std::erase_if(device->decodings, isDone);
}

Speaker::Voice Speaker::start(Sound& sound, bool loop, float volume, Take take) {
  const Voice voice = play(sound, loop, volume, take);
  if (device->paused) pause(true);
  began(sound, voice, volume);
  return voice;
}

Speaker::Voice Speaker::play(Sound& sound, bool loop, float volume, Take take) {
  if (!device->open) return {};
  const int loops = loop ? -1 : 0;
  int channel = -1;
  if (sound.length_ > LongSound && !Mix_PlayingMusic()) {
    if (device->playTune({sound.file_, loops}, volumeOf(volume))) channel = Stream;
  } else {
    decode(sound);  // one that nobody has prepared is waited for
    if (Chunk chunk = sound.chunk_.get()) {
      if (take.pitch != 1 || take.tone != 0) chunk = again(*chunk, take);
      const int heardVolume = take.leads ? volumeOf(volume) : effectVolumeOf(volume);
      channel = Mix_PlayChannel(-1, chunk.get(), loops);
      if (channel < 0) return {};  // so much is heard already that one more makes no difference
      device->heard[static_cast<std::size_t>(channel)] = chunk;
      Mix_Volume(channel, heardVolume);
    }
  }
  if (channel < 0) {
    Log::error(sound.file_ + " can't be played: " + Mix_GetError());
    return {};
  }
  return {channel, device->voices[static_cast<std::size_t>(channel)] = ++device->lastNumber};
}

void Speaker::setVolume(Voice voice, float volume) {
  if (!isCurrent(voice)) return;
  if (voice.channel == Stream) {
    Mix_VolumeMusic(volumeOf(volume));
  } else {
    Mix_Volume(voice.channel, effectVolumeOf(volume));
  }
}

void Speaker::stop(Voice voice) {
  if (!isCurrent(voice)) return;
  if (voice.channel == Stream) {
    Mix_HaltMusic();
  } else {
    constexpr int Fade = 80;  // milliseconds; what is cut off clicks
    const bool isFading = Mix_FadeOutChannel(voice.channel, Fade) > 0;
    if (!isFading) Mix_HaltChannel(voice.channel);  // it was silent, and would play on for ever
  }
}

void Speaker::pause(bool paused) {
  if (!device->open) return;
  device->paused = paused;
  if (paused) {
    Mix_Pause(-1);
    Mix_PauseMusic();
  } else {
    Mix_Resume(-1);
    Mix_ResumeMusic();
  }
}

}
