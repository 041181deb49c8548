#include "framework/audio/AudioManager.h"

#include "engine/At.h"
#include "engine/Delay.h"
#include "engine/Random.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "framework/audio/AudioPaths.h"
#include "records/Clamped.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(AudioManager, engine::Component, tank_move, impact)

using engine::Sound;
using engine::SoundSource;
using engine::Speaker;

namespace {

constexpr float QuietVolume = 0.25f;
constexpr float BattleMusicVolume = 0.3f;
constexpr float StepBackSeconds = 6;
constexpr char ROOT_PATH[] = "Audio/";

std::string GetPathLoadAudioClip(const std::string& path) {
  return ROOT_PATH + path;
}

}

void AudioManager::onCreated() {
  Singleton::onCreated();
  for (Source* const source : {&musicAudio, &soundFx, &soundFx2, &moveSoundFx, &soundFXAutoSkill, &soundFXTalk}) {
    *source = &object().add<SoundSource>();
  }
  musicAudio->loop = true;
  moveSoundFx->loop = true;
  ChangeAudioMove(tank_move);
  if (impact) Speaker::prepare(*impact);
}

void AudioManager::onStarted() {
  musicAudio->setVolume(musicEnable() ? MusicAudioDefault : 0);
  soundFXAutoSkill->setVolume(QuietVolume * soundFx->volume());
  Refresh();
}

bool AudioManager::soundEnable() {
  return PrefsBase::getInt("sound", 1) != 0;
}
void AudioManager::SetSoundEnable(bool on) {
  PrefsBase::setInt("sound", on ? 1 : 0);
}
bool AudioManager::musicEnable() {
  return PrefsBase::getInt("cf_sound_enable", 1) == 1 && PrefsBase::getInt("music", 1) != 0;
}
void AudioManager::SetMusicEnable(bool on) {
  PrefsBase::setInt("music", on ? 1 : 0);
  tw_MusicAudio.stop();
  musicAudio->setVolume(on ? MusicAudioDefault : 0);
}

void AudioManager::Refresh() {
  musicAudio->setMuted(!musicEnable());
  for (const Source& source : {soundFx, soundFx2, soundFXAutoSkill, moveSoundFx, soundFXTalk}) {
    source->setMuted(!soundEnable());
  }
}

void AudioManager::GetAsyncAudioClip(std::string_view path, OnLoaded onLoaded) {
  if (path.empty()) return;
  const auto known = dicCacheAudioClip.find(path);
  if (known == dicCacheAudioClip.end()) {
    start(ie_loadAsyncAudioClip(dicCacheAudioClip.emplace(path, nullptr).first->first, std::move(onLoaded)));
  } else if (known->second) {
    onLoaded(known->second);
  }
}

engine::Routine AudioManager::ie_loadAsyncAudioClip(std::string path, OnLoaded onLoaded) {
  const auto sound = Sound::load(GetPathLoadAudioClip(path));
  if (!sound) co_return;
  Speaker::prepare(*sound);
  co_await engine::Until([&sound] { return !Speaker::isPreparing(*sound); });
  dicCacheAudioClip[path] = sound;
  onLoaded(sound);
}

void AudioManager::ClearCache() {
  for (const auto& [path, sound] : std::exchange(dicCacheAudioClip, {})) {
    if (sound && sound != impact && sound != moveSoundFx->clip()) Speaker::release(*sound);
  }
}

void AudioManager::PlayOnce(const Source& source, std::string_view path) {
  GetAsyncAudioClip(path, [source](const auto& sound) { source->playOnce(sound); });
}

void AudioManager::PlaySFX(EAudioClip clip) {
  if (soundEnable()) PlayOnce(soundFx, AudioPaths::Of(clip));
}
void AudioManager::PlaySFX(EAudioClip clip, float delay) {
  engine::Delay::call(*this, delay, [this, clip] { PlaySFX(clip); }, engine::Clock::Real);
}
void AudioManager::PlaySFX2(EAudioClip clip) {
  if (soundEnable()) PlayOnce(soundFx2, AudioPaths::Of(clip));
}

void AudioManager::PlaySFXTalk(EAudioClip clip) {
  PlayOnce(soundFXTalk, AudioPaths::Of(clip));
}
void AudioManager::StopSFXTalk() {
  if (soundEnable()) soundFXTalk->silence();
}

