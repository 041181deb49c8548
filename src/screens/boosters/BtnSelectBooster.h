#pragma once

#include <vector>

#include "engine/Component.h"
#include "records/enums/Progression.h"

namespace engine {
class Button;
class Image;
class Label;
}

// Switches one kind of booster on for the next battle. Whoever has none is led to where they are sold.
class BtnSelectBooster : public engine::Component {
  DESCRIBED(BtnSelectBooster)

  EBoostType boostType = EBoostType::BoostDmg;
  engine::Ref<engine::Button> button, addMoreButton;
  engine::Ref<engine::Label> txtCount;
  engine::Ref<engine::Image> bg;
  std::vector<std::string> bgSprite;         // off, on
  engine::Ref<engine::Object> objTick;       // seen while it is on
  engine::Ref<engine::Label> txtBoosterDes;  // optional; all four write into the same one

  void Refresh();
  // If it is on: spends one booster on the battle that begins, and switches off.
  void ApplyBooster();
  static std::string BoosterDes(EBoostType type);  // a text key

  void onCreated() override;

 private:
  int Held() const;
  void SetSelected(bool isOn);
  void OnClickButton();
  void AddMoreButton();

  bool isSelected = false;
};
