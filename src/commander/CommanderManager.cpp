/*
 * Asks the server for the tournament schedule, the ranking, the battle log, opponents and battle
 * results, and files what is worth keeping. The schedule and the two lists share one path: a stamp
 * in the preferences tells whether a request is due, dataOf drops half records, the rest is saved,
 * a new stamp is set and the caller hears the status. Opponents and battle results have no stamp
 * and are only handed to the caller.
 */
#include "commander/CommanderManager.h"

#include "commander/CommanderApi.h"
#include "data/ConfigStats.h"
#include "data/GameManager.h"
#include "data/modes/CommanderDataManager.h"
#include "engine/Owned.h"
#include "framework/MasterHelper.h"
#include "framework/MGTime.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(CommanderManager, engine::Component)

using enum CommanderManager::EStatusRequest;
using namespace PVP;

namespace {

constexpr int BattleLogStamp = 0, TopPlayerStamp = 1, TournamentStamp = 2;

std::int64_t now() {
  return GameHelper::CurrentTimeMilisReal();
}

bool isDue(int stamp, std::int64_t timespan) {
  return !MGTime::IsRecent(CommanderManager::GetTimestampRequest(stamp), timespan);
}

// The number is part of the saved key, as in "timestamp_request_pvp1" for the ranking, so
// renumbering the stamps would make old ones count for the wrong request.
std::string stampKey(int type) {
  return "timestamp_request_pvp" + std::to_string(type);
}

// The fields that half a record lacks read as zeros. Taken for true, they would open the week's chests again, wipe out
// the player's elo, or put blank rows in the place of his log.
bool isWhole(const CommanderTournamentInfo& schedule) {
  // closeTime may equal endTime; the tournament then goes from Running straight to Closed.
  return schedule.startTime > 0 && schedule.endTime > schedule.startTime && schedule.closeTime >= schedule.endTime;
}
bool isWhole(const BattleLog& log) {
  return !log.initiatorId.empty() && log.initiatorBaseElo > 0;
}
bool isWhole(const DataUser& player) {
  return !player.userId.empty() && player.eloPvP > 0;
}
// The limits keep base plus change above zero and far from overflow. With a base of 1200, a change
// of -1199 passes and -1200 doesn't. The base is checked first, so negating it can't overflow
// either.
bool isWhole(const BattleResult& result) {
  constexpr int Most = 1'000'000;
  return result.initiatorBaseElo > 0 && result.initiatorBaseElo < Most && result.initiatorModifiedElo < Most &&
         result.initiatorModifiedElo > -result.initiatorBaseElo;
}
template <class T>
bool isWhole(const std::shared_ptr<T>& record) {
  return record && isWhole(*record);
}

// The answer's data, unless it is no more than half a record.
template <class T>
std::optional<T> dataOf(const Envelope<T>& answer) {
  return answer && answer->data && isWhole(*answer->data) ? answer->data : std::nullopt;
}

// The whole rows of a list. One that had rows and keeps none is no answer.
template <class T>
std::optional<std::vector<T>> dataOf(const Envelope<std::vector<T>>& answer) {
  if (!answer || !answer->data) return {};
  std::vector<T> rows = *answer->data;
  // Of three rows with one broken, two are kept. If all three are broken the caller gets nothing
  // and reports a failure, while a list that arrived empty passes as a valid empty list.
  const bool hasLostRows = std::erase_if(rows, [](const T& row) { return !isWhole(row); }) > 0;
  return hasLostRows && rows.empty() ? std::nullopt : std::optional(rows);
}

}

std::int64_t CommanderManager::GetTimestampRequest(int type) {
  return PrefsBase::getTime(stampKey(type));
}

void CommanderManager::SetTimestampRequest(int type, std::int64_t value) {
  PrefsBase::setTime(stampKey(type), value);
}

// A player who takes up another copy of his account has neither its log nor the ranking here.
void CommanderManager::onCreated() {
  Singleton::onCreated();
  GameManager::OnSyncData->add(this, [](DataUser&) {
    // Zero makes both lists due again at their next request. The schedule keeps its stamp.
    for (const int stamp : {BattleLogStamp, TopPlayerStamp}) SetTimestampRequest(stamp, 0);
  });
}

// ---- The schedule

