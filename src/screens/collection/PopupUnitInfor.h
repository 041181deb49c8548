#pragma once

#include "framework/ui/UIBase.h"
#include "screens/garage/TabUnit.h"

namespace engine {
class Image;
class Label;
}
class FigureUi;
class HoldSlotsItem;
class HoldTopInforUnit;

// One tank of the collection from near by: to choose, to dress, or to follow into the workshop.
class PopupUnitInfor : public UIBase {
  DESCRIBED(PopupUnitInfor)

  engine::Ref<HoldTopInforUnit> infor;
  engine::Ref<engine::Label> txtPower;
  engine::Ref<engine::Image> iconRarity;
  engine::Ref<FigureUi> ske;
  engine::Ref<HoldSlotsItem> slotItem;
  engine::Ref<engine::Object> objLock;
  engine::Ref<engine::Button> btnAutoEquip, btnAutoUnequip, btnSelect, btnUnlock, btnGotoView;
  engine::Ref<engine::Label> txtSelect;
  std::vector<std::string> spBtnSelect;  // another tank, the current one

  void Setup() override;
  void RefreshUI() override;
  void Init(const DataBaseCharacter& db);

 private:
  void initUnit();
  void OnClickAutoUnequip();
  void OnSelectUnit();
  void OnClickGoToView();

  ShownUnit shown;
};
