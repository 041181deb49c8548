// The networks whose libraries aren't part of the game. They hold their places in the manager and are never enabled.
#pragma once

#include "sdk/ads/AdsBase.h"

class AdsWithoutLibrary : public AdsBase {
  DESCRIBED(AdsWithoutLibrary)

  void load(AdKind, const std::string&, AdCallBack cb = {}) override { tell(cb, AD_State::AD_LOAD_FAIL); }
};

// One that has a single ad unit id for each kind, and so only default placements.
class AdsSingleIds : public AdsWithoutLibrary {
  DESCRIBED(AdsSingleIds)

  void InitAds() override;
};

class AdsAdmob : public AdsSingleIds {
  DESCRIBED(AdsAdmob)
  std::string getname() const override { return "adsmob"; }
};

class AdsIron : public AdsSingleIds {
  DESCRIBED(AdsIron)
  std::string getname() const override { return "iron"; }

  // What its library would call.
  struct Impression {
    std::string placement, adFormat, adNetwork, adUnitId, country;
    double revenue = 0;  // US dollars
  };
  void onSdkInitialized();
  static void onImpressionData(const Impression& impression);
};

class AdsMax : public AdsWithoutLibrary {
  DESCRIBED(AdsMax)
  std::string getname() const override { return "max"; }
};

class AdsToponMe : public AdsWithoutLibrary {
  DESCRIBED(AdsToponMe)
  std::string getname() const override { return "topon"; }
};

class AdsMaxMy : public AdsSingleIds {
  DESCRIBED(AdsMaxMy)
  std::string getname() const override { return "adsmaxMy"; }

  void setCfNtFull(std::string_view scfntfullClick);
};

// Meta doesn't say what an impression pays, so each counts as much as AdMob's last native ad.
class AdsAFbMy : public AdsSingleIds {
  DESCRIBED(AdsAFbMy)
  std::string getname() const override { return "adsFbMy"; }

  static inline float FbPerPost = 100;  // percent of that value that is reported

  void AdsAwake() override;
  void setCfNtFull(std::string_view scfntfullClick);
  void setCfNtFullFbExcluse(std::string_view) {}  // Meta's bridge gets these areas from the AdMob adapter

  void onStarted() override;
  void onDestroyed() override;

 private:
  double valueOfImpression() const;  // US dollars
};
