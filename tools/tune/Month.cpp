// A free player's evenings, from the first start on, through the real screens and battles:
//
//   tune month 30                         a line a day
//   tune month 3 --seed 2 --diary 1       other luck and another first day, and all that he does
//   tune month 30 --picture /tmp/end.png  what he saw when he got stuck
#include <cstdio>

#include "driver/evening/FreePlayer.h"
#include "tune/Command.h"

namespace {

void play(FreePlayer& player, int days) {
  for (int day = 1; day <= days; ++day) {
    if (day > 1) player.sleep();
    player.playAnEvening();
    std::printf("day %d campaign %d tank %d\n", day, player.campaignLevel(), player.tankLevel());
    std::fflush(stdout);
  }
}

void run(const Arguments& given) {
  Driver driver(FreePlayer::firstStart(static_cast<std::uint64_t>(given.number("seed", 1))));
  FreePlayer player(driver);
  if (given.number("diary", 0) != 0)
    player.diary = [](const std::string& line) { std::printf("  %s\n", line.c_str()); };
  try {
    play(player, given.number(0, 30));
  } catch (const CantDo&) {
    if (!given.text("picture").empty()) driver.save(given.text("picture"));
    throw;
  }
}

const Command month("month", "DAYS [--seed N] [--diary 1] [--picture FILE]", run);

}
