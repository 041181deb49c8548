/*
 * Runs the workshop: a row of tanks, a header and pages for the one in the middle, and an arrow to
 * either side. RefreshUI is the center: it reads the tank in the middle into `shown` and draws
 * everything else from that, so whatever moves the row has to call it afterwards. SelectTab, the
 * header and the select button rely on `shown` being up to date. The tab that is open is kept in
 * curIdxTab and survives a refresh, and the tutorial's lessons are carried on at the end of each
 * refresh.
 */
#include "screens/garage/UiUpgrade.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/PowerToast.h"
#include "data/tanks/TankSteps.h"
#include "engine/At.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/items/ItemManager.h"
#include "screens/garage/TabUpgradeUnit.h"
#include "screens/garage/TabWeaponUnit.h"
#include "screens/garage/WorkshopLessons.h"
#include "screens/ranks/SkillTreeBtn.h"
#include "sdk/analytics/LogEvent.h"
#include "widgets/ButtonSprite.h"
#include "widgets/items/HoldSlotsItem.h"
#include "widgets/items/ItemShelf.h"
#include "widgets/shell/UITop.h"
#include "widgets/stats/HoldStarUi.h"
#include "widgets/tanks/DroneSlot.h"
#include "widgets/tanks/HoldTankUi.h"
#include "widgets/tanks/HoldTopInforUnit.h"
#include "widgets/tanks/ScrollUnitResource.h"

DESCRIBE(DataTabUnit, void, btnTab, tab, noti)
DESCRIBE(UiUpgrade, UIBase, scrollUnit, holdTopInforUnit, iconRarity, holdSlots, btnNext, btnBack, notiNext, notiBack,
         btnSelect, txtSelect, objTick, tabs, spTab, FxEvolution, btnAllTank, btnSkillTree, droneSlot, lessons)

namespace {

// The positions of the row are used as indices into this list, so both have to keep the same
// order.
const std::vector<DataBaseCharacter>& allTanks() {
  return DataManager::Instance()->dbCharacter().dataPlayer;
}

}

void UiUpgrade::onCreated() {
  GameManager::OnEvolutionUnit->add(this, &UiUpgrade::OnEvolution);
}

void UiUpgrade::Setup() {
  UIBase::Setup();
  BindClick(btnNext, this, [this] { ChangeUnit(true); });
  BindClick(btnBack, this, [this] { ChangeUnit(false); });
  btnSelect->clicked.add(this, &UiUpgrade::OnSelectUnit);
  for (std::size_t i = 0; i < tabs.size(); ++i) {
    // The index is captured by value, so that each button keeps its own.
    BindClick(tabs[i].btnTab, this, [this, i] { OnClickTab(static_cast<int>(i)); });
    tabs[i].tab->object().hide();
  }
  const auto showAllTanks = [] { UIManager::Instance()->ShowUI(UIName::AllTank); };
  BindClick(btnAllTank, this, showAllTanks, LogEvent::ClickBtnInUiUpgrade("view_all"));
  holdSlots->onClickSlot.add(this, &UiUpgrade::OnClickSlotItem);
  WeaponTab().btnCraftItem->clicked.add(this, &UiUpgrade::OnClickCraftItem);
  scrollUnit->Initialize(true);
}

// The entries of `tabs` have to follow the Tab enum: the cast expects the TabWeaponUnit at Weapon,
// just as Show expects the TabUpgradeUnit at Upgrade.
TabWeaponUnit& UiUpgrade::WeaponTab() const {
  return *tabs.at(Weapon).tab.as<TabWeaponUnit>();
}

void UiUpgrade::Show(std::function<void()> onHideDone) {
  AudioManager::Instance()->PlaySFX(EAudioClip::enterUpgradeUI);
  AudioManager::Instance()->PlayMusicBgUI();
  UIBase::Show(std::move(onHideDone));
  // Sorted before RefreshUI opens a page that may list the items.
  ItemManager::Instance()->SortDataItem();
  if (WorkshopLessons::IsDue()) {  // they are given at the current tank, wherever the workshop was left
    // Sets only the position and the tab; the RefreshUI below reads both and makes them visible.
    scrollUnit->GoToObj(scrollUnit->SelectIdx, false);
    curIdxTab = Upgrade;
    tabs.at(Upgrade).tab.as<TabUpgradeUnit>()->CloseAllValues();
  }
  RefreshUI();
}

