/*
 * Starts SDKManager beside FIRhelper in a fresh world and checks what reaches the recorded
 * analytics and the stored preferences. A test first seeds PrefsBase and the device's clock or
 * facts, then calls start() and runs frames, since start-up work is finished only after a couple
 * of them. The preferences carry sessions, active days and an unfinished level from one start to
 * the next. Pauses, covered time and clock changes are simulated through the engine, so no test
 * waits in real time.
 */
#include "sdk/app/SDKManager.h"

#include <gmock/gmock.h>

#include "engine/drawing/Display.h"
#include "engine/drawing/Picture.h"
#include "engine/World.h"
#include "platform/Device.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/RecordingAnalytics.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace {

using engine::World;
using testing::Contains;
using testing::ElementsAre;

class SDKManagerTest : public engine::EngineTest {
 protected:
  // A stored country and a fixed clock keep results independent of the machine. The time is 2
  // January 2024, 09:00 UTC, far enough from midnight that small shifts stay within the day.
  SDKManagerTest() {
    PrefsBase::setString("mem_countryCode", "de");
    engine::Device::current().setClock(1704186000000);
  }
  SDKManager& start() {
    auto& object = World::create("SDK");
    object.add<FIRhelper>();
    return object.add<SDKManager>();
  }
  // The recorder is installed while the fixture is built, so it also catches events from the very
  // start of a test.
  const std::shared_ptr<std::vector<std::string>> events = RecordingAnalytics::install();
};

TEST_F(SDKManagerTest, EventsWaitUntilTheServiceIsReady) {
  FIRhelper::logEvent("early");
  FIRhelper::setUserProperty("house", "Owls");
  start();
  frames(1);
  EXPECT_TRUE(events->empty());
  frames(1);
  FIRhelper::logTime4Firebase("init", 2500);
  FIRhelper::logEvent4CheckErr("hidden");
  // The whole list is compared, so order counts and "hidden" must not appear. What was logged
  // before start() follows "login" in its original order, and a time of 2500 is reported with the
  // suffix 3.
  EXPECT_THAT(*events, ElementsAre("fir_init_1", "login", "early", "house=Owls", "finish_loading", "fir_init_fetch_1",
                                   "fir_rm_fetch_1", "fir_init_3"));
}

TEST_F(SDKManagerTest, VisitsEndAfterHalfAnHourAwayAndDaysAtMidnight) {
  constexpr std::int64_t Minute = 60'000, Day = 24 * 60 * Minute, Evening = 1704186000000 + 12 * 60 * Minute;
  // Ends the engine and starts it anew at the given time, while the preferences stay. A manager
  // returned earlier belongs to the engine that was ended, so the blocks below keep each reference
  // only until the next call.
  const auto openAt = [this](std::int64_t time) -> SDKManager& {
    engine::Engine::end();
    engine::Engine::start({.window = false, .sound = false, .seed = 1});
    engine::Device::current().setClock(time);
    return start();
  };
  {
    const SDKManager& first = openAt(Evening);
    EXPECT_TRUE(first.counSessionGame == 1 && first.activeDay == 1 && first.flagNewDay);
    EXPECT_EQ(PrefsBase::getInt("mem_ver_app_ins", 0), 21);
  }
  {
    const SDKManager& soon = openAt(Evening + 29 * Minute);
    EXPECT_TRUE(soon.counSessionGame == 1 && soon.activeDay == 1 && !soon.flagNewDay);
    engine::World::tellPaused(true);
    // The clock moves between the two pause calls, so the absence lasts from minute 29 to minute
    // 70. That is 41 minutes, more than the half hour that ends a visit.
    engine::Device::current().setClock(Evening + 70 * Minute);
    engine::World::tellPaused(false);
    frames(7 * 60);
    EXPECT_EQ(soon.counSessionGame, 2);
  }
  EXPECT_EQ(openAt(Evening - Day).activeDay, 1);  // the clock was set back
  EXPECT_EQ(openAt(Evening + Day).activeDay, 2);
  EXPECT_EQ(openAt(Evening + 30 * Day).activeDay, 3);  // it was set ahead, and then put right
  // Going back from day 30 to day 2 adds nothing, but day 2 becomes the new point of comparison.
  // Otherwise day 3, which is still before day 30, wouldn't count as the fourth.
  EXPECT_EQ(openAt(Evening + 2 * Day).activeDay, 3);
  EXPECT_EQ(openAt(Evening + 3 * Day).activeDay, 4);
  // 2 January plus 364 days is 31 December 2024, day 366 of a leap year. The next date is day 1 of
  // 2025, so comparing the day of the year without the year would take it for a step back.
  EXPECT_EQ(openAt(Evening + 364 * Day).activeDay, 5);
  EXPECT_EQ(openAt(Evening + 365 * Day).activeDay, 6);  // New Year's Day after a leap year
}

