#pragma once

// What the policy's OpenAdShowtype says: which ad greets the player at the start, and when he comes back to the game.
namespace OpenAdType {

constexpr int OpenAd = 0, Interstitial = 1, OpenAdElseInterstitial = 2, InterstitialElseOpenAd = 3,
              OpenAdLoadedLate = 4;

constexpr bool PrefersOpenAd(int type) {
  return type == OpenAd || type == OpenAdElseInterstitial || type == OpenAdLoadedLate;
}
constexpr bool TakesEither(int type) {
  return type == OpenAdElseInterstitial || type == InterstitialElseOpenAd;
}

}
