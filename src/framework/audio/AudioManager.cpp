#include "framework/audio/AudioManager.h"

#include "engine/Delay.h"
#include "engine/Random.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "framework/audio/AudioPaths.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(AudioManager, engine::Component, tank_move, impact)

using engine::Sound;
using engine::SoundSource;

namespace {

constexpr float QuietVolume = 0.25f;
constexpr float BattleMusicVolume = 0.3f;
constexpr float StepBackSeconds = 6;

std::shared_ptr<Sound> load(std::string_view path) {
  return path.empty() ? nullptr : Sound::load("Audio/" + std::string(path));
}

}

void AudioManager::onCreated() {
  Singleton::onCreated();
  for (Source* const source : {&musicAudio, &soundFx, &soundFx2, &moveSoundFx, &soundFXAutoSkill, &soundFXTalk}) {
    *source = &object().add<SoundSource>();
  }
  musicAudio->loop = true;
  moveSoundFx->loop = true;
  moveSoundFx->setClip(tank_move);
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

void AudioManager::PlayOnce(const Source& source, std::string_view path) {
  if (const auto sound = load(path)) source->playOnce(sound);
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

// A voice can be cut short, so it is the source's clip.
void AudioManager::PlaySFXTalk(EAudioClip clip) {
  soundFXTalk->setClip(load(AudioPaths::Of(clip)));
  soundFXTalk->play();
}
void AudioManager::StopSFXTalk() {
  soundFXTalk->stop();
}

void AudioManager::PlayShootFx(int idx, Shot shot) {
  if (!soundEnable() || idx < 0 || idx >= std::ssize(AudioPaths::TankShoot)) return;
  PlayOnce(shot == Shot::Loud ? soundFx : soundFXAutoSkill, AudioPaths::TankShoot[static_cast<std::size_t>(idx)]);
}

void AudioManager::PlayAny(std::span<const std::string_view> paths) {
  if (!soundEnable()) return;
  const int choice = engine::Random::shared().whole(0, static_cast<int>(paths.size()));
  PlayOnce(soundFx, paths[static_cast<std::size_t>(choice)]);
}
void AudioManager::PlayImpactRifleLand() {
  PlayAny(AudioPaths::ImpactRifleLand);
}
void AudioManager::PlayImpactRifleMetal() {
  PlayAny(AudioPaths::ImpactRifleMetal);
}

void AudioManager::PlayImpact(const std::vector<int>& listSound) {
  if (!soundEnable()) return;
  if (listSound.empty()) {
    if (impact) soundFx->playOnce(impact);
    return;
  }
  const int choice = engine::Random::shared().whole(0, static_cast<int>(listSound.size()));
  const auto sound = static_cast<std::size_t>(listSound[static_cast<std::size_t>(choice)]);
  if (sound < AudioPaths::ImpactOther.size()) PlayOnce(soundFx, AudioPaths::ImpactOther[sound]);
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

void AudioManager::PlayMusic(std::string_view path) {
  tw_MusicAudio.stop();
  musicAudio->setVolume(MusicAudioDefault);
  if (!musicEnable()) return;
  const auto music = load(path);
  if (!music) return;
  musicAudio->setClip(music);
  if (!musicAudio->playing()) musicAudio->play();
}

void AudioManager::PlayGameplayBg(int index) {
  const int last = static_cast<int>(AudioPaths::Ingame.size()) - 1;
  PlayMusic(AudioPaths::Ingame[static_cast<std::size_t>(std::clamp(index, 0, last))]);
  FadeMusic(BattleMusicVolume, StepBackSeconds);
}
void AudioManager::PlayMusicUI(EAudioClip clip) {
  PlayMusic(AudioPaths::Of(clip));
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
