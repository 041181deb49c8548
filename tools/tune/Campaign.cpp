// Levels of the campaign, with what the usual player has by then:
//
//   tune 1 12                          levels 1 to 12, ten battles each, played with simple sense
//   tune 12 12 20 --tank 5             level 12, twenty battles, with a tank of level 5
//   tune 4 9 --as Holds --outfit 4     by a newcomer who has bought nothing since level 4
//   tune 1 3 --as Holds                played by somebody else, who also meets the hints of level 1
//   tune 40 40 1 --pictures /tmp/40    one battle, to be looked at
//   tune people 1 40 5                 how many of five battles each kind of player wins
//   tune outliers 13 300 3             the levels that are much harder or easier than those around them
#include <cstdio>

#include "battle/levels/LevelManager.h"
#include "driver/BattlePlayer.h"
#include "driver/ClumsyPlayer.h"
#include "progression/TutorialManager.h"
#include "tune/Command.h"
#include "tune/Fight.h"

// Sensible aims, keeps his distance and uses what he has. Holds keeps "right" and "fire" down, Bursts drives in fits
// and starts, and neither does more. Told is Holds at his second try: he raises the barrel where the screen after a
// defeat said so. The others are sensible but for one thing: who Forgets never moves the barrel, Flees backs away from
// whom he can hit, and Late does everything 300 ms too late. Bare has bought nothing since the tutorial. Nor has
// Beginner, who is late too and leaves the barrel alone until somebody has stood up to him for eight seconds.
ENUM(Person, Sensible, Holds, Bursts, Told, Forgets, Flees, Late, Bare, NoSpecial, Beginner)

namespace {

constexpr int EndOfTutorial = 4;  // the campaign level

bool isClumsy(Person person) {
  return person == Person::Holds || person == Person::Bursts || person == Person::Told;
}

std::function<void()> handsOf(Person person, std::uint64_t seed) {
  if (isClumsy(person)) {
    const Clumsiness way = *engine::fromName<Clumsiness>(engine::nameOf(person));
    return [player = ClumsyPlayer(way, seed)]() mutable { player.play(); };
  }
  BattlePlayer player;
  if (person == Person::Forgets) player.habits.aimsAfter = std::numeric_limits<double>::infinity();
  if (person == Person::Beginner) player.habits.aimsAfter = 8;
  player.habits.flees = person == Person::Flees;
  player.habits.lateBy = person == Person::Late || person == Person::Beginner ? 0.3 : 0;
  player.habits.usesSpecial = person != Person::NoSpecial;
  return [player]() mutable { player.play(); };
}

// The level of the campaign at which he bought the last thing.
int outfitOf(Person person, int level, const Arguments& given) {
  const bool isThrifty = person == Person::Bare || person == Person::Beginner;
  return given.number("outfit", isThrifty ? std::min(level, EndOfTutorial) : level);
}

Fight::Result fight(int level, Person person, std::uint64_t seed, const Arguments& given) {
  const auto start = [&] {
    if (!isClumsy(person) || level > 1) TutorialManager::Instance()->EndTutCampain();
    Outfit::at(outfitOf(person, level, given)).wear();
    if (given.number("tank", 0) > 0) raiseTank(given.number("tank", 0));
    LevelManager::Instance()->StartLevel(level, ELevelDiff::Easy);
  };
  return Fight{.start = start, .play = handsOf(person, seed), .seed = seed, .pictures = given.text("pictures")}.run();
}

std::vector<Fight::Result> fights(int level, Person person, const Arguments& given) {
  std::vector<Fight::Result> results;
  for (int battle = 0; battle < given.number(2, 10); ++battle)
    results.push_back(fight(level, person, static_cast<std::uint64_t>(given.number("seed", 1) + battle), given));
  return results;
}

void run(const Arguments& given) {
  const Person person = engine::fromName<Person>(given.text("as")).value_or(Person::Sensible);
  for (int level = given.number(0, 1); level <= given.number(1, given.number(0, 1)); ++level) {
    std::printf("level %3d  tank %3d  %s\n", level, given.number("tank", tankLevelAt(outfitOf(person, level, given))),
                summary(fights(level, person, given)).c_str());
    std::fflush(stdout);
  }
}

void comparePeople(const Arguments& given) {
  std::printf("level");
  for (const Person person : engine::allOf<Person>()) std::printf(" %9s", std::string(engine::nameOf(person)).c_str());
  for (int level = given.number(0, 1); level <= given.number(1, given.number(0, 1)); level += given.number("step", 1)) {
    std::printf("\n%5d", level);
    for (const Person person : engine::allOf<Person>()) {
      std::printf(" %9td", std::ranges::count(fights(level, person, given), true, &Fight::Result::isWon));
      std::fflush(stdout);
    }
  }
  std::printf("\n");
}

// From 1, won without a scratch, down to -1, lost before the first enemy fell.
double margin(const Fight::Result& result) {
  return result.isWon ? result.health : result.beaten - 1;
}

void findOutliers(const Arguments& given) {
  constexpr int Around = 4;  // levels on each side
  constexpr double Much = 0.4;
  const Person person = engine::fromName<Person>(given.text("as")).value_or(Person::Sensible);
  std::map<int, double> margins;
  for (int level = given.number(0, 1); level <= given.number(1, 300); ++level) {
    std::vector<double> all;
    for (const Fight::Result& result : fights(level, person, given)) all.push_back(margin(result));
    margins[level] = median(all);
    std::printf("level %3d  %4.0f\n", level, margins[level] * 100);
    std::fflush(stdout);
  }
  for (const auto& [level, own] : margins) {
    std::vector<double> others;
    for (const auto& [other, value] : margins)
      if (other != level && std::abs(other - level) <= Around) others.push_back(value);
    const double usual = median(others);
    if (std::abs(own - usual) >= Much)
      std::printf("level %3d is %s: %3.0f, and %3.0f around it\n", level, own < usual ? "harder" : "easier", own * 100,
                  usual * 100);
  }
}

const Command campaign(
    "campaign", "FIRST [LAST [BATTLES]] [--tank LEVEL] [--outfit LEVEL] [--as PERSON] [--seed N] [--pictures FOLDER]",
    run);
const Command people("people", "FIRST [LAST [BATTLES]] [--step LEVELS] [--seed N]", comparePeople);
const Command outliers("outliers", "FIRST LAST [BATTLES] [--as PERSON] [--seed N]", findOutliers);

}
