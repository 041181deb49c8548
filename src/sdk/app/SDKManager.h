#pragma once

#include <string>
#include <string_view>

#include "engine/Component.h"
#include "engine/PerRun.h"
#include "engine/Signal.h"
#include "records/Battle.h"

// The core of the app's own services. It stands in the first scene and outlives it.
class SDKManager : public engine::Component {
  DESCRIBED(SDKManager)
 public:
  static engine::Ref<SDKManager> Instance();

  // 0 once the splash is over and the first-run choosers are closed: the game may begin.
  static engine::PerRun<engine::Signal<int>> CBFinishShowLanAge;
  // A level lasted so long that conditions for ads may have changed.
  static engine::PerRun<engine::Signal<>> CBLongLevel;

  // Bracket every battle. What is left open when the app ends is closed at the next start.
  void onPlayGame(int lv, LevelPassStatus statusplay, std::string_view where, std::string_view mode, ELevelDiff type);
  void onEndGame(LevelPassStatus stateEnd, std::string_view where);

  float duarationPlayLv = 0;  // seconds of the running level, without pauses
  int totalTimePlayGame = 0;  // seconds in levels since the game was installed

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;

 private:
  bool playing() const { return statusCheckFollowPlay == 1; }

  int statusCheckFollowPlay = 0;  // 1 while a level runs
};
