#include "screens/garage/UiUpgrade.h"

#include "data/ConfigStats.h"
#include "data/DatabaseCharacterSO.h"
#include "data/DataManager.h"
#include "data/TutorialManager.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/GameManager.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UIToast.h"
#include "progression/items/ItemManager.h"
#include "screens/garage/HoldGrowUnit.h"
#include "screens/garage/TabUpgradeUnit.h"
#include "sdk/analytics/LogEvent.h"
#include "widgets/shell/UITop.h"
#include "widgets/shell/UiTutorial.h"
#include "widgets/stats/HoldStarUi.h"
#include "widgets/tanks/HoldTopInforUnit.h"
#include "widgets/tanks/ScrollUnitResource.h"

DESCRIBE(DataTabUnit, void, btnTab, tab, noti)
DESCRIBE(UiUpgrade, UIBase, scrollUnit, holdTopInforUnit, iconRarity, btnNext, btnBack, btnSelect, txtSelect, objTick,
         tabs, spTab, FxEvolution, btnAllTank)

namespace {

constexpr std::array Dots{ENotiEvent::Noti_UpgradeItem,      ENotiEvent::Noti_CraftItem,
                          ENotiEvent::Noti_EquipItem,        ENotiEvent::Noti_ClaimStory,
                          ENotiEvent::Noti_UpgradeCharacter, ENotiEvent::Noti_EvolutionCharacter};

bool waits(ENotiEvent dot) {
  return NotiEventDispatcher::Instance().GetResult(dot);
}

}

void UiUpgrade::Setup() {
  UIBase::Setup();
  btnNext->clicked.add(this, [this] { ChangeUnit(true); });
  btnBack->clicked.add(this, [this] { ChangeUnit(false); });
  btnSelect->clicked.add(this, &UiUpgrade::OnSelectUnit);
  for (std::size_t i = 0; i < tabs.size(); ++i) {
    if (!tabs[i].btnTab) continue;
    tabs[i].btnTab->clicked.add(this, [this, i] { OnClickTab(static_cast<int>(i)); });
    tabs[i].tab->object().hide();
  }
  if (btnAllTank) {
    btnAllTank->clicked.add(this, [] {
      GameManager::LogEvent(LogEvent::ClickBtnInUiUpgrade("view_all"));
      PlayClickBtnFx();
      UIManager::Instance()->ShowUI(UIName::AllTank);
    });
  }
  scrollUnit->Initialize(true);
}

void UiUpgrade::Show(std::function<void()> onHideDone) {
  AudioManager::Instance()->PlaySFX(EAudioClip::enterUpgradeUI);
  UIBase::Show(std::move(onHideDone));
  RegisterListener();
  RefreshUI();
}

void UiUpgrade::Hide(bool hasShowOutAnim) {
  RemoveListener();
  UIBase::Hide(hasShowOutAnim);
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  UIManager::Instance()->RefreshUI();
}

// ---- What is seen

void UiUpgrade::RefreshUI() {
  scrollUnit->ResetSelectUnit(true);
  shown = ShownUnit::At(scrollUnit->CurIdx());
  ShowHeader();
  btnNext->object().setActive(scrollUnit->CurIdx() + 1 < scrollUnit->MaxObj());
  btnBack->object().setActive(scrollUnit->CurIdx() > 0);
  SelectTab(curIdxTab);
  UIManager::Instance()->topUI->ResetDataEvo(shown.character->evoType);
  OnNoti(true);
  ShowTutorial();
}

void UiUpgrade::ShowHeader() {
  const DatabaseCharacterSO& units = DataManager::Instance()->dbCharacter();
  const int power = ConfigStats::GetPower(shown.current);
  holdTopInforUnit->Init(*shown.character, *shown.unit, power);
  UIExtention::SetSprite(iconRarity, units.GetTankCardSpriteForRarity(shown.character->rarity).iconRarity);
  ShowPower(power);

  const bool isCurrent = shown.isOwned && scrollUnit->CurIdx() == scrollUnit->SelectIdx;
  btnSelect->object().setActive(shown.isOwned);
  btnSelect->object().get<engine::Image>()->switchOn(!isCurrent);
  objTick->setActive(isCurrent);
  UIExtention::SetText(txtSelect, isCurrent ? "selected" : "select", StateCapText::AllCap);
}

// It runs up when the same tank has become stronger.
void UiUpgrade::ShowPower(int power) {
  constexpr float Run = 0.7f;  // seconds
  const int before = std::exchange(powerSeen, power);
  const bool isSame = std::exchange(powerOf, shown.character->resType) == shown.character->resType;
  if (isSame && before == power) return;
  powerRun.stop();
  if (!isSame || !holdTopInforUnit->txtPower) return;
  powerRun = engine::tween::count(*this, before, power, Run, [this](std::int64_t value) {
    holdTopInforUnit->txtPower->setText(UITop::ConvertMoneyToString(value));
  });
}

void UiUpgrade::SelectTab(int index) {
  const bool exists = index >= 0 && index < static_cast<int>(tabs.size()) && tabs[static_cast<std::size_t>(index)].tab;
  curIdxTab = exists ? index : Upgrade;
  if (curIdxTab != Skin) scrollUnit->TakeOffSkin();
  for (std::size_t i = 0; i < tabs.size(); ++i) {
    if (!tabs[i].btnTab) continue;
    const bool isOpen = static_cast<int>(i) == curIdxTab;
    UIExtention::SetSprite(tabs[i].btnTab->object().get<engine::Image>(), spTab.at(isOpen ? 1 : 0));
    tabs[i].tab->object().setActive(isOpen);
    if (isOpen) tabs[i].tab->Open(shown);
  }
}

