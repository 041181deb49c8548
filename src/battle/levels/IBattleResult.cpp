#include "battle/levels/IBattleResult.h"

#include "framework/store/SaveTogether.h"

void IBattleResult::Settle() {
  const SaveTogether together;
  GetRewardWin();
  isSettled = true;
}

void IBattleResult::TakeSettled() {
  if (!isSettled) Settle();
  isSettled = false;
}
