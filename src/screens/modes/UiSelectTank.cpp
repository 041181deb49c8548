/*
 * Lets the player pick one owned tank for a type of tower. SelectTankByFaction sets the heading
 * and the tick, filters the tank database and passes the result to InitListTank, which fills the
 * buttons and picks a starting one. OnClickBtnTank then moves the highlight and refills the
 * details, both for that first pick and for later clicks. The choice is held in curTankBtn until
 * OnClickStart hands it to the callback together with the state of the tick.
 */
#include "screens/modes/UiSelectTank.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/TowerOfTrialsDataManager.h"
#include "data/modes/Towers.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/ScrollTo.h"
#include "framework/ui/UIExtention.h"
#include "screens/garage/TabUnit.h"
#include "widgets/shell/UITop.h"
#include "widgets/stats/HoldStarUi.h"
#include "widgets/tanks/AllTankBtn.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(UiSelectTank, UIBase, txtTankType, txtNameUnit, txtPower, txtFaction, txtMainHpStats, txtMainAtkStats,
         txtMainShieldStats, imgFaction, holdStarUnit, ske, btnTankPf, holdAllBtn, btnSelect, rememberButton,
         rememberTick)

void UiSelectTank::Setup() {
  UIBase::Setup();
  BindClick(btnSelect, this, &UiSelectTank::OnClickStart);
  BindClick(rememberButton, this, &UiSelectTank::OnRememberButtonClick);
}

// The tick object holds the state itself. OnClickStart reads whether it is active, so there is no
// separate flag to keep in step.
void UiSelectTank::OnRememberButtonClick() {
  rememberTick->setActive(!rememberTick->active());
}

void UiSelectTank::SelectTankByFaction(ETowerType type) {
  constexpr std::array Titles{"all_tank", "neutral_tank", "dark_tank", "light_tank"};
  const DataManager& hub = *DataManager::Instance();
  // The enumerators must follow the order of Titles from TowerAll on: TowerAll gives index 0,
  // "all_tank", and the value after it gives index 1, "neutral_tank".
  UIExtention::SetText(txtTankType,
                       engine::at(Titles, static_cast<int>(type) - static_cast<int>(ETowerType::TowerAll)));
  rememberTick->setActive(hub.towerOfTrialsDataManager->IsRemembered(type));

  std::vector<const DataBaseCharacter*> listTank;
  for (const DataBaseCharacter& tank : hub.dbCharacter().dataPlayer) {
    if (hub.IsOwned(tank.resType) && ETowerTypeExtension::IsCompatibleWithTower(tank.faction, type))
      listTank.push_back(&tank);
  }
  InitListTank(listTank, hub.towerOfTrialsDataManager->SelectedTank(type));
}

// The tank that went in last time is ticked and chosen, else the first is chosen.
void UiSelectTank::InitListTank(const std::vector<const DataBaseCharacter*>& listTank,
                                const std::optional<DataTypeResource>& typeSelect) {
  // Cleared first, because an empty list would otherwise leave the previous choice in place for
  // OnClickStart.
  curTankBtn = nullptr;
  MasterHelper::InitListObj(listTank.size(), btnTankPf, listBtn, holdAllBtn, [&](AllTankBtn& cell, std::size_t i) {
    cell.object().show();
    cell.Init(*listTank[i]);
    cell.objTick->setActive(cell.tank == typeSelect);
    // The first row is only a fallback, which a later match overwrites: with a match in row 3 this
    // is set at 0 and again at 3. An empty typeSelect equals no tank, so row 0 stays.
    if (i == 0 || cell.tank == typeSelect) curTankBtn = &cell;
    // Cells are used again by later fills, so the flag binds each one once. The handler reads the
    // cell's tank at the time of the click.
    if (!std::exchange(cell.IsSetup, true)) BindClick(cell.btn, this, [this, &cell] { OnClickBtnTank(cell); });
  });
  // With no tank to offer there is nothing to show, and listBtn may have no front to scroll from.
  if (!curTankBtn) return;
  OnClickBtnTank(*curTankBtn);
  ScrollToRow(curTankBtn->object(), listBtn.front()->object());
}

void UiSelectTank::OnClickBtnTank(AllTankBtn& cell) {
  curTankBtn = &cell;
  for (const auto& other : listBtn) other->objSelected->setActive(other == curTankBtn);
  const DataManager& hub = *DataManager::Instance();
  // The result is dereferenced at once, which relies on the list holding only tanks that passed
  // IsOwned.
  const DataUnit& tank = *hub.GetOwned(cell.tank);
  const DataBaseCharacter& character = hub.dbCharacter().GetDatabaseCharacter(tank.type);
  const DB_FactionUnit& faction = hub.dbCharacter().GetDbFaction(character.faction);
  txtNameUnit->setText(LocalizedName(character.name));
  UIExtention::SetText(txtFaction, faction.name);
  UIExtention::SetSprite(imgFaction, faction.icon);
  holdStarUnit->InitStar(tank.levelEvolution, true, character.mix);
  ske->ShowTank(tank.type, tank.skin);
  ShowStats(ShownUnit::Of(character));
}

void UiSelectTank::ShowStats(const ShownUnit& tank) {
  txtPower->setText(UITop::ConvertMoneyToString(tank.Power()));
  txtMainHpStats->setText(tank.WithGain(&Stats::health));
  txtMainAtkStats->setText(tank.WithGain(&Stats::damage));
  txtMainShieldStats->setText(tank.WithGain(&Stats::armor));
}

// Without a chosen tank or a callback the click does nothing. The popup does not hide itself here.
void UiSelectTank::OnClickStart() {
  if (curTankBtn && onConfirmTankCallback) onConfirmTankCallback(curTankBtn->tank, rememberTick->active());
}
