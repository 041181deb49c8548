/*
 * Drives, aims and ends a tank. Set-up finds the parts, centres the aim point and puts the wheels
 * back in place. From then on the brain or a caller only sets horizontalMove and moveRate; the
 * physics step turns these into wheel motors, force and torque, while the frame update rights the
 * tank, lets the brain think and caps the speed. DicMove gives the sign of forward, so the same
 * drive serves both sides. Enemies outside a tournament take their own branches for skills, layers
 * and death.
 */
#include "battle/units/BaseTank.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/attacks/Battlefield.h"
#include "battle/control/BaseController.h"
#include "battle/drops/DropResManager.h"
#include "battle/effects/VFXTank.h"
#include "battle/effects/VFXTankManager.h"
#include "battle/units/BaseDroneTank.h"
#include "battle/units/Tower.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Line.h"
#include "engine/drawing/Particles.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/WheelJoint.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/AudioPaths.h"
#include "progression/drones/DroneManager.h"
#include "records/Const.h"

DESCRIBE(BaseTank, BaseCharacter, wheels, colParts, moterSpeed, torque, speedTrack, LrsTrack, lean, TargetShoot,
         speedUpBarrel, maxY, minY, FXDirt, vfxTank, AimBotPoint, RootBarrel, atkAnimBot, attackRange, maxRangeMove,
         minRangeMove, fallBackDuration, computerPace, tower)

using engine::Vec2;

namespace {

constexpr float TopSpeed = 20;      // units a second
constexpr float Braking = 0.925f;   // of the speed, left after a step without drive
constexpr float UprightAngle = 20;  // degrees toward which a tank that tips over is turned

}

// ---- Set-up

void BaseTank::FindParts() {
  BaseCharacter::FindParts();
  // Kept before equipment or effects change moveSpeed, because Hurry() measures the present speed
  // against it.
  ownMoveSpeed = moveSpeed;
  const auto all = [](auto& parts, const auto& found) {
    // Only an empty list is filled, so parts that were assigned in the described data stay as they
    // are.
    if (parts.empty()) parts.assign(found.begin(), found.end());
  };
  if (ObjWheels) {
    all(wheels, ObjWheels->allBelow<engine::WheelJoint>());
    all(LrsTrack, ObjWheels->allBelow<engine::Line>());
    if (colParts.empty()) {
      // The hull's own collider must come first: SetAllLayer skips index 0 when it puts the wheels
      // on their layer.
      colParts.push_back(object().get<engine::Collider>());
      for (engine::Collider* const wheel : ObjWheels->allBelow<engine::Collider>()) colParts.push_back(wheel);
    }
  }
  if (!TargetShoot) TargetShoot = object().child("Aim/AimPoint");
  if (!FXDirt) {
    if (const auto effects = object().child("VFX")) FXDirt = effects->getBelow<engine::Particles>();
  }
  if (!vfxTank) vfxTank = object().getBelow<VFXTank>();
  if (!tower) tower = object().getBelow<Tower>();
}

void BaseTank::Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                           engine::Ref<BaseController> controller) {
  // Needs TargetShoot, so the parts must have been found before this.
  InitBarrel();
  BaseCharacter::Initialized(std::move(unitStats), std::move(dataUnit), teamId, dicMove, controller);
  // Reads DicMove, so it has to follow the base set-up, which is given the direction.
  InitLrsTrack();
  HideSlots();
}

bool BaseTank::isComputerEnemy() const {
  return Team != ETeam::Friendly && !battlefield::isTournament();
}

std::string_view BaseTank::DefaultBrain() const {
  return battlefield::isTournament() ? "AITankPVP" : "AITank";
}

// The wheels are anchored anew where the tank now stands.
void BaseTank::InitParts() {
  // The places are noted on the first call only. Later calls put the wheels back there, even if
  // the springs have moved them since.
  if (wheelPlaces.empty()) {
    for (const auto& wheel : wheels) wheelPlaces.push_back(wheel->object().localPosition());
  }
  for (std::size_t i = 0; i < wheels.size(); ++i) {
    wheels[i]->switchOn(false);
    wheels[i]->object().setLocalPosition(wheelPlaces[i]);
    wheels[i]->switchOn(true);
  }
}

void BaseTank::InitVFXTank() {
  if (vfxTank) vfxTank->InitVFXTank(*this);
}

