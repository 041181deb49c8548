/*
 * Makes a fighting unit ready from its stats, data and side, and looks after its skills and pace.
 * FindParts fills in the references that weren't set by hand. Initialized then runs the whole
 * set-up, in which later steps read what earlier ones stored: the skills need the team, level,
 * stats and target layers. Respawn goes through the same set-up with the unit's own values, so
 * each step has to bear being repeated. Whatever changes the pace ends in RefreshSlowPercent,
 * which works out the one value that counts.
 */
#include "battle/units/BaseCharacter.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/camera/CameraController.h"
#include "battle/control/BaseController.h"
#include "battle/hiddenstats/HiddenStatsManager.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BarCharacter.h"
#include "battle/units/BaseDroneTank.h"
#include "battle/units/CharacterDeath.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/animation/Skeleton.h"
#include "engine/Numbers.h"
#include "engine/Owned.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "records/Const.h"

DESCRIBE(BaseCharacter, engine::Component, RbBody, moveSpeed, skeletonAnimation, hideSlots, eventAtatck, eventSkill,
         skillCf, autoSkillCf, specialSkillConfig, isRandom, barCharacter, characterDeath, ObjRig, ObjWheels, ObjHPBar,
         PointTarget, ContainHiddenStats, spawnTime, actionTime, trueStrike, pureDamage, roarSound, baseController,
         OnIdle)

using engine::LayerMask;
using engine::toInt;

namespace {

// The rows of a tank's skills: normal, special, then those that fire by themselves.
constexpr std::size_t FirstAutoInfor = 2;

LayerMask layers(std::initializer_list<int> list) {
  return {static_cast<std::uint32_t>(Const::GetLayerMark(list))};
}

// The table of skill rows may be shorter than the tank's list of skills.
void unlockByLevel(BaseAttack& skill, const std::vector<DataSkillInfor>* infos, std::size_t row, int level) {
  // Without a matching row the skill keeps its lock as it is. With one, reaching the required
  // level is enough: level 5 opens a skill that requires 5.
  if (!infos || row >= infos->size() || (*infos)[row].id != skill.idAttack) return;
  skill.InitUnlockAttack(level >= (*infos)[row].requireLevel);
}

template <class Part>
void findBelow(const engine::Object& unit, engine::Ref<Part>& part) {
  // A reference that was set by hand wins over the search, which also looks at inactive objects.
  if (!part) part = unit.getBelow<Part>(engine::Inactive::Include);
}

// A skill that is made of others fires them itself.
bool isPartOfSkill(const BaseAttack& skill) {
  const engine::Object* const above = skill.object().parent();
  return above && above->getAbove<BaseAttack>(engine::Inactive::Include);
}

}

// ---- Parts

void BaseCharacter::FindParts() {
  const engine::Object& unit = object();
  if (!RbBody) RbBody = unit.get<engine::Body>();
  findBelow(unit, skeletonAnimation);
  findBelow(unit, barCharacter);
  findBelow(unit, characterDeath);
  if (!ObjRig) ObjRig = unit.child("Rig");
  if (!ObjWheels) ObjWheels = unit.child("Wheels");
  // Relies on the search for barCharacter above.
  if (!ObjHPBar && barCharacter) ObjHPBar = &barCharacter->object();
  if (!PointTarget) PointTarget = unit.child("PointTarget");
  // One skill in one of the lists is enough to make them count as set by hand, and then nothing is
  // added.
  if (skillCf.empty() && autoSkillCf.empty() && specialSkillConfig.empty()) FindSkills();
}

void BaseCharacter::FindSkills() {
  for (BaseAttack* const skill : object().allBelow<BaseAttack>(engine::Inactive::Include)) {
    // The nearest unit above a skill owns it. A unit that is carried below this one keeps its
    // skills to itself.
    const bool isEscorts = skill->object().getAbove<BaseCharacter>(engine::Inactive::Include).get() != this;
    if (isEscorts || isPartOfSkill(*skill)) continue;
    // A kind that is neither NORMAL nor AUTO ends up among the special skills.
    Skills& kind = skill->skillType == SkillType::NORMAL ? skillCf
                   : skill->skillType == SkillType::AUTO ? autoSkillCf
                                                         : specialSkillConfig;
    kind.push_back(skill);
  }
}

// ---- Set-up

