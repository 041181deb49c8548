/*
 * Draws a row of rewards with its claim button, bound once on creation; what a claim does is left
 * to the derived class.
 */
#include "screens/quests/ClaimRow.h"

#include "engine/interface/Button.h"
#include "engine/Object.h"
#include "framework/ui/BindClick.h"
#include "widgets/ButtonSprite.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(ClaimRow, engine::Component, gifts, btnClaim, spClaim, objDone, noti)

void ClaimRow::onCreated() {
  BindClick(btnClaim, this, &ClaimRow::OnClickClaim);
}

void ClaimRow::ShowRow(const std::vector<DataResource>& rewards, bool canClaim, bool isDone) {
  object().show();
  gifts->Init(rewards);
  SetButtonSprite(btnClaim, spClaim, canClaim);
  btnClaim->setUsable(canClaim);
  // A finished row loses its button, while one that is not yet claimable keeps it, unusable.
  btnClaim->object().setActive(!isDone);
  noti->setActive(canClaim);
  objDone->setActive(isDone);
}
