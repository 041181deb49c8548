#pragma once

#include "records/saved/DataUnit.h"
#include "records/tables/DataBaseCharacter.h"

namespace engine {
class Random;
}

// Every unit of the game: the player's tanks, the bosses, the enemies, and how they grow.
class DatabaseCharacterSO {
  DESCRIBED(DatabaseCharacterSO)
 public:
  std::vector<DataBaseCharacter> dataPlayer;  // in the order of the collection
  std::vector<DataBaseCharacter> dataBoss;
  std::vector<DB_Enemy> dataEnemy;
  DataBaseCharacter _dbEnemy;  // stands for every enemy

  Stats baseStatsBossNPlayer;  // of every boss
  Stats baseStatsEnemy;
  // Added for each level, one entry for each 11 levels; the last one repeats.
  std::vector<int> hpPerEv, dmgPerEv;
  std::vector<int> hpPerEvBoss, dmgPerEvBoss;
  std::vector<int> hpPerEvoEnemy, dmgPerEvoEnemy;

  std::vector<DB_FactionUnit> _dbFaction;
  std::vector<DB_RarityUnit> _dbRarityUnit;
  std::vector<TankCardSpriteForRarity> tankCardSpriteForRarity;
  DataResource giftStoryPlayer;  // for reading the story of a tank

  // Fills in what follows from a unit's name, unless the table says otherwise: its templates, pictures and text keys.
  void Setup();

  // A tank or a boss by its id, which must be in the tables; for any other kind, what stands for every enemy.
  const DataBaseCharacter& GetDatabaseCharacter(const DataTypeResource& type) const;
  // Nothing when the tables have no such tank or boss.
  const DataBaseCharacter* FindCharacter(const DataTypeResource& type) const;

  const Stats& GetBaseStats(const DataTypeResource& type) const;
  const std::vector<int>& GetHpPerEvolution(RES_type kind) const;
  const std::vector<int>& GetDamePerEvolution(RES_type kind) const;

  // Of a player's tank; nothing for others.
  const std::vector<DataSkillInfor>* GetSkillInfor(const DataTypeResource& type) const;
  std::string GetLoadPath(const DataUnit& unit) const;
  // Nothing for a unit without skins.
  const DB_SkinUnit* GetDbSkin(const DataTypeResource& type, int index) const;

  const DB_FactionUnit& GetDbFaction(EFactionUnit faction) const;
  const DB_RarityUnit& GetDbRarity(ERarityUnit rarity) const;
  const TankCardSpriteForRarity& GetTankCardSpriteForRarity(ERarityUnit rarity) const;

  EEnemyType GetEnemyType(const DataTypeResource& type) const;
  const DB_Enemy* GetDbEnemy(const DataTypeResource& type) const;

  // A tank as it comes to the player: at its first level, with the stars that go with that.
  DataUnit NewUnit(const DataTypeResource& tank) const;
  // The tanks that this one can merge into and that the player doesn't have yet.
  std::vector<DataTypeResource> GetTargetMerge(const DataUnit& unit) const;
  // A tank that pulls may give the player now, of this rarity or else the next lower one; -1 takes any.
  const DataBaseCharacter& GetRandomCharacterOfRarity(engine::Random& luck, int rarity) const;
  // Cards for the unit's next evolution.
  int GetPriceEvolution(const DataUnit& unit) const;
};
