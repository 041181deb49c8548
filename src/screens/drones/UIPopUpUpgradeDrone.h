#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class ClipPlayer;
class Image;
class Label;
class Particles;
}
class FigureUi;
class HoldDroneStats;
class HoldStarUi;
struct DB_Drone;

// The show of one try to upgrade a drone. The try has been made; the clip says when its result is told.
class UIPopUpUpgradeDrone : public UIBase {
  DESCRIBED(UIPopUpUpgradeDrone)

  engine::Ref<engine::ClipPlayer> anim;
  engine::Ref<FigureUi> skeGra;
  engine::Ref<engine::Label> txName, txProgress, txUpgrade;
  engine::Ref<HoldStarUi> holdStar;
  engine::Ref<engine::Object> success;  // seen after one, with the next two in it
  engine::Ref<engine::Image> imLighting;
  engine::Ref<HoldDroneStats> holdTx;
  engine::Ref<engine::Particles> ptcSuccess, ptcFailed;  // optional

  void Init(const DB_Drone& db, bool isSuccess);

  // For the clip.
  void PlaySFXInUpgrade();
  void SetUpAll();
  void SetEmotionSke();

 private:
  void InUpgrade();
  void SetLighting();

  const DB_Drone* currentDB = nullptr;
  int level = 0;  // after the try
  bool isSuccess = false;
};
