/*
 * Checks the arithmetic and timing of single attack kinds: growing or counted shots, areas, bites,
 * flames and beams. The owner floats at height 5 with 100 damage, so expected numbers follow from
 * the factors set in each test. Guns are judged by the damage written in their bullets, through
 * fired, and the other strikes by the health their targets lose. flame and laser return skills
 * that are already bound.
 */
#include "battle/attacks/guns/ChannellingAttack.h"
#include "battle/attacks/guns/ChargeAttack.h"
#include "battle/attacks/guns/CountToAttack.h"
#include "battle/attacks/guns/DamageToOneTargetAttack.h"
#include "battle/attacks/guns/RangeAttack.h"
#include "battle/attacks/strikes/AreaAttack.h"
#include "battle/attacks/strikes/BiteAttack.h"
#include "battle/attacks/strikes/ConicalSparksAttack.h"
#include "battle/attacks/strikes/LaserToOneTargetAttack.h"
#include "engine/drawing/Line.h"
#include "engine/drawing/Particles.h"
#include "ShootingRange.h"
#include "support/Allocations.h"

namespace {

class StrikeTest : public ShootingRange {
 protected:
  BaseTank& owner = unit(ETeam::Friendly, {0, 5});

  // The damage of the bullets that each of so many shots leaves; they are taken away again.
  static std::vector<int> fired(BaseAttack& gun, int shots = 1) {
    std::vector<int> damages;
    for (int i = 0; i < shots; ++i) {
      // The bullets get 5 frames to appear. They are destroyed after reading, or the next shot
      // would count them again.
      shoot(gun);
      frames(5);
      for (Projectile* const bullet : bullets()) {
        damages.push_back(bullet->Infor().damage);
        bullet->object().destroy();
      }
    }
    return damages;
  }
  template <class Flame>
  static Flame& flame(BaseTank& unit) {
    Flame& made = skill<Flame>(unit);
    // The flame needs an effect to show, and the fire point serves as its object.
    made.FXFlame = {&made.FirePoint->template add<engine::Particles>()};
    made.duration = 2;
    made.offset = {6, 0};
    made.distanceX = 12;
    made.distanceY = 4;
    bind(made, unit);
    return made;
  }
  template <class Laser>
  Laser& laser() {
    // The ray gets an object of its own below the skill, and is in place before bind runs.
    Laser& made = skill<Laser>(owner);
    made.lineRenderer = &engine::World::create("Ray", &made.object()).template add<engine::Line>();
    bind(made, owner);
    return made;
  }
};

TEST_F(StrikeTest, AGatheredShotTakesTheStepOfItsHoldTime) {
  auto& ray = skill<ChannellingAttack>(owner);
  ray.HoldDuration = 3;
  // Three factors over 3 seconds make steps of 1 second. Exactly 1 still belongs to the first, 1.1
  // to the second, and 10 stays in the last.
  ray.DmgMultiplier = {0.5f, 1.5f, 2};
  bind(ray, owner);
  for (const auto& [held, damage] : {std::pair{0.f, 50}, {1.f, 50}, {1.1f, 150}, {2.5f, 200}, {10.f, 200}}) {
    // The hold time is told to the unit before the shot, which takes its factor from it.
    owner.OnReleaseAttack(held);
    EXPECT_EQ(fired(ray), std::vector{damage}) << held;
  }
}

TEST_F(StrikeTest, FuryMakesEveryNthBulletGreatAndNeverCompounds) {
  auto& hen = skill<ChargeAttack>(owner);
  hen.furyNum = 3;
  hen.dameRate = 2;
  hen.totalBullet = 2;
  bind(hen, owner);
  // The count runs on across shots: with two bullets each, the third is the first of the second
  // shot. The sixth is 300 again, not 450, so the factor of 1.5 is not applied to a bullet already
  // raised.
  EXPECT_EQ(fired(hen, 3), (std::vector{200, 200, 300, 200, 200, 300}));

  // In this mode the third shot is handed to the other gun, which leaves two bullets of 150 in
  // place of one.
  hen.isChargeAttack = true;
  hen.totalBullet = 1;
  hen.baseAttackCharge = &skill<NormalAttack>(owner);
  hen.baseAttackCharge->totalBullet = 2;
  // Set up again, because the second gun was added after bind.
  hen.InitAttack(owner, 0, 1, Const::Layer_ProjectilePlayer, owner.layerTarget);
  EXPECT_EQ(fired(hen, 3), (std::vector{200, 200, 150, 150}));
}

TEST_F(StrikeTest, AGunJoinsInLateAndAGrudgeGrowsUntilTheTargetChanges) {
  auto& late = skill<CountToAttack>(owner);
  late.maxCount = 2;
  bind(late, owner);
  // The first two of five firings leave nothing, the other three a bullet each.
  EXPECT_EQ(fired(late, 5).size(), 3u);

  auto& sling = skill<DamageToOneTargetAttack>(owner);
  sling.hiddenStats = {.amount = 0.25f, .maxAmount = 0.5f};
  bind(sling, owner);
  sling.targetAtk = &unit(ETeam::Enemy, {100, 5});
  // Each further shot at the same target adds a quarter of 100. The fourth would reach 175 but
  // stops at the maximum of half. A new target starts again at 100.
  EXPECT_EQ(fired(sling, 4), (std::vector{100, 125, 150, 150}));
  sling.targetAtk = &unit(ETeam::Enemy, {110, 5});
  EXPECT_EQ(fired(sling), std::vector{100});
}

TEST_F(StrikeTest, ARowStartsAlongItsLineEachFasterThanTheLast) {
  auto& row = skill<RangeAttack>(owner);
  row.totalBullet = 4;
  row.rangeMin = row.rangeMax = 1;
  row.tfEndAttack = row.FirePoint;
  row.tfHeadAttack = &engine::World::create("Head");
  row.tfHeadAttack->setPosition({0, 13});
  bind(row, owner);
  // The wait ends in the first frame that has bullets, so the row is measured before flight pulls
  // it apart.
  shoot(row);
  while (bullets().empty()) frames(1);
  constexpr float Speeds[] = {49, 50, 50, 51};
  for (std::size_t i = 0; i < 4; ++i) {
    // From 5 to 13 the line is 8 long, and four bullets divide it into steps of 2. They start at
    // 5, 7, 9 and 11, so none stands at the head itself.
    EXPECT_NEAR(bullets().at(i)->object().position().y, 5 + 2 * static_cast<float>(i), 0.01f);
    EXPECT_NEAR(bullets().at(i)->rbBullet->velocity().x, Speeds[i], 0.01f);
  }
}

TEST_F(StrikeTest, AnAreaHitsEveryUnitOnceATickOnEitherSide) {
  BaseTank &first = unit(ETeam::Enemy, {8, 5}), &second = unit(ETeam::Enemy, {12, 5});
  for (BaseTank* const striker : {&owner, &first}) {
    auto& frost = skill<AreaAttack>(*striker);
    frost.areaDuration = 1;
    frost.sizeDetect = {10, 20};
    // Lies ahead of whoever strikes: around 9 for the owner, and around -1 for the first enemy,
    // who looks left from 8. With a width of 10 each reaches the other side.
    frost.offset = {9, 0};
    bind(frost, *striker);
    shoot(frost);
  }
  seconds(2);
  // 100 each means a single tick, and nobody is struck by an area of his own side.
  for (BaseTank* const struck : {&owner, &first, &second}) EXPECT_EQ(lost(*struck), 100);
}

TEST_F(StrikeTest, AGatedAreaHurtsOnlyEarlyInItsGate) {
  BaseTank& enemy = unit(ETeam::Enemy, {3, 5});
  auto& trap = skill<AreaAttack>(owner);
  trap.areaDuration = 4;
  // A tick each half second over 4 seconds makes 8, and the damage is shared among them.
  trap.timeTakeDamage = 0.5f;
  trap.timeIfgObActive = 0.9f;
  trap.sizeDetect = {10, 4};
  trap.gObActive = &engine::World::create("Gate");
  trap.gObActive->hide();
  bind(trap, owner);
  shoot(trap);
  seconds(1);
  EXPECT_EQ(lost(enemy), 0);
  trap.gObActive->show();
  seconds(4);
  // Two ticks fit into the 0.9 seconds after the gate opens. In whole numbers 100 / 8 is 12, so
  // the loss is 24.
  EXPECT_EQ(lost(enemy), 2 * (100 / 8));
}

TEST_F(StrikeTest, ABiteFinishesOnlyWhoHasAQuarterLeft) {
  BaseTank& enemy = unit(ETeam::Enemy, {5, 5});
  // The delay of 10 is longer than the whole test. Had the look at 251 used it up, the bite at 250
  // would come too late.
  auto& bite = skill<BiteAttack>(owner, 10);
  bite.skillType = SkillType::AUTO;
  // Nobody calls shoot here: the unit runs its automatic skills itself.
  owner.autoSkillCf = {&bite};
  bind(bite, owner);
  enemy.DmgReduce = 0.2f;
  enemy.SetHealth(251);
  seconds(2);
  EXPECT_EQ(enemy.CurrentHealth(), 251);
  enemy.SetHealth(250);
  seconds(2);
  // A quarter of 1000 is 250. Four bites of 50 make 200, which is 250 less the fifth that
  // DmgReduce holds back.
  EXPECT_EQ(enemy.CurrentHealth(), 250 - 4 * 50);
}

TEST_F(StrikeTest, AFlameBurnsAheadForItsTimeAlsoAfterASecondSetUp) {
  // The enemy looks left from 8, so the owner is 8 ahead of it and the other friendly unit 8
  // behind.
  BaseTank &enemy = unit(ETeam::Enemy, {8, 5}), &behind = unit(ETeam::Friendly, {16, 5});
  auto& breath = flame<FlameBreathAttack>(enemy);
  // flame has bound it once already. A second set-up must not double the burning.
  bind(breath, enemy);
  shoot(breath);
  seconds(0.5f);
  // Counted in the middle of the burning, when the flame is running and has nothing left to build.
  const std::size_t before = allocations();
  frames(4);
  EXPECT_EQ(allocations(), before);
  seconds(3);
  EXPECT_FALSE(breath.IsOpen());
  EXPECT_NEAR(lost(owner), 85, 10);  // a tick takes a step longer than its length
  EXPECT_EQ(lost(behind), 0);
}

TEST_F(StrikeTest, SparksComeAtEveryFourthFiring) {
  auto& sparks = flame<ConicalSparksAttack>(owner);
  for (int firing = 1; firing <= 8; ++firing) {
    shoot(sparks);
    seconds(0.2f);
    EXPECT_EQ(sparks.IsOpen(), firing % 4 == 0);
    // Closes the flame before the next firing, so that IsOpen tells about that firing alone.
    sparks.StopFire();
  }
}

TEST_F(StrikeTest, ABeamBurnsTheFirstInItsWayHarderEachTimeAndEndsWithItsUnit) {
  BaseTank &first = unit(ETeam::Enemy, {10, 5}), &second = unit(ETeam::Enemy, {15, 5});
  auto& stare = laser<LaserToOneTargetAttack>();
  // Each repeat on the same target adds one whole share, up to two more: the factors are 1, 2, 3
  // and 3.
  stare.hiddenStats = {.amount = 1, .maxAmount = 2};
  stare.targetAtk = &first;
  int once = 0;
  for (const int times : {1, 2, 3, 3}) {
    first.SetHealth(1000);
    shoot(stare);
    seconds(3);
    if (times == 1) once = lost(first);
    // The first round sets the measure for the rest, and the tolerance grows with the factor.
    EXPECT_NEAR(lost(first), once * times, 5 * times);
  }
  EXPECT_NEAR(once, 85, 10);
  // The second enemy stands in the same line, 5 farther on, and the beam ends at the first.
  EXPECT_EQ(lost(second), 0);

  shoot(stare);
  seconds(0.5f);
  owner.SetHealth(0);
  // Read right after the owner's death, half a second into the beam, so any later tick would show.
  const int before = lost(first);
  seconds(2);
  EXPECT_EQ(lost(first), before);
  EXPECT_FALSE(stare.lineRenderer->enabled());
}

}