void UiUpgrade::Hide(bool hasShowOutAnim) {
  UIBase::Hide(hasShowOutAnim);
  // The tutorial's hand would otherwise go on pointing at a workshop that is gone.
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  UIManager::Instance()->RefreshUI();
}

// ---- What is seen

void UiUpgrade::RefreshUI() {
  // The order counts. The row settles first, then `shown` is read from its middle, then the parts
  // are drawn from it. The lessons come last, because they look at which controls SelectTab has
  // left visible.
  scrollUnit->ResetSelectUnit(true);
  shown = ShownUnit::Of(engine::at(allTanks(), scrollUnit->CurIdx()));
  ShowHeader();
  ShowWays();
  holdSlots->InitItemEquip(shown.unit->ListItem);
  if (droneSlot) droneSlot->SetUpDrone(*shown.unit);
  btnSkillTree->Init();
  SelectTab(curIdxTab);
  UIManager::Instance()->topUI.as<UITop>()->ResetDataEvo(shown.character->evoType);
  lessons->GoOn();
}

void UiUpgrade::ShowWays() {
  const auto index = static_cast<std::size_t>(scrollUnit->CurIdx());
  // Splits the list around the tank in the middle. With five tanks and index 2, `before` holds 0
  // and 1, `after` holds 3 and 4. At either end one of them is empty, which hides the arrow on
  // that side.
  const std::span before(allTanks().data(), index), after = std::span(allTanks()).subspan(index + 1);
  const DataUnit& current = *DataManager::Instance()->GetCurrentDataUnit();
  // Growth and items to put on count only for the tank that goes into battle; the others light a
  // dot only for a story gift or an unlock.
  const bool currentWaits = TankSteps::CanGrow(current) || ItemManager::Instance()->HasItemEquip(current);
  const auto waits = [&](const DataBaseCharacter& tank) {
    return TankSteps::HasStoryGift(tank) || TankSteps::CanUnlock(tank) ||
           (currentWaits && tank.resType == current.type);
  };
  btnBack->object().setActive(!before.empty());
  btnNext->object().setActive(!after.empty());
  notiBack->setActive(std::ranges::any_of(before, waits));
  notiNext->setActive(std::ranges::any_of(after, waits));
}

void UiUpgrade::ShowHeader() {
  const DatabaseCharacterSO& units = DataManager::Instance()->dbCharacter();
  const int power = shown.Power();
  holdTopInforUnit->Init(*shown.character, *shown.unit, power);
  UIExtention::SetSprite(iconRarity, units.GetTankCardSpriteForRarity(shown.character->rarity).iconRarity);
  // Follows the header's Init, because the count that it may start writes over the same power
  // label.
  ShowPower(power);

  const bool isCurrent = shown.IsCurrent();
  // A tank that the player lacks has no select button. On the current tank the button stays, but
  // its image is off and the tick is shown.
  btnSelect->object().setActive(shown.isOwned);
  btnSelect->object().get<engine::Image>()->switchOn(!isCurrent);
  objTick->setActive(isCurrent);
  UIExtention::SetText(txtSelect, isCurrent ? "selected" : "select", StateCapText::AllCap);
}

// The power counts up when the same tank has become stronger.
void UiUpgrade::ShowPower(int power) {
  constexpr float Run = 0.7f;  // seconds
  // Both values are replaced before the first return, so that the next call compares with what was
  // seen last. On the same tank, 500 followed by 620 counts from 500 to 620. On the first call
  // powerOf is empty, which counts as another tank.
  const int before = std::exchange(powerSeen, power);
  const bool isSame = std::exchange(powerOf, shown.character->resType) == shown.character->resType;
  // A refresh that changes nothing lets a count that is still running finish.
  if (isSame && before == power) return;
  // Also needed when another tank comes into view, or the old count would write the former tank's
  // power over the new one's.
  powerRun.stop();
  if (!isSame) return;
  powerRun = engine::tween::count(*this, before, power, Run, [this](std::int64_t value) {
    holdTopInforUnit->txtPower->setText(UITop::ConvertMoneyToString(value));
  });
}

