/*
 * Declares a popup that shows the owned tanks allowed in a type of tower, with the details of the
 * chosen one, and reports the choice through a callback. The callback has to be set before the
 * player confirms, or the click has no effect.
 */
#pragma once

#include <vector>

#include "framework/ui/UIBase.h"
#include "records/DataTypeResource.h"
#include "records/enums/Battle.h"

class AllTankBtn;
class FigureUi;
class HoldStarUi;
struct DataBaseCharacter;
struct ShownUnit;
namespace engine {
class Image;
class Label;
}

// Which of the player's tanks goes into a tower. It lists those that may, and hands the choice back.
class UiSelectTank : public UIBase {
  DESCRIBED(UiSelectTank)

  engine::Ref<engine::Label> txtTankType, txtNameUnit, txtPower, txtFaction;
  engine::Ref<engine::Label> txtMainHpStats, txtMainAtkStats, txtMainShieldStats;
  engine::Ref<engine::Image> imgFaction;
  engine::Ref<HoldStarUi> holdStarUnit;
  engine::Ref<FigureUi> ske;
  engine::Ref<AllTankBtn> btnTankPf;  // the original, hidden
  engine::Ref<engine::Object> holdAllBtn;
  engine::Ref<engine::Button> btnSelect, rememberButton;
  engine::Ref<engine::Object> rememberTick;

  using OnConfirm = std::function<void(const DataTypeResource& tank, bool isRemembered)>;

  void Setup() override;
  void SelectTankByFaction(ETowerType type);  // right after it is shown
  // Only one callback is kept, so a second call replaces the first.
  void OnConfirmTankCallback(OnConfirm callback) { onConfirmTankCallback = std::move(callback); }

 private:
  void InitListTank(const std::vector<const DataBaseCharacter*>& listTank,
                    const std::optional<DataTypeResource>& typeSelect);
  void OnRememberButtonClick();
  void OnClickBtnTank(AllTankBtn& cell);
  void ShowStats(const ShownUnit& tank);
  void OnClickStart();

  // Kept between fills, so that cells and their click bindings can be used again.
  std::vector<engine::Ref<AllTankBtn>> listBtn;
  // Null while the list is empty.
  engine::Ref<AllTankBtn> curTankBtn;
  OnConfirm onConfirmTankCallback;
};
