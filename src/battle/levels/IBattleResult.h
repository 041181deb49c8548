#pragma once

#include "data/Receipt.h"
#include "engine/Handle.h"
#include "records/enums/Screens.h"

class UIBase;

// A screen that ends a battle with a reward. It opens seconds after the last hit, and a game that is killed meanwhile
// must lose nothing. So the level lets it settle the result as soon as that is decided, and the screen only shows it.
class IBattleResult {
 public:
  virtual ~IBattleResult() = default;

  // Saves progress, price of entry and reward as one. The screen is still hidden.
  void Settle();
  // Opens the screen that follows a battle, with its jingle. Whichever way the player leaves it, the battle goes too.
  static engine::Ref<UIBase> Open(UIName screen, bool isWinGame);

 protected:
  // For the screen's Show. Settles the result first when no level has done so.
  void TakeSettled();
  // For a reward that is the player's at once. A tank that it completes is revealed when the screen opens.
  std::vector<DataResource> GrantAtOnce(std::string_view where, const std::vector<DataResource>& reward);

 private:
  // Moves the player on and wins the reward. It touches no widget.
  virtual void GetRewardWin() = 0;

  bool isSettled = false;  // and not yet shown
  Receipt granted;
};
