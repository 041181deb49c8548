#include "screens/gacha/UiGacha.h"

#include "data/DatabaseCharacterSO.h"
#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "gacha/pulls/GachaManager.h"
#include "screens/gacha/GachaButtons.h"
#include "screens/gacha/GachaCard.h"
#include "screens/gacha/GachaMainComponent.h"
#include "sdk/analytics/LogBuyPack.h"
#include "shop/packs/AbsIAPManager.h"

DESCRIBE(UiGacha, UIBase, buttons, buttonGroup, buttonSkip, gachaCard, gachaTankCard, holdCards, gachaCardPf,
         gachaTankCardPf, gridScale, idle)

namespace {

bool isTankCards(const DataResource& reward) {
  return reward.type.resType == RES_type::Evolution_Player;
}

}

void UiGacha::Setup() {
  UIBase::Setup();
  buttons->onPaid.add(this, [this](EPayment, int count) { DrawXCard(count); });
  BindClick(buttonSkip, this, &UiGacha::SummonCards);
}

void UiGacha::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  ClearSummonedCard();
  idle->show();
  ToggleButtonGroup(true);
  ParkButtons(*buttonGroup, BelowScreen);
  SlideButtons(*buttonGroup, {0, 0}, 1);
  RefreshUI();
}

void UiGacha::RefreshUI() {
  buttons->Refresh();
}

void UiGacha::Hide(bool hasShowOutAnim) {
  ClearSummonedCard();
  UIBase::Hide(hasShowOutAnim);
  HandOver();
  Gacha::Save();
  const auto packs = AbsIAPManager::Find();
  if (packs && HasRareTank()) packs->ShowPopupPromo(PackType::SupperSale1, LogBuyPack::GachaTank, false);
}

bool UiGacha::HasRareTank() const {
  const DatabaseCharacterSO& units = DataManager::Instance()->dbCharacter();
  return std::ranges::any_of(_rewards, [&](const DataResource& reward) {
    return isTankCards(reward) &&
           units.GetDatabaseCharacter({RES_type::Char_Player, reward.type.id}).rarity > ERarityUnit::Common;
  });
}

void UiGacha::DrawXCard(int count) {
  _rewards = GachaManager::Instance()->GetXGachaReward(EGacha::Tank, count);
  prize.Win(Gacha(EGacha::Tank).Tag(), _rewards);
  UIManager::Instance()->IsAction = true;
  ToggleButtonGroup(false);
  idle->hide();
  Reveal(0);
}

void UiGacha::Reveal(std::size_t index) {
  if (index == _rewards.size()) return SummonCards();
  ClearSummonedCard();
  IGachaCard& card = isTankCards(_rewards[index]) ? static_cast<IGachaCard&>(*gachaTankCard) : *gachaCard;
  card.RenderResource(_rewards[index]);
  card.ShowAnimated([this, index] { Reveal(index + 1); });
}

void UiGacha::SummonCards() {
  constexpr float Apart = 0.15f;  // seconds
  ClearSummonedCard();
  buttonSkip->object().hide();
  for (std::size_t i = 0; i < _rewards.size(); ++i) {
    const auto card =
        engine::instantiate<IGachaCard>(isTankCards(_rewards[i]) ? gachaTankCardPf : gachaCardPf, holdCards.get());
    card->object().setLocalScale({gridScale, gridScale});
    card->object().child(0)->setLocalScale({0, 0});  // it holds its place, unseen until its turn
    card->object().show();
    card->RenderResource(_rewards[i]);
    const auto turn = [this, card, isLast = i + 1 == _rewards.size()] {
      card->ShowOnEnd();
      AudioManager::Instance()->PlaySFX(EAudioClip::drawCardMiniGame);
      if (isLast) HandOver();
    };
    engine::Delay::call(*card, Apart * static_cast<float>(i), turn, engine::Clock::Real);
  }
}

void UiGacha::HandOver() {
  if (!prize.IsWaiting()) return;
  UIManager::Instance()->IsAction = false;
  ToggleButtonGroup(true);
  prize.HandOver().Show(ETypeReceiveGiftt::none);
  UIManager::Instance()->RefreshUI();
}

void UiGacha::ClearSummonedCard() {
  gachaCard->ClearCard();
  gachaTankCard->ClearCard();
  for (engine::Object* const card : holdCards->children()) card->destroy();
}

void UiGacha::ToggleButtonGroup(bool toggle) {
  buttonGroup->object().setActive(toggle);
  closeBtn->object().setActive(toggle);
  buttonSkip->object().setActive(!toggle);
}
