/*
 * Gives the dungeon and the treasure run one common way in, choosing in each method which of the
 * two managers to ask. It stores nothing but that choice, so levels, free entries and tickets are
 * read from the player's records at each call. CanEnter is asked before a battle, and Win settles
 * the cost afterwards.
 */
#include "data/modes/ModeEntry.h"

#include "data/DataManager.h"
#include "data/modes/DungeonDataManager.h"
#include "data/modes/SecretTreasureDataManager.h"
#include "data/ranks/MilitaryManager.h"
#include "data/ranks/VipManager.h"
#include "engine/Numbers.h"
#include "sdk/analytics/LogServer.h"

namespace {

DungeonDataManager& dungeon() {
  return *DataManager::Instance()->dungeonDataManager;
}

SecretTreasureDataManager& treasure() {
  return *DataManager::Instance()->secretTreasureDataManager;
}

}

bool ModeEntry::IsOpen() {
  return MilitaryManager::Instance()->GetCurRank() >= EMilitaryRank::PRIVATE;
}

int ModeEntry::Level() const {
  // A record whose level is still 0 counts as standing at stage 1.
  return std::max(1, isDungeon ? dungeon().DbDungeon->level : treasure().DbSecretTreasure->level);
}

int ModeEntry::FreeEntrance() const {
  return isDungeon ? dungeon().DbDungeon->freeEntrance : treasure().DbSecretTreasure->freeEntrance;
}

int ModeEntry::FreeEntranceADay() const {
  const VipManager& vips = *VipManager::Instance();
  // Only the dungeon gets the VIP bonus: a bonus of 2 makes three entries a day, while the
  // treasure run stays at one.
  return 1 + (isDungeon ? engine::toInt(vips.GetVipBonus(vips.dataVip->vip, EVipBonus::BonusDungeon, 0)) : 0);
}

DataTypeResource ModeEntry::Ticket() const {
  return {RES_type::TicketPlayMode, static_cast<std::int16_t>(isDungeon ? 0 : 1)};
}

int ModeEntry::Tickets() const {
  return DataManager::Instance()->GetRes(Ticket());
}

bool ModeEntry::HasCompletedTutorial() const {
  return isDungeon ? dungeon().DbDungeon->hasCompletedTutorial : treasure().DbSecretTreasure->hasCompletedTutorial;
}

void ModeEntry::CompleteTutorial() const {
  // Once completed, a repeated call does not write the record again.
  if (!HasCompletedTutorial()) isDungeon ? dungeon().CompleteTutorial() : treasure().CompleteTutorial();
}

void ModeEntry::Win(int level) const {
  // Winning stage 5 while 5 is the newest opens 6; winning stage 3 again opens nothing but still
  // costs an entry.
  if (level == Level()) isDungeon ? dungeon().NextDungeonLevel() : treasure().NextSecretTreasureLevel();
  // Free entries go first, and the return keeps a ticket from being taken as well.
  if (FreeEntrance() > 0) return isDungeon ? dungeon().ConsumeFreeEntrance() : treasure().ConsumeFreeEntrance();
  DataManager::Instance()->AddRes(Ticket(), -1, isDungeon ? LogServer::StartDungeon : LogServer::WinSecretTreasure);
}
