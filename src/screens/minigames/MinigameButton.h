#pragma once

#include "engine/Component.h"
#include "records/enums/Progression.h"
#include "records/enums/Screens.h"

namespace engine {
class Button;
class Label;
}
struct EventMinigame;

// The way from home to a game of luck. Home refreshes all of these that stand in it.
class MinigameButton : public engine::Component {
  DESCRIBED(MinigameButton)

  engine::Ref<engine::Button> button;
  engine::Ref<engine::Object> noti;
  UIName screen = UIName::None;
  std::string logName;  // for the analytics

  virtual void Refresh() = 0;
  void onCreated() override;

 protected:
  virtual void OnGameClosed() {}
};

// Of a game that opens at a campaign level, and rests for a while after each visit.
class MinigameCooldownButton : public MinigameButton {
  DESCRIBED(MinigameCooldownButton)

  engine::Ref<engine::Label> txtTime;

  void Refresh() override;
  void onStep() override;

 protected:
  struct Terms {
    int openAtLevel;
    std::int64_t interval;   // milliseconds
    std::int64_t& lastTime;  // in the player's record
  };
  virtual Terms GetTerms() const = 0;
  void OnGameClosed() override;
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
class MinigameRollDiceButton : public MinigameButton {
  DESCRIBED(MinigameRollDiceButton)
  void Refresh() override;
};

class MinigameSlotMachineButton : public MinigameButton {
  DESCRIBED(MinigameSlotMachineButton)
  void Refresh() override;
};

class Minigame12SlotButton : public MinigameButton {
  DESCRIBED(Minigame12SlotButton)
  void Refresh() override;
};

// Leads to the gacha screen, once the tutorial has had its pulls.
class GachaButton : public MinigameButton {
  DESCRIBED(GachaButton)
  void Refresh() override;
};
