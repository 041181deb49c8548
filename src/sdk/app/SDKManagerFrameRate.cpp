// The watch that finds a weak device by its slow frames.
#include "engine/Log.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "sdk/app/AutoPerformanceOptimizer.h"
#include "sdk/app/SDKManager.h"

using engine::format;

// Returns early during the first five seconds and once the device counts as low-end, so the slow
// frames of the start never enter the average.
void SDKManager::calculatorFps() {
  constexpr float WarmUp = 5, Gap = 5;  // seconds
  timeTurnEnter += engine::Time::frame();
  const auto optimizer = AutoPerformanceOptimizer::Instance();
  if (timeTurnEnter < WarmUp || !optimizer || optimizer->devicesIsLowEnd) return;
  // A tenth of the way to the newest frame time, so one hitch hardly counts: from 0.02 seconds, a
  // frame of 0.12 gives 0.03, which is 33 frames a second and not 8.
  deltaTime += (engine::Time::realFrame() - deltaTime) * 0.1f;
  const float fps = 1 / deltaTime;
  if (fps < static_cast<float>(optimizer->FPSDetectLowEnd)) return CountSlowFrame(fps);
  countLowFpsCon = countVerylowCon = 0;
  ++countHighFps;
  // A good frame ends the other two runs at once, but this one only when the last slow frame is
  // over five seconds old, so slow spells with short breaks add up.
  if (timeTurnEnter - time4countCon5 > Gap) countLowFpsCon5 = 0;
}

void SDKManager::CountSlowFrame(float fps) {
  constexpr float VeryLow = 15;
  ++countLowFps;
  ++countLowFpsCon;
  ++countLowFpsCon5;
  time4countCon5 = timeTurnEnter;
  if (fps <= VeryLow) {
    ++countVerylow;
    ++countVerylowCon;
  }
  engine::Log::information(format("low={0} lowcon={1} lowcon5={2} vlow={3} vlowcon={4} hfps={5}", countLowFps,
                                  countLowFpsCon, countLowFpsCon5, countVerylow, countVerylowCon, countHighFps));

  // Slow frames for every hundred good ones, not a share of all: 200 slow and 900 good give 22,
  // which passes the limit of 20. Without a good frame it is 0, which avoids a division by zero.
  const auto perHundredGood = [this](int frames) { return countHighFps == 0 ? 0 : frames * 100 / countHighFps; };
  const bool isSlowForLong = countVerylowCon >= 300 || countLowFpsCon >= 500 || countLowFpsCon5 >= 600;
  const bool isHardlyEverGood = countLowFps > 1000 && countHighFps <= 200;
  const bool isOftenSlow = perHundredGood(countLowFps) >= 20 || perHundredGood(countVerylow) >= 15;
  const bool hasSeenEnough = countLowFps + countHighFps > 1000;
  if (isSlowForLong || isHardlyEverGood) {
    engine::Log::information("low=detect1");
    AutoPerformanceOptimizer::Instance()->ApplyLowEndSettings(2);
  } else if (isOftenSlow && hasSeenEnough) {
    engine::Log::information("low=detect2");
    AutoPerformanceOptimizer::Instance()->ApplyLowEndSettings(3);
  }
}
