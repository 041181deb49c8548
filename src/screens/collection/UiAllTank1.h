#pragma once

#include "framework/ui/UIBase.h"
#include "screens/garage/TabUnit.h"

namespace engine {
class ReusedList;
}
class PopupUnitInfor;

// A way to sort or filter the collection. All begin switched on: the highest first, and nothing left out.
struct SwitchAllTank {
  DESCRIBED(SwitchAllTank)
  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Object> markOn, markOff;  // only the two ways to sort have the second
  bool isOn = true;

  void Show() const;
};

// The collection: every tank of the game on a card, the player's own first.
class UiAllTank1 : public UIBase {
  DESCRIBED(UiAllTank1)

  engine::Ref<engine::ReusedList> scroll;
  SwitchAllTank sortRarity, sortPower;
  SwitchAllTank filterNeutral, filterDark, filterLight, filterMix;
  engine::Ref<PopupUnitInfor> popupUnitInfor;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void ReInit();
  void getListDataTank();
  bool checkFilter(const DataBaseCharacter& tank) const;
  bool ComesBefore(const ShownUnit& x, const ShownUnit& y) const;
  void OnProvideData(engine::Object& row, int index);

  std::vector<ShownUnit> listDataUnit;
};
