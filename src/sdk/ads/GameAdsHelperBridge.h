#pragma once

#include "engine/Component.h"
#include "engine/PerRun.h"
#include "engine/Signal.h"

// Takes the platform's messages that concern ads, and shows the ad that greets a player who comes back to the game.
class GameAdsHelperBridge : public engine::Component {
  DESCRIBED(GameAdsHelperBridge)

  // How the question for consent has ended: 1 with the player's answer, or 0 and "0" when no form was shown.
  static inline engine::PerRun<engine::Signal<int, const std::string&>> CBRequestGDPR;
  static void onNotShowCMP();
  static void onCloseCMP(const std::string& consent);

  // The player's answer to the question whether he may be tracked: "3" in it is a yes.
  void requestIDFACallBack(std::string_view description);
  void gameIsBecomeActive();
  void waitCheckAdsCloseErr();
  void _showOpenAds();
  // The device's app-open module has been asked for an ad. All else it reports by itself.
  static void onOpenAdAskedFor();

  void onCreated() override;
  void onFocus(bool hasFocus) override;
  void onPaused(bool paused) override;

 private:
  void onMessage(const std::string& message, const std::string& text);
  void onOpenAdShowed();
  void onOpenAdOver(bool wasShown, const std::string& err);
  static void onOpenAdClick();
  static void onOpenAdPaid(const std::string& text);

  std::int64_t timeLeft = 0, timeLastOpenAd = 0;  // Unix ms
  bool isOpenAdShowing = false;
};
