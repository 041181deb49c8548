#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/animation/Tween.h"
#include "framework/Singleton.h"
#include "records/enums/Sounds.h"

namespace engine {
class Sound;
class SoundSource;
}

// Plays every sound of the game. What it plays is read when it is first heard; a missing sound is silence.
class AudioManager : public master::Singleton<AudioManager> {
  DESCRIBED(AudioManager)
 public:
  static constexpr float MusicAudioDefault = 0.75f;  // volume

  // The player's switches. After a change, Refresh mutes what is playing.
  static bool soundEnable();
  static void SetSoundEnable(bool on);
  static bool musicEnable();
  void SetMusicEnable(bool on);
  void Refresh();

  void PlaySFX(EAudioClip clip);
  void PlaySFX(EAudioClip clip, float delay);  // in real time
  void PlaySFX2(EAudioClip clip);
  void PlaySFXTalk(EAudioClip clip);
  void StopSFXTalk();
  void PlayClickBtnFx() { PlaySFX(EAudioClip::clickBtn); }
  void PlayDeadFx(bool isPlayer) { PlaySFX(isPlayer ? EAudioClip::playerExplosion : EAudioClip::enemyExplosion); }
  void PlayEndUI(bool isWin) { PlaySFX2(isWin ? EAudioClip::win : EAudioClip::lose); }

  // The automatic skills of the player's team are quieter.
  enum class Shot { Loud, Quiet };
  void PlayShootFx(int idx, Shot shot = Shot::Loud);
  void PlayImpactRifleLand();
  void PlayImpactRifleMetal();
  void PlayImpact(const std::vector<int>& listSound);  // one of them; without any, the usual one
  // The engine of the player's tank.
  void PlayMove(bool isPlayer);
  void StopMove(bool isPlayer);

  // A battle's music starts like a menu's and steps back within 6 seconds.
  void PlayGameplayBg(int index);
  void PlayMusicUI(EAudioClip clip);
  void PlayMusicBgUI() { PlayMusicUI(EAudioClip::main); }
  void PlayMusicUISelectMode() { PlayMusicUI(EAudioClip::selectModeUI); }
  void PlayMusicUIPvP() { PlayMusicUI(EAudioClip::PvPModeUI); }
  void PlayMusicUIPvPMatching() { PlayMusicUI(EAudioClip::PvPMatchingUI); }
  void StopMusicBackground(float time);
  void PlayAgainMusicBackground(float time);
  void AdjustVolumeMusicBG(float start, float end, float time);

  void onCreated() override;
  void onStarted() override;

 private:
  using Source = engine::Ref<engine::SoundSource>;

  void PlayOnce(const Source& source, std::string_view path);
  void PlayAny(std::span<const std::string_view> paths);
  void PlayMusic(std::string_view path);
  void FadeMusic(float end, float time);

  std::shared_ptr<engine::Sound> tank_move, impact;

  Source musicAudio, soundFx, soundFx2, moveSoundFx, soundFXAutoSkill, soundFXTalk;
  engine::Tween tw_MusicAudio;
  float cacheVolumeMusicBG = MusicAudioDefault;  // to come back to
};
