#include "screens/garage/UiUpgrade.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/PowerToast.h"
#include "data/Wallet.h"
#include "engine/At.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "framework/audio/AudioManager.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/items/ItemManager.h"
#include "progression/TutorialManager.h"
#include "screens/garage/HoldGrowUnit.h"
#include "screens/garage/TabUpgradeUnit.h"
#include "screens/garage/TabWeaponUnit.h"
#include "screens/ranks/SkillTreeBtn.h"
#include "sdk/analytics/LogEvent.h"
#include "widgets/items/HoldSlotsItem.h"
#include "widgets/items/ItemShelf.h"
#include "widgets/shell/DataTopUi.h"
#include "widgets/shell/UITop.h"
#include "widgets/shell/UiTutorial.h"
#include "widgets/stats/HoldStarUi.h"
#include "widgets/tanks/DroneSlot.h"
#include "widgets/tanks/HoldTankUi.h"
#include "widgets/tanks/HoldTopInforUnit.h"
#include "widgets/tanks/ScrollUnitResource.h"

DESCRIBE(DataTabUnit, void, btnTab, tab, noti)
DESCRIBE(UiUpgrade, UIBase, scrollUnit, holdTopInforUnit, iconRarity, holdSlots, btnNext, btnBack, btnSelect, txtSelect,
         objTick, tabs, spTab, FxEvolution, btnAllTank, btnSkillTree, droneSlot)

namespace {

constexpr std::array Dots{ENotiEvent::Noti_UpgradeItem,      ENotiEvent::Noti_CraftItem,
                          ENotiEvent::Noti_EquipItem,        ENotiEvent::Noti_ClaimStory,
                          ENotiEvent::Noti_UpgradeCharacter, ENotiEvent::Noti_EvolutionCharacter,
                          ENotiEvent::Noti_SkillTree};

constexpr float DelayHand = 0.5f;  // seconds

bool waits(ENotiEvent dot) {
  return NotiEventDispatcher::Instance().GetResult(dot);
}

}

void UiUpgrade::Setup() {
  UIBase::Setup();
  BindClick(btnNext, this, [this] { ChangeUnit(true); });
  BindClick(btnBack, this, [this] { ChangeUnit(false); });
  BindClick(btnSelect, this, &UiUpgrade::OnSelectUnit);
  for (std::size_t i = 0; i < tabs.size(); ++i) {
    BindClick(tabs[i].btnTab, this, [this, i] { OnClickTab(static_cast<int>(i)); });
    tabs[i].tab->object().hide();
  }
  const auto showAllTanks = [] { UIManager::Instance()->ShowUI(UIName::AllTank); };
  BindClick(btnAllTank, this, showAllTanks, LogEvent::ClickBtnInUiUpgrade("view_all"));
  holdSlots->onClickSlot.add(this, &UiUpgrade::OnClickSlotItem);
  WeaponTab().btnCraftItem->clicked.add(this, &UiUpgrade::OnClickCraftItem);
  scrollUnit->Initialize(true);
}

TabWeaponUnit& UiUpgrade::WeaponTab() const {
  return *tabs.at(Weapon).tab.as<TabWeaponUnit>();
}

void UiUpgrade::Show(std::function<void()> onHideDone) {
  AudioManager::Instance()->PlaySFX(EAudioClip::enterUpgradeUI);
  UIBase::Show(std::move(onHideDone));
  RegisterListener();
  ItemManager::Instance()->SortDataItem();
  OpenAtLesson();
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
  shown = ShownUnit::Of(engine::at(DataManager::Instance()->dbCharacter().dataPlayer, scrollUnit->CurIdx()));
  ShowHeader();
  btnNext->object().setActive(scrollUnit->CurIdx() + 1 < scrollUnit->MaxObj());
  btnBack->object().setActive(scrollUnit->CurIdx() > 0);
  holdSlots->InitItemEquip(shown.unit->ListItem);
  if (droneSlot) droneSlot->SetUpDrone(*shown.unit);
  btnSkillTree->Init();
  SelectTab(curIdxTab);
  ShowCards();
  OnNoti(true);
  ShowTutorial();
}

