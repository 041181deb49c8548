#include "battle/control/AITank.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/attacks/Battlefield.h"
#include "battle/camera/CameraController.h"
#include "battle/units/BaseTank.h"
#include "battle/units/Tower.h"
#include "data/GameManager.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "progression/TutorialManager.h"
#include "records/Const.h"

DESCRIBE(AITank, BaseController)
DESCRIBE(AIBossGlobleAttack, AITank)

using engine::Vec2;

namespace {

constexpr float Tolerance = 0.2f;  // by which the ranges of two tanks differ

engine::Ref<engine::Object> marker(const char* name, const engine::Object& target) {
  engine::Object& made = engine::World::create(name, target.parent());
  made.setLocalPosition(target.localPosition());
  return &made;
}

// The height at which a line crosses the upright one at `x`; nothing when it is upright itself.
std::optional<float> CutPoint2Line(Vec2 point, Vec2 direction, float x) {
  constexpr float Upright = 0.01f;
  if (std::abs(direction.x) <= Upright) return std::nullopt;
  return point.y + direction.y / direction.x * (x - point.x);
}

}

// ---- Binding

void AITank::Init(BaseCharacter& unit) {
  _baseTank = dynamic_cast<BaseTank*>(&unit);
  if (_baseTank) InitAi(unit.DicMove);
}

void AITank::InitAi(int dicMove) {
  InitAITank();
  if (dicMove == 0 && _baseTank->tower) StandOnTower();
}

// No two tanks keep quite the same distance, but whoever comes within reach of his gun does so whatever he draws. One
// that is set up again keeps its own, and its pace.
void AITank::InitAITank() {
  PlaceAimMarkers();
  BaseTank& tank = *_baseTank;
  if (std::exchange(tank.isTuned, true)) return;
  tank.SetPace(tank.baseSlowPercent * tank.computerPace);
  const bool comesWithinReach = tank.maxRangeMove < tank.attackRange;
  tank.attackRange *= 1 + engine::Random::shared().fraction(-Tolerance, Tolerance);
  tank.maxRangeMove *= 1 + engine::Random::shared().fraction(-Tolerance, Tolerance);
  if (comesWithinReach) tank.maxRangeMove = std::min(tank.maxRangeMove, tank.attackRange);
}

void AITank::PlaceAimMarkers() {
  BaseTank& tank = *_baseTank;
  if (!tank.AimBotPoint) tank.AimBotPoint = marker("AimBotPoint", *tank.TargetShoot);
  if (!tank.RootBarrel) {
    tank.RootBarrel = marker("RootBarrel", *tank.TargetShoot);
    tank.RootBarrel->setLocalPosition({0, tank.TargetShoot->localPosition().y});
  }
  tank.AimBotPoint->setPosition(tank.TargetShoot->position());
  tank.canChangeBarrel = true;
}

void AITank::StandOnTower() {
  _baseTank->tower->InitTower(*_baseTank, _baseTank->DicMove);
  LiftOffGround();
}

void AITank::LiftOffGround() {
  engine::Object& tank = _baseTank->object();
  const auto ground = engine::Physics::ray(tank.position(), {0, -1}, engine::LayerMask::of(Const::Layer_Ground), 30);
  if (!ground) return;
  const auto height = static_cast<float>(engine::Random::shared().whole(5, 12));
  tank.setPosition({tank.position().x, ground.point.y + height});
}

// ---- Thinking

void AITank::FixUpdateController() {
  if (!_baseTank) return;
  const GameManager& game = *GameManager::Instance();
  if (game.gameState != GameState::PLAYING) return _baseTank->StopMove();
  if (_baseTank->IsDeath) return;
  const auto lessons = TutorialManager::Instance();
  if (game.gameMode == GameMode::Campain && lessons && lessons->IsTutCampain()) {
    ProceedTutorial();
  } else if (_baseTank->actionTime <= 0) {
    ProceedAITank();
    CheckOutOfScreen();
  }
}

void AITank::ProceedAITank() {
  AIMovement();
  if (!CameraController::IsOutOfScreen(_baseTank->object().position().x, -1, 1)) AIAttack();
}

void AIBossGlobleAttack::ProceedAITank() {
  AIMovement();
  AIAttack();
}

// While the player still follows the hints on driving and aiming, the enemy only drives into view.
void AITank::ProceedTutorial() {
  if (_baseTank->isStun) return;
  if (_baseTank->spawnTime > 0) {
    _baseTank->spawnTime -= engine::Time::step();
    return;
  }
  AIMovementTutorial();
  if (TutorialManager::Instance()->StepTutCampain > ControlLesson::Fire) AIAttackTutorial();
  CheckOutOfScreen();
}

void AITank::AIMovementTutorial() {
  constexpr float InView = 100;
  Hit(InView) ? _baseTank->StopMove() : _baseTank->MoveRight();
}

void AITank::AIAttackTutorial() {
  const auto target = FindTarget();
  if (!target) return;
  Aim(*target);
  Fire();
}

