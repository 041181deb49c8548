/*
 * Presents gifts one view at a time. ShowGift sorts them into queues of skins, tanks and
 * everything else, and each call of Continue takes the next step: a skin, then a tank, then the
 * list, and with nothing to list it closes. The reveals share one model and one fanfare. A choice
 * to see the workshop is only remembered in wayOn, and Close carries it out after the last view.
 * When a popup's list closes, chosen kinds of resource fly to the top bar.
 */
#include "screens/rewards/UiReceiveGift.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/interface/Button.h"
#include "engine/interface/Hands.h"
#include "engine/interface/Label.h"
#include "engine/interface/Layout.h"
#include "framework/audio/AudioManager.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "records/Clamped.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/resources/ResUi.h"
#include "widgets/shell/DataTopUi.h"
#include "widgets/shell/UITop.h"
#include "widgets/tanks/BtnSkillUi.h"
#include "widgets/tanks/HasUnits.h"
#include "widgets/tanks/HoldTankUi.h"
#include "widgets/tanks/HoldTopInforUnit.h"
#include "widgets/tanks/ScrollUnitResource.h"

DESCRIBE(DropResourceVisualizeConfig, void, shouldVisualizeResource)
DESCRIBE(UiReceiveGift, UIBase, popup, fullScreen, listResInPopup, listResInFullScreen, bntClosePopup,
         btnCloseFullScreen, popupOpenUnit, holdUnit, infor, txtMainHpStats, txtMainAtkStats, txtMainShieldStats,
         BgUnlockUnit, spBgUnlockUnit, rays, btnSkillPf, holdSkill, btnTapContinue, btnViewInfor, popupOpenSkinUnit,
         holdSkin, txtNameSkinUnit, objEffect, objEffect1, btnTapContinueOpenSkin, btnViewInforSkin,
         dropResourceVisualizeConfig, IntroPreview)

namespace {

// The dice game would draw its board over a revealed tank, so it steps aside meanwhile.
void setDiceGameActive(bool active) {
  if (const auto dice = UIManager::Instance()->GetUiActive(UIName::MinigameRollDice)) dice->object().setActive(active);
}

}

void UiReceiveGift::Setup() {
  UIBase::Setup();
  for (const auto& button : {bntClosePopup, btnCloseFullScreen}) BindClick(button, this, &UiReceiveGift::Close);
  for (const auto& button : {btnTapContinue, btnTapContinueOpenSkin}) BindClick(button, this, &UiReceiveGift::Continue);
  BindClick(btnViewInfor, this, &UiReceiveGift::OnClickViewInfor);
  BindClick(btnViewInforSkin, this, &UiReceiveGift::OnClickSkinInfor);
}

// Starts anew, dropping what an earlier call left in the queues, in flying and in wayOn. The skins
// are copied to their queue before they are erased from the gifts. Tanks among the gifts are
// erased too, since the reveals are driven by newTanks; a tank that is only in the gifts isn't
// shown.
void UiReceiveGift::ShowGift(ETypeReceiveGiftt type, std::vector<DataResource> gifts, std::vector<DataUnitRef> newTanks,
                             bool isPlaySound) {
  typePopup = type;
  flying = nullptr;
  this->isPlaySound = isPlaySound;
  wayOn = {};
  const bool isInMenus = GameManager::Instance()->gameState == GameState::MENU;  // a battle is left by its own buttons
  for (const auto& button : {btnViewInfor, btnViewInforSkin}) button->setUsable(isInMenus);
  listSkinUnlock.clear();
  for (const DataResource& gift : gifts) {
    if (DataTypeResource::IsSkinUnit(gift.type)) listSkinUnlock.push_back(gift);
  }
  std::erase_if(gifts, [](const DataResource& gift) {
    return DataTypeResource::IsSkinUnit(gift.type) || gift.type.resType == RES_type::Char_Player;
  });
  this->gifts = std::move(gifts);
  listUnlockUnit.assign(newTanks.begin(), newTanks.end());
  Continue();
}

// Takes one step at each tap. With 1 skin, 2 tanks and some gold, ShowGift's own call shows the
// skin, the next two calls show the tanks, and the fourth the list. The skin's intro is stopped
// first, or its late effects would still come on after the player has moved on.
void UiReceiveGift::Continue() {
  introSkin.stop();
  if (!listSkinUnlock.empty()) return OpenUnlockListSkin();
  if (!listUnlockUnit.empty()) return OpentListUnlockUnit();
  showGift();
}

// Its entrance begins anew, also when it was the view before.
void UiReceiveGift::SetActiveView(const engine::Ref<engine::Object>& view) {
  for (const auto& other : {popup, fullScreen, popupOpenUnit, popupOpenSkinUnit}) other->hide();
  view->show();
  engine::Hands::tappedButtonChanges();
}

// ---- A new tank or skin

