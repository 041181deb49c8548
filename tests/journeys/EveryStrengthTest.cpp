/*
 * Measures what makes a tank stronger by starting real battles and reading the player's numbers
 * there. The first test goes through the ways to grow one after the other, each on top of the
 * last, and compares every gain with a percentage of the bare tank's numbers. The second adds one
 * booster at a time and checks that it changes its own number, is used up, and is gone in the next
 * battle. Battles begin after a kill, so a gain that was felt but not saved does not count.
 */
#include "battle/attacks/BaseAttack.h"
#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/tanks/BoosterManager.h"
#include "framework/ui/UIManager.h"
#include "support/WorkshopTest.h"

namespace {

using enum EItemPosition;

class EveryStrengthTest : public WorkshopTest {
 protected:
  struct Numbers {
    int health, damage;
    bool hasDrone;
    float reload, cooldown;  // seconds, of the gun and of the special skill
  };

  // The tank's numbers in a battle that is begun from home after a kill, so that only what was saved counts.
  Numbers inBattle(const char* booster = nullptr) {
    // Whatever was not yet written is lost here, which is the point of measuring this way.
    killAndRestart();
    go({"UiMain/Play", "UiSelectLevel/Newest"});
    if (booster) go({booster});
    go({"Window/Fight"});
    run(2);
    const BaseCharacter& player = *LevelManager::Instance()->currentLevel->player;
    // The numbers are copied out while the battle still stands, because the restart below ends it
    // and the player with it.
    const Numbers numbers{player.stats->health, player.stats->damage, player.HasDrone(), player.skillCf.at(0)->delay,
                          player.specialSkillConfig.at(0)->delay};
    restart();
    return numbers;
  }
};

TEST_F(EveryStrengthTest, EachWayToGrowIsReachedFromHomeKeptAndFeltInBattle) {
  // Has to come before the first measurement, since all gains below are percentages of that tank.
  shortcuts::growTank(50);
  const Numbers base = inBattle();
  Numbers before = base;
  // What the last step has added, in hundredths of the bare tank's numbers.
  const auto expectGain = [&](const char* step, double health, double damage) {
    // Compares with the step before, but takes the percentage from the bare tank, so gains do not
    // compound. With a bare health of 1000, a gain of 5 means 50 more than last time, give or take
    // 2.
    const Numbers now = inBattle();
    EXPECT_NEAR(now.health - before.health, base.health * health / 100, 2) << step;
    EXPECT_NEAR(now.damage - before.damage, base.damage * damage / 100, 2) << step;
    before = now;
  };
  const auto gives = [&](const DataItemRef& item, EItemAttributes kind, int of) {
    double sum = 0;
    for (const auto& value : ConfigStats::GetItemAttributes(items().GetDbItem(item->type), *item)) {
      if (value.type == kind) sum += value.value;
    }
    // Turns points into the hundredths that expectGain wants: 30 points on a base of 600 give 5,
    // and expectGain makes 30 of them again.
    return 100 * sum / of;
  };
  const auto healthOf = [&](const DataItemRef& item) { return gives(item, EItemAttributes::HP, base.health); };
  const auto damageOf = [&](const DataItemRef& item) { return gives(item, EItemAttributes::ATK, base.damage); };

  for (int i = 0; i < 3; ++i) giveItem(RES_type::Item_Tank, ERarity::Common, MainWeapon);
  go({"UiMain/Upgrade", "Tabs/Weapon", "Ways/Craft"});
  // The three equal weapons go into the bench one by one, to be made into a single better one.
  for (const std::size_t cell : {0u, 1u, 2u}) pressCell("Items/Content", cell);
  go({"Page/Craft", "Made/Continue"});
  // The crafted weapon must survive a restart before it is upgraded and worn.
  restart();
  go({"UiMain/Upgrade", "Tabs/Weapon", "Content/Item", "Actions/Upgrade", "Actions/Equip"});
  const DataItemRef gun = tank().ListItem.at(0);
  EXPECT_EQ(gun->level, 2);
  // Without this, an item that adds nothing would pass the comparison below with an expected gain
  // of 0.
  EXPECT_GT(damageOf(gun), 0);
  expectGain("item", healthOf(gun), damageOf(gun));

  const DataItemRef second = giveItem(RES_type::Item_Tank, ERarity::Common, Shield);
  go({"UiMain/Upgrade", "Tabs/Weapon", "Ways/Best"});
  // The second item brings its own attributes and also completes a set, which is worth 8% more
  // health.
  expectGain("set", healthOf(second) + 8, damageOf(second));

  go({"UiMain/Drone", "Stage/Select", "Growing/Upgrade", "UIUpgradeDrone/Continue"});
  expectGain("drone", 5, 0);
  EXPECT_TRUE(before.hasDrone);

  go({"UiMain/Upgrade", "Rooms/Factions", "Tinkers", "First/Choose"});
  pressCell("Window/Tanks", 0);
  go({"Window/Done"});
  // The bonus grows with the tank's evolution: at level 4 it would be 1 + 0.2 * 4 = 1.8% damage.
  expectGain("faction", 0, 1 + 0.2 * tank().levelEvolution);

  go({"UiMain/Upgrade", "Rooms/SkillTree", "Page/Unlock"});
  expectGain("tree", 0, 1.5);

  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {{{RES_type::VipPoint, 0}, 250}});
  // The points were granted behind the back of the screens, so home is refreshed before the way to
  // the claim is pressed.
  UIManager::Instance()->RefreshUI();
  go({"Me/Vip", "Window/Back", "Entry/Claim"});
  expectGain("vip", 2, 2);

