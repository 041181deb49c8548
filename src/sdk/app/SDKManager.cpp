#include "sdk/app/SDKManager.h"

#include "engine/Object.h"
#include "engine/Time.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(SDKManager, engine::Component)

engine::PerRun<engine::Signal<int>> SDKManager::CBFinishShowLanAge;
engine::PerRun<engine::Signal<>> SDKManager::CBLongLevel;

namespace {
engine::PerRun<engine::Ref<SDKManager>> instance;
}

engine::Ref<SDKManager> SDKManager::Instance() {
  return *instance;
}

void SDKManager::onCreated() {
  if (*instance) return object().destroy();  // the first scene was loaded again
  *instance = this;
  object().outliveScene();
  GameHelper::Instance();  // finds out who and where the player is before anyone asks
  totalTimePlayGame = PrefsBase::getInt("mem_tot_tim_gpla", 0);
  statusCheckFollowPlay = PrefsBase::getInt("mem_status_play", 0);
  GameRes::transLevelOld2New();
}

void SDKManager::onStarted() {
  if (playing()) onEndGame(LevelPassStatus::EndOther, "terminate");
}

void SDKManager::onFrame() {
  if (playing() && engine::Time::scale() > 0) duarationPlayLv += engine::Time::realFrame();
}
