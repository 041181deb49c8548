#include "battle/ground/Scenery.h"

#include "data/GameManager.h"
#include "engine/animation/Skeleton.h"
#include "engine/Object.h"
#include "engine/Random.h"
#include "engine/Time.h"

DESCRIBE(MoveOffset, engine::Component, speed, direction)
DESCRIBE(ActiveSortingGroup, engine::Component, sortingGroup)
DESCRIBE(rdorg, engine::Component)
DESCRIBE(DatRigEvent, void, boundEvent, eventName)
DESCRIBE(TestFxEvent, engine::Component, skeletonAnimation, skeletonView, datRig, isGraphic)

void MoveOffset::onStarted() {
  graphic = object().get<engine::Graphic>();
}

void MoveOffset::onFrame() {
  constexpr float Round = 10;  // pictures after which it starts again, so that the number stays exact
  _offset = std::fmod(_offset + speed * static_cast<float>(direction) * engine::Time::frame(), Round);
  graphic->ownMaterial().offset = {_offset, 0};
}

void ActiveSortingGroup::onStarted() {
  if (sortingGroup) sortingGroup->switchOn(GameManager::Instance()->gameMode == GameMode::Commander);
}

void rdorg::onStarted() {
  activate = engine::Random::shared().fraction(0, 1) > 0.5f;
  object().setActive(activate);
}

// A unit is set up right after it is made, and that drops whoever listens to its figure by then.
void TestFxEvent::onStarted() {
  (isGraphic ? skeletonView : skeletonAnimation)->onEvent.add(this, &TestFxEvent::HandleEvent);
}

void TestFxEvent::HandleEvent(engine::SkeletonEntry&, const std::string& event) {
  for (const DatRigEvent& bound : datRig) {
    if (bound.eventName == event) bound.boundEvent();
  }
}
