/*
 * Plays one looping tune at a time on a single source. Its loudness is volume, which depends on
 * the place, times presence, which the fades move. Enter changes the tune, while Break and Resume
 * hold it back and let it return.
 */
#include "framework/audio/Music.h"

#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"

namespace tween = engine::tween;

void Music::PlayOn(engine::SoundSource& speaker) {
  source = &speaker;
  source->loop = true;
  Mix();
}

void Music::Switch(bool on) {
  if (std::exchange(isOn, on) == on) return;
  on ? Start() : source->stop();
}

void Music::Enter(Place newPlace, const std::shared_ptr<engine::Sound>& newTune) {
  constexpr float FadeOut = 0.3f;  // seconds; a tune that is cut off clicks
  if (newTune == tune) return;
  tune = newTune;
  place = newPlace;
  if (!source->playing()) return Begin();
  // The fade for an earlier change is still running; its Begin will pick up the tune set above.
  if (std::exchange(isLeaving, true)) return;
  const auto then = [this] { source->stop(), Begin(); };
  if (!isBroken) return Fade(presence, 0, FadeOut, then);
  presenceChange.onComplete(then);  // the break is fading it out already
}

void Music::Begin() {
  constexpr float InBattle = 0.3f, StepBackSeconds = 6;
  isLeaving = false;
  if (!isBroken) presence = 1;
  // A battle tune sinks from Forward to 0.3 within 6 seconds; elsewhere start and end are equal.
  SetVolume(Forward, place == Place::Battle ? InBattle : Forward, StepBackSeconds);
  Start();
}

void Music::Start() {
  if (!tune || !isOn || isBroken) return;
  source->setClip(tune);
  source->play();
}

void Music::SetVolume(float start, float end, float seconds) {
  volumeChange.stop();
  volume = start;
  Mix();
  volumeChange = tween::value(*source, start, end, seconds, [this](float now) { volume = now, Mix(); });
  volumeChange.ease(engine::Easing::Linear);
}

void Music::Break(float fadeSeconds) {
  isBroken = true;
  // A leaving tune already fades to 0, and the Begin after it won't start anything while isBroken
  // is set.
  if (!isLeaving) Fade(presence, 0, fadeSeconds, [this] { source->stop(); });
}

void Music::Resume(float fadeSeconds) {
  isBroken = false;
  Fade(0, 1, fadeSeconds);
  Start();
}

// A fade that is still running is brought to its end first.
void Music::Fade(float start, float end, float seconds, std::function<void()> then) {
  // Comes before presence is set, since the old fade's last step and callback may change it.
  presenceChange.complete();
  presence = start;
  Mix();
  presenceChange = tween::value(*source, start, end, seconds, [this](float now) { presence = now, Mix(); });
  presenceChange.ease(engine::Easing::Linear).realTime().onComplete(std::move(then));
  if (seconds <= 0) presenceChange.complete();
}

void Music::Mix() {
  source->setVolume(volume * presence);
}
