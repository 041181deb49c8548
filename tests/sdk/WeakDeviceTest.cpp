/*
 * Checks how AutoPerformanceOptimizer judges a device by its facts and by its frame times, and
 * what follows from the verdict: a lower frame rate and the release of unseen pictures. A verdict
 * shows up as one logged event and a rate of 30. The other tests cover the layout: frames keep
 * clear of cut-outs, groups refresh on request, and in the real game no control lies under a
 * cut-out while the backdrops still run beneath it.
 */
#include <gmock/gmock.h>

#include "driver/Shortcuts.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Layout.h"
#include "platform/Device.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/AutoPerformanceOptimizer.h"
#include "sdk/app/SDKManager.h"
#include "sdk/layout/CanvasPropertyOverrider.h"
#include "sdk/layout/RefreshLayoutGroup.h"
#include "sdk/RecordingAnalytics.h"
#include "support/EngineTest.h"
#include "widgets/tanks/ScrollUnitResource.h"

namespace {

using engine::Display;
using engine::Engine;
using engine::World;

class WeakDeviceTest : public engine::EngineTest {
 protected:
  // Starts the engine afresh so that no verdict of an earlier case remains. The optimizer belongs
  // to the world, so the returned reference is good only until the next start(). The events of
  // starting are cleared, which leaves the log to the test.
  AutoPerformanceOptimizer& start() {
    Engine::end();
    Engine::start({.window = false, .sound = false, .seed = 1});
    events = RecordingAnalytics::install();
    // So little memory would count as weak (2900 already does below), so the missing verdict is
    // due to the missing window.
    engine::Device::current().facts.memory = 1;
    World::create("Analytics").add<FIRhelper>();
    auto& optimizer = World::create("Optimizer").add<AutoPerformanceOptimizer>();
    frames(3);
    EXPECT_FALSE(optimizer.devicesIsLowEnd) << "a run without a window is never judged";
    events->clear();
    return optimizer;
  }
  // Reason 0 means no event and 60 frames a second. Any other means exactly one event, even after
  // several calls of Decide, and 30.
  void expectReason(int reason) const {
    std::vector<std::string> expected;
    if (reason) expected.push_back("to_low_devices_" + std::to_string(reason));
    EXPECT_EQ(*events, expected);
    EXPECT_EQ(Display::frameRate(), reason ? 30 : 60);
  }

