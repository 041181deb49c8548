/*
 * Offers the way to get a tank that the player does not own yet. Init stores the tank, shows the
 * button for the way that TankSteps::WayTo names and fills in its price or hint. Gems, cards and
 * watched ads all end in Grant, which hands the tank over; the merge button opens the merge screen
 * instead.
 */
#include "screens/garage/HoldUnlockUnit.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/RewardedAd.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/PowerToast.h"
#include "data/Wallet.h"
#include "engine/Content.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/garage/TabUnit.h"
#include "screens/garage/UiMergeTank.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/BtnFillValue.h"
#include "widgets/resources/ShowPrice.h"
#include "widgets/Shop.h"

DESCRIBE(HoldUnlockUnit, engine::Component, btnUnlock, imgPriceUnlock, txtPriceUnlock, btnUnlockByEvolution,
         btnUnlockAds, txtCountAdsUnlock, btnAwakening, objUnlockElsewhere, txtUnlockElsewhere, dots, FxUnlock)

namespace {

int held(const DataTypeResource& type) {
  return DataManager::Instance()->GetRes(type);
}

}

void HoldUnlockUnit::onCreated() {
  BindClick(btnUnlock, this, &HoldUnlockUnit::OnClickUnlock);
  BindClick(btnUnlockByEvolution->btn, this, &HoldUnlockUnit::OnClickUnlockByEvolution);
  BindClick(btnUnlockAds, this, &HoldUnlockUnit::OnClickUnlockAds);
  BindClick(btnAwakening, this, &HoldUnlockUnit::OnClickAwakening);
}

void HoldUnlockUnit::Init(const ShownUnit& shown, bool hasDot) {
  character = shown.character;
  // Has to be set although the tank is not owned yet, since the price and the type are read from
  // it here and in the click handlers.
  unit = shown.unit;
  setStateBtnUnlock(TankSteps::WayTo(*character));
  for (const auto& dot : dots) dot->setActive(hasDot);
  // The hint is written for every tank, but its holder is switched on only when the way is
  // Elsewhere.
  txtUnlockElsewhere->setText(Elsewhere());
  ShowPrice();
}

// Every widget is tested against the same way, so the one used for the previous tank disappears
// and at most one is left.
void HoldUnlockUnit::setStateBtnUnlock(TankSteps::Unlock way) {
  using enum TankSteps::Unlock;
  btnUnlockAds->object().setActive(way == Ads);
  btnUnlock->object().setActive(way == Gems);
  btnAwakening->object().setActive(way == Merge);
  btnUnlockByEvolution->object().setActive(way == Cards);
  objUnlockElsewhere->setActive(way == TankSteps::Unlock::Elsewhere);
}

std::string HoldUnlockUnit::Elsewhere() const {
  // A required campaign level goes before the unlock type: a tank with level 20 here names that
  // level even if its type is Event.
  if (character->passLevelCamnpain >= 1) return Localized("pass_level_x", character->passLevelCamnpain);
  switch (character->typeUnlock) {
    case EUnlockUnit::DailyGift:
      return Localized("unlock_in_dailygift");
    case EUnlockUnit::FirstInapp:
      return Localized("unlock_in_iap");
    case EUnlockUnit::Event:
      return Localized("unlock_in_event");
    case EUnlockUnit::PVP:
      return Localized("unlock_in_pvp");
    default:
      // Any other type gives an empty hint.
      break;
  }
  return "";
}

// The currency of the price decides which widget is filled. A price in anything but these three
// leaves all of them as they were.
void HoldUnlockUnit::ShowPrice() {
  const DataResource price = ConfigStats::GetPriceUnlock(*unit);
  if (price.type.resType == RES_type::Gem) {
    UIExtention::SetSprite(imgPriceUnlock, DataManager::Instance()->GetSprite(price));
    ::ShowPrice(txtPriceUnlock, price);
  } else if (price.type.resType == RES_type::Evolution_Player) {
    btnUnlockByEvolution->Init(price.type, held(price.type), price.amount);
  } else if (price.type.resType == RES_type::AdsUnlockUnit) {
    // Counts the ads already seen against those needed, such as 2/5.
    txtCountAdsUnlock->setText(engine::format("{0}/{1}", held(price.type), price.amount));
  }
}

// ---- What can be done

void HoldUnlockUnit::OnClickUnlock() {
  // The effect and the grant wait in the payment's callback, so the tank is not handed over by the
  // click itself.
  Wallet::Pay(ConfigStats::GetPriceUnlock(*unit), LogServer::UnlockUnit, [this] {
    FxUnlock->restart();
    Grant();
  });
}

// A player who lacks cards is led to the chests of the shop.
void HoldUnlockUnit::OnClickUnlockByEvolution() {
  GameManager::LogEvent(LogEvent::ClickBtnInUiUpgrade(engine::format("unlock_{0}", unit->type.id)));
  const DataResource price = ConfigStats::GetPriceUnlock(*unit);
  // Asked before paying, so that a lack of cards leads to the shop and Wallet::Pay is not reached.
  if (!Wallet::CanPay(price)) return Shop::Visit(Shop::Chests);
  Wallet::Pay(price, LogServer::UnlockUnit, [this] { Grant(); });
}

void HoldUnlockUnit::OnClickUnlockAds() {
  RewardedAd::Watch(this, LogServer::AdsUnlockUnit, [this] { OnAdsReward(); });
}

// The ads that were seen stay counted.
void HoldUnlockUnit::OnAdsReward() {
  GameManager::LogEvent(LogEvent::AdsRewardOk(engine::format("unlock_tank_{0}", unit->type.id)));
  const DataResource price = ConfigStats::GetPriceUnlock(*unit);
  // The ad is counted before the price is checked, so the last one needed unlocks the tank at
  // once: with 2 of 3 seen, this makes 3 and Grant follows. With fewer, only the count goes up.
  DataManager::Instance()->AddRes(price.type, 1, LogServer::AdsUnlockUnit);
  if (Wallet::CanPay(price)) Grant();
}

void HoldUnlockUnit::OnClickAwakening() {
  GameManager::LogEvent(LogEvent::ClickBtnInUiUpgrade(engine::format("awakening_{0}", unit->type.id)));
  // Passes this tank's own type, as it is the one to be gained by the merge. HoldGrowUnit opens
  // the same screen from the other side, with a target looked up for the tank that is owned.
  UIManager::Instance()->ShowUI<UiMergeTank>(UIName::MergeTank)->Init(unit->type);
}

// Takes no payment itself, so callers settle the price or check the ad count first.
void HoldUnlockUnit::Grant() {
  const auto hub = DataManager::Instance();
  AudioManager::Instance()->PlaySFX2(EAudioClip::unlockTank);
  DataResource tank{.type = unit->type, .amount = 1};
  // Level and stars both come from baseLevel, so a tank that starts at a higher level also arrives
  // with the stars that belong to it.
  tank.level = static_cast<std::int16_t>(character->baseLevel);
  tank.star = static_cast<std::uint8_t>(ConfigStats::ConvertLvToEvolution(character->baseLevel));
  WithPowerToast([&] { hub->ReceiveRes(ETypeReceiveGiftt::fixed_ui, LogServer::UnlockUnit, {tank}); });
}
