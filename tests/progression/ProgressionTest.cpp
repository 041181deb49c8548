/*
 * Checks what strengthens a player apart from items: the skill tree, drones, factions and VIP
 * levels. Each test drives the manager in question and then reads stats, power or notifications,
 * and where play would take long it writes a level or count straight into the live record. Numbers
 * are compared with a state noted earlier or worked out from percentages.
 */
#include <gmock/gmock.h>

#include "data/ConfigStats.h"
#include "data/PlayerTest.h"
#include "data/ranks/SkillTreeManager.h"
#include "data/ranks/VipManager.h"
#include "data/tanks/CharacterManager.h"
#include "progression/drones/DroneManager.h"

namespace {

using testing::ElementsAre;

// Two tanks of the same faction. Hobnail's id, 3, is also what goes into the faction's slot
// further down.
const DataTypeResource Kettlebug{RES_type::Char_Player, 0}, Hobnail{RES_type::Char_Player, 3};

using ProgressionTest = PlayerTest;

TEST_F(ProgressionTest, TheSkillTreeStrengthensEveryTank) {
  const auto tree = SkillTreeManager::Instance();
  const Stats before = ConfigStats::GetPlayerStats(*hub().GetCurrentDataUnit(), false);
  // Five unlocks end at index 1, state 1, so the first node took four of them. They split into
  // three for damage and two for health.
  for (int stage = 0; stage < 5; ++stage) tree->UnlockSkillTree();
  EXPECT_EQ(tree->data->curIdx, 1);
  EXPECT_EQ(tree->data->curState, 1);
  const Stats after = ConfigStats::GetPlayerStats(*hub().GetCurrentDataUnit(), false);
  EXPECT_EQ(after.damage, before.damage + 3);   // three times 1.5 %
  EXPECT_EQ(after.health, before.health + 30);  // twice
  ASSERT_EQ(tree->GetHiddenStats().size(), 2u);
  // Three times 1.5 %, the same three steps that raised the damage.
  EXPECT_FLOAT_EQ(tree->GetHiddenStats()[0]->amount, 0.045f);

  while (tree->data->curIdx < static_cast<int>(tree->_dbSkillTree.size())) tree->UnlockSkillTree();
  // With the whole tree unlocked there is nothing left to announce.
  EXPECT_FALSE(tree->HasNotiSkillTree());
  EXPECT_GT(ConfigStats::GetPlayerStats(*hub().GetCurrentDataUnit(), false).armor, before.armor);
}

TEST_F(ProgressionTest, DronesRiseWithLuckAndPatience) {
  const auto drones = DroneManager::Instance();
  drones->BuyDrone(0);
  EXPECT_TRUE(drones->UpgradeDrone(0));  // the first step is sure
  // A reference into the manager's own data: setting lv and count here changes what the calls
  // below work with.
  DataDrone& drone = *drones->ReturnDataDrone(0);
  drone.lv = 5;
  drone.count = 3;
  EXPECT_EQ(drones->ReturnPercent(0), 75);
  EXPECT_FALSE(drones->CheckUpgradeDrone(0));
  // Just before this the upgrade was refused. These stones make the step from level 5 possible.
  hub().AddRes("test",
               {{.type = {RES_type::RockDrone, 0}, .amount = 16}, {.type = {RES_type::RockDrone, 1}, .amount = 2}});
  EXPECT_TRUE(drones->CheckUpgradeDrone(0));
  drones->configDrone->configUpgradeFailed = {{.minLevel = 8, .maxLevel = 9, .valueFailed = 2}};
  drone.lv = 9;
  drone.count = 100;
  EXPECT_FALSE(drones->UpgradeDrone(0));
  EXPECT_FALSE(drones->UpgradeDrone(0));
  // Stats come from the id and level that are passed in, not from the drone the player owns.
  EXPECT_EQ(drones->GetConfigStatsDrone({.id = 0, .lv = 2}).damage, 750);
  EXPECT_FLOAT_EQ(drones->ReturnHiddenStats({.id = 0, .lv = 3})[0]->amount, 0.06f);
  const auto stones = drones->GetRewardEndGame(40);
  EXPECT_EQ(stones.size(), 40u);
  // Counts by type through the projection. The rarer stone is only bounded, at most three of the
  // forty.
  EXPECT_LE(std::ranges::count(stones, DataTypeResource{RES_type::RockDrone, 1}, &DataResource::type), 3);
}

TEST_F(ProgressionTest, ATankHasItsDroneAsItIsNow) {
  const auto drones = DroneManager::Instance();
  drones->BuyDrone(0);
  // The drone is attached before its upgrade. Level 2 after the restart shows that the tank
  // doesn't hold on to the state from the moment of attaching.
  hub().SetDroneToDataUnit(Kettlebug, drones->ReturnDataDrone(0));
  EXPECT_TRUE(drones->UpgradeDrone(0));
  restart();
  EXPECT_EQ(hub().GetOwned(Kettlebug)->drones.front()->lv, 2);
}

TEST_F(ProgressionTest, TanksOfAFactionHelpEachOther) {
  const auto factions = CharacterManager::Instance();
  EXPECT_TRUE(factions->GetFactionSkill({.type = Kettlebug}).empty());
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {{.type = Hobnail, .amount = 1}});
  // Nine evolutions take Hobnail from one star to ten, and Kettlebug's single star makes eleven
  // for the faction.
  for (int i = 0; i < 9; ++i) hub().EvolutionUnit(Hobnail);
  GameManager::OnEvolutionUnit(10, 1);
  EXPECT_EQ(factions->GetTotalStarFaction(EFactionUnit::Neutral), 11);
  EXPECT_TRUE(factions->HasNotiFaction());
  EXPECT_EQ(factions->GetFactionSkill({.type = Kettlebug}).size(), 1u);

