#pragma once

#include "engine/Component.h"
#include "sdk/ads/IAdsHelper.h"

namespace engine {
class Frame;
}

// Plain views in the place of ads, for trying a screen out without the ad manager. The game doesn't use it.
class AdsEditorCtr : public engine::Component {
  DESCRIBED(AdsEditorCtr)

  engine::Ref<engine::Object> adsEditor, fullEditor, giftEditor, loadingAdsCtr;
  engine::Ref<engine::Frame> rectEditor;
  bool isFullEditorLoaded = false, isFullEditorLoading = false;
  bool isGiftEditorLoaded = false, isGiftEditorLoading = false;

  void showFullEditor();
  void loadGiftEditor();
  void showGiftEditor();
  // The offsets are shares of the screen.
  void showRect(AD_BANNER_POS location, float dxCenter, float dyVertical);
  void hideRect();
};
