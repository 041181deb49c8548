#pragma once

#include <string>
#include <vector>

#include "battle/levels/IBattleResult.h"
#include "data/Prize.h"
#include "framework/ui/UIBase.h"
#include "records/StoreKeys.h"

class ListResUi;
namespace engine {
class ClipPlayer;
class Image;
class Label;
}

// A stage of the dungeon, the treasure run or a tower is won. Progress, entry and reward are saved together at the
// last hit; the reward is handed over when this hides. Three times in all, a rewarded ad doubles the reward of each
// mode.
class UiWinSideMode : public UIBase, public IBattleResult {
  DESCRIBED(UiWinSideMode)

  engine::Ref<engine::Label> txtStage;
  engine::Ref<ListResUi> listRes;
  engine::Ref<engine::Label> txtGoldDrop;  // may be missing
  engine::Ref<engine::Button> btnTapContinue, btnAds;
  engine::Ref<engine::Label> txtCountAds;
  engine::Ref<engine::Image> imgAds;
  engine::Ref<engine::ClipPlayer> animAds;
  engine::Ref<engine::Object> lightAds;
  std::vector<std::string> spAds;  // pictures of the offer that is gone, and of the one that stands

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
