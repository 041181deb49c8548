#pragma once

#include "commander/ICommanderResult.h"
#include "framework/ui/UIBase.h"

namespace engine {
class Label;
}

// A lane battle is over: what it did to the elo and the streak, and the coins that it pays. Without the server's answer
// it says so, and pays nothing.
class UiEndCommander : public UIBase, public ICommanderResult {
  DESCRIBED(UiEndCommander)

  engine::Ref<engine::Button> btnUpgrade, btnHome, btnNext;
  engine::Ref<engine::Label> txtAddedElo, txtTotalElo, txtStreak, txtCurrency;
  engine::Ref<engine::Object> eloChangeGroup, noInternetGroup;

  void Setup() override;
  void PayCoins() override;
  void Init(CommanderManager::EStatusRequest status, const std::optional<BattleResult>& result) override;

 protected:
  virtual bool IsWin() const { return false; }
  void AnimationBtnTap();  // the way to the next battle comes late

 private:
  int coins = 0;  // that the last battle has paid
};

class UiWinCommander : public UiEndCommander {
  DESCRIBED(UiWinCommander)

  void Show(std::function<void()> onHideDone = {}) override;
  bool IsWin() const override { return true; }

 private:
  static void GetRewardWin();
};

class UiLoseCommander : public UiEndCommander {
  DESCRIBED(UiLoseCommander)

  void Show(std::function<void()> onHideDone = {}) override;
};
