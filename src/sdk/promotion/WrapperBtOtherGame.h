#pragma once

#include <cstdint>
#include <memory>

#include "engine/Component.h"

class PromoGame;
struct PromoGameOb;

// One button for all other games of ours: now and then it shows the next. It is hidden while there is none, or no icon.
class WrapperBtOtherGame : public engine::Component {
  DESCRIBED(WrapperBtOtherGame)

  engine::Ref<PromoGame> gameOther;  // stands below this one

  void showPromoGame();

  void onEnabled() override { showPromoGame(); }

 private:
  void Choose();
  void ShowFromCache(bool mayTakeAnother);

  std::int64_t timeShoPromogame = 0;  // when the game was chosen, in Unix milliseconds
  std::shared_ptr<PromoGameOb> gameProCurr;
};
