#pragma once

#include "data/Prize.h"
#include "framework/ui/UIBase.h"

namespace engine {
class Label;
}
class MinigameTask;
class PackBtn;
struct EventMinigame;

// What the screens of the dice and of the slot machine share: the event's clock, its quests, its pack, and paying for a
// turn. It closes when there is no event.
class UiEventMinigame : public UIBase {
  DESCRIBED(UiEventMinigame)

  engine::Ref<engine::Label> txtTime;
  engine::Ref<PackBtn> packBtn;
  engine::Ref<MinigameTask> taskPf;  // the original, hidden
  engine::Ref<engine::Object> holdAllTask;
  engine::Ref<engine::Object> mask;  // takes all touches during a turn

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;
  void onStep() override;

 protected:
  virtual const EventMinigame& Game() const = 0;
  virtual void ValidateTicket() = 0;  // lays out the buttons that pay
  // Decides a turn that has been paid for, wins its prize and shows it. EndTurn follows.
  virtual void SpinControllResult() = 0;

  void TicketSpinClick(std::string_view where);
  void AdsSpinClick();
  void EndTurn();  // hands the prize over
  bool IsPlaying() const;

  Prize prize;

 private:
  void InitQuest();
  bool CanPlay();
  void BeginTurn();
  void ShowPopGift();

  std::vector<engine::Ref<MinigameTask>> listTask;
  std::int64_t endOfTime = 0;  // of the event, in Unix milliseconds
};
