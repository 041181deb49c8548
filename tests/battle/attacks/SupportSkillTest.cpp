/*
 * Checks the skills that protect or mend their own unit: armour, shields, a stored blast, a
 * freeze, a healing aura and a swap of skills. Except for the swap, a test builds its skills with
 * automatic() or shield(), sets their numbers and then calls setUp(), which binds them to the
 * owner. From there seconds() passes time and hurt() takes health. Results are read from the
 * owner's DmgTaken() factor or from what a unit has lost of its 1000 health.
 */
#include "battle/attacks/strikes/AccumulationAttack.h"
#include "battle/attacks/support/AmorAttack.h"
#include "battle/attacks/support/AmorHPAttack.h"
#include "battle/attacks/support/AmorTimeAttack.h"
#include "battle/attacks/support/FreezeHealAttack.h"
#include "battle/attacks/support/HealAroundAttack.h"
#include "battle/attacks/support/ShieldAutoAttackWithHealth.h"
#include "battle/attacks/support/ShieldVirtualAttack.h"
#include "battle/attacks/support/UnlockAttack.h"
#include "ShootingRange.h"

namespace {

class SupportSkillTest : public ShootingRange {
 protected:
  BaseTank& owner = unit(ETeam::Friendly, {0, 5});

  // A skill that asks its unit to fire it.
  template <class Skill>
  Skill& automatic(float delay = 1) {
    Skill& made = skill<Skill>(owner, delay);
    made.skillType = SkillType::AUTO;
    owner.autoSkillCf.push_back(&made);
    return made;
  }
  // Adds to automatic() what a shield needs before setUp(): an object to show and a factor of 0.5,
  // so that one raised shield halves DmgTaken().
  template <class Skill>
  Skill& shield(float delay = 1) {
    Skill& made = automatic<Skill>(delay);
    made.Shield = &engine::World::create("Shield", &made.object());
    made.takeDmgRate = 0.5f;
    made.scaleValue = 1;
    made.scaleDuration = 0.2f;
    return made;
  }
  // Call it after the last skill is made, since it numbers and binds just those already in
  // autoSkillCf.
  void setUp() {
    for (int i = 0; const auto& made : owner.autoSkillCf) {
      bind(*made, owner);
      made->index = i++;
    }
  }
  // Works on health directly, past the armour; a negative damage heals.
  void hurt(int damage) { owner.UpdateHealth(damage, false, 0, 0); }
};

TEST_F(SupportSkillTest, LastStandArmourClosesAtItsThresholdAndStays) {
  automatic<AmorHPAttack>();
  setUp();
  hurt(699);
  EXPECT_EQ(owner.DmgTaken(), 1);
  // This point brings the loss to 700 of 1000 and closes the armour. Healing all 700 back does not
  // open it, so a blow of 100 then costs 80.
  hurt(1);
  hurt(-700);
  owner.TakeDamage(100, {}, 0, false);
  EXPECT_EQ(lost(owner), 80);
}

TEST_F(SupportSkillTest, TimedArmourStartsAnewAndLiesOverTheRest) {
  automatic<AmorAttack>().dmgReduce = 0.9f;
  auto& timed = automatic<AmorTimeAttack>();
  setUp();
  shoot(timed);
  seconds(2);
  // The second shot restarts the time and adds no second layer: the factor is still 0.8 * 0.9 =
  // 0.72 at 2.9 seconds after it, and back to 0.9 at 3.1.
  shoot(timed);
  seconds(2.9f);
  EXPECT_NEAR(owner.DmgTaken(), 0.8f * 0.9f, 0.001f);
  seconds(0.2f);
  EXPECT_EQ(owner.DmgTaken(), 0.9f);
}

TEST_F(SupportSkillTest, AShieldGoesUpForItsTimeWhenSomethingIsNear) {
  shield<ShieldAutoAttack>(5).shieldDuration = 2;
  setUp();
  seconds(1);
  EXPECT_EQ(owner.DmgTaken(), 1);
  unit(ETeam::Enemy, {8, 5});
  // Counted from the enemy's arrival, the checks fall at 0.1, 0.3, 2.3, 4.8 and 5.4 seconds: still
  // growing, up, down after its 2 seconds, waiting for the delay of 5, up again.
  for (const auto& [wait, taken] : {std::pair{0.1f, 1.f}, {0.2f, 0.5f}, {2.f, 1.f}, {2.5f, 1.f}, {0.6f, 0.5f}}) {
    seconds(wait);
    EXPECT_EQ(owner.DmgTaken(), taken) << engine::Time::now();
  }
}

TEST_F(SupportSkillTest, ShieldsThatOverlapLeaveNothingBehind) {
  auto& dome = shield<ShieldVirtualAttack>();
  dome.hiddenStatsInAttack = {std::make_shared<HiddenStats>()};
  // The delay of 100 keeps this shield from rising a second time within the test. While both
  // stand, 0.5 * 0.5 leaves 0.25.
  shield<ShieldAutoAttack>(100).shieldDuration = 2;
  setUp();
  seconds(0.5f);
  unit(ETeam::Enemy, {8, 5});
  seconds(0.5f);
  EXPECT_EQ(owner.DmgTaken(), 0.25f);
  hurt(301);
  seconds(3);
  EXPECT_EQ(owner.DmgTaken(), 1);
  EXPECT_FALSE(dome.Shield->active());

  // Broken while it still grows.
  owner.SetHealth(1000);
  // Binding again starts the dome anew, and the blow lands at once, before its 0.2 seconds of
  // growth are over.
  bind(dome, owner);
  hurt(301);
  seconds(1);
  EXPECT_EQ(owner.DmgTaken(), 1);
}

TEST_F(SupportSkillTest, AHealthShieldRisesOnceAndStays) {
  shield<ShieldAutoAttackWithHealth>();
  setUp();
  hurt(700);
  seconds(1);
  EXPECT_EQ(owner.DmgTaken(), 1);
  // A loss of 700 was not enough; the first point here makes it 701 and raises the shield. The 500
  // healed last must not lower it.
  for (const int damage : {1, 1, -500}) {
    hurt(damage);
    seconds(1);
    EXPECT_EQ(owner.DmgTaken(), 0.5f);
  }
}

class StoredPainTest : public SupportSkillTest {
 protected:
  StoredPainTest() {
    blast.exBoom = &engine::World::create("Ring", &blast.object());
    blast.exBoom->setLocalPosition({});
    blast.arenaRadius = 20;
    blast.timeScaleArena = 0.5f;
    blast.forceKnockBack = 1;
  }
  // Made before the constructor's body runs, which can therefore fill its fields, and so the first
  // in autoSkillCf.
  AccumulationAttack& blast = automatic<AccumulationAttack>();
  BaseTank& near = unit(ETeam::Enemy, {10, 5});
};

TEST_F(StoredPainTest, LightsFillAndTheBlastHitsEachInReachOnce) {
  for (int i = 0; i < 5; ++i) blast.objLight.push_back(&engine::World::create("Light", &blast.object()));
  const auto lit = [this] { return std::ranges::count_if(blast.objLight, [](const auto& l) { return l->active(); }); };
  BaseTank& far = unit(ETeam::Enemy, {30, 5});
  setUp();
  hurt(40);
  seconds(1);
  EXPECT_EQ(lit(), 2);
  // With 40 stored two of the five lights burn, with 100 all five. The full charge waits as long
  // as the stun lasts and goes off after it.
  owner.isStun = true;
  hurt(60);
  seconds(2);
  EXPECT_EQ(lit(), 5);
  EXPECT_EQ(lost(near), 0);
  owner.isStun = false;
  seconds(2);
  EXPECT_EQ(lost(near), 100);
  EXPECT_EQ(lost(far), 0);
  EXPECT_EQ(lit(), 0);
}

TEST_F(StoredPainTest, AFreezeHealsOnceAndEndsInTheBlast) {
  auto& freeze = automatic<FreezeHealAttack>();
  freeze.accumulationAttack = &blast;
  freeze.amorTimeAttack = &automatic<AmorTimeAttack>();
  setUp();
  hurt(900);
  EXPECT_FALSE(owner.isStun);
  // A loss of 900 leaves exactly a tenth, which is not low enough; one more point starts the
  // freeze.
  hurt(1);
  seconds(1.5f);
  EXPECT_TRUE(owner.isStun);
  EXPECT_EQ(owner.slowPercent, 0);
  EXPECT_EQ(owner.DmgTaken(), 0.8f);
  EXPECT_GT(owner.CurrentHealth(), 150);
  owner.SetHealth(500);  // somebody else has mended it
  seconds(2.5f);
  // The heal ends at 400 although 500 was set on the way, and the later drop to 10 starts no
  // second freeze.
  EXPECT_EQ(owner.CurrentHealth(), 400);
  EXPECT_EQ(owner.slowPercent, 1);
  EXPECT_EQ(lost(near), 100);
  hurt(390);
  EXPECT_FALSE(owner.isStun);
}

TEST_F(StoredPainTest, WhoDiesInTheIceFiresNoBlast) {
  automatic<FreezeHealAttack>().accumulationAttack = &blast;
  setUp();
  hurt(950);
  seconds(1);
  hurt(1000);
  seconds(3.5f);
  EXPECT_EQ(lost(near), 0);
}

TEST_F(SupportSkillTest, AnAuraHealsFriendsAndAloneItsUnitHealsItself) {
  auto& kitchen = automatic<HealAroundAttack>(10);
  kitchen.sizeDetect = {20, 10};
  kitchen.timeHeal = 2.5f;
  kitchen.deltaTimeHeal = 1;
  kitchen.percentHeal = 0.1f;
  setUp();
  hurt(500);
  seconds(5);
  EXPECT_EQ(lost(owner), 400);

  BaseTank &friendly = unit(ETeam::Friendly, {5, 5}), &away = unit(ETeam::Friendly, {30, 5});
  BaseTank& enemy = unit(ETeam::Enemy, {-5, 5});
  for (BaseTank* const other : {&friendly, &away, &enemy}) other->SetHealth(500);
  // The friend gets two heals of 100, as 2.5 seconds at one a second allow. The enemy stands just
  // as near and gets nothing.
  seconds(9);
  EXPECT_EQ(lost(friendly), 300);
  EXPECT_EQ(lost(away), 500);
  EXPECT_EQ(lost(enemy), 500);

  game->gameState = GameState::GAMEOVER;
  seconds(20);
  EXPECT_EQ(lost(friendly), 300);
}

TEST_F(SupportSkillTest, AnUnlockedSkillTakesThePlaceOfAnother) {
  auto& unlock = skill<UnlockAttack>(owner);
  unlock.baseAttackOrigin = &skill<BaseAttack>(owner);
  unlock.baseAttackShoot = &skill<BaseAttack>(owner);
  // With this flag on, opening the skill also turns the original off, so one of the two is enabled
  // in either state.
  unlock.isOffBaseOrigin = true;
  for (const bool isOpen : {false, true}) {
    unlock.InitUnlockAttack(isOpen);
    EXPECT_EQ(unlock.baseAttackShoot->enabled(), isOpen);
    EXPECT_EQ(unlock.baseAttackOrigin->enabled(), !isOpen);
  }
}

}
