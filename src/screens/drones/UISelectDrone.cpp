/*
 * Lets the player look through the drones for one tank and fit, upgrade or unlock the chosen one.
 * A choice sets currentDB and goes through RefreshUI, which first hands over an earned drone, then
 * redraws the list, reads currentData afresh and fills the middle and the upgrade tab. currentData
 * is null for a drone the player doesn't have, and that decides between the upgrade panel and the
 * unlock panel. Init has to come before any use, since it sets both the tank and the first choice.
 */
#include "screens/drones/UISelectDrone.h"

#include "data/DataManager.h"
#include "data/packs/AbsIAPManager.h"
#include "data/ranks/VipManager.h"
#include "data/Receipt.h"
#include "data/RewardedAd.h"
#include "data/tanks/PowerToast.h"
#include "data/Wallet.h"
#include "engine/animation/Skeleton.h"
#include "engine/interface/Button.h"
#include "engine/interface/Hands.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Colored.h"
#include "framework/ui/DataUIBase.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/drones/DroneManager.h"
#include "screens/drones/DroneLook.h"
#include "screens/drones/DronePickUI.h"
#include "screens/drones/TextUpgradeUI.h"
#include "screens/drones/UIPopUpUpgradeDrone.h"
#include "sdk/analytics/LogBuyPack.h"
#include "sdk/analytics/LogServer.h"
#include "sdk/store/InappHelper.h"
#include "widgets/resources/CardResUI.h"
#include "widgets/shell/UiTutorial.h"
#include "widgets/stats/HoldStarUi.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(UISelectDrone, UIBase, dronePickPf, hold, skeGra, imLighting, imLightingATK, txNameDrone, holdStarUi, btSelect,
         txSelect, tickSelected, imIcon, txSkillName, txSkill, holdTxUp, gobUnlock, gobAllStarUpgrade, gobMaxUpgrade,
         holdCurStar, holdUpStar, holdMaxStar, txPercentUpgrade, gobMayFail, pfCardRes, holdCardRes, btUpgrade, gobLock,
         gobText, gobUnlockAds, gobMoveTo, gobIAP, txGotIt, txAds, btDirection, btUnlockAds, MoveToDirection)

namespace {

// The drones that come from another part of the game, by their ids.
enum Source : std::int16_t { OfCampaign = 0, OfVip = 2, OfPack = 3, OfSubscription = 4 };

DroneManager& drones() {
  return *DroneManager::Instance();
}

int adsWatched(const DB_Drone& drone) {
  const DataUnlockDroneRef progress = drones().ReturnDataUnlockDrone(drone.id);
  return progress ? progress->ads : 0;
}

bool hasSubscription() {
  const auto packs = AbsIAPManager::Find();
  const PackData* const pack = packs ? packs->GetPromoData(PackType::SubPack) : nullptr;
  const auto store = InappHelper::Instance();
  const auto isRunning = [&](const GroupPackData& option) { return store->_handleSub.hasSub(option.sku); };
  // One running option of the pack is enough. A missing pack or store reads as no subscription,
  // and the check stands before any_of because isRunning uses the store.
  return pack && store && std::ranges::any_of(pack->groupData, isRunning);
}

void offerPack(PackType pack) {
  if (const auto packs = AbsIAPManager::Find()) packs->ShowPopupPromo(pack, LogBuyPack::DronePack, false);
}

}

void UISelectDrone::Setup() {
  UIBase::Setup();
  BindClick(btSelect, this, &UISelectDrone::ClickSelectItem);
  BindClick(btUpgrade, this, &UISelectDrone::ClickUpgrade);
  BindClick(btDirection, this, &UISelectDrone::MoveToDirection);
  BindClick(btUnlockAds, this, &UISelectDrone::ClickAdsUnlock);
}

void UISelectDrone::OnClickClose() {
  UIBase::OnClickClose();
  UIManager::Instance()->RefreshUI();
}

