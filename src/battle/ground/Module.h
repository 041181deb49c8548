#pragma once

#include <vector>

#include "engine/Component.h"

class CheckPoint;
class EndGameBattle;

namespace engine {
class Ground;
class GroundProfile;
}

// A piece of the battlefield. Pieces are joined end to end while the player drives; each has a ground below it that
// takes on the look of the battle.
class Module : public engine::Component {
  DESCRIBED(Module)

  int startPoint = 1;  // which point of its ground is the left joint

  // Where it joins its neighbours, in its own coordinates.
  engine::Vec2 topLeft;
  engine::Vec2 topRight;
  engine::Ref<engine::Ground> groundProfile;

  // Finds its ground and its joints: also in a template, from which nothing has been made yet.
  virtual void Initialized();
  virtual void SetGroundProfile(const std::shared_ptr<engine::GroundProfile>& profile);

  // Puts a joint at a place in the world.
  void JoinLeft(engine::Vec2 place);
  void JoinRight(engine::Vec2 place);
  // The joints' places in the world.
  engine::Vec2 Left() const;
  engine::Vec2 Right() const;
};

// One that closes the way back once the player has passed.
class ModuleCheckPoint : public Module {
  DESCRIBED(ModuleCheckPoint)

  engine::Ref<CheckPoint> checkPoint;
  engine::Ref<engine::Ground> farSide;  // of its ravine; may be missing

  void ActiveLimitBack();
  void SetGroundProfile(const std::shared_ptr<engine::GroundProfile>& profile) override;
};

// One with more ground above the main one, such as ledges.
class MultiModule : public ModuleCheckPoint {
  DESCRIBED(MultiModule)

  std::vector<engine::Ref<Module>> modules;

  void Initialized() override;
  void SetGroundProfile(const std::shared_ptr<engine::GroundProfile>& profile) override;
};

// Where a boss waits.
class ModuleBoss : public Module {
  DESCRIBED(ModuleBoss)

  engine::Ref<engine::Object> PointSpawnBoss;
  engine::Ref<EndGameBattle> gameBattle;  // the gate it comes out of

  void ActiveBase(bool value);
};
