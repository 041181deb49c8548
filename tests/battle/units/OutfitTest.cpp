/*
 * Puts equipment into the player's data and checks what a running arena makes of it. Each test
 * writes a drone, items, a booster or a choice of tank first and calls begin() after that,
 * directly or through a helper, and only then looks at the tank. From there the tests press
 * buttons, let time run and compare health, delays and child objects with their values before.
 */
#include "battle/ArenaTest.h"
#include "battle/effects/PointVFX.h"
#include "battle/hiddenstats/BaseHiddenStats.h"
#include "battle/units/BaseDroneTank.h"
#include "data/ConfigStats.h"
#include "data/tanks/BoosterManager.h"
#include "progression/items/ItemManager.h"

// What the player's tank brings along from the garage: its drone, its items, its faction's skill and boosters.

namespace {

using enum EItemPosition;

constexpr DataTypeResource Tinpot{RES_type::Char_Enemy, 0};
constexpr std::int16_t Cinderstove = 2;  // of the Owls

class OutfitTest : public ArenaTest {
 protected:
  void beginWithDrone(std::int16_t id) {
    // Replaces the whole list, so that exactly one drone is aboard whatever the unit had before.
    hub().GetCurrentDataUnit()->drones = {std::make_shared<DataDrone>(DataDrone{.id = id})};
    begin();
  }
  void beginWithItems(RES_type set, ERarity rarity, std::initializer_list<EItemPosition> positions) {
    for (const EItemPosition position : positions) {
      // Items are added to those that the unit already holds, unlike the drone above, which takes
      // the place of the others.
      const DataTypeResource type = ItemManager::Instance()->GetTypeItem(set, rarity, position, 0);
      hub().GetCurrentDataUnit()->ListItem.push_back(std::make_shared<DataItem>(DataItem{.type = type, .level = 1}));
    }
    begin();
  }
};

class DroneTest : public OutfitTest, public testing::WithParamInterface<int> {
 protected:
  // The arena begins in the constructor already, so the body of each test finds the drone in
  // place.
  DroneTest() { beginWithDrone(static_cast<std::int16_t>(GetParam())); }
};

TEST_P(DroneTest, ItFiresAtItsButtonAndComesBack) {
  const auto drone = player().baseDroneTank;
  const auto foe = place(Tinpot, {28, 1});
  // Three seconds without the button must leave the foe whole; otherwise the loss measured below
  // would prove nothing about the button.
  run(3);
  EXPECT_EQ(foe->CurrentHealth(), FoeHealth);
  player().DroneShoot();
  // The foe has to lose more than the drone's damage stat, so one hit of just that size isn't
  // enough.
  EXPECT_TRUE(runUntil([&] { return foe->CurrentHealth() < FoeHealth - drone->stats->damage; }, 8));
  run(6);
  EXPECT_TRUE(drone->isAutoMove);
  const auto away = [&] {
    // Both ends are read anew at each call, because the tank's position and the drone's may change
    // while the test waits.
    return drone->object().position().distance(player().object().position() + drone->offsetArea);
  };
  EXPECT_TRUE(runUntil([&] { return away() < 3; }, 4));
  // Wrapping makes an angle like 359.5 count as -0.5, which is as level as 0.5.
  EXPECT_NEAR(engine::wrap180(drone->object().rotation()), 0, 1);
}

TEST_P(DroneTest, ItOutlivesItsTargetButNotItsTank) {
  const auto drone = player().baseDroneTank;
  const auto foe = place(Tinpot, {28, 1});
  run(1.5f);
  player().DroneShoot();
  run(0.1f);
  // The target goes a tenth of a second after the button, so the drone has been sent but has had
  // hardly any time to finish.
  foe->object().destroy();
  run(15);
  EXPECT_TRUE(drone->isAutoMove);

  player().DroneShoot();
  run(0.3f);
  player().OnDeathImmediatly(false);
  run(6);
  // The handle turns false once the drone is gone, which makes it fit to be asked after the tank's
  // death.
  EXPECT_FALSE(drone);
}

// The end of the range is excluded: the ids are 0 to 4.
INSTANTIATE_TEST_SUITE_P(Each, DroneTest, testing::Range(0, 5));

TEST_F(OutfitTest, ADroneThatFindsNobodyIsReadyThreeTimesSooner) {
  beginWithDrone(0);
  const auto drone = player().baseDroneTank;
  player().DroneShoot();
  run(1.2f);
  EXPECT_TRUE(drone->isAutoMove);
  // No foe was placed, so the shot is in vain and costs a third of the delay: 3 seconds where the
  // skill has 9.
  EXPECT_FLOAT_EQ(drone->delayAttack, drone->skillCf[0]->delay / 3);
}

TEST_F(OutfitTest, AWeaponShowsAndAddsOneBulletHoweverOftenTheTankIsSetUp) {
  beginWithItems(RES_type::Item_Heal, ERarity::Green, {Bullet, MainWeapon, Gear});
  // The first round sees the tank as it began, the second after a respawn. A bullet added again by
  // the second set-up would make 3 of the 2.
  for (int setUp = 0; setUp < 2; ++setUp, player().Respawn(), frame()) {
    EXPECT_EQ(player().skillCf[0]->totalBullet, 2);
    EXPECT_EQ(player().autoSkillCf[0]->totalBullet, 2);  // as its template says
    EXPECT_EQ(player().skillCf[0]->VFXTrail->path(), "Effects/Equipment/TrailKitchen");
    const auto lit = player().object().allBelow<PointVFX>();
    // Ends the test here if the count is wrong, since the next lines read the first element.
    ASSERT_EQ(lit.size(), 1u);
    EXPECT_EQ(lit[0]->VFXPos, MainWeapon);
    EXPECT_EQ(lit[0]->object().children().size(), 1u);
  }
}

TEST_F(OutfitTest, TheCooldownBoosterShortensTheSpecial) {
  BoosterManager::Instance()->AddBoostOneTime({EBoostType::BoostCd});
  begin();
  // 30 percent off 15 seconds leaves 10.5.
  EXPECT_FLOAT_EQ(player().specialSkillConfig[0]->delay, 15 * 0.7f);
}

// A tank of each faction, with enough stars for its skill.
class FactionSkillTest : public OutfitTest, public testing::WithParamInterface<int> {};

TEST_P(FactionSkillTest, ItsButtonHelpsEveryTime) {
  // The parameter is the tank's id and also the index into the kinds of help below: 0 heals, 1
  // cleanses, 2 raises the damage.
  shortcuts::chooseTank(static_cast<std::int16_t>(GetParam()));
  shortcuts::growTank(110);
  begin();
  const int damage = player().stats->damage;
  // The wait follows the last use too, so the checks after the loop see the tank when the effect
  // has worn off.
  for (int use = 0; use < 2; ++use, run(BaseCharacter::SkillClassDelay)) {
    // At half health there is room for healing, and the second use starts from the same point as
    // the first.
    player().SetHealth(PlayerHealth / 2);
    press("HouseSkill");
    run(1.5f);
    const bool helped[] = {player().CurrentHealth() > PlayerHealth / 2, player().IsCleanse,
                           player().stats->damage > damage};
    EXPECT_TRUE(helped[GetParam()]) << "use " << use;
  }
  EXPECT_EQ(player().stats->damage, damage);
  EXPECT_FALSE(player().IsCleanse);
}

INSTANTIATE_TEST_SUITE_P(Each, FactionSkillTest, testing::Values(0, 1, 2));

TEST_F(OutfitTest, NightShiftMakesHitsHarderSoonerAndOftenerCritical) {
  shortcuts::chooseTank(Cinderstove);
  shortcuts::growTank(110);
  begin();
  const auto foe = place(Tinpot);
  // What a hit does, how many are critical, and the seconds between two shots.
  const auto fire = [&] {
    constexpr int Shots = 10'000;
    int plain = 0, critical = 0;
    for (int shot = 0; shot < Shots; ++shot) {
      ProjectileInfor infor = player().SetProjectileInfo(false, false);
      infor.currentShoot2Crit = 1;
      const DataCBAttack hit = ConfigStats::CalculatorDamage(*foe->stats, infor);
      // Of the plain hits only the last is kept, while the critical ones are counted over all
      // shots: a rate needs many draws to be steady.
      hit.IsCrit ? void(++critical) : void(plain = hit.DamageDeal);
    }
    return std::array<double, 3>{1.0 * plain, 1.0 * critical, player().skillCf[0]->delay};
  };
  const auto usual = fire();
  press("HouseSkill");
  run(1);
  const auto atNight = fire();
  EXPECT_NEAR(atNight[0] / usual[0], 1.3, 0.02);
  EXPECT_NEAR(atNight[1] / usual[1], 1.5, 0.1);
  // Three quarters of the delay means a third more shots in the same time.
  EXPECT_NEAR(atNight[2] / usual[2], 0.75, 0.01);
  run(8);
  EXPECT_NEAR(fire()[1] / usual[1], 1, 0.1);
}

class FullSetTest : public OutfitTest, public testing::WithParamInterface<RES_type> {};

TEST_P(FullSetTest, EveryEffectThatItPromisesHasItsBehaviourAndItsVisual) {
  beginWithItems(GetParam(), ERarity::Red, {MainWeapon, SubWeapon, Motor, Bullet, Shield, Gear});
  std::vector<const HiddenStats*> promised, working;
  for (const auto& [kind, effects] : player().stats->DicHiddenStats) {
    for (const HiddenStatsRef& effect : effects) {
      // Buffs of the bullet are left out here, so they aren't expected among the behaviours on the
      // tank.
      if (!effect->isBulletBuff) promised.push_back(effect.get());
    }
  }
  for (const BaseHiddenStats* const behaviour : player().object().allBelow<BaseHiddenStats>()) {
    if (behaviour->VFX_Visual) working.push_back(behaviour->hiddenStats.get());
  }
  // Without this, two empty lists would match and the test would pass for a set that promises
  // nothing.
  EXPECT_GT(promised.size(), 20u);
  // The addresses are compared, not the contents: each promised effect needs one behaviour of its
  // own, in whatever order, and no behaviour may be left over.
  EXPECT_THAT(working, testing::UnorderedElementsAreArray(promised));
}

INSTANTIATE_TEST_SUITE_P(Each, FullSetTest,
                         testing::Values(RES_type::Item_Tank, RES_type::Item_Heal, RES_type::Item_Dame,
                                         RES_type::Item_TankDame));

}
