#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class Label;
}

// Sound, music and vibration. In a battle also the way out of it, and back into it.
class UiSetting : public UIBase {
  DESCRIBED(UiSetting)

  engine::Ref<engine::Button> ButtonHome, ButtonResume;  // only in a battle
  engine::Ref<engine::Button> musicBtn, soundBtn, vibrateBtn;
  engine::Ref<engine::Label> versionText;  // only at home
  engine::Ref<engine::Object> objDeActiveSound, objDeActiveMusic, objDeActiveVibrate;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void OnClickClose() override;
  void OnClickSound();
  void OnClickMusic();
  void OnClickVibrate();
  void ClickButtonResume();
  void ClickButtonHome();
  void QuitOnPVP();

 private:
  void CheckStatus();
};
