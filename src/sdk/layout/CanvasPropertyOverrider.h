#pragma once

#include "engine/Component.h"
#include "engine/Vector.h"

// Keeps a frame that fills the screen clear of a cut-out at its side.
class CanvasPropertyOverrider : public engine::Component {
  DESCRIBED(CanvasPropertyOverrider)

  bool isSafeCanvas = true;

  void UpdateCanvasProperty();

  // The system's bar along the lower edge, in pixels. It is 0 until it has been read, and where there is none.
  static inline int navigationBarHeight = 0;
  static void GetNavigationBarHeight();
  static engine::Rect offset() { return {{}, {0, static_cast<float>(navigationBarHeight)}}; }

  void onStarted() override { UpdateCanvasProperty(); }
};
