#pragma once

#include <map>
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

// Plays every sound of the game. A sound is loaded in the background when it is first asked for, and is heard once it
// is there; a missing one is silence. Each battle's start and end release what was loaded.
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
  void PlayPackageOfferFx() {}  // an offer comes without a sound
  void PlayDeadFx(bool isPlayer) { PlaySFX(isPlayer ? EAudioClip::playerExplosion : EAudioClip::enemyExplosion); }
  void PlayEndUI(bool isWin) { PlaySFX2(isWin ? EAudioClip::win : EAudioClip::lose); }

  // The automatic skills of the player's team are quieter.
  enum class Shot { Loud, Quiet };
  void PlayShootFx(int idx, Shot shot = Shot::Loud);
  void PlayShootFx(std::string_view path, Shot shot = Shot::Loud);  // one that no catalogue lists, below "Audio/"
  void PlayImpactRifleLand();
  void PlayImpactRifleMetal();
  void PlayImpact(const std::vector<int>& listSound);  // one of them; without any, the usual one
  void PlayImpact(std::string_view path);
  // The engine of the player's tank.
  void PlayMove(bool isPlayer);
  void StopMove(bool isPlayer);
  void ChangeAudioMove(std::shared_ptr<engine::Sound> clip);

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

  void ClearCache();

  void onCreated() override;
  void onStarted() override;

 private:
  using Source = engine::Ref<engine::SoundSource>;
  using OnLoaded = std::function<void(const std::shared_ptr<engine::Sound>&)>;

  // The callback never runs for a sound that is missing, or that an earlier call is still loading.
  void GetAsyncAudioClip(std::string_view path, OnLoaded onLoaded);
  engine::Routine ie_loadAsyncAudioClip(std::string path, OnLoaded onLoaded);
  void PlayOnce(const Source& source, std::string_view path);
  void PlayAny(std::span<const std::string_view> paths);
  // Only the track that was asked for last reaches the callback.
  void GetMusic(std::string_view path, OnLoaded onLoaded);
  // True when the music had to be started.
  bool PlayMusic(const std::shared_ptr<engine::Sound>& music);
  void FadeMusic(float end, float time);

  std::shared_ptr<engine::Sound> tank_move, impact;

  Source musicAudio, soundFx, soundFx2, moveSoundFx, soundFXAutoSkill, soundFXTalk;
  // By path. An entry is empty while its sound is loading.
  std::map<std::string, std::shared_ptr<engine::Sound>, std::less<>> dicCacheAudioClip;
  std::string_view wantedMusic;
  engine::Tween tw_MusicAudio;
  engine::Tween corIEWaitSmallMusic;             // lowers a battle's music
  float cacheVolumeMusicBG = MusicAudioDefault;  // to come back to
};
