#pragma once

#include <array>
#include <span>
#include <vector>

// What three reels show, and which of their symbols lie on a line. Symbols are places in a machine's list of pictures.
namespace SlotMachineCtrl {

constexpr int LINE = 3;       // reels
constexpr int GRID = 3;       // rows in the window
constexpr int BASE_GRID = 2;  // cells hidden above the window, and as many below
constexpr int Cells = GRID + 2 * BASE_GRID;
constexpr int MiddleRow = 1;

using Column = std::array<int, Cells>;  // of one reel, from the top
using Grid = std::array<Column, LINE>;
using Line = std::array<int, LINE>;  // the row that it crosses on each reel

// Any two lines share a cell of the middle row, and each has at least two there.
constexpr std::array<Line, 7> Match3x3{{{1, 1, 1}, {1, 1, 0}, {1, 1, 2}, {1, 0, 1}, {1, 2, 1}, {0, 1, 1}, {2, 1, 1}}};

// Grids of so many symbols. On the first only the given line matches, or none if there is no such line.
Grid WithLine(int line, int symbol, int symbols);
Grid WithMiddleRow(const std::array<int, LINE>& row, int symbols);
std::array<int, LINE> MiddleRowOf(const Grid& grid);

// How far from the left a line shows one symbol. The wild symbol stands for any; the scatter ends a run.
struct Run {
  int symbol = 0;
  int length = 0;  // reels
};
Run RunOn(const Line& line, const Grid& grid, int indexWild, int indexScatter);

struct Match {
  int line = 0;
  int symbol = 0;
};
// The lines whose run goes over all reels.
std::vector<Match> findMatch(std::span<const Line> arrMatch, const Grid& arrResult, int indexWild = -1,
                             int indexScatter = -2);

}
