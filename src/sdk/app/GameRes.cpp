/*
 * Keeps level counters and small balances as whole numbers in the preferences, and reports changes
 * of balances to the analytics log. A counter's type is turned into a name and the name into a
 * key, so the overloads by type and by name reach the same value. A change through AddRes ends in
 * doAddRes, either at once or after a wait on the main thread. LogAddRes only logs and stores
 * nothing.
 */
#include "sdk/app/GameRes.h"

#include "engine/Numbers.h"
#include "engine/Text.h"
#include "records/DataResource.h"
#include "sdk/analytics/LogEventApi.h"
#include "sdk/app/MainThreadDispatcher.h"
#include "sdk/app/PrefsBase.h"

engine::PerRun<GameRes::Player> GameRes::player;

namespace {

// The common counter has the empty name, which keyOfLevel maps to "game_res_lv_cm"; Normal becomes
// "normal" and so "game_res_lv_normal".
std::string counterOf(Level_type type) {
  return type == Level_type::Common ? "" : engine::lowerCase(engine::nameOf(type));
}

std::string keyOfLevel(std::string_view name) {
  return name.empty() ? "game_res_lv_cm" : "game_res_lv_" + std::string(name);
}

std::string keyOf(const GameRes::Account& account) {
  return "game_res_" + account.name;
}

// A change of 0 is logged as a "sink", because only 1 and more count as a "source".
void logChange(int level, const std::string& name, int before, int value, std::string_view desUpdate) {
  LogEventApi::Instance().logResource(level, value >= 1 ? "source" : "sink", name, 1, name, value, before,
                                      engine::addSaturated(before, value), desUpdate);
}

}

// ---- Levels

int GameRes::GetLevel(Level_type type) {
  return GetLevel(counterOf(type));
}
void GameRes::SetLevel(Level_type type, int level) {
  SetLevel(counterOf(type), level);
}
void GameRes::IncreaseLevel(Level_type type) {
  IncreaseLevel(counterOf(type));
}

int GameRes::GetLevel(std::string_view nameLevel) {
  // A counter that was never set reads as 1, so the first increase stores 2.
  return PrefsBase::getInt(keyOfLevel(nameLevel), 1);
}
void GameRes::SetLevel(std::string_view nameLevel, int level) {
  PrefsBase::setInt(keyOfLevel(nameLevel), level);
}
void GameRes::IncreaseLevel(std::string_view nameLevel) {
  SetLevel(Level_type::Common, LevelCommon() + 1);
  // The empty name is the common counter, which has just gone up; without this test it would count
  // twice. With 4 in common and 2 under "normal", a win in "normal" leaves 5 and 3.
  if (!nameLevel.empty()) SetLevel(nameLevel, GetLevel(nameLevel) + 1);
}

void GameRes::transLevelOld2New() {
  const int old = PrefsBase::getInt("game_res_level", 1);
  // Only a higher old count is taken over, so running this at every start doesn't undo later
  // progress.
  if (old > GetLevel(Level_type::Normal)) SetLevel(Level_type::Normal, old);
}

// ---- Balances

void GameRes::LogAddRes(const DataTypeResource& type, int curValue, int value, std::string_view desUpdate) {
  // Until the game has filled in `player`, the name is empty and the level is 1.
  const std::string name = player->nameOf ? player->nameOf(type) : "";
  logChange(player->campaignLevel ? player->campaignLevel() : 1, name, curValue, value, desUpdate);
}

GameRes::Account::Account(RES_type type) : name(engine::lowerCase(engine::nameOf(type))) {}

int GameRes::getRes(const Account& account, int defaultva) {
  // The opening balance is stored once, by the first call that gives one other than 0. Later calls
  // with another default don't change it.
  if (defaultva != 0 && !PrefsBase::HasKey(keyOf(account))) PrefsBase::setInt(keyOf(account), defaultva);
  return PrefsBase::getInt(keyOf(account), 0);
}

bool GameRes::isAddRes(const Account& account, int value) {
  return engine::addSaturated(getRes(account), value) >= 0;
}

bool GameRes::AddRes(const Account& account, int value, std::string desUpdate, bool isLog, float delayTime,
                     AddResCallback cbAddRes) {
  // Without a delay the result is the real one. With a delay it is true before the balance has
  // been looked at.
  if (delayTime <= 0) return doAddRes(account, value, desUpdate, isLog, cbAddRes);
  MainThreadDispatcher::Enqueue(WaiAddRes(account, value, std::move(desUpdate), isLog, delayTime, std::move(cbAddRes)));
  return true;
}

// The parameters are taken by value because the routine goes on after its caller has returned;
// references would dangle by then.
engine::Routine GameRes::WaiAddRes(Account account, int value, std::string desUpdate, bool isLog, float delayTime,
                                   AddResCallback cbAddRes) {
  co_await engine::Seconds(delayTime);
  doAddRes(account, value, desUpdate, isLog, cbAddRes);
}

// The balance is read here, so a delayed change applies to what is there after the wait. Taking 5
// from 3 gives `after` = -2: the callback and the log get -2, 0 is stored, and the result is
// false.
bool GameRes::doAddRes(const Account& account, int value, std::string_view desUpdate, bool isLog,
                       const AddResCallback& cbAddRes) {
  const int before = getRes(account), after = engine::addSaturated(before, value);
  // This comes before the store, so getRes still gives the old balance inside the callback.
  if (cbAddRes) cbAddRes(before, after);
  if (isLog) logChange(LevelCommon(), account.name, before, value, desUpdate);
  PrefsBase::setInt(keyOf(account), std::max(after, 0));
  return after >= 0;
}