// ---- Red dots

void UiUpgrade::RegisterListener() {
  if (std::exchange(hasRegisterListener, true)) return;
  for (const ENotiEvent dot : Dots) NotiEventDispatcher::Instance().RegisterListener(dot, this, &UiUpgrade::OnNoti);
  GameManager::OnEvolutionUnit->add(this, &UiUpgrade::OnEvolution);
}

void UiUpgrade::RemoveListener() {
  if (!std::exchange(hasRegisterListener, false)) return;
  for (const ENotiEvent dot : Dots) NotiEventDispatcher::Instance().RemoveListener(dot, this, &UiUpgrade::OnNoti);
  GameManager::OnEvolutionUnit->remove(this, &UiUpgrade::OnEvolution);
}

void UiUpgrade::OnNoti(bool) {
  const auto setNoti = [this](Tab tab, bool isOn) {
    if (const auto& noti = tabs.at(tab).noti) noti->setActive(isOn);
  };
  const bool hasItems = !ItemManager::Instance()->ListItemOwn.empty();
  setNoti(Weapon, (hasItems && waits(ENotiEvent::Noti_UpgradeItem)) || waits(ENotiEvent::Noti_CraftItem) ||
                      waits(ENotiEvent::Noti_EquipItem));
  setNoti(Story, shown.isOwned && shown.unit->stateStory == 0);
  const bool isCurrent = shown.isOwned && scrollUnit->CurIdx() == scrollUnit->SelectIdx;
  setNoti(Upgrade,
          isCurrent && (waits(ENotiEvent::Noti_UpgradeCharacter) || waits(ENotiEvent::Noti_EvolutionCharacter)));
  tabs.at(Upgrade).tab.as<TabUpgradeUnit>()->holdGrow->ShowNoti();
}

void UiUpgrade::OnEvolution(int, int) {
  constexpr float Swell = 0.6f, Seconds = 0.7f;
  if (FxEvolution) FxEvolution->restart();
  engine::tween::punchScale(holdTopInforUnit->holdStar->object(), {Swell, Swell}, Seconds);
}

// ---- What is pressed

void UiUpgrade::GotoUnit(int index) {
  if (index < 0 || index >= scrollUnit->MaxObj()) return;
  scrollUnit->GoToObj(index, false);
  RefreshUI();
}

void UiUpgrade::ViewSkin(const DB_SkinUnit& skin) {
  scrollUnit->IntroSkin(skin, false);
}

void UiUpgrade::ChangeUnit(bool isRight) {
  PlayClickBtnFx();
  scrollUnit->TakeOffSkin();
  scrollUnit->ChangeObj(isRight);
  RefreshUI();
}

void UiUpgrade::OnClickTab(int index) {
  PlayClickBtnFx();
  SelectTab(index);
}

void UiUpgrade::OnSelectUnit() {
  PlayClickBtnFx();
  const auto hub = DataManager::Instance();
  const int from = hub->GetCurrentPower();
  hub->SaveCurrentDataTank(shown.unit->type);
  AudioManager::Instance()->PlaySFX(EAudioClip::pickItem);
  UIManager::Instance()->toastUI->GetToastPower(from, hub->GetCurrentPower());
  UIManager::Instance()->RefreshUI();
  NotiEventDispatcher::Instance().PostEventNoti(ENotiEvent::Noti_EquipItem);
}

// ---- The guide

void UiUpgrade::ShowTutorial() {
  constexpr float DelayHand = 0.5f;  // seconds
  const auto tutorial = TutorialManager::Instance();
  const auto last = UIManager::Instance()->GetLastUiActive();
  if (last && last->uiName != UIName::Upgrade && last->uiName != UIName::Tutorial) return;
  const auto page = tabs.at(Upgrade).tab.as<TabUpgradeUnit>();
  const auto grow = page->holdGrow;
  const bool isFirstTank = DataManager::Instance()->GetCurrentDataUnit()->type.id == 0;

  if (tutorial->IsTut(ETutorialStep::UpgradeTank)) {
    const bool canUpgrade = isFirstTank && grow->IsUpgrade() && grow->CanUpgrade();
    canUpgrade ? PointAt(grow->btnUpgrade) : EndTutorial(ETutorialStep::UpgradeTank);
  } else if (tutorial->IsTut(ETutorialStep::EvolveTank)) {
    if (isFirstTank && grow->IsUpgrade() && grow->CanUpgrade()) {
      PointAt(grow->btnUpgrade);
    } else if (isFirstTank && grow->IsEvolution() && grow->CanEvolve()) {
      PointAt(grow->btnEvolution);
    } else if (!isFirstTank || grow->IsUpgrade() || grow->IsEvolution()) {
      EndTutorial(ETutorialStep::EvolveTank);
    }
  } else if (tutorial->IsTut(ETutorialStep::EquipFirstItem)) {
    const auto& btnWeapon = tabs.at(Weapon).btnTab;
    const bool hasItems = !ItemManager::Instance()->ListItemOwn.empty();
    btnWeapon&& hasItems ? PointAt(btnWeapon, DelayHand) : EndTutorial(ETutorialStep::EquipFirstItem);
  }
}

void UiUpgrade::PointAt(const engine::Ref<engine::Button>& button, float delayHand) {
  UIManager::Instance()
      ->ShowUI<UiTutorial>(UIName::Tutorial)
      ->SetupTouch(*button->object().get<engine::Frame>(), -1, delayHand);
}

void UiUpgrade::EndTutorial(ETutorialStep step) {
  TutorialManager::Instance()->EndTut(step);
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
}
