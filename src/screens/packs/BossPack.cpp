/*
 * Adds a list of bosses to a pack, with a gift to claim for each one beaten. InitContent runs on
 * every refresh and draws each row from three facts: bought, beaten and claimed. A claim is
 * recorded, granted and then drawn anew by a refresh, and a purchase refreshes the popup too,
 * where the base class might close it.
 */
#include "screens/packs/BossPack.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/ScrollTo.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/packs/GroupPack.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(BossPackObj, engine::Component, txtBossName, txtDes, gift, btnClaim, noti, objDone, objDeactive)
DESCRIBE(BossPack, BasePack, packPf, holdAll, firstGift)

void BossPackObj::Init(const DB_BossPackGift& d, bool hasBuy, bool isActive, bool canClaim) {
  UIExtention::SetValue(txtBossName, LocalizedName(d.name));
  UIExtention::SetText(txtDes, "pack_defeat_boss_x", d.levelRequire);
  gift->Init(d.gifts);
  // A beaten boss shows its button even before the purchase, but unusable and without the mark.
  // After the purchase both come alive, and after the claim objDone replaces them. A boss not yet
  // beaten shows objDeactive.
  btnClaim->object().setActive(isActive && canClaim);
  btnClaim->setUsable(hasBuy);
  noti->setActive(isActive && canClaim && hasBuy);
  objDone->setActive(isActive && !canClaim && hasBuy);
  objDeactive->setActive(!isActive);
}

void BossPack::InitContent() {
  const DB_BossPack* const dbBossPack = iapManager->GetBossPack(type);
  if (!dbBossPack) return Hide();
  // Initialized has just switched the options on by their number, so this has to come after it.
  for (const auto& option : packs) option->object().setActive(!HasBuy());
  firstGift->setActive(!HasBuy());

  const bool isFirstTime = listPack.empty();
  MasterHelper::InitListObj(dbBossPack->data.size(), packPf, listPack, holdAll, [&](BossPackObj& row, std::size_t i) {
    const DB_BossPackGift& boss = dbBossPack->data[i];
    row.object().show();
    row.Init(boss, HasBuy(), boss.IsCleared(), !iapManager->IsClaimPackBoss(type, boss.id));
    // Bound on the first fill only, or one click would claim several times. The captured boss is
    // that of the first fill, so the pack's list has to stay in place.
    if (isFirstTime) BindClick(row.btnClaim, this, [this, &boss] { OnClickClaim(boss); });
  });
  const auto isDone = [&](std::size_t i) { return iapManager->IsClaimPackBoss(type, dbBossPack->data[i].id); };
  // Only on the first fill, so that a claim does not move the list under the player's finger.
  if (isFirstTime) ScrollPastDone(listPack, isDone);
}

void BossPack::OnClickClaim(const DB_BossPackGift& boss) {
  if (!iapManager->CanClaimPackBoss(type, boss)) return;
  // Marked as claimed before the gifts are given, so that the refreshes below already find it
  // done.
  iapManager->SetClaimPackBoss(type, boss.id, true);
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::fixed_ui, LogServer::BossPack, boss.gifts);
  RefreshUI();
  UIManager::Instance()->RefreshUI();
}