void BaseCharacter::Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                                engine::Ref<BaseController> controller) {
  // Made once and kept, as set-up can run again on the same unit.
  if (!ContainHiddenStats) ContainHiddenStats = &engine::World::create("ContainsHiddenStats", &object());
  if (!isHeir) EndHiddenStats();
  // Reads the data before it is moved into Data below; after that `dataUnit` may no longer be
  // used.
  LevelManager::Instance()->GetMoveRate(*dataUnit, moveBackwardRate, moveForwardRate);

  Team = teamId;
  DicMove = dicMove;
  Data = std::move(dataUnit);
  InitStats(std::move(unitStats));
  ImmortalDuration = 0;
  IsDeath = false;
  delayAttack = 1;
  RefreshSlowPercent();
  DmgReduce = 1;
  LifeSteal = 0;
  isIncreaseDamageMain = isIncreaseDamageSub = false;
  // Needs the stats from InitStats. Every set-up thus starts at full health.
  CurrentHealth(stats->health);
  HiddenStatsUnActive.clear();

  if (skeletonAnimation) {
    AttackInitialized();
    PlayAnimation("Idle", true, 1, 0);
    HideSlots();
  }
  InitController(controller);
  if (barCharacter) {
    barCharacter->ResetHealthBar(Team);
    barCharacter->InitStarCommander(*Data, DicMove);
    barCharacter->InitBoderHpBar(*Data);
  }
  InitParts();
  SetAllLayer(Team);
  // Has to precede InitSkill, which hands layerTarget to each skill it binds.
  SetLayerTarget(Team);
  SetLayerDetect(Team);
  InitCBAttack();
  // Has to precede InitSkill, which multiplies the delays of the normal skills: on a second set-up
  // they would otherwise shrink once more.
  ResetSkills();
  InitVFXTank();
  InitSkill();
  GetHiddenStatsBullet();
  SpawnDrone();
}

void BaseCharacter::Respawn() {
  IsDeath = false;
  ShowParts(true);
  if (const auto collider = object().get<engine::Collider>()) collider->setTrigger(false);
  RbBody->setKind(engine::BodyKind::Dynamic);
  // Passing the present controller keeps it; with null, InitController would replace it by a
  // default one.
  Initialized(stats, Data, Team, DicMove, baseController);
  // Cleared last, so the whole set-up still sees the flag as it was.
  onReincarnation = false;
}

void BaseCharacter::HideSlots() {
  if (!skeletonAnimation) return;
  for (const std::string& slot : hideSlots) skeletonAnimation->emptySlot(slot);
}

void BaseCharacter::InitController(engine::Ref<BaseController> controller) {
  if (!controller) {
    // Old controllers go first, so that the unit isn't left with two that both steer it.
    // DefaultBrain must name a BaseController, or the cast throws.
    for (BaseController* const old : object().all<BaseController>()) object().remove(*old);
    controller = &dynamic_cast<BaseController&>(object().add(DefaultBrain()));
  }
  baseController = controller;
  baseController->Init(*this);
}

void BaseCharacter::SetAllLayer(ETeam team) {
  const int layer = Const::GetLayerCharacter(team);
  object().setLayer(layer);
  if (ObjRig) ObjRig->setLayer(layer);
}

void BaseCharacter::SetLayerTarget(ETeam team) {
  // What the skills may hit: the ground and the other side's bodies, wheels and shields.
  // SetLayerDetect is narrower and takes only the layer of the bodies.
  layerTarget =
      team == ETeam::Friendly
          ? layers({Const::Layer_Ground, Const::Layer_Enemies, Const::Layer_WheelEnemies, Const::Layer_ShieldEnemies})
          : layers({Const::Layer_Ground, Const::Layer_Player, Const::Layer_WheelPlayer, Const::Layer_ShieldPlayer});
}

void BaseCharacter::SetLayerDetect(ETeam team) {
  layerDetect = LayerMask::of(team == ETeam::Friendly ? Const::Layer_Enemies : Const::Layer_Player);
}

void BaseCharacter::SetLayerOnDeath() {
  object().setLayer(Const::Layer_Explosion);
}

void BaseCharacter::InitCBAttack() {
  for (const auto& skill : skillCf) {
    skill->InitCB(engine::owned(this, &BaseCharacter::OnCBProjectile));
  }
}

void BaseCharacter::InitSkill() {
  const auto* const infos = CharacterManager::Instance()->dbCharacter->GetSkillInfor(Data->type);
  const int layer = Const::GetLayerProjectile(Team);

  // Row 2 belongs to the first of these skills, row 3 to the second. The normal skills below count
  // from row 0.
  for (std::size_t i = 0; i < autoSkillCf.size(); ++i)
    unlockByLevel(*autoSkillCf[i], infos, FirstAutoInfor + i, Data->level);
  BindSkills(autoSkillCf, layer);

  for (std::size_t i = 0; i < skillCf.size(); ++i) unlockByLevel(*skillCf[i], infos, i, Data->level);
  // An attack speed of 1 leaves the delays alone. At 1.2 the pace is 0.8, and a delay of 1 becomes
  // 0.8.
  BindNormalSkills(layer, 2 - stats->attackSpeed);

  // Special skills are open at any level.
  for (const auto& skill : specialSkillConfig) skill->InitUnlockAttack(true);
  BindSkills(specialSkillConfig, layer);

  SetRates();
  InstanHiddenStats(stats->DicHiddenStats);
}

