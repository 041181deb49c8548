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

class OutfitInBattleTest : public testing::Test {
 protected:
  Driver driver{{.scene = 1, .preferences = {{"cf_tutorial", 0}}}};

  ProvingGround& open(const std::string& tank, const HiddenStatsList& effects = {}) {
    driver.restart();  // so that each shot falls into the same moment of its game
    for (const DataBaseCharacter& row : DataManager::Instance()->dbCharacter().dataPlayer) {
      if (row.name == tank) return ProvingGround::open(driver, {.tank = row.resType.id, .effects = effects});
    }
    throw std::invalid_argument(tank);
  }
  static HiddenStatsRef effect(HiddenStats record) { return std::make_shared<const HiddenStats>(std::move(record)); }
};

TEST_F(OutfitInBattleTest, EveryGunGainsWhatTheTextSays) {
  const auto inBattle = [](EHiddenSkill kind, float amount, float most = 0) {
    return effect({.isInGame = true, .isBulletBuff = false, .hiddenType = kind, .amount = amount, .maxAmount = most});
  };
  const HiddenStatsRef bullet = inBattle(IncreaseMainBullet, 1, 0.1f), range = inBattle(SpreadDameRange, 0.5f);
  struct {
    const char* tank;
    HiddenStatsRef effect;
    int weapons;
    double gain;
  } const cases[] = {{"Emberhen", bullet, Gun, 0.1},
                     {"Pepperpot", bullet, Gun, 0.1},
                     {"Frogmortar", bullet, Gun, 0.1},
                     {"Magpie Wheel", bullet, Gun, 0.1},
                     {"Hobnail", range, Gun, 0},
                     {"Stompgate", range, Gun, 0},
                     {"Hivewagon", inBattle(SubWeaponDame, 0.3f), Automatic, 0.3},
                     {"Cinderstove", inBattle(AttackSpeed, 0.15f), Gun, 0.176},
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
    const HiddenStatsRef motor = effect({.isInGame = true, .isBulletBuff = false, .hiddenType = Speed, .amount = 0.1f});
    EXPECT_NEAR(open(tank, {motor}).drive(6) / plain - 1, 0.1, ProvingGround::slackOf(0.1)) << tank;
  }
  const HiddenStatsRef shield =
      effect({.isInGame = true, .isBulletBuff = false, .hiddenType = ReflectTrueDame, .amount = 0.1f});
  const auto thrownBack = [](ProvingGround& ground) {
    const ProvingGround::Defence defence = ground.endure();
    return defence.thrownBack / defence.lost;
  };
  EXPECT_NEAR(thrownBack(open("Prismole", {shield})) - thrownBack(open("Prismole")), 0.1, ProvingGround::slackOf(0.1));
}

}
