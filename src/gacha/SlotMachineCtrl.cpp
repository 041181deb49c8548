#include "gacha/SlotMachineCtrl.h"

#include <numeric>

#include "engine/At.h"
#include "engine/Random.h"
#include "gacha/Odds.h"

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
    for (int& cell : grid[reel])
      cell = (symbol + 1 + Odds::AnyOf(engine::Random::shared(), symbols - 1)) % symbols;  // any other one
    grid[reel][BASE_GRID + Match3x3[line][reel]] = symbol;
  }
  return grid;
}

Grid WithMiddleRow(const std::array<int, LINE>& row, int symbols) {
  Grid grid;
  for (int reel = 0; reel < LINE; ++reel) {
    for (int& cell : grid[reel]) cell = Odds::AnyOf(engine::Random::shared(), symbols);
    grid[reel][BASE_GRID + MiddleRow] = row[reel];
  }
  return grid;
}

std::vector<Match> findMatch(std::span<const Line> lines, const Grid& grid, int wild, int scatter) {
  std::vector<Match> matches;
  for (int line = 0; line < engine::countOf(lines); ++line) {
    int symbol = wild;
    bool isWhole = true;
    for (int reel = 0; reel < LINE; ++reel) {
      const int cell = grid[reel][BASE_GRID + lines[line][reel]];
      if (symbol == wild) symbol = cell;
      if (reel > 0 && (cell == scatter || (cell != symbol && cell != wild))) isWhole = false;
    }
    if (isWhole) matches.push_back({line, symbol});
  }
  return matches;
}

}
