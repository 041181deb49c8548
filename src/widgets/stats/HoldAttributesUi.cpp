/*
 * Fills a list with one row for each attribute, in the order given, and hands the same row list to
 * the helper at each call.
 */
#include "widgets/stats/HoldAttributesUi.h"

#include "framework/MasterHelper.h"
#include "widgets/stats/RowStatsUi.h"

DESCRIBE(HoldAttributesUi, engine::Component, rowStatsUiPf, holdRow)

void HoldAttributesUi::Init(const std::vector<DataItemAttributes>& dataItemAttributes) {
  MasterHelper::InitListObj(dataItemAttributes.size(), rowStatsUiPf, listRow, holdRow,
                            [&](RowStatsUi& row, std::size_t i) {
                              // Rows come from a hidden original, so each has to be shown.
                              row.object().show();
                              row.Init(dataItemAttributes[i]);
                            });
}
