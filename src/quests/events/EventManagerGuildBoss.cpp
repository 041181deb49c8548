#include "engine/At.h"
#include "engine/Numbers.h"
#include "framework/MasterHelper.h"
#include "framework/MGTime.h"
#include "quests/events/EventManager.h"

// The event of the guild's bosses: two a day, whose level rises with the damage that the player has done.

namespace {

DB_EventGuildBoss bossesOf(const DB_Event& event) {
  return MasterHelper::JsonDeserialize<DB_EventGuildBoss>(event.otherData);
}

std::int16_t nearest(const std::vector<std::int16_t>& list, int index) {
  return engine::at(list, std::clamp(index, 0, engine::countOf(list) - 1));
}

}

int EventManager::GetDayOfGuildBoss(const DB_Event& event) {
  return static_cast<int>((MGTime::GetUtcTime() - event.startTime - event.startActiveTime) / MGTime::Day);
}

std::vector<std::int16_t> EventManager::GetDailyBosses(const DB_Event& event) {
  const DB_EventGuildBoss bosses = bossesOf(event);
  if (bosses.bossId.empty() || bosses.levelBoss.empty() || event.Steps().empty()) return {};
  constexpr int BOSS_DAILY = 2;
  const int first = BOSS_DAILY * GetDayOfGuildBoss(event);
  return {nearest(bosses.bossId, first), nearest(bosses.bossId, first + 1)};
}

int EventManager::GetLevelOfGuildBoss(const DB_Event& event) const {
  return nearest(bossesOf(event).levelBoss, event.NextStep(GetProgress(event)));
}

int EventManager::GetCountAttackBossGuild(const std::string& idEvent, std::int16_t bossId) const {
  const auto& fight = RecordOf(idEvent).guildBoss;
  const int* const count = fight ? FindValue(fight->countAttackBossDaily, bossId) : nullptr;
  return count ? *count : 0;
}

int EventManager::GetDameDealBossGuild(const std::string& idEvent) const {
  const auto& fight = RecordOf(idEvent).guildBoss;
  return fight ? fight->dameAttack : 0;
}

DataEventGuildBoss& EventManager::GuildBossOf(const std::string& idEvent) {
  auto& fight = DefaultDataEvent(idEvent).guildBoss;
  if (!fight) fight = std::make_shared<DataEventGuildBoss>();
  return *fight;
}

void EventManager::SetCountAttackBossGuild(const std::string& idEvent, std::int16_t bossId, int v, bool isAdd) {
  auto& attacks = GuildBossOf(idEvent).countAttackBossDaily;
  if (!FindValue(attacks, bossId)) attacks.push_back({.Key = bossId});
  int& count = *FindValue(attacks, bossId);
  count = isAdd ? count + v : v;
  SaveDataEventUser(idEvent);
}

void EventManager::SetDameDealBossGuild(const std::string& idEvent, int v, bool isAdd) {
  int& damage = GuildBossOf(idEvent).dameAttack;
  damage = isAdd ? engine::addSaturated(damage, v) : v;
  SaveDataEventUser(idEvent);
}

bool EventManager::GetNotiAttackBossGuild(const DB_Event& event) const {
  const auto hasAttackLeft = [&](auto boss) { return GetCountAttackBossGuild(event.id, boss) < LIMIT_ATTACK_BOSS; };
  const bool isActive = event.GetStatus(MGTime::GetUtcTime()) == EEventStatus::Active;
  return isActive && std::ranges::any_of(GetDailyBosses(event), hasAttackLeft);
}

bool EventManager::GetNotiGuildBoss() {
  const DB_Event* const event = GetEventData(EEventName::GuildBoss, EEventPosition::GuildBoss);
  return event && (GetNotiAttackBossGuild(*event) || !GetClaimable(*event).empty());
}
