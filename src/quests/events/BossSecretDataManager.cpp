/*
 * Keeps one saved record per event, with its level, damage, used entrances and tickets. A record
 * is read from its file when first asked for and then stays in memory under the event's id.
 * Methods that change a record write it back to its file before they return. Drawing a ticket and
 * booking it are separate calls, and the daily counters start again only when CheckOnNewDay is
 * called. For the account the records are handed out as a list, and a sync replaces them with
 * those that it brings.
 */
#include "quests/events/BossSecretDataManager.h"

#include "data/account/AccountPart.h"
#include "data/DataManager.h"
#include "data/ListenToSync.h"
#include "data/modes/MinigameDataManager.h"
#include "engine/Random.h"
#include "framework/MGTime.h"
#include "framework/store/LoadOrNew.h"
#include "quests/events/EventManager.h"
#include "quests/events/LuckyBoard.h"
#include "quests/gifts/Gift7DayHalloweenManager.h"
#include "records/FileNames.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

DESCRIBE(EventNamePosition, void, eventName, eventPosition)
DESCRIBE(BossSecretDataManager, engine::Component, eventBossSecret, gift7DayHalloweenManager, percentRate14,
         percentRate5)

namespace {

// The instance is asked for inside the function, so it is needed only when the account is put
// together, not when this object is constructed.
const AccountPart EventBosses([](DataOther& account) {
  account.eventBossSecret = BossSecretDataManager::Instance()->ReturnListBossSecret();
});

}

std::string BossSecretDataManager::FILE_DATA_BOSSSECRET(const std::string& idEvent) {
  return "data_boss_secret_" + FileNamePart(idEvent) + ".xyz";
}

void BossSecretDataManager::onCreated() {
  Singleton::onCreated();
  ListenToSync(this, &BossSecretDataManager::SynchData, "CheckErr SynchData BossSecret = {0}");
}

void BossSecretDataManager::LoadDataBossSecret(const std::string& idEvent) {
  // A record in memory must not be read again, or the file would replace the object that others
  // may already share.
  if (dictDataBossSecret.contains(idEvent)) return;
  // Starting from the present time keeps a fresh record from counting as a day old at once.
  const DataBossSecret fresh{.idEvent = idEvent, .lastTime = MGTime::GetUtcTime()};
  SetDbBossSecret(idEvent, LoadOrNew(FILE_DATA_BOSSSECRET(idEvent), fresh));
}

// Loads the record if need be, so callers needn't do so first. The reference shouldn't be kept
// past DeleteEvent or SetDbBossSecret, which let go of the object behind it.
DataBossSecret& BossSecretDataManager::DbBossSecret(const std::string& idEvent) {
  LoadDataBossSecret(idEvent);
  return *dictDataBossSecret.at(idEvent);
}

void BossSecretDataManager::SetDbBossSecret(const std::string& idEvent, std::shared_ptr<DataBossSecret> data) {
  dictDataBossSecret[idEvent] = std::move(data);
}

void BossSecretDataManager::SaveDataBossSecret(const std::string& idEvent) {
  SaveLoadUtil::SaveData(DbBossSecret(idEvent), FILE_DATA_BOSSSECRET(idEvent));
}

void BossSecretDataManager::DeleteEvent(const std::string& idEvent) {
  // Both copies have to go: with the file left, the next access would bring the old record back.
  dictDataBossSecret.erase(idEvent);
  SaveLoadUtil::DeleteFile(FILE_DATA_BOSSSECRET(idEvent));
}

void BossSecretDataManager::SetBossSecretLevel(const std::string& idEvent, std::uint8_t level) {
  DbBossSecret(idEvent).level = level;
  SaveDataBossSecret(idEvent);
}
void BossSecretDataManager::UpdateDamage(const std::string& idEvent, int damage) {
  DbBossSecret(idEvent).UpdateDamage(damage);
  SaveDataBossSecret(idEvent);
}
void BossSecretDataManager::ConsumeFreeEntrance(const std::string& idEvent) {
  ++DbBossSecret(idEvent).freeEntrance;
  SaveDataBossSecret(idEvent);
}
void BossSecretDataManager::ConsumeFreeEntranceAds(const std::string& idEvent) {
  ++DbBossSecret(idEvent).freeEntranceAds;
  SaveDataBossSecret(idEvent);
}

