/*
 * Writes the name of an attribute and its formatted value into two labels, each at a size that the
 * caller may choose.
 */
#include "widgets/stats/RowStatsUi.h"

#include "data/StatsManager.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(RowStatsUi, engine::Component, txtTitle, txtValue)

void RowStatsUi::Init(const DataItemAttributes& data, float sizeTitle, float sizeValue) {
  UIExtention::SetText(txtTitle, StatsManager::GetAttributeName(data.type), sizeTitle);
  UIExtention::SetValue(txtValue, ValueText(data), sizeValue);
}

std::string RowStatsUi::ValueText(const DataItemAttributes& data) {
  // A percentage is held as a fraction: 0.125 times 100 gives 12.5%, as the format itself only
  // adds the sign.
  return WithDecimals(data.isPercent ? engine::format("{0:#.0}%", data.value * 100)
                                     : engine::format("{0}", MasterHelper::Round(data.value, 2)));
}
