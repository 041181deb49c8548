#pragma once

#include "framework/Singleton.h"

// Decides at the start whether the device is a weak one, and then draws and sounds more cheaply for the whole run.
class AutoPerformanceOptimizer : public Singleton<AutoPerformanceOptimizer> {
  DESCRIBED(AutoPerformanceOptimizer)
 public:
  float lowEndRenderScale = 0.75f;
  int lowEndTargetFPS = 30;
  int lowRamThresholdMB = 3000;
  float highEndRenderScale = 1;
  int highEndTargetFPS = 60;
  int FPSDetectLowEnd = 30;  // a frame below this rate is a slow one

  bool devicesIsLowEnd = false;

  // The first of the three tests that finds the device weak gives its number as the reason.
  void Decide();
  static bool IslowDeviceByName();
  bool IsLowEndDevice() const;
  static bool IslowDeviceByScore();

  static int GetAndroidAPILevel();  // -1 on another system

  void ApplyLowEndSettings(int type);
  void ApplyHighEndSettings();

  // The other way to find a weak device, by its frame rate. Whoever wants it calls this once a frame.
  void calculatorFps();

  void onStarted() override;

 private:
  engine::Routine CleanUpMemory();
  void CountSlowFrame(float fps);

  float timeTurnEnter = 0, time4countCon5 = 0;  // seconds of the watch: now, and at the last slow frame
  float deltaTime = 0;                          // of a frame, smoothed
  // Frames: in all, in a row (Con), and with no gap of more than five seconds (Con5).
  int countLowFps = 0, countLowFpsCon = 0, countLowFpsCon5 = 0;
  int countVerylow = 0, countVerylowCon = 0;
  int countHighFps = 0;
};
