/*
 * Looks for signs of a weak device when the component starts, and on the first match turns to
 * cheaper drawing and sound. Three tests run in a fixed order: model name, then memory, processor
 * and graphics, then a score. A match leads to ApplyLowEndSettings, which takes effect once,
 * guarded by devicesIsLowEnd, and leaves a routine running that frees idle textures. If no test
 * matches, the display and speaker settings stay untouched.
 */
#include "sdk/app/AutoPerformanceOptimizer.h"

#include "engine/drawing/Display.h"
#include "engine/sound/Speaker.h"
#include "engine/Text.h"
#include "platform/Device.h"
#include "sdk/ads/IAdsHelper.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelperAndroid.h"

// Names the tunable fields for the engine's description of the component. devicesIsLowEnd is left
// out, being a state of the run and not a setting.
DESCRIBE(AutoPerformanceOptimizer, engine::Component, lowEndRenderScale, lowEndTargetFPS, lowRamThresholdMB,
         highEndRenderScale, highEndTargetFPS, FPSDetectLowEnd)

using engine::Device;
using engine::Display;
using engine::format;

namespace {

void Say(const std::string& line) {
  engine::Log::information("[AutoPerformanceOptimizer] " + line);
}

// Callers change the text to the case in which their parts are written before they ask; a part in
// the other case would not match.
bool HasAny(const std::string& text, std::initializer_list<std::string_view> parts) {
  return std::ranges::any_of(parts, [&text](std::string_view part) { return engine::contains(text, part); });
}

}

// Without a window nobody plays: tests and tools behave alike on every machine.
void AutoPerformanceOptimizer::onStarted() {
  if (Display::hasWindow()) Decide();
}

void AutoPerformanceOptimizer::Decide() {
  if (IslowDeviceByName()) return ApplyLowEndSettings(1);
  if (IsLowEndDevice()) return ApplyLowEndSettings(2);
  if (IslowDeviceByScore()) return ApplyLowEndSettings(3);
}

bool AutoPerformanceOptimizer::IslowDeviceByName() {
  const std::string model = engine::upperCase(Device::current().facts.model);
  Say("IslowDeviceByName deviceModel=" + model);
  // A part may match anywhere in the model, so short ones reach far: "SM-J2" already covers
  // "SM-J200" and "SM-J250", and "TECNO" takes in every model with that word. New parts must be in
  // upper case.
  return HasAny(model, {"SM-A107F",        "SAMSUNG J6PRIMELTE",
                        "SM-J2",           "SM-J200",
                        "SM-J250",         "VIVO Y11",
                        "VIVO Y12",        "VIVO Y15",
                        "VIVO 2034",       "VIVO 1906",
                        "VIVO 1904",       "VIVO 2015",
                        "VIVO 1915",       "VIVO 1907",
                        "VIVO 2120",       "REDMI 6A",
                        "REDMI 7A",        "REDMI 8A",
                        "REALME RMX2185",  "XIAOMI OLIVELITE",
                        "REDMI OLIVEWOOD", "CPH1803",
                        "CPH1909",         "TECNO",
                        "INFINIX",         "ITEL",
                        "MALI-400",        "MALI-450",
                        "MALI-T720",       "POSITIVO T770G",
                        "LENOVO 8505F",    "LGE DH0LM",
                        "MOTOROLA CHANNEL"});
}

bool AutoPerformanceOptimizer::IsLowEndDevice() const {
  const engine::DeviceFacts& facts = Device::current().facts;
  const std::string gpu = engine::lowerCase(facts.graphics);
  Say(format("IsLowEndDevice RAM:{0}MB | GPU:{1} (cpuCores:{2}) | cpuMHz:{3}", facts.memory, gpu, facts.cores,
             facts.megahertz));
  // Four cores at 1500 MHz are slow, eight at the same clock are not.
  const bool isSlow = facts.cores <= 4 && facts.megahertz > 0 && facts.megahertz < 1800;  // 0: it doesn't tell
  // Any one of the three signs is enough. With the default threshold of 3000, a device that
  // reports 2900 MB is weak whatever its processor. The graphics parts must be in lower case.
  return facts.memory < lowRamThresholdMB || isSlow ||
         HasAny(gpu, {"mali-400", "mali-450", "mali-t", "adreno 3", "powervr", "g52", "g57 mp1"});
}

bool AutoPerformanceOptimizer::IslowDeviceByScore() {
  const engine::DeviceFacts& facts = Device::current().facts;
  const std::string gpu = engine::lowerCase(facts.graphics);
  // Each of the three parts gives 1 to 3 points, and graphics that match no part get 1.
  const int memory = facts.memory < 4000 ? 1 : facts.memory < 8000 ? 2 : 3;
  const int cores = facts.cores < 4 ? 1 : facts.cores < 8 ? 2 : 3;
  const int graphics = HasAny(gpu, {"g710", "adreno 7"}) ? 3 : HasAny(gpu, {"g76", "adreno 6"}) ? 2 : 1;
  const int score = memory + cores + graphics;
  Say(format("IslowDeviceByScore score={0}", score));
  // The lowest sum is 3, so this holds only when all three parts are at their lowest. 3500 MB, 2
  // cores and unlisted graphics give 3 and count as weak; with 4 cores the sum is 4 and they
  // don't.
  return score < 4;
}

int AutoPerformanceOptimizer::GetAndroidAPILevel() {
  return GameHelperAndroid::systemNumber("SDK_INT").value_or(-1);
}

// Textures need no setting: on every device they come when they are drawn and make room when they are idle.
void AutoPerformanceOptimizer::ApplyLowEndSettings(int type) {
  constexpr int CheapSound = 22'050;  // samples a second
  // The exchange sets the flag and tells its old value in one step. A second call just logs, so
  // the event isn't sent twice and no second clean-up routine starts.
  if (std::exchange(devicesIsLowEnd, true)) return Say("ApplyLowEndSettings but is low devices");
  Say(format("ApplyLowEndSettings {0}", type));
  FIRhelper::logEvent(format("to_low_devices_{0}", type));
  if (const auto ads = engine::World::find<IAdsHelper>()) ads->hideBanner(false);
  Display::setVerticalSync(false);
  Display::setFrameRate(lowEndTargetFPS);
  Display::setScale(lowEndRenderScale);
  engine::Speaker::setRate(CheapSound);
  start(CleanUpMemory());
}

engine::Routine AutoPerformanceOptimizer::CleanUpMemory() {
  constexpr float Every = 15;  // seconds
  // Has no end of its own. It waits before the first release, so nothing is freed during the first
  // 15 seconds.
  for (;;) {
    co_await engine::RealSeconds(Every);
    Display::releaseIdleTextures();
  }
}

// Changes the display alone: the speaker's rate, devicesIsLowEnd and a running CleanUpMemory stay
// as they are.
void AutoPerformanceOptimizer::ApplyHighEndSettings() {
  Say("ApplyHighEndSettings");
  Display::setVerticalSync(true);
  Display::setFrameRate(highEndTargetFPS);
  Display::setScale(highEndRenderScale);
}