void UiUpgrade::ShowHeader() {
  const DatabaseCharacterSO& units = DataManager::Instance()->dbCharacter();
  const int power = shown.Power();
  holdTopInforUnit->Init(*shown.character, *shown.unit, power);
  UIExtention::SetSprite(iconRarity, units.GetTankCardSpriteForRarity(shown.character->rarity).iconRarity);
  ShowPower(power);

  const bool isCurrent = shown.IsCurrent();
  btnSelect->object().setActive(shown.isOwned);
  btnSelect->object().get<engine::Image>()->switchOn(!isCurrent);
  objTick->setActive(isCurrent);
  UIExtention::SetText(txtSelect, isCurrent ? "selected" : "select", StateCapText::AllCap);
}

// A screen above the workshop may have other counters in the top bar, and the tank's cards don't join those.
void UiUpgrade::ShowCards() {
  const auto screens = UIManager::Instance();
  const auto top = screens->topUI.as<UITop>();
  engine::Object& counter = top->dataEvoUnit->object();
  const bool isSeen = counter.active() || screens->GetLastUiActive().get() == this;
  top->ResetDataEvo(shown.character->evoType);
  counter.setActive(isSeen);
}

// The power counts up when the same tank has become stronger.
void UiUpgrade::ShowPower(int power) {
  constexpr float Run = 0.7f;  // seconds
  const int before = std::exchange(powerSeen, power);
  const bool isSame = std::exchange(powerOf, shown.character->resType) == shown.character->resType;
  if (isSame && before == power) return;
  powerRun.stop();
  if (!isSame) return;
  powerRun = engine::tween::count(*this, before, power, Run, [this](std::int64_t value) {
    holdTopInforUnit->txtPower->setText(UITop::ConvertMoneyToString(value));
  });
}

