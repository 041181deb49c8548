#pragma once

#include "engine/Color.h"
#include "records/DataResource.h"
#include "records/enums/Units.h"
#include "records/Stats.h"

// The authored tables of units. Pictures are named by their paths.

struct DataSkillInfor {
  DESCRIBED(DataSkillInfor)
  std::string name;  // text keys
  std::string description;
  std::uint8_t id = 0;
  SkillType skillType = SkillType::NORMAL;
  SkillRangeType rangeType = SkillRangeType::NEAR;
  int requireLevel = 1;  // of the tank
  std::string icon;
  std::string skinUnlock = "Level_1";
};

struct DB_SkinUnit {
  DESCRIBED(DB_SkinUnit)
  std::string skinName;
  std::string loadPath;          // in battle
  std::string loadPathUI;        // on a screen
  std::string loadPathSkeleton;  // its skeleton alone
  std::string icon, bg;
  DataResource price;  // its `des` is the key of the text that says how the skin is won
};

// A tank or a boss.
struct DataBaseCharacter {
  DESCRIBED(DataBaseCharacter)
  std::string name;
  std::string loadPath;  // when no skin has one
  std::string keyTitle;  // text keys of its story
  std::string keyDes;
  std::uint8_t mix = 0;            // the tier: 0 for a plain tank, 1 and more for one that is made by merging
  bool isGachaWhenUnlock = false;  // pulls give its cards only to those who have it
  EFactionUnit faction = EFactionUnit::Neutral;
  ERarityUnit rarity = ERarityUnit::Common;
  EUnlockUnit typeUnlock = EUnlockUnit::Res;
  DataTypeResource resType;  // what it is
  DataTypeResource evoType;  // its cards
  DataResource price;
  int passLevelCamnpain = 0;  // the campaign level that gives it; 0: none does
  int gemValue = 0;           // gems that a player who owns the tank gets in its place
  int baseLevel = 1;          // where a new one starts
  float rateHP = 1;
  float rateDame = 1;
  int idxBgUnlock = 0;
  std::vector<DataTypeResource> resMix;  // the tanks that merge into it
  std::vector<DataSkillInfor> skillInfor;
  std::vector<DB_SkinUnit> skin;

  // Nothing when it has no skins. An index beyond them gives the nearest.
  const DB_SkinUnit* GetDbSkin(int index) const;
  std::string GetSkeletonPath(int index) const;
  std::string GetLoadPath(int skinIndex) const;
};

// A faction, with the base stats of all its tanks.
struct DB_FactionUnit {
  DESCRIBED(DB_FactionUnit)
  std::string name;
  EFactionUnit faction = EFactionUnit::Neutral;
  std::string icon;
  Stats stats;
};

struct DB_RarityUnit {
  DESCRIBED(DB_RarityUnit)
  std::string name;
  ERarityUnit rarityUnit = ERarityUnit::Common;
  engine::Color color;
  float rateAtk = 1;
  float rateHp = 1;
  std::vector<int> priceEvolution;  // cards for each step

  int GetPriceEvo(int step) const;
};

struct DB_Enemy {
  DESCRIBED(DB_Enemy)
  std::string loadPath;
  std::int16_t id = 0;
  EEnemyType type = EEnemyType::TankEnemy;
};

// How the cards of a rarity are framed.
struct TankCardSpriteForRarity {
  DESCRIBED(TankCardSpriteForRarity)
  ERarityUnit rarity = ERarityUnit::Common;
  std::string frame, resPfFrame, background, resPfBackground, background1, iconRarity;
};

// What a server may put in the place of the authored growth of bosses and enemies. An empty table changes nothing.
struct DB_StatsEnemyNBoss {
  DESCRIBED(DB_StatsEnemyNBoss)
  std::vector<int> hpPerEvBoss, hpPerEvoEnemy, dmgPerEvBoss, dmgPerEvoEnemy;
};