void BaseTank::SetAllLayer(ETeam team) {
  BaseCharacter::SetAllLayer(team);
  const int layer = team == ETeam::Friendly ? Const::Layer_WheelPlayer : Const::Layer_WheelEnemies;
  // Starts at 1 to leave the hull on the layer that the base class chose.
  for (std::size_t i = 1; i < colParts.size(); ++i) {
    if (colParts[i]) colParts[i]->object().setLayer(layer);
  }
  const bool isInRanks = isComputerEnemy();
  if (const auto ram = object().child("Rig/Ram")) ram->setActive(!isInRanks);
  if (const auto elbows = object().child("Rig/Elbows")) elbows->setActive(isInRanks);
  // Effects go behind the player's own tanks alone: hits on enemies are to be seen. A tower stays behind the ground.
  const auto whole = object().get<engine::Group>();
  // Lowers the order but never raises it: 3 becomes 0, while -2 stays.
  if (whole && team != ETeam::Friendly) whole->order = std::min(whole->order, 0);
}

void BaseTank::InitLrsTrack() {
  for (const auto& line : LrsTrack) {
    float& height = line->ownMaterial().scale.y;
    // Takes the sign of DicMove and keeps the size, so repeated set-up can't flip the track back:
    // a height of 2 is -2 for direction -1, however often this runs.
    height = std::copysign(height, static_cast<float>(DicMove));
  }
}

void BaseTank::InitSkill() {
  isComputerEnemy() ? InitSkillAI() : BaseCharacter::InitSkill();
}

// Enemies have all their skills, at the pace and strength of their template.
void BaseTank::InitSkillAI() {
  for (const auto* const skills : {&skillCf, &specialSkillConfig, &autoSkillCf}) {
    for (const auto& skill : *skills) skill->InitUnlockAttack(true);
    BindSkills(*skills, Const::Layer_ProjectileEnemies);
  }
  InstanHiddenStats(stats->DicHiddenStats);
}

void BaseTank::SpawnDrone() {
  if (battlefield::isTournament()) return;
  // The former drone goes first, so that setting the tank up again doesn't leave it beside the new
  // one.
  if (baseDroneTank) baseDroneTank->object().destroy();
  baseDroneTank = nullptr;
  DroneManager& drones = *DroneManager::Instance();
  for (const DataDroneRef& drone : Data->drones) {
    const DB_Drone* const known = drone ? drones.ReturnDBDrone(drone->id) : nullptr;
    // An empty entry, or an id that the drone manager doesn't know, is passed over and the rest
    // are still tried.
    if (!known) continue;
    const auto spawned =
        DataManager::SpawnCharacter(known->pathLoad, &object(), object().position())->get<BaseDroneTank>();
    if (!spawned) continue;
    // The owner is set before set-up, so that it is known while the drone initializes. The drone
    // gets stats of its own but shares the tank's Data and team.
    spawned->SetOwner(*this);
    spawned->Initialized(std::make_shared<Stats>(drones.GetConfigStatsDrone(*drone)), Data, Team, 1, nullptr);
    baseDroneTank = spawned;
  }
}

void BaseTank::ModifyStats(const ModifyRate& rate) {
  BaseCharacter::ModifyStats(rate);
  // The rates multiply what is there, so calls add up: a range of 45 at rate 1.2 becomes 54, and
  // 64.8 after a second call.
  attackRange *= rate.MainAtkRangeRate;
  maxRangeMove *= rate.MainAtkRangeRate;
  minRangeMove *= rate.BackMoveRangeRate;
}

void BaseTank::SetQuality(EQuality quality) {
  BaseCharacter::SetQuality(quality);
  if (FXDirt) VFXTankManager::SetEmissionVFX(FXDirt->object(), quality);
}

void BaseTank::SetSkinTank(engine::Skeleton& skeleton, const DataUnit& unit) {
  const auto* const skills = CharacterManager::Instance()->dbCharacter->GetSkillInfor(unit.type);
  if (!skills) return;
  // Searches from the back, so the last fitting entry in table order wins. With required levels 1,
  // 5 and 10, a tank of level 7 gets the skin of 5, or that of 1 if the skeleton lacks the former.
  const auto latest = std::find_if(skills->rbegin(), skills->rend(), [&](const DataSkillInfor& skill) {
    return skill.requireLevel <= unit.level && skeleton.hasSkin(skill.skinUnlock);
  });
  if (latest == skills->rend()) return;
  skeleton.setSkin(latest->skinUnlock);
  skeleton.resetSlots();
  // The slots have just been reset, so the ones to be hidden must be hidden again.
  HideSlots();
}

void BaseTank::SetGravityScale(float factor) {
  // Works on the present scale: a factor of 0.5 is undone by 2, but nothing undoes 0.
  RbBody->setGravityScale(RbBody->gravityScale() * factor);
}

// ---- Drive

void BaseTank::onStep() {
  // Comes before the brain, the game state and the death check, so none of them can stop a tank
  // that is leaving.
  if (drivesOff) {
    MoveRight();
    return Drive();
  }
  if (baseController) baseController->FixUpdateController();
  const GameState state = GameManager::Instance()->gameState;
  if (state == GameState::GAMEOVER) FreezeMove();
  // Outside play the drive is cleared after the brain has run, so an order that it gave in this
  // step has no effect.
  if (state != GameState::PLAYING) {
    StopMove();
    MotorMovement();
    return SlowDown();
  }
  if (IsDeath) return;

  // Spawn time merely runs down here, whereas action time below ends the step without any drive.
  if (spawnTime > 0) spawnTime -= engine::Time::step();
  if (actionTime > 0) {
    actionTime -= engine::Time::step();
    return;
  }
  OnImmortal();
  if (!IsFreeze) Drive();
}

