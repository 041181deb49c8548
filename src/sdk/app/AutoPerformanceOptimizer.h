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

  // `type` is the reason that analytics are told.
  void ApplyLowEndSettings(int type);
  void ApplyHighEndSettings();

  void onStarted() override;

 private:
  engine::Routine CleanUpMemory();
};
