#pragma once

#include "data/Prize.h"
#include "engine/animation/Tween.h"
#include "framework/ui/UIBase.h"

class ResUi;
class SpinPickerWheel;
struct WheelTurn;

// Turns of the normal wheel that are paid and not yet played. On disk they are the tickets as which they go back to the
// player if the screen closes or the game ends before.
class PaidTurns {
 public:
  int Left() const { return left; }
  void Add(int turns) { Set(left + turns); }
  void TakeOne() { Set(left - 1); }
  void GiveBack();

 private:
  void Set(int turns);

  int left = 0;
  Prize tickets;
};

// The spin wheel with its two panels of buttons, the normal and the golden one. One show runs at a time: a series of
// turns, or the change to the other wheel. Between them the screen follows the wheel that the rules have in use.
class UiSpin : public UIBase {
  DESCRIBED(UiSpin)

  engine::Ref<SpinPickerWheel> pickerWheel;
  engine::Ref<engine::Frame> holdNormal, holdSpecial;

  engine::Ref<engine::Button> freeSpinButton, ticketSpinButton, ticketSpinButtonx10, adsSpinButton;
  engine::Ref<engine::Object> notiTicket, notiGoldenTicket, notiGoldenTickets, notiSkip;
  std::vector<std::string> spTicketSpin;   // too few tickets, enough
  engine::Ref<engine::Button> btnSpinAds;  // five ads for a ticket
  engine::Ref<engine::Button> btnBuyTicket, btnBuySpecialTicket, btnTickAutoSpin;
  engine::Ref<engine::Object> tickAuto;
  engine::Ref<engine::Label> txtTickketNormal1, txtCountAds, txtAdsForTicket, txtCountSpin;
  engine::Ref<engine::Image> fillProgressSpin;  // counts ten turns

  engine::Ref<ResUi> spinProgressReward;  // of every third series
  engine::Ref<engine::Image> imgSpinProgressFill;
  std::vector<engine::Ref<engine::Object>> imgSpinProgressTick;
  engine::Ref<engine::Object> notiSpinProgressReward;

  engine::Ref<engine::Button> btnSpecialSpin, btnSpecialSpinx10, skipBtn;
  engine::Ref<engine::Label> txtTickketSpecial1, txtTickketSpecial10, timeRemainSpecialSpin;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  // Refused while the wheel turns. Turns that are paid and not played go back to the player as tickets.
  void Hide(bool hasShowOutAnim = false) override;
  void onStep() override;

 private:
  void RefreshNormalPanel();
  void UpdateSpinProgress();
  void ShowSeries(int series);
  void ShowTutorial();
  void InteracButton();

  void ClickFreeSpin();
  void ClickTicketSpinNormal(int turns);
  void ClickAdsSpinNormal();
  void ClickAds();
  void ReceiveSpinProgressRw();
  void ClickTicketSpinSpecial(int turns);
  void OnClickSkipSpecialSpin();
  void OfferSpecialPack();

  void StartSeries(int turns);
  engine::Routine PlaySeries();
  void StartNextTurn();
  engine::Routine PlayTurn(WheelTurn result, std::string_view where);
  bool SpinsAutomatically() const;
  engine::Routine AnimationChangeSpin();
  engine::Tween AnimationShowUISpin();

  engine::RoutineHandle show;  // the buttons wait for its end
  engine::RoutineHandle turn;  // the part of it in which the wheel turns
  int wheelShown = 0;          // its index among those of the rules
  PaidTurns paid;
};
