#pragma once

// The way to the shop from any other screen.
class Shop {
 public:
  enum Section { Gacha, Packs, GoldAndGems, Chests };

  // Hides all other screens.
  static void Visit(Section section);
};
