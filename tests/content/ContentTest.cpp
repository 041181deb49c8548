/*
 * Walks the authored tables of units, items, rewards, ranks, drones and factions and checks that
 * each row's links lead somewhere. The first tests pass text keys, resources and effects to the
 * small helpers of the fixture, which look them up in the language files and in the item and
 * resource tables. The later ones compare what several tables promise together: that a craft
 * improves an item, that a faction's demands can be met, that chests hold the needed cards and
 * that lasting effects raise the power. The tests pass nothing on to each other.
 */
#include <set>

#include "data/ConfigStats.h"
#include "data/PlayerTest.h"
#include "data/ranks/MilitaryManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "data/ranks/VipManager.h"
#include "data/tanks/BoosterManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/TankSteps.h"
#include "framework/ui/MutilLanguage.h"
#include "progression/drones/DroneManager.h"
#include "progression/items/ItemManager.h"
#include "records/tables/DataResSO.h"
#include "records/tables/DB_ChestSO.h"
#include "records/tables/RewardCamnpainSO.h"
#include "widgets/resources/ResName.h"

// What the code relies on in the authored tables. A missing file, a wrong field or an unknown name is an error line,
// and fails any test here.

namespace {

// The helpers use EXPECT, not ASSERT, so a bad row is reported and the loop that found it goes on
// to the next one.
class ContentTest : public PlayerTest {
 protected:
  static void expectText(const std::string& key) { EXPECT_TRUE(MutilLanguage::HasKey(key)) << "no text for " << key; }
  // Items and other resources have separate tables, so the kind decides which of the two must know
  // the type.
  static void expectShown(const DataResource& resource) {
    if (resource.IsItem()) {
      EXPECT_TRUE(ItemManager::Instance()->dbItem->FindDbItem(resource.type));
    } else {
      EXPECT_TRUE(hub().dbRes->GetDbRes(resource.type)) << DataTypeResource::GetKeyRes(resource.type);
    }
  }
  // An effect without a description key passes, since it has nothing to say, but the figures in
  // its valueDes are checked even then.
  static void expectTexts(const HiddenStatsList& effects) {
    for (const HiddenStatsRef& effect : effects) {
      EXPECT_TRUE(effect->keyDes.empty() || !ItemManager::GetTextHiddenStats(*effect).empty()) << effect->keyDes;
      for (const std::string& figure : effect->valueDes) expectTrue(figure, *effect);
    }
  }
  // The figure that a text gives for an effect is one of its numbers. A shield waits for its pause after it has gone.
  static void expectTrue(const std::string& figure, const HiddenStats& effect) {
    // "25%" is read as 25 and becomes 0.25, while "8" stays 8. std::stof stops at the percent
    // sign, and throws if the figure doesn't begin with a number.
    const float said = std::stof(figure) / (figure.ends_with('%') ? 100 : 1);
    // The amount counts without its sign, so "25%" fits an effect of -0.25. With a durationUse of
    // 3 and a coolDown of 5, the figures 3, 5 and 8 would all be accepted. The tolerance covers
    // the rounding of the division by 100.
    EXPECT_THAT((std::array{std::abs(effect.amount), effect.maxAmount, effect.conditionValue, effect.durationUse,
                            effect.coolDown, effect.durationUse + effect.coolDown}),
                testing::Contains(testing::FloatNear(said, 1e-5f)))
        << effect.keyDes << " says " << figure;
  }
};

TEST_F(ContentTest, EveryUnitIsWhole) {
  const DatabaseCharacterSO& units = hub().dbCharacter();
  // Shared by the tanks and the bosses, so a boss that reuses the resource key of a tank fails
  // just as two equal tanks do.
  std::set<std::string> keys;
  const auto check = [&](const DataBaseCharacter& unit) {
    EXPECT_TRUE(keys.insert(DataTypeResource::GetKeyRes(unit.resType)).second) << unit.name;
    expectText(unit.name);
    expectText(unit.keyDes);
    expectShown({.type = unit.resType});
    // Only the lookups matter here and their results are dropped.
    units.GetDbRarity(unit.rarity);
    units.GetDbFaction(unit.faction);
  };
  for (const DataBaseCharacter& tank : units.dataPlayer) {
    check(tank);
    expectText(tank.keyTitle);
    expectShown({.type = tank.evoType});
    // A price with an amount of zero isn't looked up, so its type may be left unset.
    if (tank.price.amount > 0) expectShown(tank.price);
    // A tank of the rarity Mix is made from exactly two others, and no other tank may list
    // ingredients.
    EXPECT_EQ(tank.resMix.size(), tank.rarity == ERarityUnit::Mix ? 2u : 0u);
    // This one has to be an ASSERT, because the next two lines read the first two skills by index.
    // It ends the whole test at the first tank that has too few.
    ASSERT_GE(tank.skillInfor.size(), 3u);
    EXPECT_EQ(tank.skillInfor[0].skillType, SkillType::NORMAL);
    EXPECT_EQ(tank.skillInfor[1].skillType, SkillType::SPECIAL);
    for (const DataSkillInfor& skill : tank.skillInfor) {
      expectText(skill.name);
      expectText(skill.description);
      // Level 1 and the multiples of 11 pass, such as 11 or 22, but 10 doesn't.
      EXPECT_TRUE(skill.requireLevel == 1 || skill.requireLevel % 11 == 0);
    }
  }
  for (const DataBaseCharacter& boss : units.dataBoss) check(boss);
}

TEST_F(ContentTest, EveryItemIsWhole) {
  const auto items = ItemManager::Instance();
  for (const auto& set : items->dbItem->_dbSetItem) {
    expectText(DataBaseItemSO::GetKeySetItem(set->typeSet));
    for (const DB_SetItemBuff& buff : set->buffSetStats) expectTexts({buff.buffSetStats});
    for (const DataRarityItem& row : set->dataRarityItem) {
      EXPECT_EQ(row.data.size(), 6u);
      items->dbCraftItem->GetConditionCheckCraftItem(row.rarity, row.star);
      for (const DB_Item& item : row.data) {
        expectText(item.GetName());
        expectTexts(items->GetHiddenStats(item));
      }
    }
  }
}

TEST_F(ContentTest, EveryResourceIsTranslated) {
  MutilLanguage::Instance().setLang("vi");
  for (const DB_Res& res : hub().dbRes->dataRes) {
    // A resource whose Vietnamese name equals the name in its own row counts as untranslated.
    EXPECT_NE(ResName(res.type), res.name);
  }
}

TEST_F(ContentTest, EveryRewardCanBeShown) {
  const auto& rewards = *ConfigStats::Instance()->dbRewardCamnpain;
  // The loops below use the same two numbers, so a longer campaign needs both changed. Levels
  // count from 1 to 304, but chapters from 0 to 37.
  EXPECT_EQ(rewards.data.size(), 304u);
  EXPECT_EQ(rewards.dataChest.size(), 38u);
  for (int level = 1; level <= 304; ++level) {
    for (const ELevelDiff diff : engine::allOf<ELevelDiff>()) {
      for (const DataResource& reward : ConfigStats::GetRewardWinCampain(level, diff, true)) expectShown(reward);
    }
  }
  for (int chapter = 0; chapter < 38; ++chapter) {
    for (const DataResource& reward : ConfigStats::GetRewardChestCampaign(chapter, 0)) expectShown(reward);
  }
  for (std::int16_t id = 0; id < 4; ++id) {
    const ChestItemShopInfor& chest = hub().dbChest->GetChestInfor({RES_type::Chest, id});
    expectText(chest.chestName);
    for (const DataResource& reward : chest.actualReward) expectShown(reward);
    for (const DataResource& reward : chest.actualRareReward) expectShown(reward);
  }
}

TEST_F(ContentTest, EveryStepOfGrowthIsWhole) {
  const auto& ranks = MilitaryManager::Instance()->_dbMilitary;
  EXPECT_EQ(ranks.size(), engine::allOf<EMilitaryRank>().size());
  // Ranks with equal requirements may stand side by side, but none may ask for less than the one
  // before it.
  EXPECT_TRUE(std::ranges::is_sorted(ranks, {}, &DB_Military::require));
  for (const DB_Military& rank : ranks) expectText(rank.name);
  for (const DB_Vip& level : VipManager::Instance()->_dbVip) {
    for (const DB_VipBonus& perk : level.value) expectText(perk.des);
    for (const DataResource& gift : level.firstGift) expectShown(gift);
  }
  for (const DB_SkillTree& node : SkillTreeManager::Instance()->_dbSkillTree) {
    for (const DB_SkillTreeStats& stage : node.stats) {
      // The id of a stage has to be its index, so the third stage of a node has the id 2.
      EXPECT_EQ(&stage - node.stats.data(), stage.id);
      expectTexts(stage.stats);
    }
  }
  for (const EBoostType type : engine::allOf<EBoostType>()) {
    for (const auto& [key, value] : BoosterManager::Instance()->GetBooster(type).BoosterDescriptons()) expectText(key);
  }
  const auto drones = DroneManager::Instance();
  for (const DB_Drone& drone : drones->dbDrone->db_Drones) {
    // The two lists belong together by position, so they must be equally long.
    EXPECT_EQ(drone.hiddenStats.size(), drone.addHS.size());
    expectText(drone.keySkill);
    expectText(drone.keyDesGotIt);
  }
  for (int level = 1; level <= drones->MaxLevelDrone(); ++level) drones->GetConfigDrone(level);
  for (const EFactionUnit faction : engine::allOf<EFactionUnit>()) {
    const DB_FactionSO& db = CharacterManager::Instance()->GetDBFaction(faction);
    for (const std::string& key : {db.skillName, db.skillDes, db.skillDesCD, db.desStats, db.desRequire})
      expectText(key);
    // The ascending order also makes the last entry the highest, which the test of the factions'
    // stars relies on when it looks at back() alone.
    EXPECT_TRUE(std::ranges::is_sorted(db.requireLevel));
  }
}

TEST_F(ContentTest, WhateverCanBeWonExplainsItself) {
  for (const DB_Res& res : hub().dbRes->dataRes) {
    using enum RES_type;
    // Resources of these kinds may do without a description; all others need one.
    constexpr std::array NeverGiven{Energy, AdsUnlockUnit, Char_Boss, Char_Enemy};
    if (std::ranges::count(NeverGiven, res.type.resType) == 0) expectText(res.keyDes);
  }
}

TEST_F(ContentTest, EveryCraftIsAGain) {
  const auto items = ItemManager::Instance();
  for (const auto& set : items->dbItem->_dbSetItem) {
    for (const DB_StatsItemRarity& step : items->dbCraftItem->data) {
      // The last step has nothing above it to be crafted into.
      if (step.IsMax) continue;
      // One position, Gear, stands for the whole set here.
      const DataTypeResource type = items->GetTypeItem(set->typeSet, step.rarity, EItemPosition::Gear, step.star);
      const DataItem item{.type = type, .level = 1, .star = static_cast<std::uint8_t>(step.star)};
      const DataItem better = items->GetResultCraft(item);
      // Both comparisons are strict, so a craft that only keeps the power or the highest level
      // fails as well.
      EXPECT_GT(ConfigStats::GetPowerItem(better), ConfigStats::GetPowerItem(item)) << better.type.id;
      EXPECT_GT(items->GetLevelMaxItem(better), items->GetLevelMaxItem(item)) << better.type.id;
    }
  }
}

// In the end, all tanks of a faction have all their stars.
TEST_F(ContentTest, AFactionsTanksReachAllThatItOffers) {
  for (const EFactionUnit faction : engine::allOf<EFactionUnit>()) {
    int stars = 0;
    for (const DataBaseCharacter& tank : hub().dbCharacter().dataPlayer) {
      // Three tanks of one faction with a mix of 0, 0 and 1 add up to three times MOST_STARS plus
      // one LEVEL_PER_EVO.
      if (tank.faction == faction) stars += ConfigStats::MOST_STARS + ConfigStats::LEVEL_PER_EVO * tank.mix;
    }
    const DB_FactionSO& db = CharacterManager::Instance()->GetDBFaction(faction);
    EXPECT_GE(stars, db.requireLevel.back());
    for (const DB_FactionStats& slot : db.stats) EXPECT_GE(stars, slot.require);
  }
}

// A player who lacks cards for a tank is led to the chests.
TEST_F(ContentTest, ChestsHoldTheCardsThatUnlockTanks) {
  std::set<int> rarities;
  // The id of a RandomEvolution gift is the rarity of the tanks that its cards are for, which is
  // why it can be compared with a tank's rarity below.
  const auto look = [&](const auto& gifts) {
    for (const DataResource& gift : gifts) {
      if (gift.type.resType == RES_type::RandomEvolution) rarities.insert(gift.type.id);
    }
  };
  for (std::int16_t id = 0; id < 4; ++id) {
    look(hub().dbChest->GetChestInfor({RES_type::Chest, id}).actualReward);
    look(hub().dbChest->GetChestInfor({RES_type::Chest, id}).actualRareReward);
  }
  for (const DataBaseCharacter& tank : hub().dbCharacter().dataPlayer) {
    // Tanks that are unlocked in another way need no cards from a chest.
    if (TankSteps::WayTo(tank) == TankSteps::Unlock::Cards)
      EXPECT_TRUE(rarities.contains(static_cast<int>(tank.rarity))) << tank.name;
  }
}

// An effect that works outside the battle too shows in the tank's power.
TEST_F(ContentTest, EveryLastingStrengthMakesTheTankStronger) {
  const Stats base = ConfigStats::GetUnitStats(*hub().GetCurrentDataUnit());
  // Each effect is added to a fresh copy of the same base, so the gain of one can't hide that
  // another does nothing. Effects marked isInGame pass without any gain, as they don't count
  // outside the battle.
  const auto expectGain = [&](const HiddenStatsRef& effect, const std::string& source) {
    Stats stronger = base;
    ConfigStats::AddHiddenStats(stronger, base, effect);
    EXPECT_TRUE(effect->isInGame || ConfigStats::GetPower(stronger) > ConfigStats::GetPower(base)) << source;
  };
  for (const DB_Drone& drone : DroneManager::Instance()->dbDrone->db_Drones) {
    for (const HiddenStatsRef& effect : drone.hiddenStats) expectGain(effect, drone.name);
  }
  for (const DB_SkillTree& node : SkillTreeManager::Instance()->_dbSkillTree) {
    for (const DB_SkillTreeStats& stage : node.stats) {
      for (const HiddenStatsRef& effect : stage.stats) expectGain(effect, effect->keyDes);
    }
  }
  for (const EFactionUnit faction : engine::allOf<EFactionUnit>()) {
    for (const DB_FactionStats& slot : CharacterManager::Instance()->GetDBFaction(faction).stats) {
      expectGain(slot.GetHiddenStats(1), slot.name);
    }
  }
}

}
