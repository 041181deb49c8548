#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Describe.h"
#include "engine/PerRun.h"

struct DataTypeResource;

ENUM(Level_type, Common = 0, Normal)

// How many levels the player has won, as logs and ads count them, and the log of every change of a balance.
class GameRes {
 public:
  // One more than the levels won in any mode.
  static int LevelCommon() { return GetLevel(Level_type::Common); }
  static int GetLevel(Level_type type);
  static void SetLevel(Level_type type, int level);
  static void IncreaseLevel(Level_type type);
  // An earlier release kept the count under another key.
  static void transLevelOld2New();

  // `curValue` is the balance before the change.
  static void LogAddRes(const DataTypeResource& type, int curValue, int value, std::string_view desUpdate);

  // What the log needs to know of the game, which fills this in at its start.
  struct Player {
    std::function<std::string(const DataTypeResource&)> nameOf;
    std::function<int()> campaignLevel;
  };
  static engine::PerRun<Player> player;
};
