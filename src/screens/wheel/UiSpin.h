#pragma once

#include "data/Prize.h"
#include "engine/animation/Tween.h"
#include "framework/ui/UIBase.h"

class ResUi;
class SpinPickerWheel;

// The spin wheel with its two panels of buttons, the normal and the golden one. Whenever it is at rest, the screen
// follows the wheel that the rules have in use.
class UiSpin : public UIBase {
  DESCRIBED(UiSpin)

  engine::Ref<SpinPickerWheel> pickerWheel;
  engine::Ref<engine::Frame> holdNormal, holdSpecial;

  engine::Ref<engine::Button> freeSpinButton, ticketSpinButton, ticketSpinButtonx10, adsSpinButton;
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
  void SetAutoSpin(bool isAuto);
  void clickAutoSpin() { SetAutoSpin(!isAutoSpin); }
  void InteracButton(bool isInterac);
  bool IsAtRest() const;

  void ClickFreeSpin();
  void ClickTicketSpinNormal(int turns);
  void ClickAdsSpinNormal();
  void ClickAds();
  void ReceiveSpinProgressRw();
  void ClickTicketSpinSpecial(int turns);
  void OnClickSkipSpecialSpin();
  void OfferSpecialPack();

  void StartSeries(int turns);
  void PlayNextTurn();
  void SetTurnsDue(int turns);
  void Turn(int index, std::string_view where, std::vector<DataResource> rewards);
  static void OnSpinDone(int countSpin);
  void OnSpinStart();
  void OnSpinEnd();
  bool SpinsAutomatically() const;

  void AnimationShowUISpin();
  void AnimationChangeSpin();

  bool isNormalSpin = true;  // of the wheel on the screen
  bool isChanging = false;   // to the other wheel
  bool isAutoSpin = false;
  int seriesShown = 0;  // that the bar of progress has reached
  int turnsDue = 0;     // of the normal wheel
  Prize prize;          // of the running turn
  Prize unplayed;       // a ticket for each turn that is due
  engine::Tween panels, pause;
};