void UiReceiveGift::OpenUnlockListSkin() {
  // A copy, because the entry is removed from the queue on the next line and its id and number are
  // still needed.
  const DataResource skin = listSkinUnlock.front();
  listSkinUnlock.pop_front();
  // A skin carries the id of its tank, so the same id with the type Char_Player finds the tank it
  // belongs to.
  dbCharSkin = &DataManager::Instance()->dbCharacter().GetDatabaseCharacter({RES_type::Char_Player, skin.type.id});
  skinIdx = skin.type.SkinNumber();
  openskin(*dbCharSkin->GetDbSkin(skinIdx));
}

void UiReceiveGift::openskin(const DB_SkinUnit& dbSkin) {
  // Both effects may still be showing from the skin before; IntroSkin brings them back in turn.
  objEffect->hide();
  objEffect1->hide();
  SetActiveView(popupOpenSkinUnit);
  txtNameSkinUnit->setText(LocalizedName(dbSkin.skinName));
  ShowModel(*HoldTankUi::Spawn(dbSkin, *holdSkin));
  introSkin = start(IntroSkin());
  playSoundBigReward();
}

// Runs beside the view: the first effect and the greeting come after 0.3 seconds, the second
// effect 2 seconds later, at 2.3. Continue stops it through the handle in introSkin.
engine::Routine UiReceiveGift::IntroSkin() {
  co_await engine::RealSeconds(0.3f);
  objEffect->show();
  IntroPreview();
  co_await engine::RealSeconds(2);
  objEffect1->show();
}

void UiReceiveGift::OpentListUnlockUnit() {
  // Kept after it has left the queue, since the button to the workshop needs to know which tank is
  // on view.
  curDataTank = listUnlockUnit.front();
  listUnlockUnit.pop_front();
  OpenUnlockUnit(*curDataTank);
}

void UiReceiveGift::OpenUnlockUnit(const DataUnit& unit) {
  const DatabaseCharacterSO& units = DataManager::Instance()->dbCharacter();
  const DataBaseCharacter& character = units.GetDatabaseCharacter(unit.type);
  const Stats stats = ConfigStats::GetPlayerStats(unit, false);
  // Stays off through all the tanks that follow, until showGift turns it on again.
  setDiceGameActive(false);
  SetActiveView(popupOpenUnit);
  infor->Init(character, unit, ConfigStats::GetPower(stats), true);
  UIExtention::SetSprite(BgUnlockUnit, Clamped(spBgUnlockUnit, character.idxBgUnlock));
  rays->setColor(units.GetDbRarity(character.rarity).color);
  txtMainHpStats->setText(std::to_string(stats.health));
  txtMainAtkStats->setText(std::to_string(stats.damage));
  txtMainShieldStats->setText(std::to_string(stats.armor));
  MasterHelper::InitListObj(character.skillInfor.size(), btnSkillPf, listBtnSkill, holdSkill,
                            [&](BtnSkillUi& skill, std::size_t i) {
                              // The original button is hidden, so each one made for a skill has to
                              // be shown.
                              skill.object().show();
                              UIExtention::SetSprite(skill.icon, character.skillInfor[i].icon);
                            });

  ShowModel(*DataManager::Instance()->SpawnUIUnit(unit, *holdUnit)->get<HoldTankUi>());
  IntroPreview();
  playSoundBigReward();
}

// Skins and tanks take turns in holdTankUi, so the model of the last reveal is destroyed before
// the new one takes its place. The enlargement multiplies the scale found after FitFrame: a model
// fitted at 0.5 ends at 0.7.
void UiReceiveGift::ShowModel(HoldTankUi& model) {
  constexpr float Large = 1.4f;
  if (holdTankUi) holdTankUi->object().destroy();
  holdTankUi = &model;
  holdTankUi->FitFrame();
  holdTankUi->SetLockSate(false);
  holdTankUi->object().setLocalScale(holdTankUi->object().localScale() * Large);
}

void UiReceiveGift::IntroPreview() {
  if (holdTankUi) holdTankUi->Intro();
}

void UiReceiveGift::playSoundBigReward() {
  constexpr float Seconds = 3.5f;
  // The handle is kept so that Hide can cut the fanfare short and bring the music back.
  fanfare = AudioManager::Instance()->PlayFanfare(EAudioClip::receiveBigReward, Seconds);
}

// ---- On to the workshop, once all has been seen

void UiReceiveGift::OnClickViewInfor() {
  // Remembers the way instead of going at once, as more reveals or the list may follow. The type
  // is copied into the callback because curDataTank changes with the next tank. If the player
  // chooses again at a later reveal, that choice replaces this one.
  wayOn = [tank = curDataTank->type] { OpenWorkshop(tank); };
  Continue();
}

void UiReceiveGift::OnClickSkinInfor() {
  wayOn = [tank = dbCharSkin, skin = skinIdx] { OpenWorkshop(tank->resType)->ViewSkin(*tank->GetDbSkin(skin)); };
  Continue();
}

