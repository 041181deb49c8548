#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/Describe.h"

// The kinds of ad, by the codes with which the plugins report them and the names that their methods end in. Cl is
// collapsible, Nt native, Ic with an icon, Full an interstitial, Gift a rewarded ad, FullRw… a rewarded format in the
// place of an interstitial. Native, the ad inside one of the game's own views, has a client of its own.
ENUM(AdKind, Banner = 0, BannerCl, BannerRect, NativeFull, Full, Gift, NativeCl, OpenAd, BnNt = 10, FullRwInter,
     FullRwRw, RectNt, NativeIcFull = 30, Native = 100)

constexpr bool isRewarded(AdKind kind) {
  return kind == AdKind::Gift || kind == AdKind::FullRwInter || kind == AdKind::FullRwRw;
}
constexpr bool isNativeFull(AdKind kind) {
  return kind == AdKind::NativeFull || kind == AdKind::NativeIcFull;
}
constexpr bool collapses(AdKind kind) {
  return kind == AdKind::BannerCl || kind == AdKind::NativeCl;
}
// The others are views that stand beside the game.
constexpr bool coversScreen(AdKind kind) {
  return isRewarded(kind) || isNativeFull(kind) || kind == AdKind::Full || kind == AdKind::OpenAd;
}

namespace engine {

// The plugins of the ad networks. They are foreign code: their methods are called by name, and they call back by name,
// on threads of their own.
class Ads {
 public:
  using Value = std::variant<bool, int, std::int64_t, float, double, std::string>;
  using Values = std::vector<Value>;
  using Listener = std::function<void(std::string_view callback, const Values& arguments)>;

  // One object of a plugin's class, with whom it calls back.
  struct Plugin {
    std::string className, interfaceName;
    Listener listener;
  };

  // An ad that the game draws itself.
  struct NativeAd {
    std::string network, headline, body, pictureUrl;
    std::function<void()> open;  // the player has clicked it
  };
  // Both are called on any thread.
  struct NativeListener {
    std::function<void(std::optional<NativeAd>)> answered;  // with nothing when there is no ad
    std::function<void(std::int64_t valueMicros, std::string currencyCode)> paid;
  };

  static Ads& current();
  static void use(std::unique_ptr<Ads> ads);

  // For this run, the main thread waits until a stand-in's thread has made each of its reports. They then arrive in the
  // same frame every time.
  static void keepInStep(bool inStep);
  static bool isInStep();

  virtual ~Ads() = default;

  virtual bool hasClass(std::string_view className) const = 0;
  // From the main thread. Methods that have no answer give false.
  virtual bool call(const std::shared_ptr<const Plugin>& plugin, std::string_view method, const Values& arguments) = 0;
  virtual void loadNative(const std::string& /*adsId*/, NativeListener listener) { listener.answered(std::nullopt); }
};

}
