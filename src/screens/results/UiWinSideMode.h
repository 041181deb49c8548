#pragma once

#include <string>
#include <vector>

#include "battle/levels/IBattleResult.h"
#include "data/Prize.h"
#include "framework/ui/UIBase.h"
#include "records/StoreKeys.h"

class AdOffer;
class ListResUi;
namespace engine {
class Label;
}

// A stage of the dungeon, the treasure run or a tower is won. Progress, entry and reward are saved together at the
// last hit; the reward is handed over when this hides. Three times in all, a rewarded ad doubles the reward of each
// mode.
class UiWinSideMode : public UIBase, public IBattleResult {
  DESCRIBED(UiWinSideMode)

  engine::Ref<engine::Label> txtStage;
  engine::Ref<ListResUi> listRes;          // the dungeon has its chest instead
  engine::Ref<engine::Label> txtGoldDrop;  // only in the treasure run: the other two drop no gold
  engine::Ref<engine::Button> btnTapContinue;
  engine::Ref<AdOffer> offer;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;

 protected:
  // By what a mode is known to counters, ads and logs.
  struct Terms {
    EKeyInt countAds;
    std::string adPlacement, reason, reasonDoubled;
    int interstitialLevel;
  };
  virtual Terms GetTerms() const = 0;
  // Moves the mode on, takes the entry, and fills the list with the mode's own reward.
  virtual void WinStage(int level, std::vector<DataResource>& reward) = 0;
  virtual void ShowReward(const std::vector<DataResource>& reward);

 private:
  void GetRewardWin() override;
  int AdsLeft() const;
  void ClickX2Coin();
  void OnClickTapToContinue();

  Terms terms{};
  std::vector<DataResource> reward;  // without the loot
  Prize prize;
};
