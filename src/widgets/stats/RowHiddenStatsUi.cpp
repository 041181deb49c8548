#include "widgets/stats/RowHiddenStatsUi.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"

DESCRIBE(RowHiddenStatsUi, engine::Component, prefix, txtValue, imgRarity, objLock, objActive, isGreenValue, slip,
         spSlip)

void RowHiddenStatsUi::Init(const HiddenStats& hiddenStats, std::string_view sp, bool isLock) {
  constexpr char White[] = "FFFFFF", Grey[] = "8E8E8E", Green[] = "67E61B";
  constexpr char Ink[] = "4B2A22", GreenInk[] = "2F8A2C";  // on paper
  const bool isOnPaper = slip && !isLock;
  const std::string color = isOnPaper ? Ink : isLock && !slip ? Grey : White;
  const std::string number = !isGreenValue ? White : isOnPaper ? GreenInk : Green;
  if (slip) UIExtention::SetSprite(slip, spSlip.at(isLock));
  const std::string text = ItemManager::GetTextHiddenStats(hiddenStats, color, prefix, {}, {number});
  object().setActive(!text.empty());
  UIExtention::SetValue(txtValue, text);
  UIExtention::SetSprite(imgRarity, sp);
  if (objLock) objLock->setActive(isLock);
  if (objActive) objActive->setActive(!isLock);
}
