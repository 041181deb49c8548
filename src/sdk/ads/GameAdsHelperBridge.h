#pragma once

#include "engine/Component.h"

// Takes the platform's messages that concern ads.
class GameAdsHelperBridge : public engine::Component {
  DESCRIBED(GameAdsHelperBridge)

  // The player's answer to the question whether he may be tracked: "3" in it is a yes.
  void requestIDFACallBack(std::string_view description);
  void gameIsBecomeActive();

  void onFocus(bool hasFocus) override;
};
