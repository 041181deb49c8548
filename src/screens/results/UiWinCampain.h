#pragma once

#include <vector>

#include "data/Prize.h"
#include "framework/ui/UIBase.h"
#include "progression/items/WinItem.h"
#include "records/DataResource.h"
#include "records/enums/Progression.h"

class HoldStarUi;
class ListResUi;
class ResUi;

namespace engine {
class Label;
}

// A battle of the campaign is won. The campaign goes on from the moment that this is shown; the loot and the prize are
// the player's when he leaves. A film gives him four times the gold that he collected.
class UiWinCampain : public UIBase {
  DESCRIBED(UiWinCampain)

  engine::Ref<engine::Label> txtLevel;
  engine::Ref<HoldStarUi> stars;  // one for each difficulty at which the level was won
  engine::Ref<engine::Label> txtGoldCollected;
  engine::Ref<ListResUi> listRes;
  engine::Ref<engine::Button> btnTapContinue;
  engine::Ref<engine::Object> blocker;  // catches fingers while the rewards fly

  engine::Ref<engine::Object> offer;  // of the film
  engine::Ref<engine::Button> btnAds;
  engine::Ref<engine::Label> txtGoldDrop;
  engine::Ref<engine::Label> txtCountAds;
  engine::Ref<ResUi> itemAdsReward;  // the better item that the ad adds

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;
  void OnClickTapToContinue();
  void ClickX2Coin();

 private:
  void GetRewardWin();
  static void AddTutorialGifts(std::vector<DataResource>& reward);
  void RandomDropItem();
  void ShowResult();
  void CheckShowRate();
  static bool IsRatingDue(int level);
  static bool AskForRating(int level);
  static bool HasShowRate(int level);
  static void OfferSignIn(int level);
  void FlyRewards();
  void Leave();

  EMilitaryRank currentRank = EMilitaryRank::NEWBIE;  // before this win
  Prize prize;                                        // the loot and the reward, handed over when this hides
  std::optional<WinItem> item;
  int goldCollected = 0;
  bool isPlayAgain = false;  // it had been won before
  bool watchRwAds = false;
};
