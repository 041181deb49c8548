// The event of the guild's bosses: two a day, whose level rises with the damage that the player has done.
#include "framework/MasterHelper.h"
#include "framework/MGTime.h"
#include "quests/events/EventManager.h"
#include "records/Clamped.h"

namespace {

DB_EventGuildBoss dataGuildBoss(const DB_Event& event) {
  return MasterHelper::JsonDeserialize<DB_EventGuildBoss>(event.otherData);
}

}

// Counts whole days from startTime plus startActiveTime. The division drops the rest: two and a
// half days in gives 2, and the first 24 hours give 0.
int EventManager::GetDayOfGuildBoss(const DB_Event& event) {
  return static_cast<int>((MGTime::GetUtcTime() - event.startTime - event.startActiveTime) / MGTime::Day);
}

std::vector<std::int16_t> EventManager::GetDailyBosses(const DB_Event& event) {
  const DB_EventGuildBoss bosses = dataGuildBoss(event);
  // An event without bosses, levels or steps has no boss to fight, and the empty list also keeps
  // GetNotiAttackBossGuild quiet.
  if (bosses.bossId.empty() || bosses.levelBoss.empty() || event.Steps().empty()) return {};
  constexpr int BOSS_DAILY = 2;
  const int first = BOSS_DAILY * GetDayOfGuildBoss(event);
  // Each day takes the next pair of the list: day 0 asks for entries 0 and 1, day 3 for 6 and 7.
  return {Clamped(bosses.bossId, first), Clamped(bosses.bossId, first + 1)};
}

// For this event GetProgress returns the damage dealt, and the step which that damage has reached
// is the index into levelBoss.
int EventManager::GetLevelOfGuildBoss(const DB_Event& event) const {
  const DB_EventGuildBoss bosses = dataGuildBoss(event);
  return Clamped(bosses.levelBoss, event.NextStep(GetProgress(event)));
}

int EventManager::GetCountAttackBossGuild(const std::string& idEvent, std::int16_t bossId) const {
  return RecordOf(idEvent).GetCountAttackGuildBossDaily(bossId);
}

int EventManager::GetDameDealBossGuild(const std::string& idEvent) const {
  return RecordOf(idEvent).GetDameAttackBossGuild();
}

void EventManager::SetCountAttackBossGuild(const std::string& idEvent, std::int16_t bossId, int v, bool isAdd) {
  DefaultDataEvent(idEvent).SetCountAttackGuildBossDaily(bossId, v, isAdd);
  SaveDataEventUser(idEvent);
}

void EventManager::SetDameDealBossGuild(const std::string& idEvent, int v, bool isAdd) {
  DefaultDataEvent(idEvent).SetDameAttackBossGuild(v, isAdd);
  SaveDataEventUser(idEvent);
}

bool EventManager::GetNotiAttackBossGuild(const DB_Event& event) const {
  const auto hasAttackLeft = [&](auto boss) { return GetCountAttackBossGuild(event.id, boss) < LIMIT_ATTACK_BOSS; };
  const bool isActive = event.GetStatus(MGTime::GetUtcTime()) == EEventStatus::Active;
  // The status is tested first, so that an event which isn't active costs no parsing of its JSON
  // in GetDailyBosses.
  return isActive && std::ranges::any_of(GetDailyBosses(event), hasAttackLeft);
}

// Rewards are asked for apart from attacks, because they may still be unclaimed when the event is
// no longer active.
bool EventManager::GetNotiGuildBoss() {
  const DB_Event* const event = GetEventData(EEventName::GuildBoss, EEventPosition::GuildBoss);
  return event && (GetNotiAttackBossGuild(*event) || !GetClaimable(*event).empty());
}
