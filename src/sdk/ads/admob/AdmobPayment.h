#pragma once

#include <string>

#include "sdk/ads/AdEvents.h"

// Tells analytics and the ad manager what an ad of AdMob has paid. The second ad of a request isn't counted as an
// impression of its own.
void reportAdmobPayment(AdKind kind, const std::string& placement, const AdReport& report, bool isShow2 = false);
