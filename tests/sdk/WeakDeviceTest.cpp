#include <gmock/gmock.h>

#include "engine/drawing/Display.h"
#include "engine/interface/Canvas.h"
#include "platform/Device.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/AutoPerformanceOptimizer.h"
#include "sdk/layout/CanvasPropertyOverrider.h"
#include "sdk/RecordingAnalytics.h"
#include "support/EngineTest.h"

namespace {

using engine::Display;
using engine::Engine;
using engine::World;

class WeakDeviceTest : public engine::EngineTest {
 protected:
  AutoPerformanceOptimizer& start() {
    Engine::end();
    Engine::start({.window = false, .sound = false, .seed = 1});
    events = RecordingAnalytics::install();
    engine::Device::current().facts.memory = 1;
    World::create("Analytics").add<FIRhelper>();
    auto& optimizer = World::create("Optimizer").add<AutoPerformanceOptimizer>();
    frames(3);
    EXPECT_FALSE(optimizer.devicesIsLowEnd) << "a run without a window is never judged";
    events->clear();
    return optimizer;
  }
  void expectReason(int reason) const {
    std::vector<std::string> expected;
    if (reason) expected.push_back("to_low_devices_" + std::to_string(reason));
    EXPECT_EQ(*events, expected);
    EXPECT_EQ(Display::frameRate(), reason ? 30 : 60);
  }

  std::shared_ptr<std::vector<std::string>> events;
};

TEST_F(WeakDeviceTest, TheFirstTestThatFindsItWeakIsTheReason) {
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
    engine::Device::current().facts = facts;
    optimizer.Decide();
    optimizer.Decide();
    expectReason(reason);
  }
}

TEST_F(WeakDeviceTest, SlowFramesGiveItAway) {
  const struct {
    int slowOfAHundred, frames, reason;
  } runs[] = {{100, 340, 0}, {100, 400, 2}, {20, 1500, 3}, {1, 1500, 0}};
  for (const auto& [slow, count, reason] : runs) {
    AutoPerformanceOptimizer& optimizer = start();
    for (int i = 0; i < count; ++i) {
      Engine::frame(i % 100 < slow ? 1.0 / 12 : 1.0 / 60);
      optimizer.calculatorFps();
    }
    expectReason(reason);
  }
}

using SafeAreaTest = engine::EngineTest;

TEST_F(SafeAreaTest, AFrameKeepsClearOfACutOut) {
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

}
