#pragma once

#include "screens/packs/BasePack.h"
#include "shop/passes/BattlePassManager.h"

class BattlePassVisualNormal;
class GiftBattlePassContainer;

// The page of the pass that goes with the chapters. Its pack opens the premium lane.
class PackBattlePassGemChapter : public BasePack {
  DESCRIBED(PackBattlePassGemChapter)

  engine::Ref<BattlePassVisualNormal> visualBattlePass;
  engine::Ref<engine::Label> txtCurPass;

  void Show(std::function<void()> onHideDone = {}) override;
  void Hide(bool = false) override { object().hide(); }

 protected:
  virtual PackType Pass() const { return PackType::BattlePass1Pack; }
  virtual void InitCurPass(int progress);

  void InitContent() override;
  void OnBuySuccess(const PackOrder&) override { RefreshUI(); }

 private:
  void initBattlePass();
  void initVisualIAP();
  void onSetupGift(GiftBattlePassContainer& cell, std::int16_t tier);
  void onClaimGift(std::int16_t tier, BattlePassManager::Lane lane);
};

// The page of the pass that goes with the days played.
class PackBattlePassGemDaily : public PackBattlePassGemChapter {
  DESCRIBED(PackBattlePassGemDaily)

 protected:
  PackType Pass() const override { return PackType::BattlePass2Pack; }
  void InitCurPass(int progress) override;
};
