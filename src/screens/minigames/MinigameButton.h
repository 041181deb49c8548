#pragma once

#include "records/enums/Progression.h"
#include "screens/home/HomeButton.h"

namespace engine {
class Label;
}

// The ways from home to the games of luck.

// The way to a game that opens at a campaign level, and rests for a while after it was played.
class MinigameCooldownButton : public HomeButton {
  DESCRIBED(MinigameCooldownButton)

  engine::Ref<engine::Label> txtTime;

  void Refresh() override;
  void onStep() override;

 protected:
  struct Terms {
    int openAtLevel;
    std::int64_t interval;  // milliseconds
    std::int64_t lastTime;  // when it was played
  };
  virtual Terms GetTerms() const = 0;
};

class MinigameDrawCardButton : public MinigameCooldownButton {
  DESCRIBED(MinigameDrawCardButton)
 protected:
  Terms GetTerms() const override;
};

class MinigameOpenChestButton : public MinigameCooldownButton {
  DESCRIBED(MinigameOpenChestButton)
 protected:
  Terms GetTerms() const override;
};

// The dice and the slot machine stand at home during their events, for a player of some rank.
class MinigameRollDiceButton : public HomeButton {
  DESCRIBED(MinigameRollDiceButton)
  void Refresh() override;
};

class MinigameSlotMachineButton : public HomeButton {
  DESCRIBED(MinigameSlotMachineButton)
  void Refresh() override;
};

// Leads straight to the Halloween board. It stands on the event's own button, and is seen whenever that is.
class Minigame12SlotButton : public HomeButton {
  DESCRIBED(Minigame12SlotButton)

  void Refresh() override { object().show(); }
};

// Leads to the gacha screen, once the tutorial has had its pulls.
class GachaButton : public HomeButton {
  DESCRIBED(GachaButton)
  void Refresh() override;
};
