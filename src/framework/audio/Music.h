#pragma once

#include <memory>

#include "engine/animation/Tween.h"

namespace engine {
class Sound;
class SoundSource;
}

// The tune that belongs to the place where the player is. Three things decide how much of it is heard, and none touches
// the others: his switch, how far forward the place wants it, and a break in which something else is to be heard.
class Music {
 public:
  static constexpr float Forward = 0.75f;  // volume

  // A menu's tune stays forward; a battle's steps back after its first seconds.
  enum class Place { Menu, Battle };

  void PlayOn(engine::SoundSource& speaker);
  void Switch(bool on);
  // The tune that sounds is left alone when it belongs here too.
  void Enter(Place place, const std::shared_ptr<engine::Sound>& tune);
  void SetVolume(float start, float end, float seconds);
  void Break(float fadeSeconds);
  void Resume(float fadeSeconds);

 private:
  void Begin();
  void Start();
  void Fade(float start, float end, float seconds, std::function<void()> then = {});
  void Mix();

  engine::Ref<engine::SoundSource> source;
  std::shared_ptr<engine::Sound> tune;
  Place place = Place::Menu;

  bool isOn = true;
  bool isBroken = false;
  bool isLeaving = false;  // the last tune fades out before the new one begins
  float volume = Forward;  // as the place wants it
  float presence = 1;      // 0 in a break
  engine::Tween volumeChange, presenceChange;
};
