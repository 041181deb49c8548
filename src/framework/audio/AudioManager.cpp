/*
 * Plays effects and music through sound sources that onCreated adds to its own object. Most
 * effects check soundEnable, choose a path and go through PlayOnce: GetAsyncAudioClip hands over
 * the cached sound or loads it in a routine, and Begin decides whether it may start yet. Tunes
 * come through the same cache but are passed to Music, which drives musicAudio. The maps ends,
 * lastHeard and steps hold real times, which shape when, how loud and how high a sound is played
 * next.
 */
#include "framework/audio/AudioManager.h"

#include "engine/At.h"
#include "engine/Delay.h"
#include "engine/Preferences.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "engine/Time.h"
#include "framework/audio/AudioPaths.h"
#include "records/Clamped.h"

DESCRIBE(AudioManager, engine::Component, tank_move, impact)

using engine::Preferences;
using engine::Sound;
using engine::SoundSource;
using engine::Speaker;

namespace {

constexpr float QuietVolume = 0.25f;
constexpr char ROOT_PATH[] = "Audio/";

std::string GetPathLoadAudioClip(std::string_view path) {
  return ROOT_PATH + std::string(path);
}

}

void AudioManager::onCreated() {
  Singleton::onCreated();
  // The sources must exist before the lines below, as PlayOn and ChangeAudioMove use them at once.
  for (Source* const source : {&musicAudio, &soundFx, &soundFx2, &moveSoundFx, &soundFXAutoSkill, &soundFXTalk}) {
    *source = &object().add<SoundSource>();
  }
  music.PlayOn(*musicAudio);
  moveSoundFx->loop = true;
  ChangeAudioMove(tank_move);
  if (impact) Speaker::prepare(*impact);
}

void AudioManager::onStarted() {
  // With soundFx at volume 1 this gives 0.25. It is worked out once, so a later change to soundFx
  // doesn't carry over.
  soundFXAutoSkill->setVolume(QuietVolume * soundFx->volume());
  Refresh();
}

bool AudioManager::soundEnable() {
  return Preferences::shared().readInt("sound", 1) != 0;
}
void AudioManager::SetSoundEnable(bool on) {
  Preferences::shared().writeInt("sound", on ? 1 : 0);
}
bool AudioManager::musicEnable() {
  // Two settings must agree: cf_sound_enable has to be exactly 1, while music may be anything but
  // 0.
  return Preferences::shared().readInt("cf_sound_enable", 1) == 1 && Preferences::shared().readInt("music", 1) != 0;
}
void AudioManager::SetMusicEnable(bool on) {
  Preferences::shared().writeInt("music", on ? 1 : 0);
  // Passes musicEnable() and not `on`, because cf_sound_enable can still keep the music off.
  music.Switch(musicEnable());
}

void AudioManager::Refresh() {
  music.Switch(musicEnable());
  for (const Source& source : {soundFx, soundFx2, soundFXAutoSkill, moveSoundFx, soundFXTalk}) {
    source->setMuted(!soundEnable());
  }
}

void AudioManager::GetAsyncAudioClip(std::string_view path, OnLoaded onLoaded) {
  if (path.empty()) return;
  const auto known = dicCacheAudioClip.find(path);
  if (known == dicCacheAudioClip.end()) {
    // The routine takes its own copy of the path, since the caller's view may be gone before
    // loading ends.
    start(ie_loadAsyncAudioClip(dicCacheAudioClip.emplace(path, nullptr).first->first, std::move(onLoaded)));
  } else if (known->second) {
    onLoaded(known->second);
  }
}

engine::Routine AudioManager::ie_loadAsyncAudioClip(std::string path, OnLoaded onLoaded) {
  const auto sound = Sound::load(GetPathLoadAudioClip(path));
  // The empty entry stays behind, so a missing sound isn't looked for again until ClearCache.
  if (!sound) co_return;
  Speaker::prepare(*sound);
  co_await engine::Until([&sound] { return !Speaker::isPreparing(*sound); });
  // Written by key, because ClearCache may have emptied the map during the wait.
  dicCacheAudioClip[path] = sound;
  onLoaded(sound);
}

void AudioManager::ClearCache() {
  for (const auto& [path, sound] : std::exchange(dicCacheAudioClip, {})) {
    // These two are also held outside the cache and are played without a new load, so they must
    // stay prepared.
    if (sound && sound != impact && sound != moveSoundFx->clip()) Speaker::release(*sound);
  }
}