void AudioManager::PlayShootFx(int idx, Shot shot) {
  if (idx < 0 || idx >= std::ssize(AudioPaths::pathTankShoot)) return;
  PlayShootFx(engine::at(AudioPaths::pathTankShoot, idx), shot);
}
void AudioManager::PlayShootFx(std::string_view path, Shot shot) {
  if (soundEnable()) PlayOnce(shot == Shot::Loud ? soundFx : soundFXAutoSkill, path);
}

void AudioManager::PlayAny(std::span<const std::string_view> paths) {
  if (!soundEnable()) return;
  PlayOnce(soundFx, engine::Random::shared().oneOf(paths));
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
    if (impact) soundFx->playOnce(impact);
    return;
  }
  const auto sound = static_cast<std::size_t>(engine::Random::shared().oneOf(listSound));
  if (sound < AudioPaths::pathImpactOther.size()) PlayOnce(soundFx, AudioPaths::pathImpactOther[sound]);
}
void AudioManager::PlayImpact(std::string_view path) {
  if (soundEnable()) PlayOnce(soundFx, path);
}

void AudioManager::PlayMove(bool isPlayer) {
  if (!isPlayer || !soundEnable() || moveSoundFx->playing()) return;
  moveSoundFx->setVolume(0);
  engine::tween::volume(*moveSoundFx, 1, 1);
  moveSoundFx->play();
}
void AudioManager::StopMove(bool isPlayer) {
  if (!isPlayer || !soundEnable()) return;
  engine::tween::stop(*moveSoundFx);
  moveSoundFx->stop();
  moveSoundFx->setVolume(0);
}

void AudioManager::ChangeAudioMove(std::shared_ptr<Sound> clip) {
  if (clip) Speaker::prepare(*clip);
  moveSoundFx->setClip(std::move(clip));
}

void AudioManager::GetMusic(std::string_view path, OnLoaded onLoaded) {
  wantedMusic = path;
  GetAsyncAudioClip(path, [this, path, onLoaded = std::move(onLoaded)](const auto& music) {
    if (wantedMusic == path) onLoaded(music);
  });
}

bool AudioManager::PlayMusic(const std::shared_ptr<Sound>& music) {
  musicAudio->setClip(music);
  if (musicAudio->playing()) return false;
  tw_MusicAudio.stop();  // a fade belongs to the track before
  musicAudio->play();
  return true;
}

void AudioManager::PlayGameplayBg(int index) {
  musicAudio->setVolume(MusicAudioDefault);
  if (!musicEnable()) return;
  GetMusic(Clamped(AudioPaths::pathIngame, index), [this](const auto& music) {
    if (!PlayMusic(music)) return;
    corIEWaitSmallMusic.stop();
    musicAudio->setVolume(MusicAudioDefault);
    corIEWaitSmallMusic =
        engine::tween::volume(*musicAudio, BattleMusicVolume, StepBackSeconds).ease(engine::Easing::Linear);
  });
}

void AudioManager::PlayMusicUI(EAudioClip clip) {
  GetMusic(AudioPaths::Of(clip), [this](const auto& music) {
    corIEWaitSmallMusic.stop();
    musicAudio->setVolume(MusicAudioDefault);
    if (musicEnable()) PlayMusic(music);
  });
}

void AudioManager::FadeMusic(float end, float time) {
  tw_MusicAudio.stop();
  tw_MusicAudio = engine::tween::volume(*musicAudio, end, time).ease(engine::Easing::Linear);
}

void AudioManager::StopMusicBackground(float time) {
  cacheVolumeMusicBG = musicAudio->volume();
  tw_MusicAudio.stop();
  if (time <= 0) return musicAudio->stop();
  FadeMusic(0, time);
  tw_MusicAudio.onComplete([this] { musicAudio->stop(); });
}

void AudioManager::PlayAgainMusicBackground(float time) {
  musicAudio->setVolume(0);
  musicAudio->play();
  FadeMusic(cacheVolumeMusicBG, time);
}

void AudioManager::AdjustVolumeMusicBG(float start, float end, float time) {
  cacheVolumeMusicBG = end;
  musicAudio->setVolume(start);
  FadeMusic(end, time);
}
