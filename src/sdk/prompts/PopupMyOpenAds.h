#pragma once

#include <functional>

#include "engine/Component.h"
#include "sdk/ads/MyOpenAdsOb.h"

namespace engine {
class Button;
class Image;
}

// Shows an advertisement of our own over the whole screen. It is given one while it is hidden.
class PopupMyOpenAds : public engine::Component {
  DESCRIBED(PopupMyOpenAds)
  using Shown = std::function<void(int state)>;  // 1 it is shown, 2 it is gone

  engine::Ref<engine::Button> btClose;  // usable after a while
  engine::Ref<engine::Image> imgContent;

  void initAds(MyOpenAdsOb ad, Shown cb);
  void onclickAds();
  void onClickClose() { object().hide(); }

  void onEnabled() override;
  void onDisabled() override { TellGone(); }
  void onDestroyed() override { TellGone(); }

 private:
  engine::Routine LetClose();
  void TellGone();

  MyOpenAdsOb myads;
  Shown cbShow;
};
