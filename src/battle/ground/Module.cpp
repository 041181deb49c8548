/*
 * Works out where a piece of ground joins its neighbours, moves the piece so that a joint lands on
 * a given place, and passes the battle's ground look on to it. Initialized must come first, since
 * the joins and SetGroundProfile rely on the ground and the offsets it finds. The derived modules
 * add a far side, further pieces or a boss gate.
 */
#include "battle/ground/Module.h"

#include "battle/ground/CheckPoint.h"
#include "battle/levels/EndGameBattle.h"
#include "engine/At.h"
#include "engine/drawing/Ground.h"
#include "engine/Object.h"

DESCRIBE(Module, engine::Component, startPoint)
DESCRIBE(ModuleCheckPoint, Module, checkPoint, farSide)
DESCRIBE(MultiModule, ModuleCheckPoint, modules)
DESCRIBE(ModuleBoss, Module, PointSpawnBoss, gameBattle)

using engine::Vec2;

void Module::Initialized() {
  groundProfile = object().getBelow<engine::Ground>();
  const std::vector<Vec2>& points = groundProfile->points;
  // The points are relative to the ground's object; if that isn't the module's own, its local
  // position has to be added.
  const Vec2 place = &groundProfile->object() == &object() ? Vec2{} : groundProfile->object().localPosition();
  topLeft = place + engine::at(points, startPoint);
  // The right joint is the last point but one, so the ground needs at least two points.
  topRight = place + points.at(points.size() - 2);
}

void Module::SetGroundProfile(const std::shared_ptr<engine::GroundProfile>& profile) {
  groundProfile->setProfile(profile);
  groundProfile->rebuildCollider();
}

void Module::JoinLeft(Vec2 place) {
  // With topLeft at (-5, 1) and a place of (20, 3), the piece goes to (25, 2), and Left() then
  // gives (20, 3).
  object().setPosition(place - topLeft);
}
void Module::JoinRight(Vec2 place) {
  object().setPosition(place - topRight);
}
Vec2 Module::Left() const {
  return object().position() + topLeft;
}
Vec2 Module::Right() const {
  return object().position() + topRight;
}

void MultiModule::Initialized() {
  ModuleCheckPoint::Initialized();
  for (const auto& piece : modules) piece->Initialized();
}

void MultiModule::SetGroundProfile(const std::shared_ptr<engine::GroundProfile>& profile) {
  ModuleCheckPoint::SetGroundProfile(profile);
  for (const auto& piece : modules) piece->SetGroundProfile(profile);
}

// The far side of a checkpoint is of the same stuff as the land, but keeps its own shade.
void ModuleCheckPoint::SetGroundProfile(const std::shared_ptr<engine::GroundProfile>& profile) {
  Module::SetGroundProfile(profile);
  if (!farSide) return;
  // The far side gets a copy of its own profile, as changing the fill in a shared one would reach
  // whoever else holds it.
  const auto shaded = std::make_shared<engine::GroundProfile>(*farSide->profile());
  shaded->fill = profile->fill;
  farSide->setProfile(shaded);
}

void ModuleCheckPoint::ActiveLimitBack() {
  if (checkPoint) checkPoint->ActiveLimitBack();
}

void ModuleBoss::ActiveBase(bool value) {
  if (!gameBattle) return;
  // The gate is switched on before its action starts.
  gameBattle->object().setActive(value);
  if (value) gameBattle->Action();
}