TEST_F(SDKManagerTest, ABattleIsBracketed) {
  SDKManager& manager = start();
  frames(2);
  // Drops the start-up events, so that the exact list below holds the battle alone.
  events->clear();
  int longLevels = 0;
  SDKManager::CBLongLevel->add(&manager, [&] { ++longLevels; });

  manager.onPlayGame(12, LevelPassStatus::PlayAgain, "tank_3", "dungeon", ELevelDiff::Hard);
  // 125 frames of 0.1 s make 12.5 s of play, stored as 12. The 60 covered frames would add 6 s and
  // give 18 if they counted.
  for (int i = 0; i < 125; ++i) engine::Engine::frame(0.1);
  engine::Engine::setCovered(true);  // time behind an ad isn't played
  for (int i = 0; i < 60; ++i) engine::Engine::frame(0.1);
  engine::Engine::setCovered(false);
  manager.onEndGame(LevelPassStatus::WinAgain, "boss");
  EXPECT_THAT(*events, ElementsAre("level_dungeon_012_play", "level_dungeon_012_playagain", "level_dungeon_012_win",
                                   "level_dungeon_012_winagain"));
  EXPECT_EQ(PrefsBase::getInt("mem_tot_tim_gpla", 0), 12);
  EXPECT_EQ(longLevels, 1);

  // The battle is already closed by the first onEndGame, so a second one is reported as an error.
  expectError("let double check play game");
  manager.onEndGame(LevelPassStatus::Lose, "");
}

TEST_F(SDKManagerTest, ALevelThatWasKilledIsClosedAtTheNextStart) {
  // These are the values that a process killed during level 7 leaves behind. They must be in place
  // before start(), which logs the missing end and resets the status, so that a later start
  // doesn't close the level again.
  PrefsBase::setInt("mem_status_play", 1);
  PrefsBase::setInt("mem_lv_play_4_log", 7);
  PrefsBase::setString("mem_mode_play_4_log", "campain");
  start();
  frames(2);
  EXPECT_THAT(*events, Contains("level_campain_007_endother").Times(1));
  EXPECT_EQ(PrefsBase::getInt("mem_status_play", 1), 0);
}

TEST_F(SDKManagerTest, ThePlayerIsWhereTheDeviceSays) {
  // Replaces the fixture's "de", because a country that is already stored would hide the device's.
  // "VN" is then kept in lower case, both in the helper and in the preferences.
  PrefsBase::setString("mem_countryCode", "default");
  engine::Device::current().facts.country = "VN";
  engine::Device::current().facts.language = "";
  engine::Device::current().facts.advertisingId = "0a1b2c";
  PrefsBase::setString("key_ads_identify", "00000000-0000-0000-0000-000000000000");
  const GameHelper& helper = GameHelper::Instance();
  EXPECT_EQ(helper.AdsIdentify, "");
  start();
  frames(2);
  EXPECT_EQ(helper.countryCode, "vn");
  EXPECT_EQ(helper.languageCode, "default");
  EXPECT_EQ(helper.AdsIdentify, "0a1b2c");
  EXPECT_EQ(GameHelper::getFlagVn(), 1);
  EXPECT_EQ(PrefsBase::getString("mem_countryCode", ""), "vn");
  EXPECT_EQ(SDKManager::getDeviceId(), "0a1b2c");
  EXPECT_THAT(*events, Contains("check_isvna1vn_1").Times(1));
}

TEST_F(SDKManagerTest, AClickOnAnAdHoldsAppOpenAdsBackUntilThePlayerIsBackOrHasNotLeft) {
  SDKManager& manager = start();
  frames(2);
  // A reference, not a copy, so each check below reads the current state.
  const bool& isAllowed = GameHelper::Instance().isAlowShowAppOpenAd;
  manager.onClickAd();
  // A player who never leaves is released between frame 145 and frame 155 after the click.
  frames(145);
  EXPECT_FALSE(isAllowed);
  frames(10);
  EXPECT_TRUE(isAllowed);

  manager.onClickAd();
  World::tellPaused(true);
  // 200 paused frames are more than the 155 that sufficed above, yet ads are still held back 18
  // frames after the return. The release follows by frame 24, so it depends on coming back and not
  // on the time since the click.
  frames(200);
  World::tellPaused(false);
  frames(18);
  EXPECT_FALSE(isAllowed);
  frames(6);
  EXPECT_TRUE(isAllowed);
}

TEST_F(SDKManagerTest, LowMemoryTakesUnseenPicturesOffTheDeviceIfThatIsWanted) {
  SDKManager& manager = start();
  const auto device = engine::Display::device();
  const auto seen = engine::Picture::load("ui/panel")->texture, unseen = engine::Picture::load("ui/logo")->texture;
  // If both pictures shared one texture, using one would keep the other and the test would show
  // nothing.
  ASSERT_NE(seen, unseen);
  for (const auto& texture : {seen, unseen}) texture->onDevice(device);
  frames(200);
  const std::size_t both = engine::Texture::bytesOfFilesOnDevice();
  for (const int wanted : {0, 1}) {
    PrefsBase::setInt("is_unload_when_lowmem", wanted);
    manager.onLowMemory();
    // Puts the seen texture back on the device if it was taken off, so a total below the earlier
    // one can only come from the unseen one.
    seen->onDevice(device);
    EXPECT_EQ(engine::Texture::bytesOfFilesOnDevice() < both, wanted == 1);
  }
  EXPECT_THAT(*events, Contains("app_low_mem"));

  // Stays 0 if the callback isn't called; the picture is expected by the end of the next frame.
  int width = 0;
  manager.Screenshot([&](const engine::Pixels& picture) { width = picture.width; });
  frames(1);
  EXPECT_EQ(width, 1280);
}

}