void UISelectDrone::Init(std::int16_t idTank, std::int16_t idCurrentDrone) {
  tank = {RES_type::Char_Player, idTank};
  const std::vector<DataDroneRef>& carried = DataManager::Instance()->GetOwned(tank)->drones;
  // FittedDrone asks for whatever the tank carries, and the first of its drones is taken.
  if (idCurrentDrone == FittedDrone && !carried.empty()) idCurrentDrone = carried.front()->id;
  const DB_Drone* const wanted = drones().ReturnDBDrone(idCurrentDrone);
  // An id that the table doesn't know opens its first drone instead. The table must not be empty,
  // or at(0) throws.
  OnClickItem(wanted ? *wanted : drones().dbDrone->db_Drones.at(0));
}

void UISelectDrone::OnClickItem(const DB_Drone& drone) {
  currentDB = &drone;
  RefreshUI();
}

// The hand lets nothing else be pressed, so it would take another drone off for good or bad.
void UISelectDrone::SetUpTutSelectDrone() {
  // SetUpBtSelect leaves the button active just for a drone the player has, so this has to be
  // called after Init has drawn the screen.
  if (!btSelect->object().active() || !DataManager::Instance()->GetOwned(tank)->drones.empty()) return;
  UIManager::Instance()->ShowUI<UiTutorial>(UIName::Tutorial)->SetupTouch(*btSelect->object().get<engine::Frame>());
}

// ---- What is seen

void UISelectDrone::RefreshUI() {
  if (!currentDB) return;
  // This may grant the chosen drone, so it comes before currentData is read. The other way round,
  // a drone just received would still be drawn as locked.
  MoveTo();
  const std::vector<DB_Drone>& all = drones().dbDrone->db_Drones;
  MasterHelper::InitListObj(all.size(), dronePickPf, listDrone, hold, [&](DronePickUI& cell, std::size_t i) {
    cell.object().show();
    cell.Init(all[i]);
    // The choice is recognised by its address, so currentDB has to point into this very table. A
    // copy of the record would leave no cell marked.
    cell.SetStatusSelect(&all[i] == currentDB);
    // A cell that is used again already has its handler, so it is bound once.
    if (!cell.actionClick) cell.actionClick = std::bind_front(&UISelectDrone::OnClickItem, this);
  });
  currentData = drones().ReturnDataDrone(currentDB->id);
  SetUpMiddle();
  SetUpTabUpgrade();
}

void UISelectDrone::SetUpMiddle() {
  skeGra->ShowDrone(currentDB->id);
  txNameDrone->setText(DroneLook::Colored(*currentDB, LocalizedName(currentDB->name)));
  DroneLook::SetUpStar(*holdStarUi, Level());
  SetUpLighting(*imLighting);
  SetUpBtSelect();
}

void UISelectDrone::SetUpLighting(engine::Image& light) const {
  // The new colour takes the light's present alpha, so recolouring doesn't change how strongly it
  // shines.
  light.setColor(engine::Color::fromText(drones().ReturnColor(currentDB->id)).faded(light.alpha()));
}

void UISelectDrone::SetUpBtSelect() {
  btSelect->object().setActive(currentData != nullptr);
  if (!currentData) return;
  const bool isFitted = currentData->equip == tank;
  SetInteractBtSelect(!isFitted);
  // There are three cases: the drone is on this tank, on another one, from which it would be
  // switched, or on none.
  UIExtention::SetText(txSelect, isFitted ? "selected" : currentData->equip ? "switch" : "select");
}

// A tick takes the place of the button's picture. It can still be pressed, to take the drone off.
void UISelectDrone::SetInteractBtSelect(bool canSelect) {
  btSelect->object().get<engine::Image>()->switchOn(canSelect);
  tickSelected->setActive(!canSelect);
}

