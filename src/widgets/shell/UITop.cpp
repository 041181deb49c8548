/*
 * Gathers the counters below this object and shows them in groups, one group at a time. Setup
 * hides them all, so nothing is seen until ShowTopGroup picks a group. RefreshUI updates the
 * hidden counters as well, and the two static methods shorten large amounts.
 */
#include "widgets/shell/UITop.h"

#include "engine/At.h"
#include "engine/Text.h"
#include "framework/ui/NumberText.h"
#include "widgets/shell/DataTopUi.h"

DESCRIBE(TopUIGroup, void, groupItem)
DESCRIBE(UITop, UIBase, uiGroup, dataEvoUnit)

void UITop::Setup() {
  UIBase::Setup();
  for (DataTopUi* const counter : object().allBelow<DataTopUi>(engine::Inactive::Include)) {
    data.push_back(counter);
    counter->object().hide();
    counter->Setup();
  }
}

void UITop::RefreshUI() {
  for (const auto& counter : data) counter->UpdateText();
}

void UITop::ResetDataEvo(const DataTypeResource& type) {
  // For another tank the new amount is put up at once, and the update below then has nothing to
  // count. For the same tank it counts.
  if (dataEvoUnit->type != type) dataEvoUnit->SetupDataTop(type);
  dataEvoUnit->UpdateText();
}

engine::Ref<DataTopUi> UITop::GetCounter(const DataTypeResource& type) const {
  const auto counter = std::ranges::find_if(data, [&](const auto& counter) { return counter->type == type; });
  return counter == data.end() ? nullptr : *counter;
}

void UITop::ShowTopGroup(DataUIBase::Top group) {
  const int index = group;
  const TopUIGroup& next = engine::at(uiGroup, index);
  // Hiding comes before showing, so an item that belongs to both groups ends up visible.
  if (curIdxTop >= 0) {
    for (const auto& item : engine::at(uiGroup, curIdxTop).groupItem) item->hide();
  }
  curIdxTop = index;
  for (const auto& item : next.groupItem) item->show();
  RefreshUI();
}

// Cuts off instead of rounding: 1,999,999 gives "1M".
std::string UITop::ConvertMoneyToString(std::int64_t money) {
  constexpr std::int64_t Million = 1'000'000;
  return money < Million ? std::to_string(money) : engine::format("{0}M", money / Million);
}

std::string UITop::ConvertValue(std::int64_t num) {
  constexpr std::int64_t Thousand = 1'000, Million = 1'000'000, Billion = 1'000'000'000;
  // Below 100,000 only full thousands are shortened: 12,000 becomes "12k", but 12,345 stays whole.
  if (num < Thousand || (num < 100 * Thousand && num % Thousand != 0)) return std::to_string(num);
  if (num < Million) {
    const std::int64_t rest = num % Thousand;
    return rest == 0 ? engine::format("{0}k", num / Thousand)
                     : WithDecimals(engine::format("{0}.{1:000}k", num / Thousand, rest));
  }
  if (num < Billion) {
    const std::int64_t rest = num % Million;
    // Less than a tenth of a million is dropped: 1,050,000 gives "1m". From there on the two
    // digits need no padding, as 250,000 / 10,000 = 25.
    return rest < Million / 10 ? engine::format("{0}m", num / Million)
                               : WithDecimals(engine::format("{0}.{1}m", num / Million, rest / (Million / 100)));
  }
  // Here the padding matters: 2,050,000,000 leaves 5 hundredths, written "05".
  return WithDecimals(engine::format("{0}.{1:00}b", num / Billion, num % Billion / (Billion / 100)));
}
