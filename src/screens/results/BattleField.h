#pragma once

#include <vector>

#include "engine/Component.h"

class FigureUi;
class LandUi;

// Where a level of the campaign was fought: its land, the player's tank, and the last foes.
class BattleField : public engine::Component {
  DESCRIBED(BattleField)

  engine::Ref<LandUi> land;
  engine::Ref<FigureUi> tank;
  std::vector<engine::Ref<FigureUi>> foes;  // the last one first

  // With as many foes as have places here, or fewer.
  void Show(int level, int mostFoes = 100);
};