void UISelectDrone::SetUpTabUpgrade() {
  // The top level is one above MaxLevelDrone. If that is 4, a drone at level 4 can still go to 5,
  // and at 5 it is finished.
  const bool isBought = currentData != nullptr, isMaxLevel = Level() > drones().MaxLevelDrone();
  SetUpLighting(*imLightingATK);
  UIExtention::SetSprite(imIcon, currentDB->iconSkill);
  txSkillName->setText(DroneLook::Colored(*currentDB, LocalizedName(currentDB->nameSkill)));
  UIExtention::SetText(txSkill, currentDB->keySkill);
  // At the top both levels are the same, which makes every line show a single value. A drone the
  // player doesn't have counts as level 1 and is compared with level 2.
  holdTxUp->SetUpText(*currentDB, Level(), isMaxLevel ? Level() : Level() + 1);
  gobUnlock->setActive(isBought);
  gobLock->setActive(!isBought);
  isBought ? SetUpUpgrade(isMaxLevel) : SelectUnlock();
}

void UISelectDrone::SetUpUpgrade(bool isMaxLevel) {
  SetUpStarUpgrade(isMaxLevel);
  // There is no further level to ask a price or a chance for, so the rest is filled just below the
  // top.
  if (isMaxLevel) return;
  btUpgrade->setUsable(drones().CheckUpgradeDrone(currentDB->id));
  SetUpTextPercent();
  SpawnCardRes();
}

void UISelectDrone::SetUpStarUpgrade(bool isMaxLevel) {
  gobMaxUpgrade->setActive(isMaxLevel);
  gobAllStarUpgrade->setActive(!isMaxLevel);
  if (isMaxLevel) return DroneLook::SetUpStar(*holdMaxStar, Level());
  DroneLook::SetUpStar(*holdCurStar, Level());
  DroneLook::SetUpStar(*holdUpStar, Level() + 1);
}

void UISelectDrone::SetUpTextPercent() {
  const float percent = drones().ReturnPercent(currentDB->id);
  const std::string chance = engine::format("<color=#46FF00>{0}</color>%", percent);
  UIExtention::SetText(txPercentUpgrade, "suc_rate_x", chance);
  gobMayFail->setActive(percent < 100);
}

void UISelectDrone::SpawnCardRes() {
  const std::vector<DataResource> price = drones().GetPriceUpgrade(Level());
  MasterHelper::InitListObj(price.size(), pfCardRes, listCardRes, holdCardRes, [&](CardResUI& card, std::size_t i) {
    // A negative amount hides its card, while a price of zero is still shown.
    card.object().setActive(price[i].amount >= 0);
    const std::string amount = std::to_string(price[i].amount);
    // Each resource is judged by itself, so of two prices just the one that can't be paid turns
    // red.
    card.Init(price[i].type, Wallet::CanPay(price[i]) ? amount : Colored(LightRed, amount));
  });
}

void UISelectDrone::SelectUnlock() {
  gobText->setActive(currentDB->unlock == TypeUnlockDrone::Text);
  gobUnlockAds->setActive(currentDB->unlock == TypeUnlockDrone::WatchAds);
  gobMoveTo->setActive(currentDB->unlock == TypeUnlockDrone::Move);
  gobIAP->setActive(currentDB->unlock == TypeUnlockDrone::IAP);
  UIExtention::SetText(txGotIt, currentDB->keyDesGotIt);
  txAds->setText(engine::format("{0}/{1}", adsWatched(*currentDB), currentDB->ads));
}

// ---- Getting a drone

// A drone that is earned elsewhere is handed over when the player looks at it. The first one is there without a show,
// since its notice has just announced it.
void UISelectDrone::MoveTo() {
  const std::int16_t id = currentDB->id;
  // RefreshUI comes through here each time, so the check for the owner keeps a drone from being
  // granted twice.
  if (currentDB->unlock != TypeUnlockDrone::Move || drones().IsHasDroneOwner(id)) return;
  if (id == OfCampaign && DataManager::Instance()->DbCampain->Level > DroneManager::LevelOpenTut) UnlockDrone(false);
  // No line here hands over OfPack. Looking at that drone grants nothing, and MoveToDirection
  // leads to its offer.
  if (id == OfVip && VipManager::Instance()->dataVip->vip > 0) UnlockDrone(true);
  if (id == OfSubscription && hasSubscription()) UnlockDrone(true);
}

