#pragma once

#include "battle/levels/IBattleResult.h"
#include "framework/ui/UIBase.h"
#include "records/DataResource.h"

class ListResUi;
namespace engine {
class Label;
}

// However a fight against the guild's boss has ended, it is rewarded, and its damage counts in the guild's event.
class UiWinGuildBoss : public UIBase, public IBattleResult {
  DESCRIBED(UiWinGuildBoss)

  engine::Ref<ListResUi> listRes;
  engine::Ref<engine::Button> btnTapContinue;
  engine::Ref<engine::Label> txtDamageDeal, txtTimeplay;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;  // with the battle that has just ended
  void Init(int dameDeal, int timePlay);                      // the time is in seconds

 private:
  void GetRewardWin() override;

  std::vector<DataResource> reward;
};
