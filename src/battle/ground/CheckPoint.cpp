/*
 * Shows the barrier behind the player and, for a bridge, also starts a routine that plays a break
 * and hides a plank, one after another.
 */
#include "battle/ground/CheckPoint.h"

#include "engine/drawing/Particles.h"
#include "engine/Object.h"
#include "framework/audio/AudioManager.h"

DESCRIBE(CheckPoint, engine::Component, LimitBack)
DESCRIBE(NormalBridge, CheckPoint, timeDelay, ListNote, VFX_Break, impact)

void CheckPoint::ActiveLimitBack() {
  if (LimitBack) LimitBack->show();
}

void NormalBridge::ActiveLimitBack() {
  CheckPoint::ActiveLimitBack();
  BreakBridge();
}

void NormalBridge::BreakBridge() {
  start(BreakPlanks());
}

engine::Routine NormalBridge::BreakPlanks() {
  // Runs from the last index to 0, over the shorter list; if either is empty, nothing happens.
  for (std::size_t i = std::min(VFX_Break.size(), ListNote.size()); i-- > 0;) {
    AudioManager::Instance()->PlayImpact(impact);
    VFX_Break[i]->play();
    co_await engine::Seconds(timeDelay * 0.5f);
    ListNote[i]->hide();
    co_await engine::Seconds(timeDelay * 0.5f);
  }
}
