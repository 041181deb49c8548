#pragma once

#include <span>
#include <string_view>

#include "platform/Ads.h"

// What a plugin can report of an ad.
ENUM(AdHappening, Loaded = 0, LoadFail, FailedToShow, Showed, Click, Impresstion, Dismissed, FinishShow, Reward, Paid)

// The way of one report, by the names of its stations. The code that carries it is the same for all.
struct AdRoute {
  AdHappening happening;
  std::string_view callback;  // of the bridge, which the proxy calls; empty when no plugin makes this report
  std::string_view event;     // that the bridge then raises
  std::string_view handler;   // of the adapter, as error lines call it; empty when adapters don't listen
};

std::span<const AdRoute> routesOf(AdKind kind);
// None for what never happens to that kind.
const AdRoute* routeOf(AdKind kind, AdHappening happening);
const AdRoute* routeOfCallback(std::string_view callback);