void BaseCharacter::BindSkills(const Skills& skills, int layer) {
  for (std::size_t i = 0; i < skills.size(); ++i)
    skills[i]->InitAttack(*this, static_cast<int>(i), skills[i]->delay, layer, layerTarget);
}

void BaseCharacter::BindNormalSkills(int layer, float pace) {
  constexpr float LeastDelay = 0.25f;
  // From an attack speed of 2 on, the pace is 0 or less, and the floor keeps the delay at 0.25.
  for (const auto& skill : skillCf) skill->delay = std::max(LeastDelay, skill->delay * pace);
  BindSkills(skillCf, layer);
}

BaseCharacter::Skills BaseCharacter::AllSkills() const {
  Skills all = skillCf;
  all.insert(all.end(), autoSkillCf.begin(), autoSkillCf.end());
  all.insert(all.end(), specialSkillConfig.begin(), specialSkillConfig.end());
  return all;
}

// A unit can be set up more than once, and what changes its skills must not count twice.
void BaseCharacter::ResetSkills() {
  for (const auto& skill : AllSkills()) skill->ResetAttack();
}

void BaseCharacter::InitRate() {
  // Opens everything regardless of level, unlike InitSkill.
  for (const auto& skill : AllSkills()) skill->InitUnlockAttack(true);
  SetRates();
}

// The parts of the unit's damage that its skills do.
void BaseCharacter::SetRates() {
  constexpr float FirstAuto = 0.25f, OtherAuto = 0.15f, Special = 3;
  // Three such skills get 0.25, 0.15 and 0.15 of the damage. With an empty list the loop doesn't
  // run, so front() isn't called on it.
  for (const auto& skill : autoSkillCf) skill->dameRate = skill == autoSkillCf.front() ? FirstAuto : OtherAuto;
  for (const auto& skill : specialSkillConfig) skill->dameRate = Special;
}

void BaseCharacter::ModifyStats(const ModifyRate& rate) {
  // The rates apply to the present values and so add up over calls: 200 health at a rate of 1.5
  // becomes 300, and then 450. The unit is also healed to its new maximum.
  stats->health = toInt(rate.HpRate * static_cast<float>(stats->health));
  CurrentHealth(stats->health);
  stats->damage = toInt(rate.DmgRate * static_cast<float>(stats->damage));
  SetPace(baseSlowPercent * rate.MoveSpeedRate);
}

void BaseCharacter::SetPace(float pace) {
  baseSlowPercent = pace;
  RefreshSlowPercent();
}

void BaseCharacter::SpeedUp(float rate) {
  // A rate of 0 ends the hurry and brings the base pace back.
  hurriedPercent = rate;
  RefreshSlowPercent();
}

void BaseCharacter::RefreshSlowPercent() {
  // Hurrying replaces the base pace and isn't multiplied with it: 1.5 over a base of 0.8 gives
  // 1.5. A slowed unit gets its slowed pace even when it hurries, and a stun or root stops it
  // whatever else holds.
  const float free = hurriedPercent > 0 ? hurriedPercent : baseSlowPercent;
  slowPercent = isStun || isRoot ? 0 : isSlow ? slowedPercent : free;
}

void BaseCharacter::CharacterScale(float scale) {
  // Multiplies the scale it finds. With DicMove -1 and 1.2, (1, 1) becomes (-1.2, 1.2), and a
  // second call would turn the unit round again.
  object().setLocalScale(object().localScale() * engine::Vec2{scale * static_cast<float>(DicMove), scale});
}

void BaseCharacter::InitFreezeUnit() {
  RbBody->setKind(engine::BodyKind::Static);
  IsFreeze = true;
}

// Called on a unit's template, before any unit is made from it.
void BaseCharacter::SetQuality(EQuality quality) {
  // Copied before FindParts, which may fill the lists. The parts it finds stay set; only the lists
  // are put back.
  const std::tuple authored{skillCf, autoSkillCf, specialSkillConfig};
  FindParts();
  if (characterDeath) characterDeath->SetQuality(quality);
  for (const auto& skill : AllSkills()) skill->SetQualityVFX(quality);
  // A template that includes this one may bring more skills. It would miss them if it got a full list from here.
  std::tie(skillCf, autoSkillCf, specialSkillConfig) = authored;
}

void BaseCharacter::ShakeCamera() {
  if (const auto camera = CameraController::Instance()) camera->ShakeCamera(0.5f, 1, 10, 90, true, true);
}

// ---- Drone

void BaseCharacter::DroneShoot() {
  if (baseDroneTank) baseDroneTank->Attack(0);
}

float BaseCharacter::SpecialDroneReloadRate() const {
  // Needs a drone, unlike DroneShoot, which does nothing without one.
  return baseDroneTank->BulletReloadRate();
}