void AITank::CheckOutOfScreen() {
  if (battlefield::isLeftBehind(_baseTank->object().position().x)) _baseTank->OnDeathImmediatly(true);
}

// ---- Moving

void AITank::AIMovement() {
  BaseTank& tank = *_baseTank;
  if (ShrinkBack()) return tank.MoveLeft();
  if (!Hit(tank.maxRangeMove)) return WaitsForPlayer() ? tank.StopMove() : tank.MoveRight();
  // A tank with a shorter range backs off only so far that it has room to stand in.
  constexpr float Nearest = 0.6f;
  const float least = tank.minRangeMove < tank.maxRangeMove ? tank.minRangeMove : Nearest * tank.maxRangeMove;
  Hit(least) ? tank.MoveLeft() : tank.StopMove();
}

// A tank on the player's side stops at the edge of the screen, so that it helps him where he sees it.
bool AITank::WaitsForPlayer() const {
  constexpr float Anywhere = 1000, RoomToStop = 10;
  return _baseTank->Team == ETeam::Friendly &&
         CameraController::IsOutOfScreen(_baseTank->object().position().x, -Anywhere, -RoomToStop);
}

bool AITank::ShrinkBack() {
  BaseTank& tank = *_baseTank;
  if (tank.Fallback && tank.fallBackDuration > 0) {
    tank.fallBackDuration -= engine::Time::step();
    if (tank.fallBackDuration <= 0) tank.Fallback = false;
  }
  return tank.Fallback;
}

// One physics search serves all that the brain asks in a step.
engine::Ref<engine::Collider> AITank::Hit(float radius) {
  if (lookTime != engine::Time::now() || radius > sight) {
    const Vec2 eye = _baseTank->PointTarget->position();
    lookTime = engine::Time::now();
    sight = std::max(radius, _baseTank->attackRange);
    nearest = engine::Physics::firstInCircle(eye, sight, _baseTank->layerDetect);
    distance = nearest ? eye.distance(nearest->closestPoint(eye)) : sight;
  }
  return distance <= radius ? nearest : nullptr;
}

// ---- Shooting

void AITank::AIAttack() {
  if (const auto target = NormalAttack()) TrySpecialSkill(*target);
}

engine::Ref<engine::Collider> AITank::NormalAttack() {
  if (GameManager::Instance()->subState == SubState::INTROBOSS || (_baseTank->isStun && !_baseTank->isRoot))
    return nullptr;
  const auto target = FindTarget();
  if (!target || !Aim(*target)) return nullptr;
  Fire();
  return target;
}

// What the gun can reach. When there is nothing, the gun goes back to rest.
engine::Ref<engine::Collider> AITank::FindTarget() {
  const auto target = Hit(_baseTank->attackRange);
  if (!target) _baseTank->AimBotPoint->setLocalPosition(_baseTank->OriginalTarget);
  return target;
}

void AITank::Fire() {
  _baseTank->Attack(0);
}

void AITank::OnAimBot() {
  _baseTank->AimBotPoint->setPosition(_baseTank->currentTarget);
}

bool AITank::Aim(const engine::Collider& target) {
  BaseTank& tank = *_baseTank;
  OnAimBot();
  const auto unit = target.object().getAbove<BaseCharacter>();
  tank.currentTarget = unit && unit->PointTarget ? unit->PointTarget->position() : target.object().position();
  // On a tower nobody turns round for whoever has passed below.
  const float ahead = tank.RootBarrel->parent()->toLocal(tank.currentTarget).x;
  if (tank.DicMove == 0 && ahead < 0) return false;
  if (!unit || !unit->IsDeath || FiresAtWrecks()) return true;
  OnWreck();
  return false;
}

void AITank::OnWreck() {
  BaseTank& tank = *_baseTank;
  if (!tank.isBack) tank.isBack = tank.Fallback = true;
}

void AITank::TrySpecialSkill(const engine::Collider& target) {
  BaseTank& tank = *_baseTank;
  if (!tank.hasSpecialSkill()) return;
  const float distance = target.object().position().distance(tank.object().position());
  if (distance >= 0.5f * tank.specialSkillConfig.front()->rangeAttack || !tank.SpecialSkillReady()) return;
  tank.SpecialSkill();
  tank.isBack = tank.Fallback = false;
}

// The aim point slides up and down before the gun, to where the way to the target crosses its track.
void AITank::ChangeAngleBarrelAI() {
  if (!_baseTank || !_baseTank->canChangeBarrel) return;
  constexpr float PartOfTheWay = 0.1f;
  BaseTank& tank = *_baseTank;
  const Vec2 root = tank.RootBarrel->localPosition();
  Vec2 goal = tank.OriginalTarget;
  const auto cut = CutPoint2Line(root, tank.AimBotPoint->localPosition() - root, goal.x);
  if (cut && tank.calMaxY > tank.calMinY) goal.y = std::clamp(*cut, tank.calMinY, tank.calMaxY);
  tank.TargetShoot->setLocalPosition(engine::slerp(tank.TargetShoot->localPosition(), goal, PartOfTheWay));
}
