#pragma once

#include "engine/Delay.h"
#include "framework/ui/UIBase.h"
#include "records/saved/DataUnit.h"

namespace engine {
class Label;
}
class BtnChat;
class DroneSlot;
class HoldTopInforUnit;
class MilitaryBtn;
class PackStrip;
class ProfileBtn;
class ScrollUnitResource;
class UiTutorial;
class VipBtn;

// Home. The player's tank stands in the middle, the others beside it, and from here he goes into every battle.
class UiMain : public UIBase {
  DESCRIBED(UiMain)

  engine::Ref<ProfileBtn> btnProfile;
  engine::Ref<BtnChat> btnChat;
  engine::Ref<ScrollUnitResource> scrollUnit2;
  engine::Ref<HoldTopInforUnit> holdTopInforUnit;
  engine::Ref<engine::Button> btnNext, btnBack;
  engine::Ref<engine::Button> btnSelect;  // takes the tank that is looked at into battle
  engine::Ref<engine::Label> txtSelect;
  engine::Ref<engine::Object> tickSelect;
  engine::Ref<engine::Label> txtFighter;  // who fights while he looks at a tank that he doesn't own
  engine::Ref<engine::Button> btnPlay, btnUpgrade, btnSetting;
  engine::Ref<PackStrip> packStrip;
  engine::Ref<MilitaryBtn> btnMilitaryRank;
  engine::Ref<engine::Button> btnFanpage;
  engine::Ref<engine::Button> btnPlayPVP, btnPlayPVPLocked;
  engine::Ref<engine::Object> notiPVP;  // a chest of the tournament is full
  engine::Ref<DroneSlot> droneSlot;     // optional
  engine::Ref<VipBtn> btnVip;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;

  // The workshop, at the tank that home shows or at a certain one.
  void OnClickUpgrade();
  void OpenUpgrade(int tank);

  // For a layout to call by name. The two battles begin at the newest stage, and no entry is asked for.
  void OnClickPlayDungeon();
  void OnClickPlaySecretTreasure();
  void OpenMinigameRollDice();
  void OnShowToast();  // a sample of the power toast

 private:
  void OnClickPlay();
  void OnClickPlayPVP();
  void NotifyPVPLocked();
  void OnClickSetting();
  void ChangeUnit(bool isRight);
  void OnClickFanpage();
  void OnSelectUnit();
  void Come();
  void ShowUnit();
  void CheckNewModeUnlocked();
  void ShowTutorial();
  void ShowOffers();
  engine::Routine OfferNext();

  DataTypeResource currentType;  // looked at
  engine::Delay hideLater;
  engine::RoutineHandle nextOffer;
};
