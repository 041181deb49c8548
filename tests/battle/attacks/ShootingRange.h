/*
 * Builds by hand the smallest world in which an attack can run, so that tests depend on numbers
 * set in code and not on the data of real tanks. A test makes units, hangs a skill on one of them,
 * sets its fields, calls bind and then shoot, lets seconds pass and reads lost or bullets. The
 * constructor has the managers and the ground ready before any of this.
 */
#pragma once

#include "battle/attacks/BaseAttack.h"
#include "battle/bullets/Projectile.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseTank.h"
#include "data/GameManager.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/GroundCollider.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "records/Const.h"
#include "support/EngineTest.h"

// Flat ground at height 0, and dummies that float above it: 1000 health, 100 damage, no armour, no luck.
class ShootingRange : public engine::EngineTest {
 protected:
  using Vec2 = engine::Vec2;
  template <class T>
  using Ref = engine::Ref<T>;

  // Derived fixtures reach LevelManager through Instance() in their own constructors, so the
  // managers have to be made here, in the base.
  ShootingRange() {
    engine::Object& managers = engine::World::create("Managers");
    game = &managers.add<GameManager>();
    managers.add<AudioManager>();
    managers.add<LevelManager>();
    game->gameState = GameState::PLAYING;
    engine::Object& ground = engine::World::create("Ground");
    ground.setLayer(Const::Layer_Ground);
    ground.add<engine::GroundCollider>().setPoints({{-500, 0}, {500, 0}});
  }

  static BaseTank& unit(ETeam team, Vec2 place) {
    engine::Object& object = engine::World::create("Unit");
    object.setPosition(place);
    object.setLayer(Const::GetLayerCharacter(team));
    object.add<engine::BoxCollider>().setSize({2, 2});
    BaseTank& unit = object.add<BaseTank>();
    unit.RbBody = &object.add<engine::Body>();
    // Without gravity the unit stays at the height where the test puts it.
    unit.RbBody->setGravityScale(0);
    // Each unit has stats and data of its own, so a test can change one without touching the
    // others.
    unit.stats = std::make_shared<Stats>();
    unit.stats->InitDefault();
    unit.stats->armor = 0;
    unit.Data = std::make_shared<DataUnit>();
    unit.Data->type = {team == ETeam::Friendly ? RES_type::Char_Player : RES_type::Char_Enemy, 0};
    unit.Team = team;
    unit.DicMove = team == ETeam::Friendly ? 1 : -1;
    // Mirrors what hangs on an enemy, so the same local offset points ahead on both sides.
    unit.object().setLocalScale({static_cast<float>(unit.DicMove), 1});
    unit.SetLayerTarget(team);
    unit.SetLayerDetect(team);
    unit.spawnTime = unit.actionTime = 0;
    // Has to follow InitDefault, which fills the health that is copied here; lost() then starts at
    // 0.
    unit.CurrentHealth(unit.stats->health);
    return unit;
  }

  // A skill that has been set up. It fires peas straight ahead from the middle of its unit, unless told otherwise.
  template <class Skill>
  static Skill& skill(BaseCharacter& owner, float delay = 1) {
    engine::Object& object = engine::World::create("Skill", &owner.object());
    object.setLocalPosition({});
    Skill& skill = object.add<Skill>();
    skill.FirePoint = &engine::World::create("FirePoint", &object);
    skill.MidlePoint = &engine::World::create("MidlePoint", &object);
    skill.FirePoint->setLocalPosition({});
    // One ahead of the fire point along the unit's own x axis. For an enemy at 20 that is 19,
    // because of the mirrored scale.
    skill.MidlePoint->setLocalPosition({1, 0});
    skill.bullet = engine::Template::load("Bullets/Pea");
    skill.delay = delay;
    return skill;
  }
  // Call it after delay is set, which is read here, and after the unit has its team and targets. A
  // skill may be bound again.
  static void bind(BaseAttack& skill, BaseCharacter& owner) {
    skill.ResetAttack();
    skill.InitUnlockAttack(true);
    skill.InitAttack(owner, 0, skill.delay, Const::GetLayerProjectile(owner.Team), owner.layerTarget);
  }
  // Fires at once, without waiting for the delay. The skill has to know its unit, so bind comes
  // first.
  static void shoot(BaseAttack& skill) {
    ProjectileInfor infor = skill.baseCharacter->SetProjectileInfo(false, false);
    skill.OnShoot(false, infor);
  }

  // Rounds to the nearest frame: 0.33 seconds are 19.8 frames and become 20.
  static void seconds(float time) { frames(static_cast<int>(std::lround(time * 60))); }
  // Measured against the maximum, so healing or a SetHealth in a test changes it as well.
  static int lost(const BaseCharacter& unit) { return unit.stats->health - unit.CurrentHealth(); }
  static std::vector<Projectile*> bullets() { return engine::World::findAll<Projectile>(); }

  Ref<GameManager> game;
};