  std::shared_ptr<std::vector<std::string>> events;
};

TEST_F(WeakDeviceTest, TheFirstTestThatFindsItWeakIsTheReason) {
  // The first device would also fail on memory, yet its model is tested first and gives reason 1.
  // The next three each fail on one fact: memory, graphics, or four cores at 1700. A clock of 0
  // doesn't count as slow. With 3500 of memory, eight cores pass and two give reason 3.
  const struct {
    engine::DeviceFacts facts;
    int reason;
  } devices[] = {{{.model = "sm-j250f", .cores = 8, .megahertz = 2000, .memory = 2000}, 1},
                 {{.cores = 8, .megahertz = 2000, .memory = 2900}, 2},
                 {{.graphics = "Mali-T880", .cores = 8, .megahertz = 2000, .memory = 8000}, 2},
                 {{.cores = 4, .megahertz = 1700, .memory = 8000}, 2},
                 {{.cores = 4, .megahertz = 0, .memory = 8000}, 0},
                 {{.graphics = "Adreno 610", .cores = 8, .megahertz = 2000, .memory = 3500}, 0},
                 {{.cores = 2, .megahertz = 2000, .memory = 3500}, 3}};
  for (const auto& [facts, reason] : devices) {
    AutoPerformanceOptimizer& optimizer = start();
    // Set after start(), which writes facts of its own.
    engine::Device::current().facts = facts;
    optimizer.Decide();
    optimizer.Decide();
    expectReason(reason);
  }
}

TEST_F(WeakDeviceTest, SlowFramesGiveItAway) {
  // At 1/12 of a second each, 340 slow frames last 28.3 seconds and pass, while 400 last 33.3 and
  // don't. With 20 slow ones in each hundred, 1500 frames take 25 + 20 = 45 seconds and give
  // reason 3. One in a hundred is forgiven.
  const struct {
    int slowOfAHundred, frames, reason;
  } runs[] = {{100, 340, 0}, {100, 400, 2}, {20, 1500, 3}, {1, 1500, 0}};
  for (const auto& [slow, count, reason] : runs) {
    start();
    auto& sdk = World::create("SDK").add<SDKManager>();
    frames(3);
    events->clear();
    for (int i = 0; i < count; ++i) {
      // The slow frames come in a block at the start of each hundred.
      Engine::frame(i % 100 < slow ? 1.0 / 12 : 1.0 / 60);
      sdk.calculatorFps();
    }
    expectReason(reason);
  }
}

TEST_F(WeakDeviceTest, ItLetsGoOfUnseenPicturesAgainAndAgain) {
  start().ApplyLowEndSettings(1);
  const auto device = Display::device();
  const auto seen = engine::Picture::load("ui/panel")->texture, unseen = engine::Picture::load("ui/logo")->texture;
  for (int round = 0; round < 2; ++round) {
    unseen->onDevice(device);
    const std::size_t both = engine::Texture::bytesOfFilesOnDevice();
    // The two spans add up: the first look comes after 14 seconds, the second after 15. The seen
    // picture is used after every frame and so stays, while the unseen one is used once a round.
    // The second round proves that a picture put back on the device is let go again.
    for (const int seconds : {14, 1}) {
      for (int i = 0; i <= seconds * 30; ++i) Engine::frame(1.0 / 30), seen->onDevice(device);
      EXPECT_EQ(engine::Texture::bytesOfFilesOnDevice() < both, seconds == 1) << "only after fifteen seconds";
    }
  }
}

using SafeAreaTest = engine::EngineTest;

TEST_F(SafeAreaTest, AFrameKeepsClearOfACutOut) {
  // On a screen 1280 wide, a cut of 128 on the right narrows the frame on both sides, to 128 and
  // 1152. A cut on the left moves only the left edge.
  const struct {
    float cutLeft, cutRight, left, right;
  } screens[] = {{0, 0, 0, 1280}, {0, 128, 128, 1152}, {128, 0, 128, 1280}};
  engine::Object& canvas = World::create("Canvas");
  canvas.add<engine::Frame>();
  canvas.add<engine::Canvas>();
  for (const auto& [cutLeft, cutRight, left, right] : screens) {
    Display::setCutOuts({cutLeft, 0}, {cutRight, 0});
    engine::Object& page = World::create("Page", &canvas);
    const auto& frame = page.add<engine::Frame>();
    page.add<CanvasPropertyOverrider>();
    frames(1);
    EXPECT_NEAR(frame.worldRect().min.x, left, 0.1);
    EXPECT_NEAR(frame.worldRect().max.x, right, 0.1);
  }
}

TEST_F(SafeAreaTest, ALayoutIsRefreshedWhenItShowsOnlyIfThatIsAskedFor) {
  for (const bool isAsked : {false, true}) {
    engine::Object& canvas = World::create("Canvas");
    canvas.add<engine::Frame>();
    canvas.add<engine::Canvas>();
    engine::Object& row = World::create("Row", &canvas);
    row.add<engine::Frame>();
    auto& layout = row.add<engine::Row>();
    auto& refresh = row.add<RefreshLayoutGroup>();
    refresh.refreshOnEnable = isAsked;
    refresh.delay = 0.5f;
    World::create("First", &row).add<engine::Frame>();
    const auto& second = World::create("Second", &row).add<engine::Frame>();
    row.hide();
    row.show();
    const float before = second.worldRect().min.x;
    // Changed after the row was shown, so only the delayed refresh, due after 0.5 seconds or 30
    // frames, can pick it up. Without the request nothing moves, which proves that the new spacing
    // alone has no effect.
    layout.spacing = 40;
    frames(35);
    EXPECT_EQ(second.worldRect().min.x > before, isAsked);
  }
}

TEST(CutOutTest, NoControlOfHomeOrBattleLiesUnderOneAndNoBackdropEndsAtIt) {
  constexpr float CutOut = 90;
  Driver::Options options = shortcuts::plainStart();
  options.width = 1560;
  Driver game(options);
  Display::setCutOuts({CutOut, 0}, {CutOut, 0});
  shortcuts::waitForPlayer(game);
  shortcuts::skipTutorial();
  shortcuts::waitForHome(game);
  const auto expectClear = [&](std::string_view screen) {
    ASSERT_TRUE(game.runUntil([&] { return game.shows(screen); }, 10)) << screen;
    game.run(2);
    for (const engine::Button* button : game.find("Interface")->allBelow<engine::Button>()) {
      if (button->object().getAbove<ScrollUnitResource>()) continue;  // the next tank waits beyond the edge
      // With cuts of 90 on a width of 1560, a button must lie between 89 and 1471, one unit of
      // tolerance included.
      const engine::Rect area = button->object().get<engine::Frame>()->worldRect();
      EXPECT_TRUE(area.min.x >= CutOut - 1 && area.max.x <= 1560 - CutOut + 1) << button->path();
    }
  };
  expectClear("Tabs");
  const engine::Pixels picture = Display::shot();
  // Compares a pixel just under the cut-out with one just beside it. A backdrop that ended at the
  // edge would show as a jump in colour.
  EXPECT_NEAR(picture.at(CutOut - 2, 1)[2], picture.at(CutOut + 2, 1)[2], 2) << "the sky's blue";
  game.press("Tabs/Shop");
  game.run(2);
  const engine::Pixels shop = Display::shot();
  EXPECT_NEAR(shop.at(CutOut - 2, 718)[0], shop.at(CutOut + 2, 718)[0], 2) << "the counter's red";
  game.press("Tabs/Home");
  game.run(2);
  game.press("UiMain/Play");
  game.run(2);
  game.pressKey("Return");
  game.run(2);
  // A second key press is needed only if the first did not bring up the battle.
  if (!game.shows("UiGameplayCampain")) game.pressKey("Return");
  expectClear("UiGameplayCampain");
}

}
