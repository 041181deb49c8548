#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Describe.h"
#include "engine/PerRun.h"
#include "engine/Routine.h"

struct DataTypeResource;
enum class RES_type : std::int32_t;

ENUM(Level_type, Common = 0, Normal)

// How many levels the player has won, as logs and ads count them, and the log of every change of a balance.
class GameRes {
 public:
  // One more than the levels won in any mode.
  static int LevelCommon() { return GetLevel(Level_type::Common); }
  static int GetLevel(Level_type type);
  static void SetLevel(Level_type type, int level);
  static void IncreaseLevel(Level_type type);
  // Counters under names of the caller's own. The empty name is that of the common one.
  static int GetLevel(std::string_view nameLevel);
  static void SetLevel(std::string_view nameLevel, int level);
  static void IncreaseLevel(std::string_view nameLevel);
  // An earlier release kept the count under another key.
  static void transLevelOld2New();

  // `curValue` is the balance before the change.
  static void LogAddRes(const DataTypeResource& type, int curValue, int value, std::string_view desUpdate);

  // A small ledger in the preferences, for balances that aren't part of the player's saved data.
  struct Account {
    Account(const char* nameRes) : name(nameRes) {}
    Account(std::string nameRes) : name(std::move(nameRes)) {}
    Account(RES_type type);
    std::string name;
  };
  using AddResCallback = std::function<void(int before, int after)>;
  static int getRes(const Account& account, int defaultva = 0);  // a new account opens with `defaultva`
  static bool isAddRes(const Account& account, int value);       // whether the balance can take that change
  // False when more was taken than there is, which leaves 0. A change that is delayed counts as made.
  static bool AddRes(const Account& account, int value, std::string desUpdate, bool isLog, float delayTime = 0,
                     AddResCallback cbAddRes = {});

  // What the log needs to know of the game, which fills this in at its start.
  struct Player {
    std::function<std::string(const DataTypeResource&)> nameOf;
    std::function<int()> campaignLevel;
  };
  static engine::PerRun<Player> player;

 private:
  static bool doAddRes(const Account& account, int value, std::string_view desUpdate, bool isLog,
                       const AddResCallback& cbAddRes);
  static engine::Routine WaiAddRes(Account account, int value, std::string desUpdate, bool isLog, float delayTime,
                                   AddResCallback cbAddRes);
};
