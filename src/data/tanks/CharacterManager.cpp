/*
 * Derives faction bonuses from the tanks a player owns. Their stars add up per faction; the sum
 * sets the level of the faction's skill and opens slots, and a tank placed in a slot adds an
 * effect that grows with its own stars. The saved dataFactions record holds just the slots, while
 * stars and levels are worked out anew on request. Game start, evolutions and unlocks trigger the
 * check for new slots.
 */
#include "data/tanks/CharacterManager.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ListenToSync.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/SpriteManager.h"
#include "engine/animation/SkeletonData.h"
#include "engine/At.h"
#include "engine/Content.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

DESCRIBE(DB_FactionStats, void, name, require, iconID, step, baseStats)
DESCRIBE(DB_FactionSO, void, desStats, desRequire, type, color, requireLevel, skillName, skillDesCD, skillDes,
         iconSkillID, stepSkill, skillStats, stats)
DESCRIBE(CharacterManager, engine::Component, dbCharacter, _dbFaction)

namespace {

constexpr char FILE_FACTION[] = "data_faction.xyz";

// Works on a copy because effects are shared through pointers: raising the original would change
// the table and add up with each call.
HiddenStatsRef strengthened(const HiddenStats& effect, float by) {
  HiddenStats copy = effect;
  copy.amount += by;
  return std::make_shared<HiddenStats>(std::move(copy));
}

int starsOf(const DataUnit& tank) {
  return ConfigStats::EffectiveEvolution(tank, DataManager::Instance()->dbCharacter().GetDatabaseCharacter(tank.type));
}

}

std::string DB_FactionStats::Icon() const {
  return SpriteManager::GetIconStatsFaction(iconID);
}

// With a base amount of 0.05 and a step of 0.01, a tank of 3 stars gives 0.08.
HiddenStatsRef DB_FactionStats::GetHiddenStats(int star) const {
  return strengthened(*baseStats, step * static_cast<float>(star));
}

std::string DB_FactionSO::IconSkill() const {
  return SpriteManager::GetIconStatsFaction(iconSkillID);
}

// The index of the first threshold not yet reached equals the number reached before it, which is
// the level. With 10, 20 and 40, a total of 25 stops at 40 and gives level 2; 9 gives 0, and 40 or
// more gives 3. The thresholds must be in ascending order.
int DB_FactionSO::GetLevelFaction(int totalStar) const {
  const auto next = std::ranges::find_if(requireLevel, [&](int require) { return totalStar < require; });
  return static_cast<int>(next - requireLevel.begin());
}

HiddenStatsList DB_FactionSO::GetArrSkillFaction(int level) const {
  HiddenStatsList effects = skillStats;
  // The copied list still shares its effects with the table, so the first is replaced and not
  // altered. At level 3 a step of 0.01 adds 0.03; the other effects don't grow.
  if (!effects.empty()) effects[0] = strengthened(*effects[0], stepSkill * static_cast<float>(level));
  return effects;
}

HiddenStatsMap DB_FactionSO::GetSkillFaction(int level) const {
  HiddenStatsMap skill;
  if (level < 1) return skill;
  // Effects of the same type are kept side by side under one key, not summed.
  for (const HiddenStatsRef& effect : GetArrSkillFaction(level)) skill[effect->hiddenType].push_back(effect);
  return skill;
}

void CharacterManager::onCreated() {
  Singleton::onCreated();
  // Loaded before the listeners are added, since their handlers use dataFactions without a null
  // check.
  loadDataFactions();
  GameManager::OnStartGame->add(this, &CharacterManager::checkOpenSlot);
  GameManager::OnEvolutionUnit->add(this, &CharacterManager::onTanksChanged);
  GameManager::OnUnlockUnit->add(this, &CharacterManager::onTanksChanged);
  ListenToSync(this, &CharacterManager::onSyncData, "CheckErr SynchData Data Faction = {0}");
  NotiEventDispatcher::Instance().RegisterCallback(ENotiEvent::Noti_Faction, [this] { return HasNotiFaction(); });
}

void CharacterManager::onDestroyed() {
  // The callback captured this manager's pointer, so it must not outlive the manager.
  NotiEventDispatcher::Instance().RemoveCallBack(ENotiEvent::Noti_Faction);
}

DataUnitRef CharacterManager::GetOwnedOrNew(const DataTypeResource& tank) {
  const auto hub = DataManager::Instance();
  if (hub->IsOwned(tank)) return hub->GetOwned(tank);
  // The new record is only handed to the caller; nothing here adds it to the owned tanks.
  const auto coming = std::make_shared<DataUnit>(hub->dbCharacter().NewUnit(tank));
  coming->listSkin = hub->GetDefaultSkin(tank);
  return coming;
}

// Points into the saved list, so don't keep the pointer across a ModifyFaction that adds a
// faction, or across a sync or reload.
DataFaction* CharacterManager::GetDataFaction(EFactionUnit faction) const {
  return engine::findBy(dataFactions->data, faction, &DataFaction::type);
}

// Replaces the record of the same faction or appends one, which keeps the list at one record for
// each faction it adds.
void CharacterManager::ModifyFaction(const DataFaction& faction) {
  if (DataFaction* const known = GetDataFaction(faction.type)) {
    *known = faction;
  } else {
    dataFactions->data.push_back(faction);
  }
  saveDataFactions();
}

void CharacterManager::OpenSlotFaction(EFactionUnit faction, std::size_t numOfSlot) {
  const DataFaction* const known = GetDataFaction(faction);
  // A new record needs its type set, or later lookups would not find it.
  DataFaction slots = known ? *known : DataFaction{.type = faction};
  // New slots go at the end, because a slot's position ties it to its row in the faction's stats.
  slots.slot.insert(slots.slot.end(), numOfSlot, EmptySlot);
  ModifyFaction(slots);
}

