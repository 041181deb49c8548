#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <ctime>

#include "battle/levels/LevelManager.h"
#include "driver/Shortcuts.h"
#include "engine/drawing/Display.h"
#include "engine/interface/Button.h"
#include "Figures.h"
#include "framework/ui/DataUIBase.h"
#include "framework/ui/UIManager.h"

namespace {

// Seconds from the start of a process to its first drawn picture of home, on a clock that doesn't wait for the splash.
const Figure startUp("start-up", [] {
  return seconds([] {
    const pid_t game = fork();
    if (game == 0) execl("/proc/self/exe", "benchmarks", "first-picture", nullptr);
    int status = 0;
    waitpid(game, &status, 0);
    if (status != 0) throw std::runtime_error("the game didn't start");
  });
});

// Milliseconds to open a screen that has been open before and to run its first frame, without drawing: the slowest of
// all screens, for a player who is far into the game.
const Figure screenOpen("screen-open", [] {
  constexpr int Tries = 5;
  Driver driver(shortcuts::plainStart());
  shortcuts::waitForPlayer(driver);
  shortcuts::becomeVeteran();
  shortcuts::waitForHome(driver);
  LevelManager::Instance()->Level = 1;  // for the screens that tell of the last battle

  const auto manager = UIManager::Instance();
  double slowest = 0;
  for (const UIName name : engine::allOf<UIName>()) {
    if (!DataUIBase::Of(name)) continue;
    double best = 1e9;  // other processes can only make a try slower
    for (int i = 0; i < Tries; ++i) {
      manager->HideAll();
      driver.frame();
      best = std::min(best, seconds([&] { manager->ShowUI(name), driver.frame(); }));
    }
    if (std::getenv("VERBOSE")) std::printf("  %s %.1f\n", std::string(engine::nameOf(name)).c_str(), best * 1000);
    slowest = std::max(slowest, best);
  }
  return slowest * 1000;
});

// Of this thread alone: sounds are decoded beside it.
double busyMilliseconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

// Milliseconds to open the slowest room of the workshop for the first time, with its template still to load.
// There is only one try, so it counts the processor's time, which other processes don't add to.
const Figure workshopFirstOpen("workshop-first-open", [] {
  Driver driver(shortcuts::plainStart());
  shortcuts::waitForPlayer(driver);
  shortcuts::becomeVeteran();
  shortcuts::waitForHome(driver);

  double slowest = 0;
  for (const char* const way : {"UiMain/Upgrade", "Tabs/Weapon", "Kinds/Sets", "Rooms/Collection", "Ways/Craft"}) {
    driver.run(1);
    const auto button = driver.find(way)->get<engine::Button>();
    const double start = busyMilliseconds();
    button->clicked();
    driver.frame();
    const double took = busyMilliseconds() - start;
    slowest = std::max(slowest, took);
    if (std::getenv("VERBOSE")) std::printf("  %s %.1f\n", way, took);
    UIManager::Instance()->HideUiActive(UIName::AllTank);
  }
  return slowest;
});

}

void drawFirstPicture() {
  Driver driver(shortcuts::plainStart());
  shortcuts::waitForHome(driver);
  engine::Display::shot();
}
