#pragma once

#include "framework/Singleton.h"

// The developers' test panel. It stands in no scene of the game: put Managers/TestPanel into one to try a formation
// against itself.
class Test_UI : public Singleton<Test_UI> {
  DESCRIBED(Test_UI)

  // A generated opponent has the player's own tanks, and battles can be fought outside the tournament's hours.
  bool isCheckAsEnemyCommander = false;

  static bool MirrorsPlayer() { return Instance() && Instance()->isCheckAsEnemyCommander; }
};
