/*
 * Builds grids that show a wanted result, and reads the lines back from a grid. Each column also
 * has hidden cells above and below the window, so a row is reached by adding BASE_GRID.
 */
#include "gacha/SlotMachineCtrl.h"

#include <numeric>

#include "engine/At.h"
#include "engine/Random.h"

namespace SlotMachineCtrl {

// Three different symbols in the middle row leave no line whole.
static Grid withoutLine(int symbols) {
  std::vector<int> pool(symbols);
  std::iota(pool.begin(), pool.end(), 0);
  engine::Random::shared().shuffle(pool);
  return WithMiddleRow({pool.at(0), pool.at(1), pool.at(2)}, symbols);
}

Grid WithLine(int line, int symbol, int symbols) {
  if (!engine::hasIndex(Match3x3, line)) return withoutLine(symbols);
  Grid grid;
  for (int reel = 0; reel < LINE; ++reel) {
    // The offset from symbol runs from 1 to symbols - 1, so these cells never show it: with 5
    // symbols and symbol 3 they get 4, 0, 1 or 2.
    for (int& cell : grid[reel])
      cell = (symbol + 1 + engine::Random::shared().whole(0, symbols - 1)) % symbols;  // any other one
    // Each other line leaves this one on some reel and meets a different symbol there, so it can't
    // match.
    grid[reel][BASE_GRID + Match3x3[line][reel]] = symbol;
  }
  return grid;
}

Grid WithMiddleRow(const std::array<int, LINE>& row, int symbols) {
  Grid grid;
  for (int reel = 0; reel < LINE; ++reel) {
    for (int& cell : grid[reel]) cell = engine::Random::shared().whole(0, symbols);
    grid[reel][BASE_GRID + MiddleRow] = row[reel];
  }
  return grid;
}

std::array<int, LINE> MiddleRowOf(const Grid& grid) {
  constexpr int cell = BASE_GRID + MiddleRow;
  return {grid[0][cell], grid[1][cell], grid[2][cell]};
}

Run RunOn(const Line& line, const Grid& grid, int indexWild, int indexScatter) {
  const auto cellOf = [&](int reel) { return grid[reel][BASE_GRID + line[reel]]; };
  Run run{.symbol = indexWild, .length = 1};
  // Wild symbols at the left take on the first other symbol after them: wild, wild, 4 is a run of
  // 4 over three reels. If all are wild, the run is of the wild symbol itself.
  for (int reel = 0; reel < LINE && run.symbol == indexWild; ++reel) run.symbol = cellOf(reel);
  const auto goesOn = [&](int cell) { return cell != indexScatter && (cell == run.symbol || cell == indexWild); };
  while (run.length < LINE && goesOn(cellOf(run.length))) ++run.length;
  return run;
}

std::vector<Match> findMatch(std::span<const Line> arrMatch, const Grid& arrResult, int indexWild, int indexScatter) {
  std::vector<Match> bingoList;
  for (int line = 0; line < engine::countOf(arrMatch); ++line) {
    const Run run = RunOn(arrMatch[line], arrResult, indexWild, indexScatter);
    if (run.length == LINE) bingoList.push_back({line, run.symbol});
  }
  return bingoList;
}

}
