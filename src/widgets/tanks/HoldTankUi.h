#pragma once

#include <vector>

#include "engine/animation/Tween.h"
#include "engine/Component.h"
#include "records/saved/DataUnit.h"

struct DB_SkinUnit;

namespace engine {
class Button;
class Particles;
class Skeleton;
}

// A tank as the menus show it. It plays a greeting when it appears, and then its idle animation.
class HoldTankUi : public engine::Component {
  DESCRIBED(HoldTankUi)

  engine::Ref<engine::Skeleton> ske;
  // A card may do without each of the next three.
  engine::Ref<engine::Button> btnSelect;
  engine::Ref<engine::Object> lockOb;      // a light on it, while it isn't the player's
  engine::Ref<engine::Component> vfxTank;  // an IVFXTankUI, which shows its items on it
  std::string emotionName = "Emotion";
  std::vector<engine::Ref<engine::Particles>> fx_intro;  // with the greeting

  int Idx = 0;           // among all tanks of the game
  bool IsSetup = false;  // its press is bound
  DataUnitRef data;      // nothing when it isn't the player's

  void Init(DataUnitRef dataUnit);
  static engine::Ref<HoldTankUi> Spawn(const DB_SkinUnit& skin, engine::Object& hold);
  // Greets, and then plays its idle animation. In the workshop, `onUpgrade`, it leaves the greeting out.
  void Intro(bool onUpgrade = false);
  // The greeting alone, on the game's clock and with the items left as they are; and its early end.
  void intro1();
  void RemoveIE_Intro1() { ie_intro.stop(); }
  void OffIntro();
  void SetLockSate(bool isLocked);
  void FitFrame();

 private:
  float Greet(std::string_view animation);
  void Breathe();
  void Idle();
  void PlayFxIntro();
  void ShowEquipment();

  bool isIntro = false;        // the greeting is over
  engine::Tween tw, ie_intro;  // the ends of the two kinds of greeting
};
