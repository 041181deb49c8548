#pragma once

#include <functional>

#include "framework/Singleton.h"
#include "records/saved/DataCommander.h"

// The commander mode's one way to the game server. What arrives goes into the player's record; a failure, or an answer
// without data, leaves that as it is. Nothing is tried again by itself: screens ask again when they open.
class CommanderManager : public master::Singleton<CommanderManager> {
  DESCRIBED(CommanderManager)
 public:
  enum class EStatusRequest { Success, NotRequested, Failure };
  enum class EStatusPVPTournament { Preview, Running, Ended, Closed };

  // So many milliseconds after an answer, it is still good enough, and nothing is requested.
  static constexpr std::int64_t TIMESPAN_RQ_BATTLE_LOG = 1'800'000;
  static constexpr std::int64_t TIMESPAN_RQ_TOP_PLAYER = 300'000;
  static constexpr std::int64_t TIMESPAN_RQ_TOURNAMENT_INFO = 7'200'000;

  using Done = std::function<void(EStatusRequest)>;
  template <class T>
  using DoneWith = std::function<void(EStatusRequest, std::optional<T>)>;

  void onCreated() override;

  // The first call of a run always asks.
  void GetTournamentInfo(Done cb);
  const CommanderTournamentInfo& TournamentInfo() const { return _schedule; }
  static EStatusPVPTournament GetCurrentTournamentStatus();

  void GetTopPlayer(Done cb);
  void GetBattleLog(Done cb);
  // It may succeed and find nobody.
  void FindPlayer(DoneWith<DataUser> cb);
  void RequestRematch(const std::string& playerId, DoneWith<DataUser> cb);
  void GetBattleResult(const BattleLog& battleLog, DoneWith<BattleResult> cb);

  // When a kind of request was last answered, in Unix milliseconds: 0 the battle log, 1 the ranking, 2 the schedule.
  static std::int64_t GetTimestampRequest(int type);
  static void SetTimestampRequest(int type, std::int64_t value);

 private:
  bool _isSync = false;  // a schedule has arrived in this run
  CommanderTournamentInfo _schedule;
};
