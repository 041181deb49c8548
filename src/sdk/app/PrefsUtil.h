#pragma once

#include "sdk/app/PrefsBase.h"

// Settings that the player makes.
struct PrefsUtil {
  // 1: the device may vibrate.
  static int VibrateSetting() { return PrefsBase::getInt("key_config_vibrate", 1); }
  static void SetVibrateSetting(int value) { PrefsBase::setInt("key_config_vibrate", value); }
};
