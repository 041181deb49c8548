#include "widgets/stats/RowHiddenStatsUi.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"

DESCRIBE(RowHiddenStatsUi, engine::Component, prefix, txtValue, imgRarity, objLock, objActive, isGreenValue)

void RowHiddenStatsUi::Init(const HiddenStats& hiddenStats, std::string_view sp, bool isLock) {
  constexpr char White[] = "FFFFFF", Grey[] = "8E8E8E", Green[] = "67E61B";
  const std::string text =
      ItemManager::GetTextHiddenStats(hiddenStats, isLock ? Grey : White, prefix, {}, {isGreenValue ? Green : White});
  object().setActive(!text.empty());
  UIExtention::SetValue(txtValue, text);
  UIExtention::SetSprite(imgRarity, sp);
  if (objLock) objLock->setActive(isLock);
  if (objActive) objActive->setActive(!isLock);
}
