/*
 * Plays one clip, which can be replaced, and one-off shots that may overlap it. The clip's voice
 * in now_ counts only while started_ is true; each shot in shots_ has its own voice, end and
 * volume. A change of volume or muting reaches them all through volumeChanged.
 */
#include "engine/sound/SoundSource.h"

#include "engine/sound/Sound.h"
#include "engine/Time.h"

namespace engine {

REGISTER_TYPE(SoundSource)
void SoundSource::describe(TypeBuilder<SoundSource>& type) {
  type.base<Component>();
  type.add<&SoundSource::clip_>("clip");
  type.add<&SoundSource::volume_>("volume");
  type.add<&SoundSource::muted_>("muted");
  ENGINE_FOR_EACH(ENGINE_ADD_MEMBER, SoundSource, loop, setClip, setVolume, setMuted, play, stop)
}

void SoundSource::setClip(std::shared_ptr<Sound> clip) {
  if (clip == clip_) return;
  // Setting the same clip again lets it play on; a different one ends the old voice first.
  stop();
  clip_ = std::move(clip);
}

void SoundSource::play() {
  stop();
  if (!clip_ || !enabled()) return;
  started_ = true;
  now_ = {Speaker::start(*clip_, loop, heardVolume(), {}), Time::real() + clip_->length()};
}

void SoundSource::stop() {
  if (started_) Speaker::stop(now_.voice);
  started_ = false;
}

// Told by the clock and not by the speaker, so that a run without a sound device behaves the same.
bool SoundSource::playing() const {
  return started_ && (loop || Time::real() < now_.end);
}

void SoundSource::playOnce(std::shared_ptr<Sound> sound, Speaker::Take take) {
  if (!sound || !enabled()) return;
  // Shots that have ended are swept out here, so the list doesn't grow with every shot.
  std::erase_if(shots_, [](const Shot& shot) { return shot.end <= Time::real(); });
  const Speaker::Voice voice = Speaker::start(*sound, false, take.volume * heardVolume(), take);
  // At pitch 2 a sound of 3 seconds ends after 1.5. The shot's volume is stored without the
  // source's, so that volumeChanged can multiply anew.
  shots_.push_back({voice, Time::real() + sound->length() / take.pitch, take.volume});
}

void SoundSource::setVolume(float volume) {
  volume_ = clamp01(volume);
  volumeChanged();
}

void SoundSource::setMuted(bool muted) {
  muted_ = muted;
  volumeChanged();
}

void SoundSource::volumeChanged() {
  if (started_) Speaker::setVolume(now_.voice, heardVolume());
  for (const Shot& shot : shots_) Speaker::setVolume(shot.voice, shot.volume * heardVolume());
}

void SoundSource::silence() {
  stop();
  for (const Shot& shot : shots_) Speaker::stop(shot.voice);
  shots_.clear();
}

}
