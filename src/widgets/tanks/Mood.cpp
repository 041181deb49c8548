/*
 * Shows a mood by playing the animation of the same name on a track of its own.
 */
#include "widgets/tanks/Mood.h"

#include "engine/animation/Skeleton.h"

void ShowMood(engine::Skeleton& figure, Mood mood) {
  constexpr int Track = 7;  // above those of all skills
  const std::string_view name = engine::nameOf(mood);
  const auto shown = figure.playing(Track);
  if (shown && shown->name() == name) return shown->setCurrent(0);
  // Cleared even when the figure lacks the new animation, so that the earlier mood doesn't stay.
  figure.clear(Track);
  if (figure.has(name)) figure.play(Track, name, mood != Mood::Hurt && mood != Mood::Roar);
}
