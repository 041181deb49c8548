/*
 * Fills the page of a battle pass from BattlePassManager: the tiers with their gifts, the progress
 * and the pack that opens the premium lane. Show activates the pack and then scrolls the list; a
 * tap on a gift goes to onClaimGift, which redraws this page and then has UIManager refresh. The
 * daily page shares all of this and overrides only its pack and its progress text.
 */
#include "screens/passes/PackBattlePassGem.h"

#include "engine/At.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/packs/GroupPack.h"
#include "screens/passes/BattlePassVisual.h"
#include "sdk/analytics/LogBuyPack.h"

DESCRIBE(PackBattlePassGemChapter, BasePack, visualBattlePass, txtCurPass)
DESCRIBE(PackBattlePassGemDaily, PackBattlePassGemChapter)

using Lane = BattlePassManager::Lane;

void PackBattlePassGemChapter::Show(std::function<void()>) {
  BasePack::Show();
  // Without iapManager no pack is activated and the list isn't scrolled either.
  if (!iapManager) return;
  iapManager->ActivePack(Pass());
  Initialized(Pass(), engine::format("{0}_{1}", LogBuyPack::BattlePass, Pass() == PackType::BattlePass1Pack ? 1 : 2));
  const auto dataBattlePass = BattlePassManager::Instance()->GetDataPackBattlePass(type);
  // The test is true for a tier with nothing left to take. Without the purchase the free gift
  // alone decides; with it, both gifts must be claimed.
  visualBattlePass->ScrollToTier([&](std::int16_t tier) {
    return dataBattlePass->IsFreeClaim(tier) && (dataBattlePass->IsPremiumClaim(tier) || !HasBuy());
  });
}

void PackBattlePassGemChapter::InitContent() {
  InitCurPass(BattlePassManager::GetProgress(type));
  initBattlePass();
  initVisualIAP();
}

void PackBattlePassGemChapter::initBattlePass() {
  const auto dbBattlePass = BattlePassManager::Instance()->GetDBBattlePass(type);
  visualBattlePass->Init(dbBattlePass->_data, BattlePassManager::GetProgress(type),
                         [this](GiftBattlePassContainer& cell, std::int16_t tier) { onSetupGift(cell, tier); });
}

// The price goes once the premium lane is open.
void PackBattlePassGemChapter::initVisualIAP() {
  packs.at(0)->object().setActive(!HasBuy());
}

void PackBattlePassGemChapter::InitCurPass(int progress) {
  // Progress counts from 0 here, so progress 4 reads as chapter 5; the daily page shows its number
  // unchanged.
  UIExtention::SetText(txtCurPass, "chapter_x", progress + 1);
}

void PackBattlePassGemDaily::InitCurPass(int progress) {
  UIExtention::SetText(txtCurPass, "pass_day_x", progress);
}

void PackBattlePassGemChapter::onSetupGift(GiftBattlePassContainer& cell, std::int16_t tier) {
  const auto passes = BattlePassManager::Instance();
  const DB_GiftBattlePass& gifts = engine::at(passes->GetDBBattlePass(type)->_data, tier);
  const DataPackBattlePass& dataBattlePass = *passes->GetDataPackBattlePass(type);
  // Meeting the requirement exactly is enough: progress 10 reaches a tier that requires 10.
  const bool isReached = BattlePassManager::GetProgress(type) >= gifts.require;
  cell.objDeactive->setActive(!isReached);
  cell.visualFree->Init(gifts.freeGifts, isReached, dataBattlePass.IsFreeClaim(tier), true,
                        [this, tier] { onClaimGift(tier, Lane::Free); });
  cell.visualPremium->Init(gifts.premiumGifts, isReached, dataBattlePass.IsPremiumClaim(tier), HasBuy(),
                           [this, tier] { onClaimGift(tier, Lane::Premium); });
}

void PackBattlePassGemChapter::onClaimGift(std::int16_t tier, Lane lane) {
  // A claim that is turned down changes nothing, so nothing is redrawn.
  if (!BattlePassManager::Instance()->Claim(type, tier, lane)) return;
  RefreshUI();
  UIManager::Instance()->RefreshUI();
}