  hub().Grant("test", {{Pepperpot, 1}});
  // Kettlebug comes second so that it is the current tank when the merge is opened. Growing it
  // changes its numbers, so from here on the test checks what is kept and measures no more gains.
  for (const DataTypeResource& source : {Pepperpot, Kettlebug}) {
    hub().SaveCurrentDataTank(source);
    shortcuts::growTank(110);
  }
  go({"UiMain/Upgrade", "Grow/Merge", "Window/Merge", "Panel/Yes"});
  run(4);
  go({"Show/Continue", "New/Continue", "Rooms/Collection", "Kettlebug", "Ways/Select"});
  restart();
  EXPECT_TRUE(hub().IsOwned({RES_type::Char_Player, 18}));
  EXPECT_EQ(tank().type, Kettlebug);
  // The merge must leave the tank its two items and its upgraded drone.
  EXPECT_EQ(tank().ListItem.size(), 2u);
  EXPECT_EQ(tank().drones.at(0)->lv, 2);
}

TEST_F(EveryStrengthTest, EachBoosterChangesItsOwnNumberForOneBattle) {
  shortcuts::growTank(50);
  const Numbers base = inBattle();
  const struct {
    const char* press;
    EBoostType spent;
    // A row names the one factor it changes; the rest stay 1, which makes the loop check that they
    // are untouched. A reload of 2 seconds would become 2 * 0.75 = 1.5.
    float health = 1, damage = 1, reload = 1, cooldown = 1;  // times those without it
  } boosters[] = {
      {.press = "Boosters/Damage", .spent = EBoostType::BoostDmg, .damage = 1.25f},
      {.press = "Boosters/Health", .spent = EBoostType::BoostHp, .health = 1.25f},
      {.press = "Boosters/Speed", .spent = EBoostType::BoostAtkSpd, .reload = 0.75f},
      {.press = "Boosters/Cooldown", .spent = EBoostType::BoostCd, .cooldown = 0.7f},
  };
  for (const auto& booster : boosters) {
    SCOPED_TRACE(booster.press);
    const DataTypeResource type = BoosterManagerExtension::DataTypeResourceFromBoostType(booster.spent);
    // Read before the battle, to show afterwards that exactly one booster was spent.
    const int had = held(type);
    const Numbers now = inBattle(booster.press);
    EXPECT_NEAR(now.health, static_cast<float>(base.health) * booster.health, 1);
    EXPECT_NEAR(now.damage, static_cast<float>(base.damage) * booster.damage, 1);
    EXPECT_NEAR(now.reload, base.reload * booster.reload, 0.001);
    EXPECT_NEAR(now.cooldown, base.cooldown * booster.cooldown, 0.001);
    EXPECT_EQ(held(type), had - 1);
  }
  // Cooldown was the last booster used, so a battle without any shows that its effect has not been
  // kept.
  EXPECT_EQ(inBattle().cooldown, base.cooldown);
}

}