void AudioManager::PlayOnce(const Source& source, std::string_view path, Speaker::Take take) {
  constexpr float Melody = 2;  // seconds, and more
  GetAsyncAudioClip(path, [this, source, take](const auto& sound) {
    // A sound of 3 seconds that is asked for again after 1 second is dropped. One shorter than 2
    // seconds gets a rest of 0, which holds it back only while the clock shows the same time.
    if (Begin(*sound, sound->length() >= Melody ? sound->length() : 0)) source->playOnce(sound, take);
  });
}
bool AudioManager::Begin(const Sound& sound, float rest) {
  // A new entry starts at -1, so the first call passes the test below even at time 0.
  double& end = ends.try_emplace(sound.name(), -1).first->second;
  if (engine::Time::real() <= end) return false;
  end = engine::Time::real() + rest;
  return true;
}

void AudioManager::PlayVaried(const Source& source, std::string_view path) {
  constexpr float Spread = 0.04f, Rest = 0.9f;
  constexpr std::array Tones{-0.3f, 0.f, 0.15f};
  PlayOnce(source, path,
           {.pitch = chance.fraction(1 - Spread, 1 + Spread),
            .tone = chance.oneOf(Tones),
            .volume = VolumeOfAnother(path, Rest)});
}
float AudioManager::VolumeOfAnother(std::string_view path, float rest) {
  constexpr float Least = 0.3f;
  auto last = lastHeard.find(path);
  // A path that hasn't been heard counts as heard at -rest, which gives it the whole volume even
  // at time 0.
  if (last == lastHeard.end()) last = lastHeard.emplace(path, -rest).first;
  const double rested = engine::Time::real() - std::exchange(last->second, engine::Time::real());
  // With a rest of 0.9, a sound last asked for 0.45 seconds ago gets lerp(0.3, 1, 0.5) = 0.65. The
  // time is noted above even if Begin then refuses the sound.
  return std::lerp(Least, 1.f, engine::clamp01(static_cast<float>(rested) / rest));
}

void AudioManager::PlayMoment(std::string_view path) {
  constexpr float Spread = 0.06f, Rest = 10;
  if (!soundEnable()) return;
  PlayOnce(soundFx, path,
           {.pitch = chance.fraction(1 - Spread, 1 + Spread), .volume = VolumeOfAnother(path, Rest), .leads = true});
}

void AudioManager::PlayRising(std::string_view path) {
  constexpr std::array Tones{1.f, 9 / 8.f, 4 / 3.f, 3 / 2.f, 16 / 9.f, 2.f};  // at home in the keys of most tunes
  constexpr double Pause = 0.6;                                               // seconds
  if (!soundEnable()) return;
  const double now = engine::Time::real();
  Step& step = steps[std::string(path)];
  const bool goesOn = now - step.last < Pause;
  // With 6 tones a run climbs to index 5 and then repeats 3, 4, 5. A pause of 0.6 seconds or more
  // goes back to 0.
  const std::size_t next = step.tone + 1 < Tones.size() ? step.tone + 1 : Tones.size() / 2;  // a long run ripples on
  step = {now, goesOn ? next : 0};
  PlayOnce(soundFx, path, {.pitch = Tones[step.tone]});
}

void AudioManager::PlaySFX(EAudioClip clip) {
  if (soundEnable()) PlayOnce(soundFx, AudioPaths::Of(clip));
}
void AudioManager::PlaySFX(EAudioClip clip, float delay) {
  engine::Delay::call(*this, delay, [this, clip] { PlaySFX(clip); }, engine::Clock::Real);
}
void AudioManager::PlaySFX2(EAudioClip clip) {
  constexpr float Together = 0.3f;  // seconds; the workshop and the gift cheer for the same new tank
  if (!soundEnable()) return;
  GetAsyncAudioClip(AudioPaths::Of(clip), [this](const auto& sound) {
    if (!Begin(*sound, Together)) return;
    soundFx2->silence();  // a new tank's fanfare may come before that of the victory, or of another tank, has ended
    soundFx2->playOnce(sound, {.leads = true});
  });
}

void AudioManager::PlayDeadFx(bool isPlayer) {
  constexpr std::array<std::string_view, 3> Debris{"", "Battle/lids", "Battle/crockery"};
  PlayMoment(AudioPaths::Of(isPlayer ? EAudioClip::playerExplosion : EAudioClip::enemyExplosion));
  if (!isPlayer) PlayMoment(chance.oneOf(Debris));
}

void AudioManager::PlaySFXTalk(EAudioClip clip) {
  // Doesn't ask for the switch; Refresh mutes this source when sound is off.
  PlayOnce(soundFXTalk, AudioPaths::Of(clip));
}
void AudioManager::StopSFXTalk() {
  if (soundEnable()) soundFXTalk->silence();
}

