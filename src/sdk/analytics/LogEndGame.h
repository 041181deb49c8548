#pragma once

// Why a battle ended.
struct LogEndGame {
  static constexpr char Boss[] = "boss";          // lost in a boss wave
  static constexpr char Wave[] = "wave";          // lost in another; the level adds "_" and the wave's index
  static constexpr char Complete[] = "complete";  // won
  static constexpr char TimeOut[] = "time_out";
};
