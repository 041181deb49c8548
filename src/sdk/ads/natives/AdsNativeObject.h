#pragma once

#include <memory>
#include <string>

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
class Label;
class Picture;
}
class AdsNativeWrapper;

// A place on one of the game's own screens for a native ad. It asks for one whenever it appears and gives it back when
// it goes. The ad manager switches it off where no ad may show.
class AdsNativeObject : public engine::Component {
  DESCRIBED(AdsNativeObject)

  std::string placement;
  int dfShow = 0;  // the flag of a placement without a rule: with 0 it stays off until a rule names it
  bool stillShowWhenRmAd = false;
  bool isVertical = false;  // the shape of its picture

  engine::Ref<engine::Button> card;  // hidden while there is nothing to show
  engine::Ref<engine::Label> headline, body;
  engine::Ref<engine::Object> blank;  // stands in for the texts of an ad that brings none
  engine::Ref<engine::Image> picture;
  std::shared_ptr<engine::Picture> spDefault;

  const std::shared_ptr<AdsNativeWrapper>& ad() const { return held; }
  void setAd(std::shared_ptr<AdsNativeWrapper> ad);

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  void draw(std::shared_ptr<AdsNativeWrapper> what);

  std::shared_ptr<AdsNativeWrapper> held;   // the network's
  std::shared_ptr<AdsNativeWrapper> drawn;  // that one, or a promoted game
};
