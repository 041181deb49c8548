#pragma once

#include <span>
#include <string>
#include <string_view>

#include "platform/Ads.h"
#include "records/enums/Ads.h"

// Each serves the names of its kind that have no placement of their own.
inline constexpr char PLOpenDefault[] = "openad_default", PLBnDefault[] = "bn_default", PLClDefault[] = "cl_default";
inline constexpr char PLRectDefault[] = "rect_default", PLRectNtDefault[] = "rectnt_default";
inline constexpr char PLNtDefault[] = "nt_default", PLGiftDefault[] = "gift_default";
inline constexpr char PLFullDefault[] = "full_default", PLFull2Default[] = "full_2_default";

inline constexpr char PLFullSplash[] = "full_splash";  // at the start
inline constexpr char PLFullResume[] = "full_resume";  // on coming back to the game

// What tells one kind of ad from another by name.
struct AdKindNames {
  AdKind kind;
  std::string_view defaultPlacement;
  int formatCode;               // for FIRhelper::getAdformatAdmob, which numbers the kinds in its own way
  std::string_view impression;  // the analytics event of a paid one
};

// In the order in which an adapter sets them up.
std::span<const AdKindNames> allAdKinds();
const AdKindNames& namesOf(AdKind kind);
std::string formatOf(AdKind kind);  // in analytics events

// The placement string that holds when the policy has none. Its ad unit ids are settings.
std::string builtInPlacements(AdKind kind);

inline void tell(const AdCallBack& cb, AD_State state) {
  if (cb) AdCallBack{cb}(state);  // a copy, since the caller may put another in its place
}
