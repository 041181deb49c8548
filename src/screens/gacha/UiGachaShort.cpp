/*
 * Pays out a quick equipment draw and then plays it as a timed row of cards. Draw opens the popup,
 * sets the kind of gacha on the buttons and makes the first pull; later pulls come from the same
 * buttons through onPaid. Both ways meet in DrawXCard, which reads the kind from the buttons, so
 * it has to be set first.
 */
#include "screens/gacha/UiGachaShort.h"

#include "data/DataManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/Delay.h"
#include "engine/interface/Frame.h"
#include "engine/Random.h"
#include "framework/MasterHelper.h"
#include "framework/ui/DataUIBase.h"
#include "framework/ui/UIManager.h"
#include "gacha/pulls/GachaManager.h"
#include "screens/gacha/GachaButtons.h"
#include "screens/gacha/GachaCard.h"
#include "screens/gacha/GachaMainComponent.h"

DESCRIBE(UiGachaShort, UIBase, buttons, btnGroup, gachaCardShort, gachaCardShortHolder, pot)

void UiGachaShort::Draw(EGacha gacha, int count, std::function<void()> onHideDone) {
  const auto popup = UIManager::Instance()->ShowUI<UiGachaShort>(UIName::GachaShort, std::move(onHideDone));
  popup->SetGachaItemBlue(gacha == EGacha::ItemBlue);
  popup->DrawXCard(count);
}

void UiGachaShort::Setup() {
  UIBase::Setup();
  buttons->onPaid.add(this, [this](EPayment, int count) { DrawXCard(count); });
}

void UiGachaShort::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  RefreshUI();
}

void UiGachaShort::RefreshUI() {
  buttons->ValidateTicket();
  const auto screens = UIManager::Instance();
  // The top bar is shared by the screens, so it is changed only while this popup is the last
  // active one.
  if (screens->GetLastUiActive().get() != this) return;
  screens->ShowTop(buttons->gacha == EGacha::ItemBlue ? DataUIBase::TankAndBluePulls : DataUIBase::ItemPulls);
}

void UiGachaShort::Hide(bool hasShowOutAnim) {
  // Cards and buttons still due from DrawXCard are called off, so none of them turns up after the
  // popup is hidden.
  engine::Delay::cancelAll(*this);
  UIBase::Hide(hasShowOutAnim);
  Gacha::Save();
}

void UiGachaShort::SetGachaItemBlue(bool isSet) {
  buttons->gacha = isSet ? EGacha::ItemBlue : EGacha::Item;
  RefreshUI();
}

void UiGachaShort::ToggleButtonGroup(bool toggle) {
  btnGroup->setActive(toggle);
  if (toggle) RaiseButtons(*buttons->object().get<engine::Frame>());
}

void UiGachaShort::DrawXCard(int count) {
  constexpr float Apart = 0.1f, BeforeButtons = 0.5f;  // seconds
  constexpr float Alone = 2;                           // how large a single item is shown
  const std::vector<DataResource> rewards =
      GachaManager::Instance()->GetXGachaReward(engine::Random::shared(), buttons->gacha, count);
  // The items are handed over before the first card turns, so closing the popup halfway through
  // the show costs the player nothing.
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::none, Gacha(buttons->gacha).Tag(), rewards);

  const auto after = [this](float seconds, std::function<void()> call) {
    engine::Delay::call(*this, seconds, std::move(call), engine::Clock::Real);
  };
  // A new pull may start while timers of the previous one are still pending; left running, they
  // could turn cards or bring back the buttons too early.
  engine::Delay::cancelAll(*this);
  ToggleButtonGroup(false);
  const bool isAlone = rewards.size() == 1;
  const float scale = isAlone ? Alone : 1;
  pot->play(isAlone ? "Throw" : "Leave");
  gachaCardShortHolder->setLocalScale({scale, scale});
  MasterHelper::InitListObj(rewards.size(), gachaCardShort, gachaCardShortList, gachaCardShortHolder,
                            [&](GachaCardShort& card, std::size_t i) {
                              card.object().show();
                              card.Clear();
                              card.Init(rewards[i]);
                              after(Apart * static_cast<float>(i), [&card] { card.Show(); });
                            });
  // The buttons return half a second after the last card is due: with 10 pulls that card turns at
  // 0.9 s and the buttons come at 1.4 s, with one pull at 0.5 s.
  after(Apart * static_cast<float>(count - 1) + BeforeButtons, [this] { ToggleButtonGroup(true); });
}