  // A copy, which takes effect only through ModifyFaction. The -1 is a free slot, and filling it
  // ends the notification.
  DataFaction slots = *factions->GetDataFaction(EFactionUnit::Neutral);
  EXPECT_THAT(slots.slot, ElementsAre(-1));
  slots.slot = {3};
  factions->ModifyFaction(slots);
  EXPECT_FALSE(factions->HasNotiFaction());
  const auto help = factions->GetFactionStats({.type = Kettlebug});
  ASSERT_EQ(help.size(), 1u);
  EXPECT_FLOAT_EQ(help[0]->amount, 0.03f);  // 1 %, and 0.2 % for each of ten stars

  // Power worked out from a complete copy of the player's data must equal the power worked out
  // from the live game.
  EXPECT_EQ(DataManager::GetPower(hub().GetAllDataToPushServer(), *hub().GetCurrentDataUnit()), hub().GetCurrentPower())
      << "in a list of players";
}

TEST_F(ProgressionTest, VipLevelsHaveGiftsAndPerks) {
  const auto vips = VipManager::Instance();
  EXPECT_FALSE(vips->HasNoti());
  // Adds exactly the points of level 1, which is enough for a gift to wait.
  vips->AddVip(VipManager::GetPointVip(1));
  EXPECT_TRUE(vips->HasNoti());
  vips->SetClaimFirst(0, true);
  EXPECT_FALSE(vips->HasNoti());
  // The bonus on 1000: nothing at level 0, 2 % at level 1, and 20 % for a level far beyond the
  // last one, which must not run past the table.
  EXPECT_EQ(vips->GetVipBonus(0, EVipBonus::Dame, 1000), 0);
  EXPECT_EQ(vips->GetVipBonus(1, EVipBonus::Dame, 1000), 20);
  EXPECT_EQ(vips->GetVipBonus(99, EVipBonus::Dame, 1000), 200);
  vips->AddVip(1'000'000);
  // However many points are added, the level stops at 10.
  EXPECT_EQ(vips->dataVip->vip, 10);
}

}
