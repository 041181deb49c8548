/*
 * Fills a row with the text of one hidden effect, in colours that depend on whether the row has a
 * slip and whether the effect is locked.
 */
#include "widgets/stats/RowHiddenStatsUi.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"
#include "records/Const.h"

DESCRIBE(RowHiddenStatsUi, engine::Component, prefix, txtValue, imgRarity, objLock, objActive, isGreenValue, slip,
         spSlip)

void RowHiddenStatsUi::Init(const HiddenStats& hiddenStats, std::string_view sp, bool isLock) {
  constexpr std::string_view Ink = "4B2A22", GreenInk = "2F8A2C";  // on paper
  const bool isOnPaper = slip && !isLock;
  // Ink is for an unlocked row on a slip and silver for a locked row without one. A locked row on
  // a slip stays white.
  const std::string_view color = isOnPaper ? Ink : isLock && !slip ? Const::COLOR_SILVER : Const::COLOR_WHILE;
  const std::string_view number = !isGreenValue ? Const::COLOR_WHILE : isOnPaper ? GreenInk : Const::COLOR_GREEN;
  // The flag serves as an index, 0 for unlocked and 1 for locked, so a row with a slip needs two
  // sprites in this order.
  if (slip) UIExtention::SetSprite(slip, spSlip.at(isLock));
  const std::string text = ItemManager::GetTextHiddenStats(hiddenStats, color, prefix, {}, {std::string(number)});
  object().setActive(!text.empty());
  UIExtention::SetValue(txtValue, text);
  UIExtention::SetSprite(imgRarity, sp);
  if (objLock) objLock->setActive(isLock);
  if (objActive) objActive->setActive(!isLock);
}
