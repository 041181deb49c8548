#pragma once

#include "sdk/app/PrefsBase.h"

// Counts that are kept for whoever looks at a player's preferences: the ad manager reports each show, and nothing in
// the game reads them.
struct AnalyticCommonParam {
  static void countShowAdsFull(int count) { PrefsBase::setInt("analy_pr_countShowAdsFull", count); }
  static void countShowAdsGift(int count) { PrefsBase::setInt("analy_pr_countShowAdsGift", count); }
};