void UiReceiveGift::Close() {
  // Taken out before hiding, so it runs once at most. It is called after Hide, when this screen
  // has made room for the workshop.
  const std::function<void()> way = std::exchange(wayOn, {});
  Hide();
  if (way) way();
}

// The workshop lies on a low layer, so whatever is open above home would cover it. One that is open already isn't shown
// again: that would drop the callback by which home comes back.
engine::Ref<HasUnits> UiReceiveGift::OpenWorkshop(const DataTypeResource& type) {
  const auto screens = UIManager::Instance();
  screens->HideAbove(UIName::Upgrade);
  auto workshop = screens->GetUiActive<HasUnits>(UIName::Upgrade);
  if (!workshop) workshop = screens->ShowUI<HasUnits>(UIName::Upgrade);
  workshop->GotoUnit(ScrollUnitResource::IndexOf(type));
  return workshop;
}

// ---- The list

void UiReceiveGift::showGift() {
  // Only popup and fixed_ui can use the small view, and only for up to 6 gifts; 7 go to the full
  // screen. A popup's gifts fly to the top bar even if they had to be listed there, while those of
  // fixed_ui fly only from the small view. The types none and unlockUnit end here without a list.
  constexpr std::size_t MostInPopup = 6;
  const bool isListed = typePopup != ETypeReceiveGiftt::none && typePopup != ETypeReceiveGiftt::unlockUnit;
  setDiceGameActive(true);
  if (gifts.empty() || !isListed) return Close();
  const bool areFew = gifts.size() <= MostInPopup;
  const bool isPopup = typePopup == ETypeReceiveGiftt::popup || (typePopup == ETypeReceiveGiftt::fixed_ui && areFew);
  const auto& list = isPopup && areFew ? listResInPopup : listResInFullScreen;
  SetActiveView(isPopup && areFew ? popup : fullScreen);
  SpreadOut(gifts.size());
  list->Init(gifts, true, isPlaySound);
  if (isPopup) flying = list;
}

// A few stand side by side. Many have rows of about the same length: up to two are large, and more are smaller, or the
// last ones would be out of sight.
void UiReceiveGift::SpreadOut(std::size_t count) const {
  constexpr float Abreast = 3.4f;  // prizes of full size
  // Up to 3 prizes keep their full size, and 4 shrink to 3.4 / 4 = 0.85. The count is above 0, as
  // showGift closes on an empty list.
  const float few = std::min(1.0f, Abreast / static_cast<float>(count));
  listResInPopup->object().setLocalScale({few, few});

  constexpr std::size_t FewestRows = 2, MostLarge = 10;
  const bool isLarge = count <= MostLarge;
  const std::size_t longestRow = isLarge ? 5 : 7;
  // Both divisions round up. 15 gifts take 3 rows and so 5 columns, not rows of 7, 7 and 1; 11
  // take 2 rows with 6 columns. With at least 2 rows, 3 gifts stand as 2 and 1.
  const std::size_t rows = std::max(FewestRows, (count + longestRow - 1) / longestRow);
  engine::Object& list = listResInFullScreen->object();
  list.get<engine::Grid>()->columns = static_cast<int>((count + rows - 1) / rows);
  engine::Frame& tray = *engine::Frame::of(*list.parent());
  const float scale = isLarge ? 1 : 0.66f;
  // The tray keeps its visible size while its contents shrink: going from scale 1 to 0.66 makes it
  // about 1.5 times as large inside. The old scale is read here, so this must come before the new
  // one is set.
  tray.setSize(tray.size() * tray.object().localScale().x / scale);
  tray.object().setLocalScale({scale, scale});
}

void UiReceiveGift::Hide(bool hasShowOutAnim) {
  // Comes before the check for an active screen, so the music returns even if the screen is
  // already off.
  if (fanfare.running()) {
    fanfare.stop();
    AudioManager::Instance()->PlayAgainMusicBackground(0);
  }
  if (!object().active()) return;
  // The flight starts from the cells of the list, so it has to begin before the screen hides.
  if (flying) FlyToTop();
  UIBase::Hide(hasShowOutAnim);
  UIManager::Instance()->RefreshUI();
}

void UiReceiveGift::FlyToTop() {
  constexpr int Icons = 10;
  const auto top = UIManager::Instance()->topUI.as<UITop>();
  if (!top) return;
  // The exchange clears flying, so hiding again doesn't send the same gifts twice.
  for (const auto& cell : std::exchange(flying, nullptr)->ListRes()) {
    const DataTypeResource& type = cell->data.type;
    const auto counter = top->GetCounter(type);
    const auto& kinds = dropResourceVisualizeConfig.shouldVisualizeResource;
    // A gift flies if its cell is in use, its kind is among the configured ones and the top bar
    // has a counter for it; the others just vanish with the list.
    const bool flies = cell->object().active() && std::ranges::count(kinds, type) > 0;
    if (flies && counter) counter->Collect(*cell->object().get<engine::Frame>(), Icons);
  }
}
