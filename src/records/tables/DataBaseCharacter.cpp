/*
 * Lists the fields of the unit tables and looks up skins, paths and evolution prices. Indexes past
 * a list are clamped, and a skin that lacks a path falls back: for skeletons to the first skin,
 * for battle to the unit's own path.
 */
#include "records/tables/DataBaseCharacter.h"

#include "records/Clamped.h"

DESCRIBE(DataSkillInfor, void, name, description, id, skillType, rangeType, requireLevel, icon, skinUnlock)
DESCRIBE(DB_SkinUnit, void, skinName, loadPath, loadPathUI, loadPathSkeleton, icon, bg, price)
DESCRIBE(DataBaseCharacter, void, name, loadPath, keyTitle, keyDes, mix, isGachaWhenUnlock, faction, rarity, typeUnlock,
         resType, evoType, price, passLevelCamnpain, gemValue, baseLevel, rateHP, rateDame, idxBgUnlock, resMix,
         skillInfor, skin)
DESCRIBE(DB_FactionUnit, void, name, faction, icon, stats)
DESCRIBE(DB_RarityUnit, void, name, rarityUnit, color, rateAtk, rateHp, priceEvolution)
DESCRIBE(DB_Enemy, void, loadPath, id, type)
DESCRIBE(TankCardSpriteForRarity, void, rarity, frame, resPfFrame, background, resPfBackground, background1, iconRarity)
DESCRIBE(DB_StatsEnemyNBoss, void, hpPerEvBoss, hpPerEvoEnemy, dmgPerEvBoss, dmgPerEvoEnemy)

const DB_SkinUnit* DataBaseCharacter::GetDbSkin(int index) const {
  // The check comes first because an empty list has no nearest skin.
  return skin.empty() ? nullptr : &Clamped(skin, index);
}

std::string DataBaseCharacter::GetSkeletonPath(int index) const {
  if (skin.empty()) return {};
  const std::string& path = Clamped(skin, index).loadPathSkeleton;
  // The first skin's path may be empty too, so a caller can still get an empty one.
  return path.empty() ? skin.front().loadPathSkeleton : path;
}

std::string DataBaseCharacter::GetLoadPath(int skinIndex) const {
  const DB_SkinUnit* const worn = GetDbSkin(skinIndex);
  return worn && !worn->loadPath.empty() ? worn->loadPath : loadPath;
}

int DB_RarityUnit::GetPriceEvo(int step) const {
  // With prices 10, 20 and 50, step 7 costs 50.
  return Clamped(priceEvolution, step);
}