void AudioManager::PlayShootFx(int idx, Shot shot) {
  // The table has 26 entries, so 0 to 25 play and an index such as -1 or 26 is silent.
  if (idx < 0 || idx >= std::ssize(AudioPaths::pathTankShoot)) return;
  PlayShootFx(engine::at(AudioPaths::pathTankShoot, idx), shot);
}
void AudioManager::PlayShootFx(std::string_view path, Shot shot) {
  if (soundEnable()) PlayVaried(shot == Shot::Loud ? soundFx : soundFXAutoSkill, path);
}

void AudioManager::PlayAny(std::span<const std::string_view> paths) {
  if (!soundEnable()) return;
  PlayVaried(soundFx, chance.oneOf(paths));
}
void AudioManager::PlayImpactRifleLand() {
  PlayAny(AudioPaths::pathImpactRifleLand);
}
void AudioManager::PlayImpactRifleMetal() {
  PlayAny(AudioPaths::pathImpactRifleMetal);
}

void AudioManager::PlayImpact(const std::vector<int>& listSound) {
  if (!soundEnable()) return;
  if (listSound.empty()) {
    // With a rest of 0, several hits in one frame give one sound. It was prepared in onCreated and
    // needs no cache.
    if (impact && Begin(*impact, 0)) soundFx->playOnce(impact);
    return;
  }
  const auto sound = static_cast<std::size_t>(chance.oneOf(listSound));
  // A negative entry has become a huge number in the cast above, so this one test drops it as
  // well.
  if (sound < AudioPaths::pathImpactOther.size()) PlayVaried(soundFx, AudioPaths::pathImpactOther[sound]);
}
void AudioManager::PlayImpact(std::string_view path) {
  if (soundEnable()) PlayVaried(soundFx, path);
}

void AudioManager::PlayMove(bool isPlayer) {
  if (!isPlayer || !soundEnable() || moveSoundFx->playing()) return;
  moveSoundFx->setVolume(0);
  engine::tween::volume(*moveSoundFx, 1, 1);
  moveSoundFx->play();
}
void AudioManager::StopMove(bool isPlayer) {
  if (!isPlayer || !soundEnable() || !moveSoundFx->playing()) return;
  // The fade-in has to end first, or it could raise the volume again after it is set to 0.
  engine::tween::stop(*moveSoundFx);
  moveSoundFx->stop();
  moveSoundFx->setVolume(0);
}

void AudioManager::ChangeAudioMove(std::shared_ptr<Sound> clip) {
  if (clip) Speaker::prepare(*clip);
  moveSoundFx->setClip(std::move(clip));
}

// ---- Music

void AudioManager::EnterPlace(Music::Place place, std::string_view path) {
  wantedMusic = path;
  GetAsyncAudioClip(path, [this, place, path = wantedMusic](const auto& tune) {
    // If A is still loading when B is asked for, wantedMusic is B by the time A arrives, so A is
    // dropped.
    if (wantedMusic == path) music.Enter(place, tune);
  });
}

void AudioManager::PlayGameplayBg(int index) {
  EnterPlace(Music::Place::Battle, Clamped(AudioPaths::pathIngame, index));
}
void AudioManager::PlayMusicUI(EAudioClip clip) {
  EnterPlace(Music::Place::Menu, AudioPaths::Of(clip));
}

void AudioManager::StopMusicBackground(float time) {
  music.Break(time);
}
void AudioManager::PlayAgainMusicBackground(float time) {
  music.Resume(time);
}
void AudioManager::AdjustVolumeMusicBG(float start, float end, float time) {
  music.SetVolume(start, end, time);
}

engine::Tween AudioManager::PlayFanfare(EAudioClip clip, float seconds) {
  constexpr float FadeOut = 0.15f, FadeIn = 2;
  if (!soundEnable()) return {};
  music.Break(FadeOut);
  PlaySFX2(clip);
  // A timer left from an earlier fanfare would bring the music back in the middle of this one.
  afterFanfare.stop();
  // In game time, which stands still behind an ad, as the fanfare does.
  afterFanfare = engine::tween::later(*this, seconds, [this] { music.Resume(FadeIn); });
  return afterFanfare;
}

void AudioManager::PlayEndUI(bool isWin) {
  const EAudioClip fanfare = isWin ? EAudioClip::win : EAudioClip::lose;
  // Loaded here for its length. Without the file there is no break, and the menu tune follows
  // directly.
  if (const auto sound = Sound::load(GetPathLoadAudioClip(AudioPaths::Of(fanfare)))) {
    PlayFanfare(fanfare, sound->length());
  }
  // During a fanfare the music is broken off, so this tune is only noted and starts with Resume.
  PlayMusicBgUI();
}