void UiUpgrade::SelectTab(int index) {
  curIdxTab = std::clamp<int>(index, Upgrade, Story);
  if (curIdxTab != Skin) scrollUnit->TakeOffSkin();
  for (std::size_t i = 0; i < tabs.size(); ++i) {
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
  const auto setNoti = [this](Tab tab, bool isOn) { tabs.at(tab).noti->setActive(isOn); };
  const bool hasItems = !ItemManager::Instance()->ListItemOwn.empty();
  setNoti(Weapon, (hasItems && waits(ENotiEvent::Noti_UpgradeItem)) || waits(ENotiEvent::Noti_CraftItem) ||
                      waits(ENotiEvent::Noti_EquipItem));
  WeaponTab().ShowNoti();
  btnSkillTree->noti->setActive(waits(ENotiEvent::Noti_SkillTree));
  CheckNotiStory();
  const bool isCurrent = shown.IsCurrent();
  setNoti(Upgrade,
          isCurrent && (waits(ENotiEvent::Noti_UpgradeCharacter) || waits(ENotiEvent::Noti_EvolutionCharacter)));
  tabs.at(Upgrade).tab.as<TabUpgradeUnit>()->holdGrow->ShowNoti();
}

void UiUpgrade::CheckNotiStory() {
  tabs.at(Story).noti->setActive(shown.isOwned && shown.unit->stateStory == 0);
}

void UiUpgrade::OnEvolution(int, int) {
  constexpr float Swell = 0.6f, Seconds = 0.7f;
  FxEvolution->restart();
  scrollUnit->curUnit->Intro();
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
  scrollUnit->TakeOffSkin();
  scrollUnit->ChangeObj(isRight);
  RefreshUI();
}

void UiUpgrade::OnClickTab(int index) {
  SelectTab(index);
  if (index == Weapon && TutorialManager::Instance()->IsTut(ETutorialStep::EquipFirstItem)) PointAtFirstItem();
}

void UiUpgrade::OnClickSlotItem(EItemPosition posItem) {
  SelectTab(Weapon);
  WeaponTab().ShowSlot(posItem);
}

// The crafting screen covers the workshop, which comes back unless it has been closed meanwhile.
void UiUpgrade::OnClickCraftItem() {
  GameManager::LogEvent(LogEvent::ClickBtnInUiUpgrade("craft_item"));
  object().hide();
  UIManager::Instance()->ShowUI(UIName::CraftItem, engine::owned(this, [this] {
                                  if (UIManager::Instance()->GetUiActive(UIName::Upgrade)) object().show();
                                }));
  AudioManager::Instance()->PlaySFX(EAudioClip::btnCraft);
}

void UiUpgrade::OnSelectUnit() {
  SelectUnit(shown.unit->type);
}

void UiUpgrade::SelectUnit(const DataTypeResource& tank) {
  WithPowerToast([&] { DataManager::Instance()->SaveCurrentDataTank(tank); });
  AudioManager::Instance()->PlaySFX(EAudioClip::pickItem);
  UIManager::Instance()->RefreshUI();
  NotiEventDispatcher::Instance().PostEventNoti(ENotiEvent::Noti_EquipItem);
}

// ---- The tutorial

// The tutorial teaches on the current tank's first page, wherever the workshop was left.
void UiUpgrade::OpenAtLesson() {
  const auto tutorial = TutorialManager::Instance();
  if (!tutorial->IsTut(ETutorialStep::UpgradeTank) && !tutorial->IsTut(ETutorialStep::EvolveTank) &&
      !tutorial->IsTut(ETutorialStep::EquipFirstItem)) {
    return;
  }
  scrollUnit->GoToObj(scrollUnit->SelectIdx, false);
  curIdxTab = Upgrade;
  tabs.at(Upgrade).tab.as<TabUpgradeUnit>()->CloseAllValues();
}

void UiUpgrade::ShowTutorial() {
  const auto tutorial = TutorialManager::Instance();
  const auto last = UIManager::Instance()->GetLastUiActive();
  if (last && last->uiName != UIName::Upgrade && last->uiName != UIName::Tutorial) return;
  if (UIManager::Instance()->GetUiActive(UIName::ItemInforUpgrade)) return;
  const auto page = tabs.at(Upgrade).tab.as<TabUpgradeUnit>();
  const auto grow = page->holdGrow;
  const bool isFirstTank = DataManager::Instance()->GetCurrentDataUnit()->type.id == 0;

  if (tutorial->IsTut(ETutorialStep::UpgradeTank)) {
    const bool canUpgrade = isFirstTank && !ConfigStats::CheckEvolution(*shown.unit) &&
                            Wallet::CanPay(ConfigStats::GetPriceUpgrade(*shown.unit));
    if (!canUpgrade) return EndTutorial(ETutorialStep::UpgradeTank);
    if (grow->IsUpgrade()) PointAt(grow->btnUpgrade->object());
  } else if (tutorial->IsTut(ETutorialStep::EvolveTank)) {
    if (isFirstTank && grow->IsUpgrade() && grow->CanUpgrade()) {
      PointAt(grow->btnUpgrade->object());
    } else if (isFirstTank && grow->IsEvolution() && grow->CanEvolve()) {
      PointAt(grow->btnEvolution->object());
    } else if (!isFirstTank || grow->IsUpgrade() || grow->IsEvolution()) {
      EndTutorial(ETutorialStep::EvolveTank);
    }
  } else if (tutorial->IsTut(ETutorialStep::EquipFirstItem)) {
    if (ItemManager::Instance()->ListItemOwn.empty()) return EndTutorial(ETutorialStep::EquipFirstItem);
    curIdxTab == Weapon ? PointAtFirstItem() : PointAt(tabs.at(Weapon).btnTab->object(), DelayHand);
  }
}

void UiUpgrade::PointAtFirstItem() {
  ItemShelf& shelf = *WeaponTab().shelf;
  shelf.onSelectTabWeapon(ItemShelf::AllItems);
  if (const auto cell = shelf.FirstCell()) PointAt(*cell, DelayHand);
}

void UiUpgrade::PointAt(const engine::Object& control, float delayHand) {
  UIManager::Instance()->ShowUI<UiTutorial>(UIName::Tutorial)->SetupTouch(*control.get<engine::Frame>(), -1, delayHand);
}

void UiUpgrade::EndTutorial(ETutorialStep step) {
  TutorialManager::Instance()->EndTut(step);
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
}
