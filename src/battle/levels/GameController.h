#pragma once

#include "framework/Singleton.h"
#include "records/enums/Battle.h"

// A short way into a campaign battle from wherever the player is, without the curtain.
class GameController : public Singleton<GameController> {
  DESCRIBED(GameController)

  bool IsSecondChange = false;

  void StartGame(int level, ELevelDiff diff);
};
