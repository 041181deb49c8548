/*
 * Carries a battle's reward from the moment it is granted to the moment its screen shows it.
 * GrantAtOnce keeps the receipt, and TakeSettled shows it and leaves an empty one behind.
 */
#include "battle/levels/IBattleResult.h"

#include "battle/levels/LevelManager.h"
#include "data/DataManager.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/UIManager.h"

void IBattleResult::Settle() {
  GetRewardWin();
  isSettled = true;
}

engine::Ref<UIBase> IBattleResult::Open(UIName screen, bool isWinGame) {
  const auto shown = UIManager::Instance()->ShowUI(screen, [] { LevelManager::Instance()->ClearCurrentLevel(); });
  AudioManager::Instance()->PlayEndUI(isWinGame);
  return shown;
}

void IBattleResult::TakeSettled() {
  if (!isSettled) Settle();
  // Cleared so that the next battle is settled anew.
  isSettled = false;
  std::exchange(granted, {}).Show(ETypeReceiveGiftt::none);
}

std::vector<DataResource> IBattleResult::GrantAtOnce(std::string_view where, const std::vector<DataResource>& reward) {
  granted = DataManager::Instance()->Grant(where, reward);
  return granted.gifts;
}
