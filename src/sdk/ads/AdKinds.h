#pragma once

#include <span>
#include <string>
#include <string_view>

#include "platform/Ads.h"
#include "records/enums/Ads.h"

// What a plugin can report of an ad.
ENUM(AdHappening, Loaded = 0, LoadFail, FailedToShow, Showed, Click, Impresstion, Dismissed, FinishShow, Reward, Paid)

inline constexpr char PLFullDefault[] = "full_default", PLFull2Default[] = "full_2_default";
inline constexpr char PLFullSplash[] = "full_splash";  // at the start
inline constexpr char PLFullResume[] = "full_resume";  // on coming back to the game
inline constexpr char PLGiftDefault[] = "gift_default";

// All that tells one kind of ad from another by name.
struct AdKindNames {
  AdKind kind;
  std::string_view format;            // in analytics events
  std::string_view defaultPlacement;  // serves the names that have no placement of their own
  std::string_view eventPrefix;       // of the bridges' events
};

// In the order in which an adapter sets them up.
std::span<const AdKindNames> allAdKinds();
const AdKindNames& namesOf(AdKind kind);

// Such as "onRewardDismissed" or "onBNClose". Empty for what never happens to that kind.
std::string eventName(AdKind kind, AdHappening happening);

// The placement string that holds when the policy has none. Its ad unit ids are settings.
std::string builtInPlacements(AdKind kind);

inline void tell(const AdCallBack& cb, AD_State state) {
  if (cb) AdCallBack{cb}(state);  // a copy, since the caller may put another in its place
}
