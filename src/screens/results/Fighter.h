#pragma once

#include "engine/Component.h"
#include "records/saved/DataUnit.h"

class FigureUi;

// The tank that has just fought, on the rim of the window that tells how.
class Fighter : public engine::Component {
  DESCRIBED(Fighter)

  engine::Ref<FigureUi> tank;

  // In a tower it may be another one than in all other battles.
  static DataUnitRef OfLastBattle();

  void onEnabled() override;
};
