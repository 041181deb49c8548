#pragma once

#include "engine/Component.h"

// Keeps a frame that fills the screen clear of a cut-out at its side.
class CanvasPropertyOverrider : public engine::Component {
  DESCRIBED(CanvasPropertyOverrider)

  bool isSafeCanvas = true;

  void UpdateCanvasProperty();

  void onStarted() override { UpdateCanvasProperty(); }
};