void BaseTank::Drive() {
  MovingTrack();
  MotorMovement();
  RbMovement();
}

void BaseTank::DriveOff() {
  // Lifts the lock on x that FreezeMove may have set; otherwise the push would move nothing.
  UnFreezeMove();
  drivesOff = true;
}

void BaseTank::onFrame() {
  if (engine::Time::scale() == 0) return;  // or a tank that lies on its back would rise behind the pause menu
  StatusDirt();
  if (IsDeath || isStun) return;
  KeyBoardControl();
  Balance();
  if (baseController) baseController->UpdateController();
  // Last, so that the cap also holds for speed that the brain has just set.
  LimitMoveSpeed();
}

void BaseTank::MoveLeft() {
  // Left means backward here. For a tank with DicMove -1 the push then goes to the right.
  horizontalMove = -1;
  moveRate = moveBackwardRate;
}

void BaseTank::MoveRight() {
  horizontalMove = 1;
  moveRate = moveForwardRate;
}

void BaseTank::FreezeMove() {
  horizontalMove = 0;
  if (RbBody->kind() != engine::BodyKind::Static) RbBody->setVelocity({});
  // Only x is locked, so the tank can still fall.
  RbBody->setFrozen({.x = true});
}

void BaseTank::UnFreezeMove() {
  horizontalMove = 0;
  RbBody->setFrozen({});
}

void BaseTank::SlowDown() {
  if (RbBody->kind() == engine::BodyKind::Static) return;
  const Vec2 velocity = RbBody->velocity();
  // The loss is per step: 10 drops to 9.25, then to about 8.56. The vertical speed is kept, so
  // braking doesn't slow a fall.
  RbBody->setVelocity({velocity.x * Braking, velocity.y});
}

void BaseTank::RbMovement() {
  if (horizontalMove == 0) SlowDown();
  const float drive = horizontalMove * moveSpeed * static_cast<float>(DicMove);
  // Slowing effects and moveRate weaken the push, but the torque below follows the bare drive.
  RbBody->addForce({moveRate * slowPercent * drive, 0});
  RbBody->addTorque(engine::Time::step() * torque * drive);
}

// A tank without driven wheels stops at once. But whoever stands in its way holds it up, as he holds up those that
// roll.
void BaseTank::KeepPace(float way) {
  constexpr float Push = 50;  // units a second that it gains within a second
  const float drive = way * moveSpeed * static_cast<float>(DicMove);
  const float pace = std::clamp(engine::Time::step() * moveRate * slowPercent * drive, -MostSpeed(), MostSpeed());
  const Vec2 velocity = RbBody->velocity();
  // Speed against the wanted way, or any speed when way is 0, counts as none, so a stop or a turn
  // is immediate. Speed along the way is kept and grows by Push: at a step of 0.02 s that is 1
  // unit a second per step. A tank that is held up therefore has to gain its pace afresh.
  const float kept = velocity.x * pace > 0 ? velocity.x : 0;
  RbBody->setVelocity({engine::moveTowards(kept, pace, Push * engine::Time::step()), velocity.y});
}

void BaseTank::Accelerate(float factor) {
  torque = 0;
  moveSpeed *= factor;
  // Raised along with moveSpeed, so their ratio in Hurry() is unchanged and the wheels don't count
  // the factor twice.
  ownMoveSpeed *= factor;
  moterSpeed *= factor;
  // Moves the cap too: a factor of 1.5 allows 30 units a second.
  veloLimit = factor;
}

void BaseTank::MotorMovement() {
  // Hurry() keeps the wheels in line with the push: with moveSpeed at 150 against its own 100 and
  // no slowing, a motor speed of 100 becomes 150. The sign is opposite to the direction of travel.
  const float speed = horizontalMove * moterSpeed * Hurry() * moveRate * static_cast<float>(-DicMove);
  for (const auto& wheel : wheels) wheel->setMotorSpeed(speed);
}

void BaseTank::MovingTrack() {
  // The offset follows the position, not the drive, so the tracks stand still when the tank is
  // blocked. A mirrored tank needs the opposite sign.
  const float x = object().localScale().x < 0 ? -object().position().x : object().position().x;
  for (const auto& line : LrsTrack) line->ownMaterial().offset = {x * speedTrack, 0};
}

float BaseTank::MostSpeed() const {
  return TopSpeed * veloLimit;
}

