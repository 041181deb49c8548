#include "screens/collection/UiAllTank1.h"

#include "data/DatabaseCharacterSO.h"
#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/ReusedList.h"
#include "framework/SortCtrl.h"
#include "framework/ui/BindClick.h"
#include "screens/collection/PopupUnitInfor.h"
#include "screens/collection/TankContainer.h"

DESCRIBE(SwitchAllTank, void, btn, markOn, markOff)
DESCRIBE(UiAllTank1, UIBase, scroll, sortRarity, sortPower, filterNeutral, filterDark, filterLight, filterMix,
         popupUnitInfor)

void SwitchAllTank::Show() const {
  markOn->setActive(isOn);
  if (markOff) markOff->setActive(!isOn);
}

void UiAllTank1::Setup() {
  UIBase::Setup();
  for (SwitchAllTank* const option : {&sortRarity, &sortPower, &filterNeutral, &filterDark, &filterLight, &filterMix}) {
    option->Show();
    BindClick(option->btn, this, [this, option] {
      option->isOn = !option->isOn;
      option->Show();
      ReInit();
    });
  }
}

void UiAllTank1::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  popupUnitInfor->object().hide();
  ReInit();
}

// Begins again at the first card.
void UiAllTank1::ReInit() {
  getListDataTank();
  scroll->show(engine::countOf(listDataUnit), std::bind_front(&UiAllTank1::OnProvideData, this));
}

void UiAllTank1::RefreshUI() {
  getListDataTank();
  scroll->refresh(engine::countOf(listDataUnit));
  popupUnitInfor->RefreshUI();
}

void UiAllTank1::getListDataTank() {
  listDataUnit.clear();
  for (const DataBaseCharacter& tank : DataManager::Instance()->dbCharacter().dataPlayer) {
    if (checkFilter(tank)) listDataUnit.push_back(ShownUnit::Of(tank));
  }
  SortCtrl::Sort(listDataUnit, std::bind_front(&UiAllTank1::ComesBefore, this));
}

bool UiAllTank1::checkFilter(const DataBaseCharacter& tank) const {
  if (tank.mix != 0 && !filterMix.isOn) return false;
  return (tank.faction == EFactionUnit::Neutral && filterNeutral.isOn) ||
         (tank.faction == EFactionUnit::Dark && filterDark.isOn) ||
         (tank.faction == EFactionUnit::Light && filterLight.isOn);
}

bool UiAllTank1::ComesBefore(const ShownUnit& x, const ShownUnit& y) const {
  if (x.isOwned != y.isOwned) return x.isOwned;
  if (x.character->rarity != y.character->rarity) return (x.character->rarity > y.character->rarity) == sortRarity.isOn;
  return (x.Power() >= y.Power()) == sortPower.isOn;
}

void UiAllTank1::OnProvideData(engine::Object& row, int index) {
  TankContainer& card = *row.get<TankContainer>();
  card.Init(engine::at(listDataUnit, index));
  if (std::exchange(card.IsSetup, true)) return;
  BindClick(card.btnDetail, this, [this, &card] { popupUnitInfor->Init(*card.Database); });
}
