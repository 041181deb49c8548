/*
 * Fills the shop's card of one kind of chest, moves it while it can be seen, and leads to its
 * preview. TabChest refreshes its cards together, and each card passes its chest type on to
 * ChestButtons, which picks the way to open it. The animations run from onEnabled to onDisabled,
 * apart from the data that Init puts in.
 */
#include "screens/chests/ChestItemShop.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "screens/chests/ChestButtons.h"
#include "screens/chests/UiChestPreview.h"
#include "shop/chests/ShopChest.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(ChestItemShop, engine::Component, chestType, chestName, chestIcon, chestBackground, buttons,
         previewChestButton, noti, scaleCurve, scaleAnimationVector)
DESCRIBE(TabChest, engine::Component, chestItem, notification)

void ChestItemShop::onCreated() {
  BindClick(previewChestButton, this, &ChestItemShop::OnClickPreviewChest);
}

void ChestItemShop::Init() {
  const ShopChest chest(chestType);
  UIExtention::SetText(chestName, chest.chestInfor.chestName);
  UIExtention::SetSprite(chestIcon, DataManager::Instance()->GetSprite(chestType));
  UIExtention::SetSprite(chestBackground, chest.chestInfor.background);
  noti->setActive(chest.Held() > 0);
  buttons->Init(chestType);
}

// The cards land, and their chests hop, one after the other.
void ChestItemShop::onEnabled() {
  constexpr float Hop = 5, Landing = 0.25f;  // seconds
  // The place among the siblings spreads the cards in time: the third, at index 2, lands after 0.2
  // seconds and first hops after 0.9.
  const auto place = static_cast<float>(object().siblingIndex());
  // Both scales are set before their tweens start, so a card that was hidden in the middle of a
  // hop or a landing begins afresh.
  chestIcon->object().setLocalScale({1, 1});
  hopping = engine::tween::scale(chestIcon->object(), scaleAnimationVector, Hop);
  hopping.ease(scaleCurve).delay(0.5f + 0.2f * place).forever();
  object().setLocalScale({1, 1.2f});
  landing = engine::tween::scale(object(), 1, Landing).ease(engine::Easing::InSine).delay(0.1f * place);
}

void ChestItemShop::onDisabled() {
  // The hop repeats forever, so it has to be stopped by hand when the card goes.
  hopping.stop();
  landing.stop();
}

void ChestItemShop::OnClickPreviewChest() {
  const auto screens = UIManager::Instance();
  // A chest may have been opened from the preview, so the screens below are refreshed when it
  // closes.
  screens->ShowUI<UiChestPreview>(UIName::ChestPreview, [screens] { screens->RefreshUI(); })->Init(chestType);
}

// Without the chest the hand would point at nothing and lock the screen, so the step is passed over.
void ChestItemShop::SetupTut3() {
  constexpr float HandAfter = 0.5f;  // seconds
  const auto screens = UIManager::Instance();
  if (ShopChest(chestType).Held() < 1) {
    TutorialManager::Instance()->EndTut(ETutorialStep::FirstTankDraw);
    return screens->HideUiActive(UIName::Tutorial);
  }
  // With at least one chest held this is the button that ChestButtons shows, provided that Init
  // has run since the chest was given.
  auto& button = *buttons->openChestFreeButton->object().get<engine::Frame>();
  screens->ShowUI<UiTutorial>(UIName::Tutorial)->SetupTouch(button, -1, HandAfter);
}

void TabChest::ReInit() {
  for (const auto& card : chestItem) card->Init();
  notification->setActive(HasNoti());
}

bool TabChest::HasNoti() {
  return ShopChest::HasAny();
}
