#pragma once

#include "framework/ui/UIBase.h"
#include "records/saved/DataDrone.h"
#include "widgets/tanks/DroneSlot.h"

namespace engine {
class Image;
class Label;
}
class CardResUI;
class DronePickUI;
class HoldDroneStats;
class HoldStarUi;
struct DB_Drone;

// All drones, for one tank: the chosen one is fitted, taken off or upgraded here, or it says how it can be had.
class UISelectDrone : public UIBase, public DroneScreen {
  DESCRIBED(UISelectDrone)

  engine::Ref<DronePickUI> dronePickPf;  // the original, hidden
  engine::Ref<engine::Object> hold;

  engine::Ref<FigureUi> skeGra;
  engine::Ref<engine::Image> imLighting, imLightingATK;  // take the colour of its rarity
  engine::Ref<engine::Label> txNameDrone;
  engine::Ref<HoldStarUi> holdStarUi;
  engine::Ref<engine::Button> btSelect;
  engine::Ref<engine::Label> txSelect;
  engine::Ref<engine::Object> tickSelected;

  engine::Ref<engine::Image> imIcon;
  engine::Ref<engine::Label> txSkillName, txSkill;
  engine::Ref<HoldDroneStats> holdTxUp;

  engine::Ref<engine::Object> gobUnlock;                         // for a drone of the player's
  engine::Ref<engine::Object> gobAllStarUpgrade, gobMaxUpgrade;  // below the top level, and at it
  engine::Ref<HoldStarUi> holdCurStar, holdUpStar, holdMaxStar;
  engine::Ref<engine::Label> txPercentUpgrade;
  engine::Ref<engine::Object> gobMayFail;
  engine::Ref<CardResUI> pfCardRes;  // the original, hidden
  engine::Ref<engine::Object> holdCardRes;
  engine::Ref<engine::Button> btUpgrade;

  engine::Ref<engine::Object> gobLock;  // for any other, with one of the next four
  engine::Ref<engine::Object> gobText, gobUnlockAds, gobMoveTo, gobIAP;
  engine::Ref<engine::Label> txGotIt, txAds;
  engine::Ref<engine::Button> btDirection, btUnlockAds;

  void Setup() override;
  void RefreshUI() override;
  void OnClickClose() override;
  void Init(std::int16_t idTank, std::int16_t idCurrentDrone) override;
  // Points the tutorial's hand at the select button, unless the tank has a drone.
  void SetUpTutSelectDrone();
  void MoveToDirection();

 private:
  void OnClickItem(const DB_Drone& drone);
  int Level() const { return currentData ? currentData->lv : 1; }
  void SetUpMiddle();
  void SetUpLighting(engine::Image& light) const;
  void SetUpBtSelect();
  void SetInteractBtSelect(bool canSelect);
  void SetUpTabUpgrade();
  void SetUpUpgrade(bool isMaxLevel);
  void SetUpStarUpgrade(bool isMaxLevel);
  void SetUpTextPercent();
  void SpawnCardRes();
  void SelectUnlock();
  void MoveTo();
  void UnlockDrone(bool isSelect);
  void ClickAdsUnlock();
  void OnRewardSuccess(const DB_Drone& drone);
  void ClickSelectItem();
  void ClickUpgrade();

  DataTypeResource tank;
  const DB_Drone* currentDB = nullptr;  // the chosen drone
  DataDroneRef currentData;             // the player's record of it, if he has it
  std::vector<engine::Ref<DronePickUI>> listDrone;
  std::vector<engine::Ref<CardResUI>> listCardRes;
};
