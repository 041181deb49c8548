/*
 * Draws the tiers of a pass as two parallel lists of equal length, one of gifts and one of
 * progress markers. The caller supplies the state of each tier through onSetupGift, which can pass
 * it on to GiftBattlePassNormal::Init for each lane. Init has to run before ScrollToTier, which
 * looks through the list filled there.
 */
#include "screens/passes/BattlePassVisual.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/ScrollTo.h"
#include "framework/ui/UIExtention.h"
#include "widgets/FillBar.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(GiftBattlePassNormal, engine::Component, Reward, btnClaim, objActive, objCanClaim, objClaimed, objLock)
DESCRIBE(GiftBattlePassContainer, engine::Component, visualFree, visualPremium, objDeactive)
DESCRIBE(LevelBattlePass, engine::Component, txt, imgFill, objDeactive)
DESCRIBE(BattlePassVisualNormal, engine::Component, visualGiftPf, levelPf, holdGift, holdProgress)

void GiftBattlePassNormal::Init(const DB_GroupGift& gift, bool isActive, bool isClaim, bool isUnlock,
                                std::function<void()> onClaimGift) {
  // Only the callback of the first call is kept and later ones are ignored, so it must look up the
  // current state when clicked.
  if (!std::exchange(isSetup, true)) BindClick(btnClaim, this, std::move(onClaimGift));
  Reward->Init(gift._data);
  if (objActive) objActive->setActive(isActive && !isClaim);
  // objActive also shows on a lane that is still locked, while this one needs the lane unlocked as
  // well.
  if (objCanClaim) objCanClaim->setActive(isActive && !isClaim && isUnlock);
  if (objClaimed) objClaimed->setActive(isClaim);
  if (objLock) objLock->setActive(!isUnlock);
}

void BattlePassVisualNormal::Init(const std::vector<DB_GiftBattlePass>& gifts, int progress,
                                  const std::function<void(GiftBattlePassContainer&, std::int16_t)>& onSetupGift) {
  MasterHelper::InitListObj(gifts.size(), visualGiftPf, listGift, holdGift, [&](auto& tier, std::size_t i) {
    tier.object().show();
    onSetupGift(tier, static_cast<std::int16_t>(i));
  });
  MasterHelper::InitListObj(gifts.size(), levelPf, listLevel, holdProgress, [&](auto& marker, std::size_t i) {
    // Each marker fills from the previous requirement to its own. With requirements of 100 and 250
    // and a progress of 175, the second gets the share of 75 in 150.
    const int from = i == 0 ? 0 : gifts[i - 1].require, to = gifts[i].require;
    marker.object().show();
    UIExtention::SetValue(marker.txt, to);
    marker.imgFill->setFill(ShareOf(progress - from, to - from));
    // Reaching the requirement exactly counts as reached.
    marker.objDeactive->setActive(progress < to);
  });
}

void BattlePassVisualNormal::ScrollToTier(const std::function<bool(std::int16_t)>& isDone) {
  ScrollPastDone(listGift, [&](std::size_t i) { return isDone(static_cast<std::int16_t>(i)); });
}
