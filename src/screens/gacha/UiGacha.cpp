/*
 * Hands each request of the tank draw screen on to its draw component, and saves the gacha state
 * once the base class has hidden the screen.
 */
#include "screens/gacha/UiGacha.h"

#include "screens/gacha/GachaButtons.h"
#include "screens/gacha/GachaTankComponent.h"

DESCRIBE(UiGacha, UIBase, gachaTankComponent)

void UiGacha::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  gachaTankComponent->Show();
}

void UiGacha::RefreshUI() {
  gachaTankComponent->buttons->ValidateTicket();
}

void UiGacha::Hide(bool hasShowOutAnim) {
  UIBase::Hide(hasShowOutAnim);
  Gacha::Save();
}

void UiGacha::DrawXCard(int count) {
  gachaTankComponent->InitDrawXCard(count);
}
