/*
 * Plays its sound only while its object is active in the tree and an AudioManager exists.
 */
#include "battle/effects/EffectSound.h"

#include "framework/audio/AudioManager.h"

DESCRIBE(EffectSound, engine::Component, sound, Ring)

void EffectSound::Ring() {
  const auto audio = object().activeInTree() ? AudioManager::Instance() : nullptr;
  if (audio) audio->PlayMoment(sound);
}
