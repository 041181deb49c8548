#include "battle/levels/IBattleResult.h"

#include "battle/levels/LevelManager.h"
#include "framework/audio/AudioManager.h"
#include "framework/store/SaveTogether.h"
#include "framework/ui/UIManager.h"

void IBattleResult::Settle() {
  const SaveTogether together;
  GetRewardWin();
  isSettled = true;
}

void IBattleResult::Open(UIName screen, bool isWinGame) {
  UIManager::Instance()->ShowUI(screen, [] { LevelManager::Instance()->ClearCurrentLevel(); });
  AudioManager::Instance()->PlayEndUI(isWinGame);
}

void IBattleResult::TakeSettled() {
  if (!isSettled) Settle();
  isSettled = false;
}
