#pragma once

#include <memory>
#include <optional>
#include <string>

#include "platform/Ads.h"

struct PromoGameOb;
enum class MyAdNativeOrient;

// What stands in an AdsNativeObject: a network's native ad, or another game of ours while there is none.
class AdsNativeWrapper {
 public:
  explicit AdsNativeWrapper(std::string adsId) : adsId(std::move(adsId)) {}
  // None when no game is promoted with a picture of that shape.
  static std::shared_ptr<AdsNativeWrapper> ofPromotedGame(MyAdNativeOrient orient);

  std::string adsId;
  std::string placement;                         // where it was last shown
  std::optional<engine::Ads::NativeAd> content;  // once it is loaded

  void onClick() const;
  void onPaid(std::int64_t valueMicros, const std::string& currencyCode) const;

 private:
  std::shared_ptr<PromoGameOb> game;
};
