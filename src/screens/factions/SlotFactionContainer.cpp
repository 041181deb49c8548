/*
 * Writes the line that tells what a faction's slot strengthens and, when a tank stands in it, by
 * how much. InitName fills just the icon and the name; Init builds on it and adds the lock, the
 * requirement, the tank's name and its stars.
 */
#include "screens/factions/SlotFactionContainer.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/Colored.h"
#include "framework/ui/Localized.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/UIExtention.h"
#include "records/Const.h"
#include "widgets/stats/HoldStarUi.h"

DESCRIBE(SlotFactionContainer, engine::Component, imgStats, txtBuff, txtRequire, txtSlotName, holdStar, objLock,
         objActive)

void SlotFactionContainer::InitName(const DB_FactionStats& stats) {
  UIExtention::SetSprite(imgStats, stats.Icon());
  UIExtention::SetText(txtBuff, stats.name);
}

void SlotFactionContainer::Init(const DB_FactionStats& stats, std::string_view desStats, const DataUnit* dataUnit,
                                bool isLock) {
  // Has to come first: the text it puts into txtBuff is read back below to build the longer one.
  InitName(stats);
  objLock->setActive(isLock);
  objActive->setActive(!isLock);
  UIExtention::SetText(txtRequire, "faction_require_x", stats.require);
  const std::string buff = Localized(desStats) + " " + txtBuff->text();
  if (!dataUnit) {
    UIExtention::SetText(txtSlotName, "faction_empty");
    txtBuff->setText(buff);
    return holdStar->InitStar(0, true);
  }

  const DataBaseCharacter& tank = DataManager::Instance()->dbCharacter().GetDatabaseCharacter(dataUnit->type);
  // The bonus follows the effective evolution, while the stars below show the unit's own
  // levelEvolution.
  const HiddenStatsRef bonus = stats.GetHiddenStats(ConfigStats::EffectiveEvolution(*dataUnit, tank));
  // A percentage is stored as a fraction, so 0.05 is shown as 5%. Other amounts are rounded to two
  // decimals.
  const std::string amount = bonus->isPercent ? engine::format("{0:.##}%", bonus->amount * 100)
                                              : engine::format("{0}", MasterHelper::Round(bonus->amount, 2));
  txtSlotName->setText(LocalizedName(tank.name));
  txtBuff->setText(buff + " " + Colored(Const::COLOR_GREEN, "+" + WithDecimals(amount)));
  holdStar->InitStar(dataUnit->levelEvolution, true, tank.mix);
}
