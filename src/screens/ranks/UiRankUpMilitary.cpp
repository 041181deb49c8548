/*
 * Shows the step from one military rank to the next: icon and name of both, and the buff that the
 * new one brings.
 */
#include "screens/ranks/UiRankUpMilitary.h"

#include "data/ranks/MilitaryManager.h"
#include "engine/Delay.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/UIExtention.h"
#include "screens/ranks/MilitaryObj.h"

DESCRIBE(UiRankUpMilitary, UIBase, currentRankTxt, nextRankTxt, currentRankImg, nextRankImg, buffdmgTxt)

void UiRankUpMilitary::Show(std::function<void()> onHideDone) {
  constexpr float ToBeSeen = 2;  // seconds
  UIBase::Show(std::move(onHideDone));
  closeBtn->setUsable(false);
  // Runs on the real clock, so a stopped or slowed game doesn't hold back the close button.
  engine::Delay::call(*this, ToBeSeen, [this] { closeBtn->setUsable(true); }, engine::Clock::Real);

  const auto ranks = MilitaryManager::Instance();
  const DB_Military& now = ranks->GetCurRankDb();
  // The manager already has the new rank, so the old one is the enum value just below it. This
  // needs a current rank above the first.
  const DB_Military& before = ranks->GetDbMilitary(static_cast<EMilitaryRank>(static_cast<int>(now.type) - 1));
  UIExtention::SetSprite(currentRankImg, before.iconRank);
  UIExtention::SetText(currentRankTxt, before.name);
  UIExtention::SetSprite(nextRankImg, now.iconRank);
  UIExtention::SetText(nextRankTxt, now.name);

  MilitaryObj::ShowBuff(buffdmgTxt, now);
}
