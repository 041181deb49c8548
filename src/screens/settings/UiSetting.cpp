/*
 * Switches sound, music and vibration, and in a battle leads back into it or out of it. Each
 * toggle stores the opposite of the current setting and then calls CheckStatus, which reads the
 * settings back, so the panel keeps no copy of its own. Resuming and going home both hide the
 * panel first. After that, whichever path was taken must continue the game or end the level.
 */
#include "screens/settings/UiSetting.h"

#include "battle/camera/CameraController.h"
#include "battle/levels/LevelManager.h"
#include "data/GameManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/UIManager.h"
#include "platform/Device.h"
#include "screens/results/LeaveBattle.h"
#include "sdk/app/PrefsUtil.h"
#include "widgets/UiConfirmation.h"

DESCRIBE(UiSetting, UIBase, ButtonHome, ButtonResume, musicBtn, soundBtn, vibrateBtn, versionText, objDeActiveSound,
         objDeActiveMusic, objDeActiveVibrate)

void UiSetting::Setup() {
  UIBase::Setup();
  // These two buttons and the version label may be absent and are tested. The three toggles are
  // used untested, so they must be assigned.
  if (ButtonHome) ButtonHome->clicked.add(this, &UiSetting::ClickButtonHome);
  if (ButtonResume) ButtonResume->clicked.add(this, &UiSetting::ClickButtonResume);
  musicBtn->clicked.add(this, &UiSetting::OnClickMusic);
  soundBtn->clicked.add(this, &UiSetting::OnClickSound);
  vibrateBtn->clicked.add(this, &UiSetting::OnClickVibrate);
  if (versionText) versionText->setText("v" + engine::Device::current().facts.version);
}

void UiSetting::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  CheckStatus();
}

void UiSetting::CheckStatus() {
  const auto audio = AudioManager::Instance();
  // The marks stand for "off", so each one is active while its setting is disabled.
  objDeActiveSound->setActive(!AudioManager::soundEnable());
  objDeActiveMusic->setActive(!AudioManager::musicEnable());
  objDeActiveVibrate->setActive(PrefsUtil::VibrateSetting() == 0);
  audio->Refresh();
  UIManager::Instance()->RefreshUI();
}

void UiSetting::OnClickSound() {
  AudioManager::SetSoundEnable(!AudioManager::soundEnable());
  CheckStatus();
}

void UiSetting::OnClickMusic() {
  AudioManager::Instance()->SetMusicEnable(!AudioManager::musicEnable());
  CheckStatus();
}

void UiSetting::OnClickVibrate() {
  // Anything but 0 counts as on: 0 becomes 1, and every other value becomes 0.
  PrefsUtil::SetVibrateSetting(PrefsUtil::VibrateSetting() == 0 ? 1 : 0);
  CheckStatus();
}

// Closing the settings in a battle resumes the battle.
void UiSetting::OnClickClose() {
  if (!ButtonResume) return UIBase::OnClickClose();
  // This path doesn't go through the base class, so the click effect is started here.
  PlayClickBtnFx();
  ClickButtonResume();
}

void UiSetting::ClickButtonResume() {
  Hide();
  LevelManager::Instance()->ContinueGame(GameState::PLAYING);
}

void UiSetting::ClickButtonHome() {
  Hide();
  // A commander battle asks first, and the time scale and the level stay untouched until the
  // player answers.
  if (GameManager::Instance()->gameMode == GameMode::Commander) return QuitOnPVP();
  engine::Time::setScale(1);
  UIManager::Instance()->ChangeScene([] { LeaveBattle(); });
  LevelManager::Instance()->OnEndGame("setting_in_game", LevelPassStatus::EndOther);
}

// Leaving a commander battle counts as a loss.
void UiSetting::QuitOnPVP() {
  const auto question = UIManager::Instance()->ShowUI<UiConfirmation>(UIName::Confirmation);
  question->SetDescription("quit_pvp_des");
  // Neither answer captures this panel, which is already hidden when they run.
  const auto leave = [] {
    CameraController::Instance()->ResetPosDefault();
    LevelManager::Instance()->currentLevel->OnEndGame(false, "quit");
    engine::Time::setScale(1);
  };
  // With the settings gone, nothing else on this path would resume the battle.
  const auto stay = [] { LevelManager::Instance()->ContinueGame(GameState::PLAYING); };
  question->Init(leave, stay, {});
}
