/*
 * Runs an offer with a time limit and three answers, each a callback set by SetCb. Show starts
 * CountTime, which ends in OnClickNo if nobody answers. An answer runs its callback through choose
 * and then calls Hide, which empties all three callbacks and stops the count. So SetCb is needed
 * again after each Hide.
 */
#include "battle/hud/UiSecondChange.h"

#include "battle/levels/LevelManager.h"
#include "data/GameManager.h"
#include "data/RewardedAd.h"
#include "data/Wallet.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(UiSecondChange, UIBase, btnAds, btnGem, btnNo, txtPrice, txtTime, timeRing, tank, steam, priceGem, maxCount,
         OnClickAds, OnClickGem, OnClickNo)

namespace {

// A level that ends closes this offer, which empties the fields. So what is called is taken out of its field first.
void choose(std::function<void()>& choice) {
  // An empty field is skipped, so an answer that comes twice runs its callback once.
  if (const auto chosen = std::exchange(choice, {})) chosen();
}

}

void UiSecondChange::SetCb(std::function<void()> onAds, std::function<void()> onGem, std::function<void()> onNo) {
  OnChooseAds = std::move(onAds);
  OnChooseGem = std::move(onGem);
  OnChooseNo = std::move(onNo);
}

void UiSecondChange::Setup() {
  UIBase::Setup();
  btnAds->clicked.add(this, &UiSecondChange::OnClickAds);
  btnGem->clicked.add(this, &UiSecondChange::OnClickGem);
  btnNo->clicked.add(this, &UiSecondChange::OnClickNo);
}

void UiSecondChange::Show(std::function<void()> onHideDone) {
  constexpr float BeforeNo = 2.5f, Growing = 0.5f;  // seconds
  UIBase::Show(std::move(onHideDone));
  txtPrice->setText(std::to_string(priceGem));
  const DataUnitRef lost = LevelManager::Instance()->PlayersTank();
  tank->ShowTank(lost->type, lost->skin);
  engine::Object& no = btnNo->object();
  engine::tween::stop(no);
  // The button to decline starts without size and begins to grow after 2.5 seconds, so it is full
  // at 3.
  no.setLocalScale({});
  engine::tween::scale(no, 1, Growing).ease(engine::Easing::OutBack).delay(BeforeNo);
  // Checked once, as the offer opens; gems gained later don't bring the button back.
  btnGem->object().setActive(Wallet::CanPay(Wallet::Gems(priceGem)));
  counting = start(CountTime());
}

engine::Routine UiSecondChange::CountTime() {
  int count = maxCount;
  ShowTime(count);
  co_await engine::Seconds(1.3f);
  // With a maxCount of 10, the 10 stands for 1.3 seconds, then 9 down to 0 for a second each. The
  // refusal thus comes after 11.3 seconds, and the 0 is still seen.
  for (; count >= 1; co_await engine::Seconds(1)) ShowTime(--count);
  OnClickNo();
}

void UiSecondChange::ShowTime(int seconds) {
  constexpr float Steam = 9;  // puffs a second
  txtTime->setText(std::to_string(seconds));
  // Ends the last punch at its resting size, so that the punches don't add up.
  engine::tween::complete(txtTime->object());
  engine::tween::punchScale(txtTime->object(), {0.15f, 0.15f}, 0.2f, {.vibrato = 5, .elasticity = 0});
  // With 5 of 10 seconds left this gives 4.5 puffs a second, and none at 0.
  steam->overTime = Steam * static_cast<float>(seconds) / static_cast<float>(maxCount);
  // Takes as long as a step of the count, so the ring shrinks without a halt.
  engine::tween::fill(*timeRing, static_cast<float>(seconds) / static_cast<float>(maxCount), 1)
      .ease(engine::Easing::Linear);
}

void UiSecondChange::StopCount() {
  counting.stop();
  engine::tween::stop(*timeRing);
}

void UiSecondChange::OnClickAds() {
  GameManager::LogEvent(LogEvent::Click2Change("ads"));
  const bool isShown = RewardedAd::Watch(this, LogServer::AdsSecondChange, [this] {
    // The offer may have been hidden by the time the reward comes, and then there is nothing left
    // to grant.
    if (!OnChooseAds) return;
    GameManager::LogEvent(LogEvent::AdsRewardOk("2change"));
    choose(OnChooseAds);
    Hide();
  });
  // If no ad is shown, the clock runs on.
  if (isShown) StopCount();
}

void UiSecondChange::OnClickGem() {
  // Checked before paying, so that no gems are spent on an offer that is already answered.
  if (!OnChooseGem) return;
  Wallet::Pay(Wallet::Gems(priceGem), LogServer::SecondChangeGem, [this] {
    choose(OnChooseGem);
    Hide();
    GameManager::LogEvent(LogEvent::Click2Change("gem"));
  });
}

// CountTime ends here too, so a timeout is logged like a click.
void UiSecondChange::OnClickNo() {
  choose(OnChooseNo);
  Hide();
  GameManager::LogEvent(LogEvent::Click2Change("not"));
}

void UiSecondChange::Hide(bool hasShowOutAnim) {
  UIBase::Hide(hasShowOutAnim);
  SetCb({}, {}, {});
  // Otherwise CountTime would run on and log a refusal after the offer has closed.
  StopCount();
}
