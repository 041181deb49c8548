// What equipment promises, on the tanks whose skills are likeliest to break it. `tune items` measures all of them.
#include <gtest/gtest.h>

#include "battle/levels/LevelManager.h"
#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "driver/Driver.h"
#include "driver/ProvingGround.h"

namespace {

using enum EHiddenSkill;
using enum ProvingGround::Weapon;

// Measures equipment by comparison: the same tank is tried once plain and once with an effect, and
// the difference must match the promise within the slack that the proving ground allows.
class OutfitInBattleTest : public testing::Test {
 protected:
  Driver driver{{.scene = 1, .preferences = {{"cf_tutorial", 0}}}};

  // Finds the tank by its name in the game's data and opens the ground with its id. The restart
  // throws away the running game, so take the figures you need from one ground before you open the
  // next.
  ProvingGround& open(const std::string& tank, const HiddenStatsList& effects = {}) {
    driver.restart();  // so that each shot falls into the same moment of its game
    for (const DataBaseCharacter& row : DataManager::Instance()->dbCharacter().dataPlayer) {
      if (row.name == tank) return ProvingGround::open(driver, {.tank = row.resType.id, .effects = effects});
    }
    // A name that isn't in the data stops the test, so a renamed tank can't drop out of the
    // measurements unnoticed.
    throw std::invalid_argument(tank);
  }
  // Leaves the record's flags as they are, unlike inBattle, which marks it as working in battle
  // and not through bullets.
  static HiddenStatsRef effect(HiddenStats record) { return std::make_shared<const HiddenStats>(std::move(record)); }
  static HiddenStatsRef inBattle(HiddenStats record) {
    record.isInGame = true;
    record.isBulletBuff = false;
    return effect(std::move(record));
  }
};

TEST_F(OutfitInBattleTest, EveryGunGainsWhatTheTextSays) {
  const HiddenStatsRef bullet = inBattle({.hiddenType = IncreaseMainBullet, .amount = 1, .maxAmount = 0.1f});
  const HiddenStatsRef range = inBattle({.hiddenType = SpreadDameRange, .amount = 0.5f});
  struct {
    const char* tank;
    HiddenStatsRef effect;
    int weapons;
    // A share of the plain damage, so 0.1 means a tenth more. Attack speed shortens the delay, and
    // its gain is therefore larger than its amount: 1 / (1 - 0.15) is 1.176, and an amount of 0.5
    // doubles the damage. A wider blast has to leave the damage as it was, hence the 0.
    double gain;
  } const cases[] = {{"Pepperpot", bullet, Gun, 0.1},
                     {"Frogmortar", bullet, Gun, 0.1},
                     {"Magpie Wheel", bullet, Gun, 0.1},
                     {"Hobnail", range, Gun, 0},
                     {"Stompgate", range, Gun, 0},
                     {"Hivewagon", inBattle({.hiddenType = SubWeaponDame, .amount = 0.3f}), Automatic, 0.3},
                     {"Cinderstove", inBattle({.hiddenType = AttackSpeed, .amount = 0.15f}), Gun, 0.176},
                     {"Emberhen", effect({.hiddenType = AttackSpeed, .amount = 0.5f}), Gun, 1},
                     {"Longwick", effect({.hiddenType = AttackSpeed, .amount = 0.3f}), Gun, 0.43}};
  for (const auto& [tank, effect, weapons, gain] : cases) {
    const double plain = open(tank).shoot({18}, weapons).damage;
    EXPECT_NEAR(open(tank, {effect}).shoot({18}, weapons).damage / plain - 1, gain, ProvingGround::slackOf(gain))
        << tank << " with " << engine::nameOf(effect->hiddenType);
  }
}

TEST_F(OutfitInBattleTest, EveryTankDrivesFasterAndThrowsMoreBack) {
  for (const char* const tank : {"Kettlebug", "Nettlehop", "Stompgate"}) {
    const float plain = open(tank).drive(6);
    const HiddenStatsRef motor = inBattle({.hiddenType = Speed, .amount = 0.1f});
    // Compared as a ratio, as the three tanks needn't be equally fast.
    EXPECT_NEAR(open(tank, {motor}).drive(6) / plain - 1, 0.1, ProvingGround::slackOf(0.1)) << tank;
  }
  const HiddenStatsRef shield = inBattle({.hiddenType = ReflectTrueDame, .amount = 0.1f});
  const auto thrownBack = [](ProvingGround& ground) {
    const ProvingGround::Defence defence = ground.endure();
    // Divided by the loss, so that two runs can be compared even if the tank doesn't suffer the
    // same damage in both.
    return defence.thrownBack / defence.lost;
  };
  EXPECT_NEAR(thrownBack(open("Prismole", {shield})) - thrownBack(open("Prismole")), 0.1, ProvingGround::slackOf(0.1));
}

TEST_F(OutfitInBattleTest, BlastsReachFurtherWhateverThrowsThem) {
  const HiddenStatsRef range = inBattle({.hiddenType = SpreadDameRange, .amount = 0.5f});
  for (const char* const tank : {"Tumblecart", "Longwick", "Stompgate"}) {
    const double plain = open(tank).shoot({18}).blasts;
    // The amount is a length added to the blast, not a share of it, so the plain figure is
    // subtracted and the result is the same 0.5 for tanks with small and large blasts.
    EXPECT_NEAR(open(tank, {range}).shoot({18}).blasts - plain, 0.5, 0.01) << tank;
  }
}

// On tanks with guards of their own.
TEST_F(OutfitInBattleTest, EveryTankIsSparedSteadiedAndHealedAsTheTextSays) {
  using Siege = ProvingGround::Siege;
  struct {
    const char* tank;
    HiddenStats effect;
    // Points to the member of Siege that the case is about, so one loop can compare a different
    // figure for each tank.
    double Siege::* figure;
    double gain;
  } const cases[] = {
      {"Creakgate", {.hiddenType = ShieldBlock, .amount = 2, .durationUse = 19, .coolDown = 20}, &Siege::spared, 0.05},
      {"Stompgate",
       {.hiddenType = Shield, .amount = 0.15f, .times = 99, .durationUse = 3, .coolDown = 27},
       &Siege::spared,
       0.1},
      {"Frostchurn", {.hiddenType = Cleanse, .durationUse = 3, .coolDown = 15}, &Siege::steady, 0.2},
      {"Wringjaw", {.hiddenType = HealLostHp, .amount = 0.01f}, &Siege::healed, 0.6}};
  // Gains are differences, not ratios, because a tank's own guards already count in the plain
  // figure. Cleansing shows where one comes from: 3 s of use in every 15 s keep the tank steady
  // for 0.2 of the time more.
  for (const auto& [tank, effect, figure, gain] : cases) {
    const double plain = open(tank).withstand().*figure;
    EXPECT_NEAR(open(tank, {inBattle(effect)}).withstand().*figure - plain, gain, ProvingGround::slackOf(gain)) << tank;
  }
}

}
