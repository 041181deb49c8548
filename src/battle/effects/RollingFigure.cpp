#include "battle/effects/RollingFigure.h"

#include "engine/animation/Skeleton.h"
#include "engine/Object.h"

DESCRIBE(RollingFigure, engine::Component, stride)

void RollingFigure::onCreated() {
  figure = object().get<engine::Skeleton>();
}

// A set-up or a stun clears the track, so it is started whenever it is missing.
void RollingFigure::onFrame() {
  constexpr int Track = 1;  // above the idle breathing, below all skills
  engine::SkeletonEntryRef drive = figure->playing(Track);
  if (!drive || drive->name().empty()) drive = figure->play(Track, "Drive", true);
  const float rounds = object().position().x / (object().mirrored() ? -stride : stride);
  drive->speed = 0;
  drive->setCurrent((rounds - std::floor(rounds)) * drive->length());
}
