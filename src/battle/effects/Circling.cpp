#include "battle/effects/Circling.h"

#include "engine/Object.h"
#include "engine/PerRun.h"
#include "engine/Time.h"

DESCRIBE(Circling, engine::Component, radius, speed)

void Circling::onCreated() {
  constexpr float Apart = 137.5f;  // the angle by which any number of them spread most evenly
  static engine::PerRun<float> last;
  angle = *last = engine::wrap360(*last + Apart);
}

void Circling::onFrame() {
  angle += speed * engine::Time::frame();
  object().setLocalPosition(engine::Vec2{1, 0}.turned(angle) * radius);
}
