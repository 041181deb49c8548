/*
 * Lets the player pick the drawing quality: a button passes its own position on as the EQuality,
 * and the marks are redrawn from the setting that results.
 */
#include "screens/settings/SettingQuality.h"

#include "engine/interface/Button.h"
#include "engine/World.h"
#include "framework/DetectQuality.h"

DESCRIBE(SettingQuality, engine::Component, btnQuality, chosenMarks)

void SettingQuality::onStarted() {
  for (std::size_t i = 0; i < btnQuality.size(); ++i) {
    btnQuality[i]->clicked.add(this, [this, i] {
      engine::World::find<DetectQuality>()->SetQuality(static_cast<EQuality>(i));
      ShowChosen();
    });
  }
}

void SettingQuality::ShowChosen() {
  const auto device = engine::World::find<DetectQuality>();
  if (!device) return;
  const auto chosen = static_cast<std::size_t>(device->Quality);
  // Goes through all the marks, so the previous choice is switched off as well.
  for (std::size_t i = 0; i < chosenMarks.size(); ++i) chosenMarks[i]->setActive(i == chosen);
}
