#pragma once

#include <string_view>
#include <vector>

#include "data/Receipt.h"

// What is won or paid for, but shown before it is handed over: the reward of a result screen, of a draw, of a turning
// wheel. It is on disk from the moment that it is won, and the player gets it exactly once: when the show hands it
// over, or at the next start if the game ended before.
//
//   prize.Win("spin_normal", reward);                      // when the wheel starts
//   prize.HandOver().Show(ETypeReceiveGiftt::popup);       // when it stops
class Prize {
 public:
  Prize() = default;
  Prize(const Prize&) = delete;
  Prize& operator=(const Prize&) = delete;

  // `where` tells the log why. What this still held from an earlier win is handed over first.
  void Win(std::string_view where, std::vector<DataResource> gifts);
  // Other gifts in the place of those held, as when a rewarded ad doubles them. Nothing once they are handed over.
  void Exchange(std::string_view where, std::vector<DataResource> gifts);
  // Grants what is held and shows nothing. The receipt of a second call is empty.
  Receipt HandOver();
  bool IsWaiting() const { return number != 0; }

  // Grants all that an earlier run has left waiting.
  static Receipt HandOverLeftBehind();

 private:
  int number = 0;  // among those in the file; 0 when nothing is held
};
