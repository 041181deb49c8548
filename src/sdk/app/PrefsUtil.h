#pragma once

#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"

// Settings that the player makes.
struct PrefsUtil {
  // 1: the device may vibrate.
  static int VibrateSetting() { return PrefsBase::getInt(GameHelper::KeyConfigVibrate, 1); }
  static void SetVibrateSetting(int value) { PrefsBase::setInt(GameHelper::KeyConfigVibrate, value); }
};
