/*
 * Plays out an upgrade try that is already settled. Init reads the level after the try, and
 * InUpgrade puts the screen into its waiting state and starts the clip, which calls the public
 * methods in its course. Until SetUpAll runs, the outcome is kept back and the close button is
 * hidden.
 */
#include "screens/drones/UIPopUpUpgradeDrone.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "progression/drones/DroneManager.h"
#include "screens/drones/DroneLook.h"
#include "screens/drones/TextUpgradeUI.h"
#include "widgets/stats/HoldStarUi.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(UIPopUpUpgradeDrone, UIBase, anim, skeGra, txName, txProgress, txUpgrade, holdStar, success, imLighting,
         holdTx, ptcSuccess, ptcFailed, PlaySFXInUpgrade, SetUpAll, SetEmotionSke)

void UIPopUpUpgradeDrone::Init(const DB_Drone& db, bool isSuccess) {
  currentDB = &db;
  this->isSuccess = isSuccess;
  const DataDroneRef currentData = DroneManager::Instance()->ReturnDataDrone(db.id);
  level = currentData ? currentData->lv : 1;
  InUpgrade();
}

void UIPopUpUpgradeDrone::InUpgrade() {
  skeGra->ShowDrone(currentDB->id);
  txName->setText(DroneLook::Colored(*currentDB, LocalizedName(currentDB->name)));
  // The level is already the one after the try, so a success is shown one lower until the result
  // is told: from 3 to 4, the stars first stand at 3.
  DroneLook::SetUpStar(*holdStar, isSuccess ? level - 1 : level);
  UIExtention::SetText(txProgress, "up_indrone");
  txProgress->object().show();
  txUpgrade->object().hide();
  success->hide();
  closeBtn->object().hide();
  anim->play("UpgradeDrone");
}

void UIPopUpUpgradeDrone::PlaySFXInUpgrade() {
  AudioManager::Instance()->PlaySFX(EAudioClip::inUpgradeDrone);
}

void UIPopUpUpgradeDrone::SetUpAll() {
  txProgress->object().hide();
  txUpgrade->object().show();
  closeBtn->object().show();
  UIExtention::SetText(txUpgrade, isSuccess ? "up_suc" : "up_fai");
  if (const auto effect = isSuccess ? ptcSuccess : ptcFailed) effect->restart();
  // A failed try ends here. The stars stay as InUpgrade set them, since the level hasn't changed,
  // and the success part stays hidden.
  if (!isSuccess) return;

  AudioManager::Instance()->PlaySFX(EAudioClip::upgradeTank);
  success->show();
  DroneLook::SetUpStar(*holdStar, level);
  SetLighting();
  holdTx->SetUpText(*currentDB, level - 1, level);
}

void UIPopUpUpgradeDrone::SetLighting() {
  imLighting->setColor(engine::Color::fromText(DroneManager::Instance()->ReturnColor(currentDB->id)));
}

void UIPopUpUpgradeDrone::SetEmotionSke() {
  skeGra->Cheer();
}
