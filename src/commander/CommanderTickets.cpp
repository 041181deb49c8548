#include "commander/CommanderTickets.h"

#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/modes/CommanderLevelConfig.h"
#include "framework/MGTime.h"
#include "sdk/analytics/LogServer.h"

namespace {

// The start of the period is saved with the tickets, or a restart would give the same ones again.
void change(int tickets, std::int64_t periodStart, std::string_view where) {
  CommanderDataManager::Data().lastTimeUseTicket = periodStart;
  CommanderDataManager::Current().SaveDataCommander();
  DataManager::Instance()->AddRes(CommanderTickets::Ticket, tickets, where);
}

}

int CommanderTickets::Held() {
  return DataManager::Instance()->GetRes(Ticket);
}

bool CommanderTickets::AreFull() {
  return Held() >= CommanderLevelConfig::Current().maxTicketCount;
}

std::int64_t CommanderTickets::TimeToNext() {
  return CommanderDataManager::Data().lastTimeUseTicket + CommanderLevelConfig::Current().refreshTicketTime -
         MGTime::GetUtcTime();
}

bool CommanderTickets::Regenerate() {
  const CommanderLevelConfig& rules = CommanderLevelConfig::Current();
  std::int64_t& start = CommanderDataManager::Data().lastTimeUseTicket;
  // A clock that was far ahead for a while must not stop the tickets until that date comes.
  start = std::min(start, MGTime::GetUtcTime());
  if (AreFull() || rules.refreshTicketTime <= 0 || TimeToNext() > 0) return false;
  const std::int64_t periods = (MGTime::GetUtcTime() - start) / rules.refreshTicketTime;
  const std::int64_t grown = std::min<std::int64_t>(rules.maxTicketCount - Held(), periods);
  change(static_cast<int>(grown), start + grown * rules.refreshTicketTime, LogServer::AutoRefreshPVPTicket);
  return true;
}

void CommanderTickets::Spend() {
  change(-1, AreFull() ? MGTime::GetUtcTime() : CommanderDataManager::Data().lastTimeUseTicket,
         LogServer::FindMatchPVP);
}
