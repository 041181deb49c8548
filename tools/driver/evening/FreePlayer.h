#pragma once

#include <functional>
#include <set>
#include <string>

#include "driver/evening/Finger.h"
#include "records/saved/DataUnit.h"

class DataManager;

// A player who pays nothing, watches ads only for a drone and plays 25 minutes each evening, or half an hour while he
// saves for a merge. He only presses what the screens show, and stays true to his first tank. CantDo is thrown when he
// is stuck.
//
//   Driver driver(FreePlayer::firstStart(seed));
//   FreePlayer player(driver);
//   player.playAnEvening(), player.sleep();
class FreePlayer {
 public:
  static Driver::Options firstStart(std::uint64_t seed);
  explicit FreePlayer(Driver& driver) : driver_(driver), finger_(driver) {}

  void playAnEvening();
  // He closes the game, and starts it at the same hour of the next day.
  void sleep();

  static int campaignLevel();
  static int tankLevel();

  std::set<std::string> met;  // the kinds of battle that he has fought, and against whom
  int stars = 0;              // battles of the evening for a second or third star
  int replays = 0;            // and for gold alone

  std::function<void()> setsOut = [] {};  // before each battle
  std::function<void(const std::string&)> diary = [](const std::string&) {};

 private:
  static DataManager& hub();

  // The evening's course: FreePlayer.cpp
  void arrive();
  void followTheTutorial();
  void pushTheCampaign();
  void fetchGold();
  bool hasTimeForABattle() const;
  static std::string outfit();
  void note(const std::string& deed) const;

  // What is lit: FreePlayerGifts.cpp
  void takeLoginGifts();
  void takeQuestRewards();
  void takeEventRewards();
  void takeChapterChest();
  void visitTheShop();
  void drawForFree();
  void spinTheWheel();
  const char* nextTurn() const;  // of the wheel; none when he has no ticket left
  void playTheGamesOfLuck();
  void turnWhileLit(const std::string& button);

  // Growing stronger: FreePlayerWorkshop.cpp
  void visitTheWorkshop();
  void lendItems();
  void takeItemsBack();
  void haveOthers(std::string_view dressOrStrip);
  void readTheStory();
  void lookAfterItems();
  void craftByHand();
  void growTheTank();
  void growTheOthers();
  static bool isWorthIt(const DataUnit& other);
  static DataUnitRef partner();
  void merge();
  void fillTheFaction();
  void lookAfterTheDrone();
  void spendGems();
  static int spareGems();
  static bool lacksCards();

  // Battles: FreePlayerBattles.cpp
  void openMode(std::string_view tab);
  bool fightNewestLevel();
  bool isFedUp() const { return defeats_ > 0 && campaignLevel() == yesterdaysLevel_; }
  void takeBoosters();
  void openLevel(int level);
  bool fightForAStar();
  void fightForGold();
  void playTheDailyModes();
  bool climbATower();
  void playTheTournament();
  void chooseTheStrongest();
  void spendCoins();
  void celebrateHalloween();
  void visitTheGuild();
  // From the press that starts a battle to its result screen. True when it was won.
  bool fight(const std::string& what, bool revives = false);

  Driver& driver_;
  Finger finger_;
  std::int64_t began_ = 0;  // the evening, by the device's clock
  int defeats_ = 0;         // on the newest level
  int mishaps_ = 0;         // tonight, on levels that he fought again for gold
  int starMishaps_ = 0;     // tonight, on those that he fought for a star
  int yesterdaysLevel_ = 0;
  int treasuresBack_ = 0;  // stages from the newest treasure run to one that he wins
};
