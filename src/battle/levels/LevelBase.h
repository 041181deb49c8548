#pragma once

#include <string>

#include "engine/Component.h"
#include "engine/Layers.h"
#include "records/saved/DataUnit.h"

class BaseCharacter;

// The level object of a running battle. It owns the battle: whatever the battle makes stands under its object, so that
// destroying it ends everything. Each mode has its own.
class LevelBase : public engine::Component {
  DESCRIBED(LevelBase)

  engine::Ref<BaseCharacter> player;       // the player's tank in play
  engine::Ref<engine::Object> PointSpawn;  // where it enters
  engine::LayerMask layerGround;
  bool isSecondChange = false;  // the revive of this battle has been used

  // Builds the battle; an override calls this last.
  virtual void InitLevel();
  // Reports the end. An override does so once a battle, and shows its result screen 1.5 s later.
  virtual void OnEndGame(bool isWinGame, const std::string& where);
  // The player's tank has died.
  virtual void OnSecondChange() {}

  // That with which the player fights: the one chosen at home, unless the mode has its own choice.
  virtual DataUnitRef PlayersTank() const;
  engine::Ref<BaseCharacter> GetPlayer() const { return player; }
  // The player drives this one from now on.
  virtual void SetPlayer(engine::Ref<BaseCharacter> unit) { player = unit; }
  // One of the battle's units has turned into another.
  virtual void Replace(BaseCharacter& unit, BaseCharacter& heir);
};
