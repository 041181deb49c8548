#pragma once

#include "shop/passes/BattlePassManager.h"

namespace engine {
class Button;
class Image;
class Label;
}
class ListResUi;

// The gifts of one lane of one tier.
class GiftBattlePassNormal : public engine::Component {
  DESCRIBED(GiftBattlePassNormal)

  engine::Ref<ListResUi> Reward;
  engine::Ref<engine::Button> btnClaim;
  engine::Ref<engine::Object> objActive, objCanClaim, objClaimed, objLock;  // optional

  void Init(const DB_GroupGift& gift, bool isActive, bool isClaim, bool isUnlock, std::function<void()> onClaimGift);

 private:
  bool isSetup = false;
};

// One tier of a pass.
class GiftBattlePassContainer : public engine::Component {
  DESCRIBED(GiftBattlePassContainer)

  engine::Ref<GiftBattlePassNormal> visualFree, visualPremium;
  engine::Ref<engine::Object> objDeactive;  // until it is reached
};

// What a tier requires, and how much of the way there has been made.
class LevelBattlePass : public engine::Component {
  DESCRIBED(LevelBattlePass)

  engine::Ref<engine::Label> txt;
  engine::Ref<engine::Image> imgFill;
  engine::Ref<engine::Object> objDeactive;
};

// The tiers of a pass side by side, with the way from one to the next.
class BattlePassVisualNormal : public engine::Component {
  DESCRIBED(BattlePassVisualNormal)

  engine::Ref<GiftBattlePassContainer> visualGiftPf;
  engine::Ref<LevelBattlePass> levelPf;
  engine::Ref<engine::Object> holdGift, holdProgress;

  void Init(const std::vector<DB_GiftBattlePass>& gifts, int progress,
            const std::function<void(GiftBattlePassContainer&, std::int16_t)>& onSetupGift);
  // Brings the first tier into sight that is not done.
  void ScrollToTier(const std::function<bool(std::int16_t)>& isDone);

 private:
  std::vector<engine::Ref<GiftBattlePassContainer>> listGift;
  std::vector<engine::Ref<LevelBattlePass>> listLevel;
};
