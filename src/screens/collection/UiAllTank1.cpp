/*
 * Lists the tanks that pass the filters, sorted, and opens a popup for the one that is tapped. The
 * data goes one way: getListDataTank fills listDataUnit, sortListTank orders it, and the scroll
 * list asks OnProvideData for its rows by index. A filter needs all three steps, a sort just the
 * last two. The rows read listDataUnit when they are drawn, so the list must be told whenever its
 * contents or length change.
 */
#include "screens/collection/UiAllTank1.h"

#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/ReusedList.h"
#include "framework/SortCtrl.h"
#include "framework/ui/BindClick.h"
#include "screens/collection/PopupUnitInfor.h"
#include "screens/collection/TankContainer.h"

DESCRIBE(UiAllTank1, UIBase, scroll, btnSortRarity, btnSortPower, stateSortRarity, stateSortPower, btnFilterDark,
         btnFilterLight, btnFilterNeutral, btnFilterMix, tickFilterDark, tickFilterLight, tickFilterNeutral,
         tickFilterMix, popupUnitInfor)

void UiAllTank1::Setup() {
  UIBase::Setup();
  BindSort(btnSortRarity, isSortUpRarity, stateSortRarity);
  BindSort(btnSortPower, isSortUpPower, stateSortPower);
  BindFilter(btnFilterDark, isFilterDark, tickFilterDark);
  BindFilter(btnFilterLight, isFilterLight, tickFilterLight);
  BindFilter(btnFilterNeutral, isFilterNeutral, tickFilterNeutral);
  BindFilter(btnFilterMix, isFilterMix, tickFilterMix);
}

void UiAllTank1::BindSort(const engine::Ref<engine::Button>& button, bool& isSortUp,
                          const std::vector<engine::Ref<engine::Object>>& marks) {
  // The flag and the marks are held by reference and used at later clicks, so they must be members
  // of this screen and not locals. The first mark is for down and the second for up.
  const auto showMark = [&isSortUp, &marks] {
    marks.at(0)->setActive(!isSortUp);
    marks.at(1)->setActive(isSortUp);
  };
  showMark();
  BindClick(button, this, [this, &isSortUp, showMark] {
    isSortUp = !isSortUp;
    showMark();
    // Turning the order round doesn't change which tanks are listed, so they aren't collected
    // again.
    reInit(false);
  });
}

void UiAllTank1::BindFilter(const engine::Ref<engine::Button>& button, bool& isShown,
                            const engine::Ref<engine::Object>& tick) {
  tick->setActive(isShown);
  BindClick(button, this, [this, &isShown, tick] {
    isShown = !isShown;
    tick->setActive(isShown);
    // The filter decides who is in the list, so it is collected anew.
    reInit(true);
  });
}

void UiAllTank1::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // A popup left open at the last visit would otherwise still cover the list.
  popupUnitInfor->object().hide();
  reInit(true);
}

// The list keeps its place.
void UiAllTank1::RefreshUI() {
  getListDataTank();
  sortListTank();
  // The count is passed again, since the tanks listed may be more or fewer than before.
  scroll->refresh(engine::countOf(listDataUnit));
  popupUnitInfor->RefreshUI();
}

// The list begins again at its first card.
void UiAllTank1::reInit(bool isReGetListTank) {
  if (isReGetListTank) getListDataTank();
  sortListTank();
  initScroll();
}

void UiAllTank1::getListDataTank() {
  listDataUnit.clear();
  for (const DataBaseCharacter& tank : DataManager::Instance()->dbCharacter().dataPlayer) {
    if (checkFilter(tank)) listDataUnit.push_back(ShownUnit::Of(tank));
  }
}

bool UiAllTank1::checkFilter(const DataBaseCharacter& tank) const {
  // The mix filter comes on top of the faction's: a Dark tank with a mix of 1 needs both the Dark
  // and the mix filter on, while one with a mix of 0 needs Dark alone.
  if (tank.mix != 0 && !isFilterMix) return false;
  return (tank.faction == EFactionUnit::Neutral && isFilterNeutral) ||
         (tank.faction == EFactionUnit::Dark && isFilterDark) || (tank.faction == EFactionUnit::Light && isFilterLight);
}

void UiAllTank1::sortListTank() {
  SortCtrl::Sort(listDataUnit, [this](const ShownUnit& x, const ShownUnit& y) {
    const ERarityUnit ofX = x.character->rarity, ofY = y.character->rarity;
    // Owned tanks stand before the others whichever way the sorts point. Rarity is compared next,
    // and power between tanks of equal rarity.
    if (x.isOwned != y.isOwned) return x.isOwned;
    return ofX != ofY ? (ofX > ofY) == isSortUpRarity : (x.Power() >= y.Power()) == isSortUpPower;
  });
}

void UiAllTank1::initScroll() {
  scroll->show(engine::countOf(listDataUnit), std::bind_front(&UiAllTank1::OnProvideData, this));
}

void UiAllTank1::OnProvideData(engine::Object& row, int index) {
  TankContainer& card = *row.get<TankContainer>();
  // Rows are reused while scrolling, so the filling is done each time and the binding below once
  // per row.
  card.Init(engine::at(listDataUnit, index));
  if (std::exchange(card.IsSetup, true)) return;
  // The handler holds the card and not the index, which would be out of date once the row is used
  // for another tank.
  BindClick(card.btnDetail, this, [this, &card] { onClickDetail(card); });
}

void UiAllTank1::onClickDetail(const TankContainer& card) {
  // Database is the tank of the card's latest filling, so the popup opens for what the player sees
  // on it.
  popupUnitInfor->Init(*card.Database);
}
