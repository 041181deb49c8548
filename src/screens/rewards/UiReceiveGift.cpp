#include "screens/rewards/UiReceiveGift.h"

#include "data/ConfigStats.h"
#include "data/DatabaseCharacterSO.h"
#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Numbers.h"
#include "framework/audio/AudioManager.h"
#include "framework/MasterHelper.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/resources/ResourceCollectVisualizer.h"
#include "widgets/resources/ResUi.h"
#include "widgets/shell/UITop.h"
#include "widgets/tanks/BtnSkillUi.h"
#include "widgets/tanks/HasUnits.h"
#include "widgets/tanks/HoldTankUi.h"
#include "widgets/tanks/HoldTopInforUnit.h"

DESCRIBE(UiReceiveGift, UIBase, popup, fullScreen, listResInPopup, listResInFullScreen, bntClosePopup,
         btnCloseFullScreen, popupOpenUnit, holdUnit, infor, txtTitle, txtMainHpStats, txtMainAtkStats,
         txtMainShieldStats, BgUnlockUnit, btnSkillPf, holdSkill, btnTapContinue, btnViewInfor, shouldVisualizeResource)

void UiReceiveGift::Setup() {
  UIBase::Setup();
  for (const auto& button : {bntClosePopup, btnCloseFullScreen}) {
    button->clicked.add(this, [this] { OnClickClose(); });
  }
  btnTapContinue->clicked.add(this, [this] {
    PlayClickBtnFx();
    Continue();
  });
  btnViewInfor->clicked.add(this, &UiReceiveGift::OnClickViewInfor);
}

void UiReceiveGift::ShowGift(ETypeReceiveGiftt type, std::vector<DataResource> gifts,
                             std::vector<DataUnitRef> newTanks) {
  typePopup = type;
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

void UiReceiveGift::Continue() {
  if (!listSkinUnlock.empty()) {
    const DataResource skin = listSkinUnlock.front();
    listSkinUnlock.pop_front();
    OpenSkin(skin);
  } else if (!listUnlockUnit.empty()) {
    const DataUnitRef unit = listUnlockUnit.front();
    listUnlockUnit.pop_front();
    OpenUnlockUnit(unit);
  } else {
    showGift();
  }
}

void UiReceiveGift::SetActiveView(const engine::Ref<engine::Object>& view) {
  for (const auto& other : {popup, fullScreen, popupOpenUnit}) other->hide();
  view->show();
}

// ---- A new tank or skin

// The kind says which skin, and the id whose: SkinCharPlayer_1 with the id 5 is the second skin of tank 5.
void UiReceiveGift::OpenSkin(const DataResource& skin) {
  const std::string kind = KindName(skin.type.resType);
  DataUnit unit{.type = {RES_type::Char_Player, skin.type.id}};
  if (const auto hub = DataManager::Instance(); hub->IsOwned(unit.type)) unit = *hub->GetOwned(unit.type);
  unit.skin = static_cast<std::uint8_t>(engine::wholeOrZero(std::string_view(kind).substr(kind.rfind('_') + 1)));
  isNewSkin = true;
  Reveal(unit, "new_skin");
}

void UiReceiveGift::OpenUnlockUnit(const DataUnitRef& unit) {
  isNewSkin = false;
  Reveal(*unit, "new_tank");
}

void UiReceiveGift::Reveal(const DataUnit& unit, std::string_view title) {
  const DatabaseCharacterSO& units = DataManager::Instance()->dbCharacter();
  const DataBaseCharacter& character = units.GetDatabaseCharacter(unit.type);
  const Stats stats = ConfigStats::GetPlayerStats(unit, false);
  curDataTank = unit;

  popupOpenUnit->hide();  // its entrance begins anew
  SetActiveView(popupOpenUnit);
  UIExtention::SetText(txtTitle, title, StateCapText::AllCap);
  infor->Init(character, unit, ConfigStats::GetPower(stats), true);
  BgUnlockUnit->setColor(units.GetDbRarity(character.rarity).color);
  txtMainHpStats->setText(std::to_string(stats.health));
  txtMainAtkStats->setText(std::to_string(stats.damage));
  txtMainShieldStats->setText(std::to_string(stats.armor));
  MasterHelper::InitListObj(character.skillInfor.size(), btnSkillPf, listBtnSkill, holdSkill,
                            [&](BtnSkillUi& skill, std::size_t i) {
                              skill.object().show();
                              UIExtention::SetSprite(skill.icon, character.skillInfor[i].icon);
                            });

  for (engine::Object* const old : holdUnit->children()) old->destroy();
  HoldTankUi::Spawn(*character.GetDbSkin(unit.skin), *holdUnit)->Intro();
  playSoundBigReward();
}

void UiReceiveGift::playSoundBigReward() {
  constexpr float Fanfare = 3.5f, FadeIn = 2;  // seconds
  const auto audio = AudioManager::Instance();
  audio->StopMusicBackground(0);
  audio->PlaySFX(EAudioClip::receiveBigReward);
  tw_PlayMusicBG.stop();
  tw_PlayMusicBG = engine::tween::later(*audio, Fanfare, [] {
                     AudioManager::Instance()->PlayAgainMusicBackground(FadeIn);
                   }).realTime();
}

void UiReceiveGift::OnClickViewInfor() {
  PlayClickBtnFx();
  const std::vector<DataBaseCharacter>& tanks = DataManager::Instance()->dbCharacter().dataPlayer;
  const auto tank = std::ranges::find(tanks, curDataTank.type, &DataBaseCharacter::resType);
  const auto workshop = UIManager::Instance()->ShowUI<HasUnits>(UIName::Upgrade);
  if (!workshop) return;
  workshop->GotoUnit(static_cast<int>(tank - tanks.begin()));
  if (isNewSkin) workshop->ViewSkin(*tank->GetDbSkin(curDataTank.skin));
  Hide();
}

// ---- The list

void UiReceiveGift::showGift() {
  constexpr std::size_t MostInWindow = 6;
  const bool isListed = typePopup != ETypeReceiveGiftt::none && typePopup != ETypeReceiveGiftt::unlockUnit;
  if (gifts.empty() || !isListed) return Hide();
  const bool inWindow = typePopup == ETypeReceiveGiftt::popup ||
                        (typePopup == ETypeReceiveGiftt::fixed_ui && gifts.size() <= MostInWindow);
  SetActiveView(inWindow ? popup : fullScreen);
  (inWindow ? listResInPopup : listResInFullScreen)->Init(gifts, true, true);
}

void UiReceiveGift::Hide(bool hasShowOutAnim) {
  if (!object().active()) return;
  if (tw_PlayMusicBG.running()) tw_PlayMusicBG.complete();
  if (popup->activeInTree()) FlyToTop();
  UIBase::Hide(hasShowOutAnim);
  UIManager::Instance()->RefreshUI();
}

void UiReceiveGift::FlyToTop() {
  constexpr int Icons = 10;
  const auto flights = ResourceCollectVisualizer::Instance();
  const auto top = UIManager::Instance()->topUI;
  if (!flights || !top) return;
  for (const auto& cell : listResInPopup->ListRes()) {
    const DataTypeResource& type = cell->data.type;
    const auto counter = top->GetCounter(type);
    const bool flies = cell->object().active() && std::ranges::count(shouldVisualizeResource, type) > 0;
    if (!flies || !counter || !counter->activeInTree()) continue;
    flights->VisualizeResourceCollect(type, *cell->object().get<engine::Frame>(), *counter->get<engine::Frame>(),
                                      Icons);
  }
}
