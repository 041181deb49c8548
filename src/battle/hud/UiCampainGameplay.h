#pragma once

#include "battle/hud/UIGamePlay.h"

class CountDown;

// The campaign's battles have a clock.
class UiCampainGameplay : public UIGamePlay {
  DESCRIBED(UiCampainGameplay)

  engine::Ref<CountDown> countDown;
};
