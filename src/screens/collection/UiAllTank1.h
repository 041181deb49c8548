#pragma once

#include "framework/ui/UIBase.h"
#include "screens/garage/TabUnit.h"

namespace engine {
class ReusedList;
}
class PopupUnitInfor;
class TankContainer;

// The collection: every tank of the game on a card, the player's own first.
class UiAllTank1 : public UIBase {
  DESCRIBED(UiAllTank1)

  engine::Ref<engine::ReusedList> scroll;
  engine::Ref<engine::Button> btnSortRarity, btnSortPower;
  // Two marks each: the lowest comes first, the highest comes first.
  std::vector<engine::Ref<engine::Object>> stateSortRarity, stateSortPower;
  engine::Ref<engine::Button> btnFilterDark, btnFilterLight, btnFilterNeutral, btnFilterMix;
  engine::Ref<engine::Object> tickFilterDark, tickFilterLight, tickFilterNeutral, tickFilterMix;
  engine::Ref<PopupUnitInfor> popupUnitInfor;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void BindSort(const engine::Ref<engine::Button>& button, bool& isSortUp,
                const std::vector<engine::Ref<engine::Object>>& marks);
  void BindFilter(const engine::Ref<engine::Button>& button, bool& isShown, const engine::Ref<engine::Object>& tick);
  void reInit(bool isReGetListTank);
  void getListDataTank();
  bool checkFilter(const DataBaseCharacter& tank) const;
  void sortListTank();
  void initScroll();
  void OnProvideData(engine::Object& row, int index);
  void onClickDetail(const TankContainer& card);

  // At first the highest come first, and all tanks are listed.
  bool isSortUpRarity = true, isSortUpPower = true;
  bool isFilterDark = true, isFilterLight = true, isFilterNeutral = true, isFilterMix = true;
  std::vector<ShownUnit> listDataUnit;
};
