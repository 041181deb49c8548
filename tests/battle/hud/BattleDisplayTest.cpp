/*
 * Checks the display over a battle: counters of drops and kills, the health panel, the choice of
 * pad and the clock. The tests change the level, the tank or the settings and then read the texts
 * and sizes that are shown. The trailing health bar and the clock need time, so the driver runs
 * between a change and the check.
 */
#include "battle/control/BaseController.h"
#include "battle/hud/CountDown.h"
#include "battle/hud/InforGamePlayUI.h"
#include "data/ConfigStats.h"
#include "DisplayTest.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "support/Allocations.h"

namespace {

using testing::ElementsAre;

constexpr DataTypeResource Gold{RES_type::Gold, 0};
constexpr DataTypeResource Gem{RES_type::Gem, 0};

TEST_F(DisplayTest, CountsWhatIsCollectedAndBeaten) {
  const std::string gold = DataTypeResource::GetKeyRes(Gold), gem = DataTypeResource::GetKeyRes(Gem);
  EXPECT_FALSE(display->CounterOf(gold));
  display->InitDropRes({Gold, Gem});
  display->UpdateTextDrop(gold, 30);
  // Amounts are added to the counter: 30 + 12 = 42.
  display->UpdateTextDrop(gold, 12);
  EXPECT_TRUE(driver.shows("x42"));
  EXPECT_TRUE(driver.shows("x0"));
  // A new list replaces the old one, so gold loses its counter.
  display->InitDropRes({Gem});
  EXPECT_FALSE(display->CounterOf(gold));
  EXPECT_TRUE(display->CounterOf(gem));

  LevelManager::Instance()->TotalEnemy = 8;
  LevelManager::Instance()->TotalEnemyKill = 2;
  display->UpdateEnemyKill();
  EXPECT_TRUE(driver.shows("2/8"));
}

TEST_F(DisplayTest, ShowsTheTanksHealth) {
  const InforGamePlayUI& panel = *display->inforGamePlayUI;
  const int full = tank->stats->health;
  const auto width = [&panel] { return panel.imBarHP->frame().size().x; };
  tank->CurrentHealth(full / 2);
  EXPECT_NEAR(width(), panel.valueFull / 2, 1);
  EXPECT_EQ(panel.txHP->text(), std::to_string(full / 2));
  EXPECT_NEAR(panel.imShink->frame().size().x, panel.valueFull, 1);  // what was lost, for a while
  driver.run(1.5f);
  EXPECT_NEAR(panel.imShink->frame().size().x, panel.valueFull / 2, 1);
  tank->SetCurrentHealth(-5);
  EXPECT_EQ(panel.txHP->text(), "0");

  // Another tank takes its place.
  const engine::Ref<BaseTank> old = tank;
  spawn(1);
  // The panel has to let go of the old tank, or its health of 1 would show here.
  old->SetCurrentHealth(1);
  EXPECT_EQ(panel.txHP->text(), std::to_string(tank->stats->health));
}

TEST_F(DisplayTest, ASettingChoosesThePad) {
  const auto& pads = display->ListController;
  // A setting outside the list is taken to the nearest end: -3 gives the first pad, 7 the last.
  // One pad alone may be active after each change.
  const std::pair<int, std::size_t> cases[] = {{-3, 0}, {1, 1}, {7, pads.size() - 1}};
  for (const auto& [type, index] : cases) {
    ConfigStats::Instance()->ControllerType = type;
    display->Setup();
    EXPECT_EQ(display->playerController, pads.at(index)) << type;
    EXPECT_EQ(std::ranges::count_if(pads, [](const auto& pad) { return pad->object().active(); }), 1) << type;
  }
}

TEST_F(DisplayTest, AllocatesNothingWhileNothingChanges) {
  tank->autoSkillCf.clear();  // their seconds run
  driver.hold("MoveRight");
  driver.hold("BarrelUp");
  driver.run(3);
  // Counted from here, after 3 seconds of driving, so that what is allocated at the start does not
  // matter.
  const std::size_t before = allocations();
  driver.run(1);
  EXPECT_EQ(allocations(), before);
}

// ---- The clock

TEST_F(DisplayTest, CountsTheBattleInAndItsTimeDown) {
  CountDown& clock = *display->countDown;
  std::vector<std::string> heard;
  clock.StartCountDownStart([&heard] { heard.push_back("begins"); });
  std::vector<std::string> words;
  // Each pass looks one frame in and then waits 0.7 seconds, long enough for the next word. The
  // callback comes together with the fourth word, not after it.
  for (int i = 0; i < 4; ++i, driver.run(0.7f)) {
    driver.frame();
    words.push_back(clock.countDownStartText->text());
    EXPECT_EQ(heard.size(), i == 3 ? 1u : 0u);
  }
  EXPECT_THAT(words, ElementsAre("3", "2", "1", "KILL!"));
  driver.run(0.5f);
  EXPECT_EQ(clock.countDownStartText->text(), "");

  clock.levelDuration = 45;
  EXPECT_EQ(clock.GetTimeHasPassed(), 45);
  clock.StartCountDown([&heard] { heard.push_back("over"); });
  EXPECT_EQ(clock.countDownText->text(), " 00:45");
  driver.run(30.1f);
  EXPECT_EQ(clock.countDownText->text(), " 00:15");
  // 14.9 seconds are left and read as 15, while the 30.1 that have gone count as 31.
  EXPECT_EQ(clock.GetTimeHasPassed(), 31);
  clock.PauseCountDown();
  driver.run(3);
  clock.ResumeCountDown();
  game().gameState = GameState::PAUSE;
  driver.run(3);
  EXPECT_EQ(clock.countDownText->text(), " 00:15");
  game().gameState = GameState::PLAYING;
  // Neither the clock's own pause nor the game's has taken time off: 14.9 minus 14 leaves 0.9, so
  // the end comes within the 1.5 seconds that follow.
  driver.run(14);
  EXPECT_EQ(heard.size(), 1u);
  driver.run(1.5f);
  EXPECT_THAT(heard, ElementsAre("begins", "over"));
  EXPECT_EQ(clock.countDownText->text(), "TIME UP!");

  clock.StartCountDown([&heard] { heard.push_back("stopped"); });
  driver.run(1);
  display->object().hide();
  EXPECT_EQ(clock.GetTimeHasPassed(), 45);  // for the next battle
  // Hiding the display has stopped the clock: these 50 seconds outlast the 45, and still no
  // callback comes.
  driver.run(50);
  EXPECT_EQ(heard.size(), 2u);
}

}