void BaseTank::LimitMoveSpeed() {
  if (RbBody->kind() == engine::BodyKind::Static) return;
  const float most = MostSpeed();
  const Vec2 velocity = RbBody->velocity();
  if (std::abs(velocity.x) > most) RbBody->setVelocity({std::copysign(most, velocity.x), velocity.y});
}

void BaseTank::Balance() {
  constexpr float PartOfTheWay = 0.05f;
  const float angle = object().rotation();
  // This z is the sine of half the angle, so the default lean of 0.5 is reached at 60 degrees.
  const float z = engine::quaternionZ(angle);
  if (std::abs(z) < lean) return;
  // Goes 5 % of the way per frame: from 80 degrees toward 20 gives 77. The help ends as soon as
  // the tilt is below lean.
  object().setRotation(engine::lerpAngle(angle, std::copysign(UprightAngle, z), PartOfTheWay));
}

// Dirt flies where the tracks throw it: backward.
void BaseTank::StatusDirt() {
  if (!FXDirt) return;
  if (horizontalMove == 0 || DicMove == 0 || IsDeath || isSlow || IsFreeze || isStun) {
    if (FXDirt->isPlaying()) FXDirt->stop();
    return;
  }
  if (!FXDirt->isPlaying()) FXDirt->play();
  constexpr float PartOfTheWay = 0.08f, Behind = 2;
  // For a mirrored enemy, DicMove and the scale are both -1 and cancel out, so driving forward
  // puts the dirt at local x -2 on either side.
  const float side = horizontalMove * Behind * static_cast<float>(DicMove) * object().localScale().x;
  engine::Object& dirt = FXDirt->object();
  dirt.setLocalPosition(engine::slerp(dirt.localPosition(), {-side, 0}, PartOfTheWay));
}

// ---- Aim

void BaseTank::InitBarrel() {
  // A zero vector stands for "not noted yet". Later set-ups return the aim point to the noted
  // place, so the range doesn't drift with the last aim.
  if (OriginalTarget == Vec2{}) OriginalTarget = TargetShoot->localPosition();
  TargetShoot->setLocalPosition(OriginalTarget);
  calMaxY = OriginalTarget.y + maxY;
  calMinY = OriginalTarget.y + minY;
}

void BaseTank::ChangeTargetBarrel(float percentY) {
  // 0 is the lowest point and 1 the highest. With a start height of 1 and the default range, -3 to
  // 5, a quarter gives -1. Only currentY changes; the aim point itself isn't moved here.
  currentY = calMinY + (calMaxY - calMinY) * percentY;
}

void BaseTank::TargetBarrelY(float y) {
  TargetShoot->setLocalPosition({TargetShoot->localPosition().x, y});
}

void BaseTank::BarrelUp() {
  // Clears both directions first, so up and down are never set together; a stunned tank is left
  // with neither.
  BarrelStop();
  barrelUp = !isStun;
}

void BaseTank::BarrelDown() {
  BarrelStop();
  barrelDown = !isStun;
}

void BaseTank::OnTankShoot() {
  if (Team != ETeam::Friendly) OnTankShootAI();
}

void BaseTank::OnTankShootAI() {
  // Runs from 0 to atkAnimBot inclusive: with 3 it goes 0, 1, 2, 3 and back to 0.
  currentAtkAnimBot = currentAtkAnimBot < atkAnimBot ? currentAtkAnimBot + 1 : 0;
}

// ---- Death

void BaseTank::Death(bool, int stateDeath) {
  // The given death state counts for computer enemies alone; other tanks die with state 0.
  isComputerEnemy() ? DeathAI(stateDeath) : BaseCharacter::Death(true, 0);
}

void BaseTank::DeathAI(int stateDeath) {
  DropRes(object().position());
  // Summoned tanks and deaths with another state still drop resources, but don't count as kills.
  if (stateDeath == 0 && !isSummoned) GameManager::OnKillUnitInGameplay(Data->type, 1);
  BaseCharacter::Death(true, stateDeath);
  // Whoever is about to rise again keeps his place: his hull stops the player's ram, or he would be driven over.
  if (onReincarnation) object().setLayer(Const::Layer_Ranks);
  if (tower) tower->TowerBreak();
}

void BaseTank::DropRes(Vec2 place) {
  if (const auto drops = DropResManager::Instance()) drops->DropRes(place);
}

void BaseTank::PlaySfxDeath() {
  Team == ETeam::Friendly ? BaseCharacter::PlaySfxDeath() : PlaySfxDeathAI();
}

void BaseTank::PlaySfxDeathAI() {
  AudioManager::Instance()->PlayDeadFx(false);
  const bool isBoss = Data->type.resType == RES_type::Char_Boss && !isSummoned;
  if (isBoss) AudioManager::Instance()->PlayMoment(AudioPaths::Of(EAudioClip::bossExplosion));
}