const DB_FactionSO& CharacterManager::GetDBFaction(EFactionUnit faction) const {
  for (const auto& dbFaction : _dbFaction) {
    if (dbFaction->type == faction) return *dbFaction;
  }
  throw std::out_of_range("there is no faction " + std::string(engine::nameOf(faction)));
}

// Counts owned tanks whether or not they stand in a slot.
int CharacterManager::GetTotalStarFaction(EFactionUnit faction) const {
  int stars = 0;
  for (const auto& [key, tank] : DataManager::Instance()->AllDataTankOwn) {
    if (dbCharacter->GetDatabaseCharacter(tank->type).faction == faction) stars += starsOf(*tank);
  }
  return stars;
}

bool CharacterManager::HasNotiFaction() const {
  return std::ranges::any_of(engine::allOf<EFactionUnit>(),
                             [this](EFactionUnit faction) { return HasNotiFaction(faction); });
}
// An open slot is empty, and there is a tank to put into it.
bool CharacterManager::HasNotiFaction(EFactionUnit faction) const {
  const DataFaction* const record = GetDataFaction(faction);
  // Negative ids mark empty slots. A faction without a record has no open slot yet.
  if (!record || std::ranges::none_of(record->slot, [](int tank) { return tank < 0; })) return false;
  return std::ranges::any_of(DataManager::Instance()->AllDataTankOwn, [&](const auto& owned) {
    const DataBaseCharacter& tank = dbCharacter->GetDatabaseCharacter(owned.first);
    // A tank that already stands in a slot of this faction can't fill another.
    return tank.faction == faction && std::ranges::count(record->slot, owned.first.id) == 0;
  });
}

// The unit only picks the faction; the level comes from the stars of all the player's tanks in it.
HiddenStatsMap CharacterManager::GetFactionSkill(const DataUnit& unit) const {
  const DB_FactionSO& dbFaction = GetDBFaction(dbCharacter->GetDatabaseCharacter(unit.type).faction);
  return dbFaction.GetSkillFaction(dbFaction.GetLevelFaction(GetTotalStarFaction(dbFaction.type)));
}

HiddenStatsList CharacterManager::GetFactionStats(const DataUnit& unit) const {
  const DB_FactionSO& dbFaction = GetDBFaction(dbCharacter->GetDatabaseCharacter(unit.type).faction);
  const DataFaction* const slots = GetDataFaction(dbFaction.type);
  // The record may hold more slots than the table has rows; the extra ones are ignored.
  const std::size_t opened = slots ? std::min(slots->slot.size(), dbFaction.stats.size()) : 0;
  HiddenStatsList effects;
  for (std::size_t i = 0; i < opened; ++i) {
    const DataTypeResource tank{RES_type::Char_Player, slots->slot[i]};
    const auto hub = DataManager::Instance();
    // An empty slot gives the id -1, which fails the ownership check and adds nothing.
    if (hub->IsOwned(tank)) effects.push_back(dbFaction.stats.at(i).GetHiddenStats(starsOf(*hub->GetOwned(tank))));
  }
  return effects;
}

std::shared_ptr<engine::SkeletonData> CharacterManager::LoadSkeletonDataUnit(const DataTypeResource& type,
                                                                             int idxSkin) const {
  const std::string path = dbCharacter->GetDatabaseCharacter(type).GetSkeletonPath(idxSkin);
  return path.empty() ? nullptr : engine::SkeletonData::load("Rig/" + path);
}

void CharacterManager::LoadSkeletonDataUnit(engine::Handled& asker, const DataTypeResource& type, int idxSkin,
                                            std::function<void(std::shared_ptr<engine::SkeletonData>)> cb) const {
  // The arguments are copied because the call returns before the load runs. The callback gets null
  // for a unit without a skeleton path.
  engine::Content::later(asker, [this, type, idxSkin, cb = std::move(cb)] { cb(LoadSkeletonDataUnit(type, idxSkin)); });
}

// Slots already open are left out of the count, so repeated calls don't open them twice. With
// requirements 5, 10 and 20, one slot open and 12 stars, the closed rows are 10 and 20; one is
// reached, so one slot is added. This relies on rows sorted by requirement, as slots open from the
// front.
void CharacterManager::checkOpenSlot() {
  for (const auto& dbFaction : _dbFaction) {
    const DataFaction* const known = GetDataFaction(dbFaction->type);
    const std::size_t opened = known ? known->slot.size() : 0;
    const int stars = GetTotalStarFaction(dbFaction->type);
    // The limit keeps the start inside the span when more slots are saved than the table has.
    const auto closed = std::span(dbFaction->stats).subspan(std::min(opened, dbFaction->stats.size()));
    const auto reached = std::ranges::count_if(closed, [&](const auto& slot) { return slot.require <= stars; });
    if (reached > 0) OpenSlotFaction(dbFaction->type, static_cast<std::size_t>(reached));
  }
}

void CharacterManager::loadDataFactions() {
  dataFactions = LoadOrNew<DataFactions>(FILE_FACTION);
}

void CharacterManager::saveDataFactions() const {
  SaveLoadUtil::SaveData(*dataFactions, FILE_FACTION);
}

void CharacterManager::onTanksChanged(int, int) {
  // Slots open before the event is posted, so that the notification check sees the new empty ones.
  checkOpenSlot();
  NotiEventDispatcher::Instance().PostEventNoti(ENotiEvent::Noti_Faction);
}

void CharacterManager::onSyncData(DataUser& newObj) {
  // Replaces the whole record, so pointers from GetDataFaction taken earlier may no longer be
  // valid.
  dataFactions = OrNew(newObj.OtherData->faction);
  saveDataFactions();
}
