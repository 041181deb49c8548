#pragma once

#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/Random.h"
#include "engine/sound/Speaker.h"
#include "framework/audio/Music.h"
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
  static constexpr float MusicAudioDefault = Music::Forward;

  // The player's switches. After a change, Refresh makes it heard.
  static bool soundEnable();
  static void SetSoundEnable(bool on);
  static bool musicEnable();
  void SetMusicEnable(bool on);
  void Refresh();

  void PlaySFX(EAudioClip clip);
  void PlaySFX(EAudioClip clip, float delay);  // in real time
  void PlaySFX2(EAudioClip clip);              // a fanfare, which ends the one before
  void PlaySFXTalk(EAudioClip clip);
  void StopSFXTalk();
  void PlayClickBtnFx() { PlaySFX(EAudioClip::clickBtn); }
  void PlayPackageOfferFx() {}  // an offer comes without a sound
  void PlayDeadFx(bool isPlayer);

  // The automatic skills of the player's team are quieter.
  enum class Shot { Loud, Quiet };
  void PlayShootFx(int idx, Shot shot = Shot::Loud);
  void PlayShootFx(std::string_view path, Shot shot = Shot::Loud);  // one that no catalogue lists, below "Audio/"
  void PlayImpactRifleLand();
  void PlayImpactRifleMetal();
  void PlayImpact(const std::vector<int>& listSound);  // one of them; without any, the usual one
  void PlayImpact(std::string_view path);
  // What the player must not miss. A crowd of other sounds doesn't drown it.
  void PlayMoment(std::string_view path);
  // A piece of gold, or a prize. Of several that follow each other each rings higher.
  void PlayRising(std::string_view path);
  // The engine of the player's tank.
  void PlayMove(bool isPlayer);
  void StopMove(bool isPlayer);
  void ChangeAudioMove(std::shared_ptr<engine::Sound> clip);

  void PlayGameplayBg(int index);
  void PlayMusicUI(EAudioClip clip);
  void PlayMusicBgUI() { PlayMusicUI(EAudioClip::main); }
  void PlayMusicUISelectMode() { PlayMusicUI(EAudioClip::selectModeUI); }
  void PlayMusicUIPvP() { PlayMusicUI(EAudioClip::PvPModeUI); }
  void PlayMusicUIPvPMatching() { PlayMusicUI(EAudioClip::PvPMatchingUI); }
  void StopMusicBackground(float time);
  void PlayAgainMusicBackground(float time);
  void AdjustVolumeMusicBG(float start, float end, float time);
  // The music makes room for it, and comes back after so many seconds. Stopping the tween keeps it away.
  engine::Tween PlayFanfare(EAudioClip clip, float seconds);
  // The battle's tune ends, and after the fanfare comes that of the menus.
  void PlayEndUI(bool isWin);

  void ClearCache();

  void onCreated() override;
  void onStarted() override;

 private:
  using Source = engine::Ref<engine::SoundSource>;
  using OnLoaded = std::function<void(const std::shared_ptr<engine::Sound>&)>;

  // The callback never runs for a sound that is missing, or that an earlier call is still loading.
  void GetAsyncAudioClip(std::string_view path, OnLoaded onLoaded);
  engine::Routine ie_loadAsyncAudioClip(std::string path, OnLoaded onLoaded);
  void PlayOnce(const Source& source, std::string_view path, engine::Speaker::Take take = {});
  // Lets it begin, and then no more for so many seconds: again in the same frame it would only be louder, and a melody
  // would stumble over itself. False if it can't begin yet.
  bool Begin(const engine::Sound& sound, float rest);
  // A sound that is heard all the time in a battle is never quite the same.
  void PlayVaried(const Source& source, std::string_view path);
  // Of rapid fire the first shot is the loudest, and of many kills the first one. After so many seconds of rest a sound
  // has its whole volume again.
  float VolumeOfAnother(std::string_view path, float rest);
  void PlayAny(std::span<const std::string_view> paths);
  // Of several tunes that are asked for at once, only the last one is heard.
  void EnterPlace(Music::Place place, std::string_view path);

  std::shared_ptr<engine::Sound> tank_move, impact;

  Source musicAudio, soundFx, soundFx2, moveSoundFx, soundFXAutoSkill, soundFXTalk;
  // By path. An entry is empty while its sound is loading.
  std::map<std::string, std::shared_ptr<engine::Sound>, std::less<>> dicCacheAudioClip;
  std::map<std::string, double, std::less<>> ends;       // by name: when each sound may begin again, in real time
  std::map<std::string, double, std::less<>> lastHeard;  // by path, in real time
  struct Step {
    double last;  // in real time
    std::size_t tone;
  };
  std::map<std::string, Step, std::less<>> steps;  // by path
  std::string wantedMusic;
  Music music;
  engine::Tween afterFanfare;
  engine::Random chance;  // of its own, so that sounds don't change the luck of a battle
};
