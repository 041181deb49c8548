#pragma once

#include <fstream>
#include <mutex>
#include <random>
#include <set>

#include "driver/Account.h"
#include "driver/BattlePlayer.h"
#include "driver/Driver.h"
#include "driver/LanePlayer.h"
#include "engine/Log.h"
#include "monkey/Run.h"
#include "records/enums/Screens.h"

namespace engine {
class Control;
}
class LevelBase;
class UIManager;

// The player of one start of the game: he presses at random until he quits or is killed, and reports what he meets.
class Monkey {
 public:
  Monkey(int seed, Course& course);
  void live();

  static constexpr unsigned Hang = 90;  // real seconds after which one frame counts as endless

 private:
  static constexpr double DeadEnd = 60;      // seconds without a control and without progress
  static constexpr double Trap = 240;        // seconds of pressing that lead nowhere
  static constexpr double LongBattle = 600;  // seconds of sensible play

  enum class Style { Play, Mash, Idle, Abandon };
  struct Spot {
    engine::Ref<engine::Control> control;
    engine::Vec2 pixel;
    std::string path;
  };

  double between(double low, double high) { return std::uniform_real_distribution(low, high)(luck_); }
  bool chance(double share) { return between(0, 1) < share; }
  template <class T>
  T oneOf(std::initializer_list<T> choices) {
    return choices.begin()[luck_() % choices.size()];
  }

  // Starts and ends: Monkey.cpp
  void arrive();
  // On the same day all must be as it was. A new day may renew things, but takes nothing that the player has earned.
  void compare(const Account& before, const Account& now);
  void enrich();
  void leave();
  std::int64_t jump();

  // Telling and watching: MonkeyEyes.cpp
  std::string moment() const;
  void note(const std::string& deed);
  void find(const std::string& kind, const std::string& key, const std::string& detail);
  void hear(engine::Log::Level level, std::string_view heard);
  void takePicture();
  void fillGallery();
  void watchSignals();
  void frame();
  void wait(double seconds);
  bool isFighting() const;
  void look();
  // What may be so for a moment, but never for long.
  void checkSense();
  void measure();

  // Pressing: MonkeyHands.cpp
  // A control that a finger reaches now. Those that were seldom pressed are tried first.
  std::optional<Spot> pick(const engine::Control* but = nullptr);
  void tap(engine::Vec2 pixel, double seconds = 0.03);
  void drag(const Spot& spot);
  void pressTogether(const Spot& spot, const Spot& other, bool inOneFrame);
  void use(const Spot& spot);
  void act();
  // An impatient player taps on, also where nothing answers.
  void waitForControl();
  void giveUp(const std::string& why);
  // The window is put away for a while.
  void stepAway();

  // On an errand: MonkeyErrand.cpp
  void runErrand();
  // From home to where a red dot leads.
  void followDot();
  void lookOn();
  bool tryStep(std::string_view control);

  const int seed_;
  const std::filesystem::path folder_, data_;
  Course& course_;
  std::mt19937_64 luck_;
  const double playedBefore_;
  std::ofstream trail_;
  std::optional<Driver> driver_;

  std::recursive_mutex mutex_;  // any thread may write to the log
  std::set<std::string> told_;
  std::string lastDeed_ = "the start";
  bool wantsPicture_ = false;
  int pictures_ = 0;

  engine::Ref<UIManager> interface_;
  std::set<UIName> seen_;
  std::string screens_;
  std::map<std::string, int> pressed_, oddities_;
  double lastControl_ = 0, lastChange_ = 0, nextMeasure_ = 0;
  long frames_ = 0;
  bool reachedMain_ = false, leaves_ = false;

  engine::Ref<LevelBase> battle_;
  BattlePlayer player_;
  LanePlayer lanePlayer_;
  Style style_ = Style::Play;
  double battleBegan_ = 0;
};
