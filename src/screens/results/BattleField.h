#pragma once

#include "engine/Component.h"

class FigureUi;
class LandUi;

// Where a level of the campaign was fought: its land, the player's tank, and the strongest foe.
class BattleField : public engine::Component {
  DESCRIBED(BattleField)

  engine::Ref<LandUi> land;
  engine::Ref<FigureUi> tank, foe;

  void Show(int level);
};
