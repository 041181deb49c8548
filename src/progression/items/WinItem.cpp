/*
 * Decides by chance whether a battle drops anything, then draws a set, a row and a slot, and takes
 * the items of that slot from two neighbouring rows.
 */
#include "progression/items/WinItem.h"

#include "engine/At.h"
#include "engine/Random.h"
#include "progression/items/ItemManager.h"

namespace {

constexpr int FirstLevel = 6;
constexpr float ChanceOfFirstWin = 0.3f, ChanceOfReplay = 0.15f;
constexpr std::array ChanceOfLowerRow{0.9f, 0.75f, 0.5f};  // by difficulty

}

std::optional<WinItem> WinItem::Draw(int level, ELevelDiff difficulty, bool isPlayAgain) {
  engine::Random& random = engine::Random::shared();
  if (level < FirstLevel || random.fraction(0, 1) > (isPlayAgain ? ChanceOfReplay : ChanceOfFirstWin)) return {};

  // This is the row of the ad's item, and the free one lies a row below, so it can't be 0. Row 1
  // gives rows 0 and 1, row 2 gives rows 1 and 2.
  const int row = random.fraction(0, 1) < engine::at(ChanceOfLowerRow, static_cast<int>(difficulty)) ? 1 : 2;
  const auto& sets = ItemManager::Instance()->dbItem->_dbSetItem;
  const auto& rows = random.oneOf(sets)->dataRarityItem;
  // Drawn from the upper row but used for both, so the lower row needs an entry at the same index.
  const int slot = random.whole(0, engine::countOf(engine::at(rows, row).data));
  const auto itemIn = [&](int index) {
    return DataResource{.type = engine::at(engine::at(rows, index).data, slot).type, .amount = 1};
  };
  return WinItem{.free = itemIn(row - 1), .forAd = itemIn(row)};
}