void UiUpgrade::SelectTab(int index) {
  // Brings an index outside the pages to the nearest one: -1 becomes Upgrade, 7 becomes Story.
  curIdxTab = std::clamp<int>(index, Upgrade, Story);
  // A skin that is only being viewed stays on just as long as the Skin page is chosen.
  if (curIdxTab != Skin) scrollUnit->TakeOffSkin();
  for (std::size_t i = 0; i < tabs.size(); ++i) {
    const bool isOpen = static_cast<int>(i) == curIdxTab;
    SetButtonSprite(tabs[i].btnTab, spTab, isOpen);
    tabs[i].tab->object().setActive(isOpen);
    if (isOpen) tabs[i].tab->Open(shown);
    // Asked for closed pages too, so that their dots fit the tank in view.
    if (tabs[i].noti) tabs[i].noti->setActive(tabs[i].tab->Waits(shown));
  }
}

void UiUpgrade::OnEvolution(int, int) {
  constexpr float Swell = 0.6f, Seconds = 0.7f;
  // The event can also arrive while the workshop is out of view, and then there is nothing to
  // celebrate on.
  if (!object().activeInTree()) return;
  FxEvolution->restart();
  scrollUnit->curUnit->Intro();
  engine::tween::punchScale(holdTopInforUnit->holdStar->object(), {Swell, Swell}, Seconds);
}

// ---- What is pressed

// Not while a lesson is due, which is about the current tank.
void UiUpgrade::GotoUnit(int index) {
  // A position outside the row is ignored, not moved to the nearest end.
  if (index < 0 || index >= scrollUnit->MaxObj() || WorkshopLessons::IsDue()) return;
  scrollUnit->GoToObj(index, false);
  RefreshUI();
}

void UiUpgrade::ViewSkin(const DB_SkinUnit& skin) {
  scrollUnit->IntroSkin(skin, false);
}

void UiUpgrade::ChangeUnit(bool isRight) {
  // Comes before the move, while the tank that wears the skin is still in the middle.
  scrollUnit->TakeOffSkin();
  scrollUnit->ChangeObj(isRight);
  RefreshUI();
}

void UiUpgrade::OnClickTab(int index) {
  SelectTab(index);
  // SelectTab leaves this to its callers, since RefreshUI uses it too and carries the lessons on
  // by itself.
  lessons->GoOn();
}

void UiUpgrade::OnClickSlotItem(EItemPosition posItem) {
  SelectTab(Weapon);
  WeaponTab().ShowSlot(posItem);
}

// The crafting screen covers the workshop, which comes back unless it has been closed meanwhile.
void UiUpgrade::OnClickCraftItem() {
  GameManager::LogEvent(LogEvent::ClickBtnInUiUpgrade("craft_item"));
  // Hides only the object and doesn't call Hide, so UIManager still counts the workshop as active.
  // The callback below depends on that to tell whether it was closed meanwhile.
  object().hide();
  UIManager::Instance()->ShowUI(UIName::CraftItem, engine::owned(this, [this] {
                                  if (UIManager::Instance()->GetUiActive(UIName::Upgrade)) object().show();
                                }));
  AudioManager::Instance()->PlaySFX(EAudioClip::btnCraft);
}

void UiUpgrade::OnSelectUnit() {
  // The button exists only for owned tanks, so `shown` is one of the player's here.
  SelectUnit(shown.unit->type);
}

void UiUpgrade::SelectUnit(const DataTypeResource& tank) {
  WithPowerToast([&] { DataManager::Instance()->SaveCurrentDataTank(tank); });
  AudioManager::Instance()->PlaySFX(EAudioClip::pickItem);
  // Goes through UIManager because this method is static and has no workshop of its own to
  // refresh.
  UIManager::Instance()->RefreshUI();
}
