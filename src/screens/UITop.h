#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "framework/UIBase.h"

// Counters that are shown together.
struct TopUIGroup {
  DESCRIBED(TopUIGroup)
  std::vector<engine::Ref<engine::Object>> groupItem;
};

// The bar of counters above the menus. Each screen names the group that it wants to see.
class UITop : public UIBase {
  DESCRIBED(UITop)

  std::vector<TopUIGroup> uiGroup;

  void ShowTopGroup(int index);

  static std::string ConvertMoneyToString(std::int64_t money);  // 999999, 1M
  static std::string ConvertValue(std::int64_t num);            // 12k, 12345, 123.045k, 1.25m, 2.05b

 private:
  int curIdxTop = -1;  // none
};
