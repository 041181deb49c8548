#pragma once

#include <deque>
#include <vector>

#include "records/DataResource.h"

// What the kills of the modes beside the campaign drop.

// Adds an amount to what one kill drops, in equal pieces. What doesn't divide is lost.
void AddPieces(std::vector<DataResource>& lot, const DataTypeResource& type, int amount, int pieces);

struct DropResourceSecretTreasure {
  // Every kill drops its share of the gold, and the boss bursts into the most pieces.
  static void InitDataDropGold(std::deque<std::vector<DataResource>>& listDrop);
};

struct DropResourceDungeon {
  // Spreads the dungeon's gems over a third of the kills. Its battle doesn't ask for this: it pays with its chest.
  static void InitDataDrop(int totalEnemyCount);
};
