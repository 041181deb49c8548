/*
 * Answers lookups in the unit tables. The kind of a resource picks the table and its id the row:
 * tanks and bosses have full rows, while other kinds share _dbEnemy and keep their few own values
 * in dataEnemy. Setup completes the rows of tanks and bosses from their names and should run
 * before paths, text keys or skins are read. Growth tables of bosses and enemies can be replaced
 * by those in ConfigStats. Lookups that return a reference mostly throw when the row is missing;
 * those that return a pointer give null.
 */
#include "data/tanks/DatabaseCharacterSO.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "records/Clamped.h"

DESCRIBE(DatabaseCharacterSO, void, dataPlayer, dataBoss, dataEnemy, _dbEnemy, baseStatsBossNPlayer, baseStatsEnemy,
         hpPerEv, dmgPerEv, hpPerEvBoss, dmgPerEvBoss, hpPerEvoEnemy, dmgPerEvoEnemy, _dbFaction, _dbRarityUnit,
         tankCardSpriteForRarity, giftStoryPlayer)

namespace {

// Turns a missing row into an exception that names it, so callers can return a reference.
template <class Row>
const Row& found(const Row* row, const std::string& what) {
  if (!row) throw std::out_of_range("the unit database has no " + what);
  return *row;
}

// A remote table replaces the authored one as a whole; entries are not mixed. The result refers to
// one of the arguments, so both must outlive it.
const std::vector<int>& overridden(const std::vector<int>& remote, const std::vector<int>& authored) {
  return remote.empty() ? authored : remote;
}

const DB_StatsEnemyNBoss& remoteTables() {
  // Static, so that the returned reference stays valid. Its tables stand in when there is no
  // ConfigStats, and empty ones lead back to the authored values.
  static const DB_StatsEnemyNBoss none;
  const auto config = ConfigStats::Instance();
  return config ? config->DbStatsEnemyNBoss : none;
}

bool isOwned(const DataTypeResource& tank) {
  return DataManager::Instance()->IsOwned(tank);
}

void fill(std::string& field, const std::string& value) {
  if (field.empty()) field = value;
}

// "Grand Samovar" has the template Tanks/GrandSamovar and texts that begin with "grandsamovar".
void fillFromName(DataBaseCharacter& unit) {
  std::string path = unit.name;
  std::erase(path, ' ');
  const std::string key = engine::lowerCase(path);
  fill(unit.loadPath, path);
  fill(unit.keyTitle, key + "_title");
  fill(unit.keyDes, key + "_story");
  // Evolution items default to the kind for players with the unit's own id, for bosses too.
  if (unit.evoType.resType != RES_type::Evolution_Player) unit.evoType = {RES_type::Evolution_Player, unit.resType.id};
  // Adds a first skin if there is none, since the next step needs one to write to.
  if (unit.skin.empty()) unit.skin.push_back({.skinName = "Original", .price = {.des = "paint_first"}});
  fill(unit.skin.front().loadPathSkeleton, path);  // the other skins fall back on it
  for (DB_SkinUnit& skin : unit.skin) {
    fill(skin.loadPathUI, "UI/Tanks/" + path);
    fill(skin.icon, "tanks/" + key + "/portrait");
  }
  for (std::size_t i = 0; i < unit.skillInfor.size(); ++i) {
    DataSkillInfor& skill = unit.skillInfor[i];
    // An id of 0 counts as not set: the third skill then gets id 2.
    if (skill.id == 0) skill.id = static_cast<std::uint8_t>(i);
    fill(skill.name, key + "_skill_" + std::to_string(i));
    // Built from the name, which must be filled first: grandsamovar_skill_1 leads to
    // grandsamovar_skill_1_des.
    fill(skill.description, skill.name + "_des");
  }
}

}

void DatabaseCharacterSO::Setup() {
  std::ranges::for_each(dataPlayer, fillFromName);
  std::ranges::for_each(dataBoss, fillFromName);
  for (DataBaseCharacter& tank : dataPlayer) {
    // An index of 0 counts as not set and takes the number of the rarity.
    if (tank.idxBgUnlock == 0) tank.idxBgUnlock = static_cast<int>(tank.rarity);
  }
}

const DataBaseCharacter* DatabaseCharacterSO::FindCharacter(const DataTypeResource& type) const {
  if (type.resType == RES_type::Char_Player) return engine::findBy(dataPlayer, type, &DataBaseCharacter::resType);
  if (type.resType == RES_type::Char_Boss) return engine::findBy(dataBoss, type, &DataBaseCharacter::resType);
  return nullptr;
}

const DataBaseCharacter& DatabaseCharacterSO::GetDatabaseCharacter(const DataTypeResource& type) const {
  // Checked first, because FindCharacter gives null for these kinds and the lookup would throw.
  if (type.resType != RES_type::Char_Player && type.resType != RES_type::Char_Boss) return _dbEnemy;
  return found(FindCharacter(type), DataTypeResource::GetKeyRes(type));
}

const Stats& DatabaseCharacterSO::GetBaseStats(const DataTypeResource& type) const {
  if (type.resType == RES_type::Char_Boss) return baseStatsBossNPlayer;
  if (type.resType != RES_type::Char_Player) return baseStatsEnemy;
  // Tanks have no base stats of their own here; they take those of their faction.
  return GetDbFaction(GetDatabaseCharacter(type).faction).stats;
}

