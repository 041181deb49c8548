#include "gacha/minigames/DataSlotMachineCtrl.h"

#include "engine/At.h"

namespace {

constexpr int WildIndexX3 = 19, ScatterIndexX3 = 20;  // only a machine with so many symbols has them
constexpr std::array<SlotMachineCtrl::Line, 1> arrMatch3x3{{{1, 1, 1}}};

// What a run is worth, by its symbol and its length less one: only those over all three reels count.
constexpr auto TableReward3x3 = [] {
  std::array<std::array<int, SlotMachineCtrl::LINE>, 13> table{};
  for (int worth = 1; auto& ofSymbol : table) ofSymbol.back() = worth++;
  return table;
}();

}

std::vector<int> DataSlotMachineCtrl::WinningSymbols(const SlotMachineCtrl::Grid& grid) {
  std::vector<int> symbols;
  for (const SlotMachineCtrl::Line& line : arrMatch3x3) {
    const auto [symbol, length] = SlotMachineCtrl::RunOn(line, grid, WildIndexX3, ScatterIndexX3);
    if (length < 2) continue;
    if (!engine::hasIndex(TableReward3x3, symbol)) {
      engine::Log::error("out range");
    } else if (TableReward3x3[symbol][length - 1] > 0) {
      symbols.push_back(symbol);
    }
  }
  return symbols;
}