void BossSecretDataManager::CheckOnNewDay(const std::string& idEvent) {
  DataBossSecret& record = DbBossSecret(idEvent);
  // With the clock behind the saved time nothing is reset and lastTime stays, so turning the clock
  // back and forth doesn't refill the free entrances.
  const bool isClockSetBack = MGTime::GetUtcTime() < record.lastTime;
  if (isClockSetBack || !MGTime::IsNewDay(record.lastTime)) return;
  record.lastTime = MGTime::GetUtcTime();
  record.freeEntrance = record.freeEntranceAds = record.countReceiveDailyTicket = 0;
  // Runs before the save, so that anything it changes in the record is stored as well.
  gift7DayHalloweenManager->OnNewDay(record);
  SaveDataBossSecret(idEvent);
}

// Only draws and changes nothing in the record; a ticket that is handed out has to be booked with
// AddDataTicket.
std::optional<DataResource> BossSecretDataManager::GetTicketReward(const std::string& idEvent) {
  constexpr std::size_t CellsForBetterChance = 4;
  const DataBossSecret& record = DbBossSecret(idEvent);
  const bool hasPack = EventManager::Instance()->HasBuyEventPack(idEvent, PackType::Minigame16SlotPack);
  if (record.countReceiveDailyTicket >= MAX_FREE_DAILY_TICKET) return std::nullopt;
  if (record.ticketHas > (hasPack ? MAXFREETICKETIAP : MAXFREETICKET)) return std::nullopt;

  const auto& cells = DataManager::Instance()->minigameDataManager->DbMinigame->claimedMinigame12Slot;
  const auto& chances = cells.size() > CellsForBetterChance ? percentRate5 : percentRate14;
  // The table holds the chances for the free entrances at 0 and 1, and those for the ad entrances
  // at 2 and 3. With two free entrances and one by ad used, entry 3 applies. Once both kinds are
  // used up, the chance stays at 100.
  float chance = 100;
  if (record.freeEntrance < 2) {
    chance = chances.at(record.freeEntrance);
  } else if (record.freeEntranceAds < 2) {
    chance = chances.at(2u + record.freeEntranceAds);
  }
  // A draw equal to the chance loses, so a chance of 0 never gives a ticket.
  if (chance <= static_cast<float>(engine::Random::shared().whole(0, 100))) return std::nullopt;
  return DataResource{.type = LuckyBoard::Ticket, .amount = 1};
}

void BossSecretDataManager::AddDataTicket(const std::string& idEvent, std::uint8_t count) {
  DataBossSecret& record = DbBossSecret(idEvent);
  record.countReceiveDailyTicket = static_cast<std::uint8_t>(record.countReceiveDailyTicket + count);
  ++record.ticketHas;
  SaveDataBossSecret(idEvent);
}

std::vector<std::shared_ptr<DataBossSecret>> BossSecretDataManager::ReturnListBossSecret() {
  std::vector<std::shared_ptr<DataBossSecret>> records;
  for (const auto& [name, position] : eventBossSecret) {
    const DB_Event* const event = EventManager::Instance()->GetEventData(name, position);
    if (!event) continue;
    LoadDataBossSecret(event->id);
    // The list shares the records instead of copying them, so later changes show in it too.
    records.push_back(dictDataBossSecret.at(event->id));
  }
  return records;
}

// A record whose event this device hasn't heard of yet waits in its file.
void BossSecretDataManager::SynchData(DataUser& newData) {
  // The local records go first, so that an event missing from the account's data starts afresh
  // instead of keeping this device's progress.
  for (const auto& [name, position] : eventBossSecret) {
    const DB_Event* const event = EventManager::Instance()->GetEventData(name, position);
    if (event) DeleteEvent(event->id);
  }
  for (const auto& record : newData.OtherData->eventBossSecret) {
    if (!record) continue;
    SetDbBossSecret(record->idEvent, record);
    // Setting a record changes only the memory, so it has to be saved to outlast a restart.
    SaveDataBossSecret(record->idEvent);
  }
}