// A remote table can replace the values for bosses and enemies, but not those for the player's
// tanks.
const std::vector<int>& DatabaseCharacterSO::GetHpPerEvolution(RES_type kind) const {
  if (kind == RES_type::Char_Player) return hpPerEv;
  if (kind == RES_type::Char_Boss) return overridden(remoteTables().hpPerEvBoss, hpPerEvBoss);
  return overridden(remoteTables().hpPerEvoEnemy, hpPerEvoEnemy);
}

const std::vector<int>& DatabaseCharacterSO::GetDamePerEvolution(RES_type kind) const {
  if (kind == RES_type::Char_Player) return dmgPerEv;
  if (kind == RES_type::Char_Boss) return overridden(remoteTables().dmgPerEvBoss, dmgPerEvBoss);
  return overridden(remoteTables().dmgPerEvoEnemy, dmgPerEvoEnemy);
}

const std::vector<DataSkillInfor>* DatabaseCharacterSO::GetSkillInfor(const DataTypeResource& type) const {
  return type.resType == RES_type::Char_Player ? &GetDatabaseCharacter(type).skillInfor : nullptr;
}

std::string DatabaseCharacterSO::GetLoadPath(const DataUnit& unit) const {
  if (const auto* const character = FindCharacter(unit.type)) return character->GetLoadPath(unit.skin);
  // Enemies have no row in the character tables, so their path comes from their own entry and not
  // from the shared _dbEnemy.
  return found(GetDbEnemy(unit.type), DataTypeResource::GetKeyRes(unit.type)).loadPath;
}

const DB_SkinUnit* DatabaseCharacterSO::GetDbSkin(const DataTypeResource& type, int index) const {
  const bool isEnemy = type.resType != RES_type::Char_Player && type.resType != RES_type::Char_Boss;
  // Enemies use the first skin, whatever index is asked for.
  return GetDatabaseCharacter(type).GetDbSkin(isEnemy ? 0 : index);
}

const DB_FactionUnit& DatabaseCharacterSO::GetDbFaction(EFactionUnit faction) const {
  return found(engine::findBy(_dbFaction, faction, &DB_FactionUnit::faction),
               "faction " + std::string(engine::nameOf(faction)));
}

const DB_RarityUnit& DatabaseCharacterSO::GetDbRarity(ERarityUnit rarity) const {
  return found(engine::findBy(_dbRarityUnit, rarity, &DB_RarityUnit::rarityUnit),
               "rarity " + std::string(engine::nameOf(rarity)));
}

const TankCardSpriteForRarity& DatabaseCharacterSO::GetTankCardSpriteForRarity(ERarityUnit rarity) const {
  const auto* const sprites = engine::findBy(tankCardSpriteForRarity, rarity, &TankCardSpriteForRarity::rarity);
  // A rarity without sprites of its own takes the first entry; an empty list throws.
  return sprites ? *sprites : tankCardSpriteForRarity.at(0);
}

EEnemyType DatabaseCharacterSO::GetEnemyType(const DataTypeResource& type) const {
  // The kind is settled before the lookup, because GetDbEnemy compares only ids and could match a
  // unit of another kind.
  if (type.resType == RES_type::Char_Boss) return EEnemyType::Boss;
  if (type.resType != RES_type::Char_Enemy) return EEnemyType::None;
  return found(GetDbEnemy(type), DataTypeResource::GetKeyRes(type)).type;
}

const DB_Enemy* DatabaseCharacterSO::GetDbEnemy(const DataTypeResource& type) const {
  return engine::findBy(dataEnemy, type.id, &DB_Enemy::id);
}

DataUnit DatabaseCharacterSO::NewUnit(const DataTypeResource& tank) const {
  const int level = GetDatabaseCharacter(tank).baseLevel;
  // The evolution is derived from the level so that the two agree from the start.
  return {.type = tank, .level = level, .levelEvolution = ConfigStats::ConvertLvToEvolution(level)};
}

std::vector<DataTypeResource> DatabaseCharacterSO::GetTargetMerge(const DataUnit& unit) const {
  std::vector<DataTypeResource> targets;
  for (const DataBaseCharacter& tank : dataPlayer) {
    // A tank is a target when its resMix lists this unit and the player doesn't own it.
    if (std::ranges::count(tank.resMix, unit.type) > 0 && !isOwned(tank.resType)) targets.push_back(tank.resType);
  }
  return targets;
}

const DataBaseCharacter& DatabaseCharacterSO::GetRandomCharacterOfRarity(engine::Random& luck, int rarity) const {
  // Each pass without candidates lowers the rarity by one. Starting at 2, it tries 2, 1 and 0,
  // then -1, where any rarity fits. The pass at -1 returns in either case, so the loop ends.
  for (;; --rarity) {
    std::vector<const DataBaseCharacter*> candidates;
    for (const DataBaseCharacter& tank : dataPlayer) {
      const bool fits = rarity < 0 || static_cast<int>(tank.rarity) == rarity;
      // A tank marked isGachaWhenUnlock is a candidate only once the player owns it.
      if (fits && (!tank.isGachaWhenUnlock || isOwned(tank.resType))) candidates.push_back(&tank);
    }
    // The candidates are pointers into dataPlayer, so the returned reference outlives this local
    // list.
    if (!candidates.empty()) return *luck.oneOf(candidates);
    if (rarity < 0) return dataPlayer.at(0);  // when no tank can be pulled, take the first, which every player has
  }
}

int DatabaseCharacterSO::GetPriceEvolution(const DataUnit& unit) const {
  const DataBaseCharacter& character = GetDatabaseCharacter(unit.type);
  // Prices are counted from 0: a unit at evolution 1 asks for price 0.
  return GetDbRarity(character.rarity).GetPriceEvo(ConfigStats::EffectiveEvolution(unit, character) - 1);
}
