/*
 * Tries the skills of a unit one by one, from guns and sprays to strikes, charges and armour. A
 * test makes a skill on a unit, sets its fields, binds it to the unit and shoots, then lets frames
 * or seconds pass. The outcome is read from the bullets in the world, from the health a unit has
 * lost, or from the unit's own fields. A unit's blow counts 100 here, so a loss shows directly how
 * the damage was shared or scaled.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "battle/attacks/guns/AreaAutoAttack.h"
#include "battle/attacks/guns/AutoAttack.h"
#include "battle/attacks/guns/ConeAttack.h"
#include "battle/attacks/guns/ForwardAttack.h"
#include "battle/attacks/guns/NormalAttack.h"
#include "battle/attacks/guns/RiffleAttack.h"
#include "battle/attacks/MixAttack.h"
#include "battle/attacks/strikes/KnockBackAttack.h"
#include "battle/attacks/strikes/PointAttack.h"
#include "battle/attacks/strikes/SuicideAttack.h"
#include "battle/attacks/support/AmorAttack.h"
#include "battle/attacks/support/ChangeProjectileOrAttack.h"
#include "battle/attacks/support/UpdateSpeedBulletAttack.h"
#include "battle/bullets/MoveToTarget.h"
#include "battle/hiddenstats/BaseHiddenStats.h"
#include "ShootingRange.h"

namespace {

class AttackTest : public ShootingRange {
 protected:
  // Made anew for each test before its body runs, and 5 above the ground.
  BaseTank& player = unit(ETeam::Friendly, {0, 5});
};

TEST_F(AttackTest, AGunSharesItsDamageAmongItsBullets) {
  BaseTank& enemy = unit(ETeam::Enemy, {20, 5});
  auto& gun = skill<NormalAttack>(player);
  gun.totalBullet = 3;
  // With 60 frames to a second the shots fall at about frames 12, 18 and 24. The counts below are
  // taken a little before the first and after each.
  gun.shootDelay = 0.1f;
  gun.firstDelay = 0.2f;
  bind(gun, player);
  shoot(gun);
  std::vector<std::size_t> count;
  for (int i = 0; i < 30; ++i) {
    frames(1);
    count.push_back(bullets().size());
  }
  EXPECT_EQ(count[10], 0u);
  EXPECT_EQ(count[13], 1u);
  EXPECT_EQ(count[19], 2u);
  EXPECT_EQ(count[25], 3u);
  seconds(0.5f);
  // A third of 100 is cut to 33, so the volley deals 99 and not 100.
  EXPECT_EQ(lost(enemy), 33 * 3);

  gun.totalBullet = 0;
  // Without bullets there is nothing to divide by, and the answer has to be 0.
  EXPECT_EQ(gun.DamageBullet(100), 0);
}

TEST_F(AttackTest, TheEndOfTheBattleStopsAGun) {
  auto& gun = skill<NormalAttack>(player);
  gun.totalBullet = 5;
  gun.shootDelay = 0.1f;
  bind(gun, player);
  shoot(gun);
  // Two of the five shots are out by now and the others are still due, so the end of the battle
  // comes in the middle of the volley.
  seconds(0.15f);
  game->gameState = GameState::GAMEOVER;
  const std::size_t before = bullets().size();
  // Attack goes by the place in this list, so the gun has to be put there first.
  player.skillCf = {&gun};
  player.Attack(0);  // as an escort or an obstacle does, which no controller holds back
  seconds(0.5f);
  EXPECT_EQ(bullets().size(), before);
}

TEST_F(AttackTest, OnlyAnAutomaticSkillFiresByItselfAndOnlyWhenItMay) {
  unit(ETeam::Enemy, {20, 5});
  auto& gun = skill<AutoAttack>(player, 2);
  gun.rangeAttack = 30;
  gun.skillType = SkillType::AUTO;
  player.autoSkillCf = {&gun};
  bind(gun, player);
  EXPECT_FLOAT_EQ(gun.PercentTimeReMain(), 1);

  // The enemy is 20 away and all else is in order, so each entry alone must hold the gun back. It
  // is undone with no frame in between, which gives the gun no chance to fire from one entry to
  // the next.
  const std::pair<const char*, std::function<void(bool)>> obstacles[] = {
      {"locked", [&](bool on) { gun.isUnlock = !on; }},
      {"not automatic", [&](bool on) { gun.skillType = on ? SkillType::SPECIAL : SkillType::AUTO; }},
      {"stunned", [&](bool on) { player.isStun = on; }},
      {"dead", [&](bool on) { player.IsDeath = on; }},
      {"too far", [&](bool on) { gun.rangeAttack = on ? 10 : 30; }},
      {"a boss shows itself", [&](bool on) { game->subState = on ? SubState::INTROBOSS : SubState::NONE; }},
      {"over", [&](bool on) { game->gameState = on ? GameState::GAMEOVER : GameState::PLAYING; }}};
  for (const auto& [name, set] : obstacles) {
    set(true);
    frames(3);
    EXPECT_TRUE(bullets().empty()) << name;
    set(false);
  }
  // Stun alone kept the gun silent above. Together with isRoot it must not.
  player.isStun = player.isRoot = true;  // roots hold the tracks, not the guns
  frames(3);
  EXPECT_EQ(bullets().size(), 1u);
  seconds(1);
  // The gun fires every 2 seconds and has fired about 1 second ago.
  EXPECT_NEAR(gun.TimeAutoSkillRemain(), 1, 0.1f);
  seconds(1.1f);
  EXPECT_EQ(gun.lastTimeAutoSkill, static_cast<float>(engine::Time::now()) - gun.timeAutoSkillPass);
  // About 2.1 seconds after the first shot a second one has started the count again, so little
  // time has passed since.
  EXPECT_LT(gun.timeAutoSkillPass, 0.2f);
}

TEST_F(AttackTest, EffectsOfASkillRideOnItsShotsUntilOneIsKnown) {
  const auto effect = [](EHiddenSkill kind, EHiddenSkillCondition condition = EHiddenSkillCondition::None) {
    return std::make_shared<const HiddenStats>(HiddenStats{.hiddenType = kind, .conditionType = condition});
  };
  auto& gun = skill<NormalAttack>(player);
  // CritRate is left out for its Time condition, but the walk goes on and takes SlowEnemy. At
  // DameDPS, which the shot already has, it ends, so Accuracy isn't reached although nothing else
  // speaks against it.
  gun.hiddenStatsInAttack = {effect(EHiddenSkill::CritRate, EHiddenSkillCondition::Time),
                             effect(EHiddenSkill::SlowEnemy), effect(EHiddenSkill::DameDPS),
                             effect(EHiddenSkill::Accuracy)};
  ProjectileInfor infor;
  infor.DicHiddenStats[EHiddenSkill::DameDPS] = {effect(EHiddenSkill::DameDPS)};
  gun.InitHiddenStatsProjectile(infor);
  EXPECT_FALSE(infor.DicHiddenStats.contains(EHiddenSkill::CritRate));
  EXPECT_TRUE(infor.DicHiddenStats.contains(EHiddenSkill::SlowEnemy));
  EXPECT_FALSE(infor.DicHiddenStats.contains(EHiddenSkill::Accuracy));
}

TEST_F(AttackTest, AUnitThatIsSetUpAgainStartsFromItsTemplate) {
  auto& gun = skill<NormalAttack>(player, 2);
  auto& quick = skill<UpdateSpeedBulletAttack>(player);
  auto& other = skill<ChangeProjectileOrAttack>(player);
  quick.baseAttacks = {&gun};
  quick.valueUpdate = 0.2f;
  other.baseAttackOrigin = {&gun, &quick};
  // One bullet for two attacks: the gun is first in the list and gets it.
  other.projectileChange = {engine::Template::load("Bullets/PepperBall")};
  // The second life must give the same numbers as the first, so whatever the first has changed has
  // to be undone by ResetAttack.
  for (int life = 0; life < 2; ++life) {
    for (BaseAttack* const each :
         {static_cast<BaseAttack*>(&gun), static_cast<BaseAttack*>(&quick), static_cast<BaseAttack*>(&other)})
      each->ResetAttack();
    EXPECT_EQ(gun.bullet->path(), "Bullets/Pea");
    EXPECT_FLOAT_EQ(gun.delay, 2);
    quick.InitUnlockAttack(true);
    // Unlocking twice counts once: 2 * 0.8 = 1.6, where a second cut would give 1.28.
    quick.InitUnlockAttack(true);
    other.InitUnlockAttack(true);
    gun.InitHiddenStats(0.5f, 1, 0);
    gun.ChangeTotalBullet(1, 0.1f);
    EXPECT_FLOAT_EQ(gun.delay, 1.6f);
    EXPECT_FLOAT_EQ(gun.dameRate, 1.5f);
    EXPECT_EQ(gun.totalBullet, 2);
    EXPECT_EQ(gun.bullet->path(), "Bullets/PepperBall");
  }
}

TEST_F(AttackTest, ARainFallsFromItsBoxOnTheSideThatTheUnitFaces) {
  for (BaseTank* const owner : {&player, &unit(ETeam::Enemy, {0, 5})}) {
    auto& rain = skill<AreaAutoAttack>(*owner);
    // From the unit's height of 5 the middle of the box lies at 23, and 22 ahead of it. It reaches
    // 7 to each side; the wider limits below allow for the fall.
    rain.offsetSpawn = {22, 18};
    rain.boxSpawn = {14, 2};
    rain.direction = {0.2f, -1};
    rain.speedBullet = 35;
    rain.totalBullet = 6;
    bind(rain, *owner);
    shoot(rain);
    seconds(0.05f);
    ASSERT_FALSE(bullets().empty());
    const auto side = static_cast<float>(owner->DicMove);
    for (const Projectile* const drop : bullets()) {
      EXPECT_NEAR(drop->object().position().x * side, 22, 8);
      EXPECT_NEAR(drop->object().position().y, 23, 4);
      // The direction is used at its given length: 0.2 * 35 = 7. Brought to length 1 it would give
      // 6.86 and fail.
      EXPECT_NEAR(drop->rbBullet->velocity().x * side, 7, 0.1f);
    }
    // The next owner must find no drops but its own.
    for (const Projectile* const drop : bullets()) drop->object().destroyNow();
    rain.object().destroyNow();
  }
}

TEST_F(AttackTest, AFanSpreadsAtOnce) {
  auto& fan = skill<ConeAttack>(player);
  fan.totalBullet = 5;
  fan.multipleDirect = 0.12f;
  fan.bullet = engine::Template::load("Bullets/Grain");
  bind(fan, player);
  shoot(fan);
  frames(2);
  std::vector<float> rises;
  for (const Projectile* const grain : bullets()) rises.push_back(grain->rbBullet->velocity().y / 50);
  // Five bullets take the steps -2 to 2 of 0.12 each. Dividing by the speed of 50 turns the
  // velocity back into the direction, and the order counts as well.
  EXPECT_THAT(rises, testing::Pointwise(testing::FloatNear(1e-3f), {-0.24f, -0.12f, 0.f, 0.12f, 0.24f}));
}

TEST_F(AttackTest, ASprayStaysOnTheSideWhereItStarts) {
  for (const ETeam team : {ETeam::Friendly, ETeam::Enemy}) {
    BaseTank& owner = unit(team, {0, 50});
    auto& spray = skill<ConeAttack>(owner);
    spray.isCone1 = false;
    spray.isCone2 = spray.randomStartPos = true;
    spray.totalBullet = 20;
    spray.bullet = engine::Template::load("Bullets/Stone");
    spray.object().setRotation(0);
    bind(spray, owner);
    shoot(spray);
    frames(21);
    // Makes sure that the loop below has something to check.
    EXPECT_GE(bullets().size(), 19u);
    for (const Projectile* const drop : bullets()) {
      EXPECT_GT(drop->rbBullet->velocity().x * static_cast<float>(owner.DicMove), 45);
      drop->object().destroyNow();
    }
    owner.object().destroyNow();
  }
}

TEST_F(AttackTest, AVolleyEndsWithItsUnit) {
  auto& rifle = skill<RiffleAttack>(player);
  rifle.totalBullet = 4;
  rifle.shootDelay = 0.1f;
  bind(rifle, player);
  shoot(rifle);
  seconds(0.15f);
  // Shots were due at 0 and 0.1 seconds and are out; those at 0.2 and 0.3 must not come.
  player.IsDeath = true;
  seconds(0.5f);
  EXPECT_EQ(bullets().size(), 2u);
}

TEST_F(AttackTest, ThornsStandInARowOnTheGround) {
  BaseTank& enemy = unit(ETeam::Enemy, {12, 1});
  auto& row = skill<ForwardAttack>(player);
  row.totalBullet = 4;
  row.distanceBtw = 6;
  row.bullet = engine::Template::load("Bullets/Thorn");
  bind(row, player);
  shoot(row);
  seconds(0.2f);
  std::vector<Vec2> places;
  for (const Projectile* const thorn : bullets()) places.push_back(thorn->object().position());
  // The row starts below the unit and goes on in steps of 6, at the height of the ground and not
  // of the unit.
  EXPECT_THAT(places, testing::ElementsAre(Vec2{0, 0}, Vec2{6, 0}, Vec2{12, 0}, Vec2{18, 0}));
  seconds(0.6f);
  // Each of the four thorns has 25, and only the third, at 12, reaches the enemy.
  EXPECT_EQ(lost(enemy), 25);
}

TEST_F(AttackTest, ArmourTakesItsPartOfEveryHit) {
  auto& armour = skill<AmorAttack>(player);
  // The part that gets through, not the part taken away: 100 * 0.85 = 85.
  armour.dmgReduce = 0.85f;
  armour.InitAttack(player, 0, 0, 0, {});  // locked
  EXPECT_EQ(player.DmgReduce, 1);
  bind(armour, player);
  player.TakeDamage(100, {}, 0, false);
  EXPECT_EQ(lost(player), 85);
}

TEST_F(AttackTest, AStrikeHitsAllAroundOnceAndSparksFlyHome) {
  BaseTank& near = unit(ETeam::Enemy, {4, 5});
  BaseTank& far = unit(ETeam::Enemy, {20, 5});
  auto& strike = skill<PointAttack>(player, 2);
  strike.dmgRadius = 6;
  strike.firstDelay = 0.1f;
  // A spark that has nothing but its flight, so what is counted below can only come from the
  // strike.
  strike.impactFX = engine::Template::fromJson(engine::Json::parse(R"({"components": {"MoveToTarget": {}}})"), "Spark");
  bind(strike, player);
  shoot(strike);
  seconds(0.3f);
  EXPECT_EQ(lost(near), 100);
  EXPECT_EQ(lost(far), 0);
  EXPECT_GE(engine::World::findAll<MoveToTarget>().size(), 2u);
  seconds(3);
  EXPECT_EQ(lost(near), 100);
  EXPECT_TRUE(engine::World::findAll<MoveToTarget>().empty());
}

TEST_F(AttackTest, AChargeCarriesTheUnitForwardAndSetsItDown) {
  // A mass of the test's own choosing, to tell the unit's mass from the 50 it has during a charge.
  player.RbBody->setMass(2);
  auto& charge = skill<KnockBackAttack>(player);
  charge.forceMove = 2000;
  bind(charge, player);
  shoot(charge);
  frames(4);
  EXPECT_EQ(player.RbBody->mass(), 50);
  seconds(1.5f);
  EXPECT_NEAR(player.object().position().x, 20, 1.5f);
  EXPECT_EQ(player.RbBody->mass(), 2);
  EXPECT_NEAR(player.RbBody->velocity().x, 0, 0.5f);
  EXPECT_EQ(player.veloLimit, 1);

  shoot(charge);  // it dies on the way, and revives
  frames(4);
  // Hiding cuts the charge short while the unit weighs 50. Mass and speed limit must be given back
  // all the same, or the unit would stay heavy in its next life.
  charge.object().hide();
  charge.object().show();
  bind(charge, player);
  EXPECT_EQ(player.RbBody->mass(), 2);
  EXPECT_EQ(player.veloLimit, 1);
}

TEST_F(AttackTest, AMixedSkillFiresAllItsPartsWithAShareEach) {
  BaseTank& enemy = unit(ETeam::Enemy, {5, 5});
  auto& mix = skill<MixAttack>(player, 5);
  auto& gun = skill<NormalAttack>(player);
  auto& strike = skill<PointAttack>(player);
  gun.dameRate = 3;  // its part only
  strike.dmgRadius = 6;
  mix.baseAttacks = {&gun, &strike};
  bind(mix, player);
  shoot(mix);
  seconds(1);
  // Each of the two parts gets half of 100. The gun triples its 50 to 150 and the strike adds its
  // plain 50, 200 in all.
  EXPECT_EQ(lost(enemy), 3 * 50 + 50);
}

TEST_F(AttackTest, ABottleOnWheelsBurstsUnlessItIsShotBefore) {
  for (const bool isShot : {false, true}) {
    BaseTank& fizz = unit(ETeam::Enemy, {5, 5});
    int deaths = 0;
    fizz.OnDeath.add([&deaths] { ++deaths; });
    auto& boom = skill<SuicideAttack>(fizz);
    boom.bullet = engine::Template::load("Bullets/FizzBurst");
    boom.dameRate = 2;
    boom.firstDelay = 0.5f;
    boom.isCallBack = true;
    bind(boom, fizz);
    shoot(boom);
    seconds(0.25f);
    // This falls between the start of the skill and its burst at 0.5 seconds, so the burst must
    // not come any more.
    if (isShot) fizz.Death(true, 0);
    // The player is the same in both rounds and keeps its loss from the first, so only the
    // difference counts.
    const int before = lost(player);
    seconds(1);
    EXPECT_EQ(lost(player) - before, isShot ? 0 : 100);  // the rate is for blows
    EXPECT_EQ(deaths, 1);
  }
}

}
