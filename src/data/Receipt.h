#pragma once

#include <functional>
#include <vector>

#include "records/DataResource.h"
#include "records/saved/DataUnit.h"

// What a grant has given the player, as he is to see it.
struct Receipt {
  std::vector<DataResource> gifts;    // with random ones drawn and equal ones added up
  std::vector<DataUnitRef> newTanks;  // given whole, or completed by cards

  // Several grants are shown as one.
  void Add(const Receipt& other);
  // Opens the reward screen: with all of it, or for `none` and `unlockUnit` only to reveal new tanks. The callback runs
  // when that screen closes. With nothing to show it runs at once, but never for `none`.
  void Show(ETypeReceiveGiftt type, std::function<void()> onClosed = {}) const;
};
