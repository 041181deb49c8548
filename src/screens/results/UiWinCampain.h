#pragma once

#include <vector>

#include "battle/levels/IBattleResult.h"
#include "data/Prize.h"
#include "framework/ui/UIBase.h"
#include "progression/items/WinItem.h"
#include "records/DataResource.h"
#include "records/enums/Progression.h"

class AdOffer;
class BattleField;
class HoldStarUi;
class ListResUi;
class ResUi;

namespace engine {
class Label;
class Particles;
}

// A battle of the campaign is won. The campaign goes on from the last hit; the loot and the reward are handed over as
// the player goes on, or else when this hides. A rewarded ad gives him four times the gold that he collected.
class UiWinCampain : public UIBase, public IBattleResult {
  DESCRIBED(UiWinCampain)

  engine::Ref<BattleField> field;
  engine::Ref<engine::Particles> steam;  // between the battle and the field
  engine::Ref<engine::Label> txtLevel;
  engine::Ref<HoldStarUi> stars;  // one for each difficulty at which the level was won
  engine::Ref<engine::Label> txtGoldCollected;
  engine::Ref<ListResUi> listRes;
  engine::Ref<engine::Button> btnTapContinue;

  engine::Ref<AdOffer> offer;
  engine::Ref<engine::Label> txtGoldDrop;
  engine::Ref<ResUi> itemAdsReward;  // the better item that the ad adds

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;
  void OnClickTapToContinue();
  void ClickX2Coin();

 private:
  void GetRewardWin() override;
  void AddTutorialGifts();
  void RandomDropItem();
  void ShowResult();
  void CelebratePromotion();
  void ShowNewMode();
  static bool IsRatingDue(int level);
  void CheckShowRate();
  static bool HasShowRate(int level);
  static void SetCacheShowRate(int level);
  void OfferSignIn();
  bool IsCovered() const;
  engine::Routine GoOn();
  void FlyRewards();
  void Leave();

  EMilitaryRank currentRank = EMilitaryRank::NEWBIE;  // before this win
  Prize prize;                                        // the loot and the reward
  std::vector<DataResource> reward;                   // without the loot
  std::optional<WinItem> item;
  int goldCollected = 0;
  bool isPlayAgain = false;  // it had been won before
  bool watchRwAds = false;
  bool offersSignIn = false;  // unless another prompt has taken its turn
  engine::RoutineHandle goingOn;
};