// Grants the chosen drone. With isSelect the receipt is shown and the drone is fitted to the tank
// as well; without it the figure just cheers and the tank keeps what it carries.
void UISelectDrone::UnlockDrone(bool isSelect) {
  // The id is copied because the receipt's callback may run after another drone has been chosen.
  const std::int16_t id = currentDB->id;
  // The grant comes before any show, so the drone belongs to the player even if the show is never
  // finished.
  const Receipt receipt =
      DataManager::Instance()->Grant(LogServer::UnlockDrone, {DataResource::Init(RES_type::Drone, id, 1)});
  const auto cheer = [this, id] {
    skeGra->ShowDrone(id);
    skeGra->ske->play(0, "Emotion", true);
  };
  if (!isSelect) return cheer();
  receipt.Show(ETypeReceiveGiftt::fixed_ui, engine::owned(this, [this, id, cheer] {
                 WithPowerToast([&] { drones().FitDrone(id, tank); });
                 cheer();
               }));
}

void UISelectDrone::ClickAdsUnlock() {
  if (!currentDB) return;
  // The drone is bound at the click, so the reward counts for the one the ad was started for, even
  // if currentDB changes meanwhile.
  RewardedAd::Watch(this, LogServer::AdsUnlockDrone, [this, &drone = *currentDB] { OnRewardSuccess(drone); });
}

void UISelectDrone::OnRewardSuccess(const DB_Drone& drone) {
  const auto watched = static_cast<std::int16_t>(adsWatched(drone) + 1);
  drones().ChangeDataUnlock(drone.id, {.id = drone.id, .ads = watched});
  // UnlockDrone works on currentDB, so the choice has to return to the rewarded drone first.
  currentDB = &drone;
  // If 5 ads are asked for and 4 are on record, this one makes 5 and unlocks the drone. With
  // fewer, just the count is kept.
  if (watched >= drone.ads) UnlockDrone(true);
}

void UISelectDrone::MoveToDirection() {
  if (!currentDB) return;
  const auto screens = UIManager::Instance();
  // A drone with any other id has no place to lead to, and the press does nothing.
  switch (currentDB->id) {
    case OfCampaign:
      // This has to come first, or it would also hide the two screens opened next.
      screens->HideAll();
      screens->ShowUI(UIName::Main);
      screens->ShowUI(UIName::SelectMode);
      break;
    case OfVip:
      screens->ShowUI(UIName::Vip);
      screens->ShowTop(DataUIBase::None);  // it comes back with this screen
      break;
    case OfPack:
      return offerPack(PackType::DroneMeteorPack);
    case OfSubscription:
      return offerPack(PackType::SubPack);
  }
}

// ---- A drone of the player's

void UISelectDrone::ClickSelectItem() {
  // The tutorial's hand may have led to this press, so it goes away before anything else is
  // decided.
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  if (!currentData) return;
  const bool isFitted = currentData->equip == tank;
  // A press on the drone this tank carries takes it off. In any other case the drone is fitted
  // here, also when another tank has it.
  WithPowerToast([&] { isFitted ? drones().UnSelectDrone(tank) : drones().FitDrone(currentDB->id, tank); });
  engine::Hands::tappedButtonChanges();
  RefreshUI();
}

// The stones are spent whether the try succeeds or not.
void UISelectDrone::ClickUpgrade() {
  // This is asked again at the press, since the button shows what held at the last refresh.
  if (!currentData || !drones().CheckUpgradeDrone(currentDB->id)) return;
  // The price belongs to the level before the try, so it is read before UpgradeDrone can raise
  // that level.
  const std::vector<DataResource> price = drones().GetPriceUpgrade(Level());
  bool isSuccess = false;
  // The try runs inside the payment. The result of Pay tells whether the price was paid and
  // isSuccess how the try went, so a failed try still opens the popup, while a refused payment
  // ends here.
  if (!Wallet::Pay(price, LogServer::RockDrone, [&] { isSuccess = drones().UpgradeDrone(currentDB->id); })) return;
  // The popup reads the drone's level itself and expects the one after the try, so it is opened
  // last.
  UIManager::Instance()->ShowUI<UIPopUpUpgradeDrone>(UIName::UIPopUpUpgradeDrone)->Init(*currentDB, isSuccess);
}
