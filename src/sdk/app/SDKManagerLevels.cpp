// The start and the end of every battle, as the logs tell them.
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/analytics/LogEventApi.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"

namespace {

constexpr float LongLevel = 10;  // seconds

// Level 7 in the mode "hard" gives "level_hard_007_play"; with no mode it is "level_007_play".
void logLevelEvent(std::string_view mode, int level, std::string_view what) {
  const std::string prefix = mode.empty() ? "" : std::string(mode) + "_";
  FIRhelper::logEvent(engine::format("level_{0}{1:000}_{2}", prefix, level, what));
}

// The two words by which the logs tell a result. The second is empty unless the level was played again.
std::pair<std::string_view, std::string_view> resultWords(LevelPassStatus status) {
  switch (status) {
    case LevelPassStatus::Win:
      return {"win", ""};
    case LevelPassStatus::WinAgain:
      return {"win", "winagain"};
    case LevelPassStatus::Lose:
      return {"lose", ""};
    case LevelPassStatus::LoseAgain:
      return {"lose", "loseagain"};
    case LevelPassStatus::Skip:
      return {"skip", ""};
    // Any other status, such as PlayRe, which belongs to a start.
    default:
      return {"endother", ""};
  }
}

}

// Stores level, mode and difficulty, because onEndGame gets only the result and reads the rest
// back. A start while another battle still counts as running is logged as an error, but goes on
// and overwrites what was stored.
void SDKManager::onPlayGame(int lv, LevelPassStatus statusplay, std::string_view where, std::string_view mode,
                            ELevelDiff type) {
  duarationPlayLv = 0;
  if (playing()) {
    engine::Log::error("mysdk: sdkmanager Follow Play game is wrong, let double check end game!!!!!!!!!!!!");
  }
  statusCheckFollowPlay = 1;
  PrefsBase::setInt("mem_status_play", 1);
  PrefsBase::setInt("mem_lv_play_4_log", lv);
  PrefsBase::setString("mem_mode_play_4_log", mode);
  PrefsBase::setInt("mem_dif_play_4_log", static_cast<int>(type));

  logLevelEvent(mode, lv, "play");
  // Comes on top of "play", so the count of "play" includes the battles that are played again.
  if (statusplay == LevelPassStatus::PlayRe) logLevelEvent(mode, lv, "playre");
  if (statusplay == LevelPassStatus::PlayAgain) logLevelEvent(mode, lv, "playagain");
  LogEventApi::Instance().logLevel(lv, mode, type, statusplay, 0, where);
}

// Closes what onPlayGame opened. Without a running battle it logs an error and still reports, with
// whatever level, mode and difficulty were stored last.
void SDKManager::onEndGame(LevelPassStatus stateEnd, std::string_view where) {
  if (!playing()) {
    engine::Log::error("mysdk: sdkmanager Follow Play game is wrong, let double check play game!!!!!!!!!!!!");
  }
  const int lv = PrefsBase::getInt("mem_lv_play_4_log", 1);
  const auto mode = PrefsBase::getString("mem_mode_play_4_log", "");
  const auto type = static_cast<ELevelDiff>(PrefsBase::getInt("mem_dif_play_4_log", 1));
  statusCheckFollowPlay = 0;
  PrefsBase::setInt("mem_status_play", 0);
  const int seconds = engine::toInt(duarationPlayLv);
  // Stays at the largest number instead of wrapping round to a negative one, since this total
  // grows over all sessions.
  totalTimePlayGame = engine::addSaturated(totalTimePlayGame, seconds);
  PrefsBase::setInt("mem_tot_tim_gpla", totalTimePlayGame);

  const auto [result, again] = resultWords(stateEnd);
  logLevelEvent(mode, lv, result);
  // WinAgain is logged twice, as "win" and as "winagain", so "win" counts every victory.
  if (!again.empty()) logLevelEvent(mode, lv, again);
  LogEventApi::Instance().logLevel(lv, mode, type, stateEnd, seconds, where);
  // Compares the time with its fraction, not the whole seconds that were logged: 10.4 seconds is
  // long, exactly 10 is not.
  if (duarationPlayLv > LongLevel) CBLongLevel();
}
