#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "framework/ui/Bars.h"
#include "records/DataTypeResource.h"

class DataTopUi;

// Counters that are shown together.
struct TopUIGroup {
  DESCRIBED(TopUIGroup)
  std::vector<engine::Ref<engine::Object>> groupItem;
};

// The bar of counters above the menus. Each screen names the group that it wants to see.
class UITop : public TopBar {
  DESCRIBED(UITop)

  std::vector<TopUIGroup> uiGroup;
  engine::Ref<DataTopUi> dataEvoUnit;  // the cards of the tank that is looked at

  void Setup() override;
  void RefreshUI() override;

  void ShowTopGroup(DataUIBase::Top group) override;
  void ResetDataEvo(const DataTypeResource& type);
  engine::Ref<DataTopUi> GetCounter(const DataTypeResource& type) const;  // empty when nothing counts it

  static std::string ConvertMoneyToString(std::int64_t money);  // "999999", "1M"
  static std::string ConvertValue(std::int64_t num);            // "12k", "12345", "123.045k", "1.25m", "2.05b"

 private:
  std::vector<engine::Ref<DataTopUi>> data;  // all counters
  int curIdxTop = -1;                        // none
};
