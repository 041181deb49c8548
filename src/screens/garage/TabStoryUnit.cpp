/*
 * Shows a tank's story and hands out the gift for it. Waits decides whether the claim button is
 * there, both when the page opens and again at the press. Claiming marks the tank's gift first,
 * then gives the reward and refreshes the screens.
 */
#include "screens/garage/TabStoryUnit.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ResUi.h"

DESCRIBE(TabStoryUnit, TabUnit, txtTitleStory, txtDesStory, giftStory, btnClaimStory, objClaimed)

void TabStoryUnit::onCreated() {
  BindClick(btnClaimStory, this, &TabStoryUnit::OnClaimGiftStory, LogEvent::ClickBtnInUiUpgrade("claim_story"));
}

void TabStoryUnit::Open(const ShownUnit& shown) {
  this->shown = shown;
  UIExtention::SetText(txtTitleStory, shown.character->keyTitle);
  UIExtention::SetText(txtDesStory, shown.character->keyDes);
  // The gift comes from the common character table, not from the tank, so each tank offers the
  // same one.
  giftStory->Init(DataManager::Instance()->dbCharacter().giftStoryPlayer);
  btnClaimStory->object().setActive(Waits(shown));
  // A tank that isn't owned gets no tick even when no gift waits, since nothing was taken.
  objClaimed->setActive(shown.isOwned && !Waits(shown));
}

void TabStoryUnit::OnClaimGiftStory() {
  // The button shows the state of the last Open, so the state is asked again before anything is
  // given.
  if (!Waits(shown)) return;
  const auto hub = DataManager::Instance();
  hub->ClaimStoryGift(shown.unit->type);
  hub->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::ClaimGiftStory, {hub->dbCharacter().giftStoryPlayer});
  UIManager::Instance()->RefreshUI();
}
