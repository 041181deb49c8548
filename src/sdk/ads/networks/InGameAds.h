// Ads inside the battle itself: on billboards, and by ear. No network for either is part of the game, so these only
// keep the settings that one would go by, and stand in no scene.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "framework/Singleton.h"

// The ad units of the billboards.
class GoogleHelper : public Singleton<GoogleHelper> {
  DESCRIBED(GoogleHelper)

  std::vector<std::vector<std::string>> listIds;  // in groups

  void initListIds(std::string_view text);  // "idA;idB#idC"
  void onCreated() override;
};

class AdCanvasHelper : public Singleton<AdCanvasHelper> {
  DESCRIBED(AdCanvasHelper)

  bool isEnable = false;
  bool isAlwaysShow = false;  // a billboard without an ad shows its own picture
  bool isClickable = false;

  void onCreated() override;
};

class AdAudioHelper : public Singleton<AdAudioHelper> {
  DESCRIBED(AdAudioHelper)

  bool isEnable = false;
  int deltaTime = 0;  // the least gap between two
  int countFull = 0;  // interstitials that come before the first
  int CfCountShowAudioMob = 0;

  void onCreated() override;
};