void CommanderManager::GetTournamentInfo(Done cb) {
  if (ConfigStats::StateRequestPVP == 0) {
    // The saved schedule is emptied too, because GetCurrentTournamentStatus reads the record and
    // not _schedule.
    CommanderDataManager::Current().SaveDataCommanderTournamentInfo(_schedule = {});
    return cb(NotRequested);
  }
  // Loaded before anything can return, so that TournamentInfo() has the saved schedule even when
  // no request is made or the request fails.
  _schedule = *CommanderDataManager::Data().commanderTournamentInfo;
  // Until one answer has been taken in this run, the stamp is ignored. A failure leaves _isSync
  // false, so the next call asks again.
  if (_isSync && !isDue(TournamentStamp, TIMESPAN_RQ_TOURNAMENT_INFO)) return cb(NotRequested);

  const auto take = [this, cb](Envelope<CommanderTournamentInfo> answer) {
    const auto schedule = dataOf(answer);
    if (!schedule) return cb(Failure);
    _schedule = *schedule;
    // The rewards arrive as JSON text inside the schedule. They are parsed before the save, so the
    // record is given the list as well.
    _schedule.Rewards = MasterHelper::JsonDeserialize<std::shared_ptr<TournamentRewardList>>(_schedule.rewards);
    CommanderDataManager::Current().SaveDataCommanderTournamentInfo(_schedule);
    _isSync = true;
    SetTimestampRequest(TournamentStamp, now());
    cb(Success);
  };
  API_RequestTournamentInfo::Instance().RequestData(engine::owned(this, take), ApiManager::TimeOut);
}

CommanderManager::EStatusPVPTournament CommanderManager::GetCurrentTournamentStatus() {
  using enum EStatusPVPTournament;
  const CommanderTournamentInfo& schedule = *CommanderDataManager::Data().commanderTournamentInfo;
  const std::int64_t time = now();
  // The order of the checks matters, as each relies on the earlier ones having failed. With
  // preview 100, start 200, end 300 and close 400, time 150 is Preview, 300 is already Ended and
  // 400 is Closed.
  if (time < schedule.previewTime) return Closed;
  if (time < schedule.startTime) return Preview;
  if (time < schedule.endTime) return Running;
  return time < schedule.closeTime ? Ended : Closed;
}

// ---- The two lists

void CommanderManager::GetTopPlayer(Done cb) {
  if (!isDue(TopPlayerStamp, TIMESPAN_RQ_TOP_PLAYER)) return cb(NotRequested);
  const auto take = [cb](auto answer) {
    const auto players = dataOf(answer);
    // The stamp stays as it was, so the next call asks again at once, unlike the battle log.
    if (!players) return cb(Failure);
    CommanderDataManager::Current().SaveCachedTopPlayer(*players);
    SetTimestampRequest(TopPlayerStamp, now());
    cb(Success);
  };
  API_RequestTopPlayer::Instance().RequestData(engine::owned(this, take), ApiManager::TimeOut);
}

void CommanderManager::GetBattleLog(Done cb) {
  if (!isDue(BattleLogStamp, TIMESPAN_RQ_BATTLE_LOG)) return cb(NotRequested);
  const auto take = [cb](auto answer) {
    const auto logs = dataOf(answer);
    if (!logs) {
      // A failure counts as an answer that is already half as old as allowed: 900,000 ms of
      // 1,800,000. The next request is due in 15 minutes instead of 30.
      SetTimestampRequest(BattleLogStamp, now() - TIMESPAN_RQ_BATTLE_LOG / 2);
      return cb(Failure);
    }
    CommanderDataManager::Current().SaveDataBattleLog(*logs);
    SetTimestampRequest(BattleLogStamp, now());
    cb(Success);
  };
  API_GetBattleLog::Instance().RequestData(engine::owned(this, take), ApiManager::TimeOut);
}

// ---- Battles

void CommanderManager::FindPlayer(DoneWith<DataUser> cb) {
  // The status tells only whether an answer came; a missing or half player is still a Success with
  // no value. RequestRematch reports the same case as a Failure.
  const auto take = [cb](auto answer) { cb(answer ? Success : Failure, dataOf(answer)); };
  API_FindPlayer::Instance().RequestData(engine::owned(this, take), ApiManager::TimeOut);
}

void CommanderManager::RequestRematch(const std::string& playerId, DoneWith<DataUser> cb) {
  const auto take = [cb](auto answer) {
    const auto player = dataOf<DataUser>(answer);
    cb(player ? Success : Failure, player);
  };
  API_RequestRematch::Instance().RequestData(playerId, engine::owned(this, take), ApiManager::TimeOut);
}

void CommanderManager::GetBattleResult(const BattleLog& battleLog, DoneWith<BattleResult> cb) {
  const auto take = [cb](auto answer) {
    const auto result = dataOf(answer);
    cb(result ? Success : Failure, result);
  };
  API_GetBattleResult::Instance().RequestData(battleLog, engine::owned(this, take), ApiManager::TimeOut);
}
