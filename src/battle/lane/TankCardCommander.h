#pragma once

#include <functional>

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}

class LevelCommander;
struct LevelCommanderTankInfor;

// A card in the player's hand. A tap sends its tank down the lane, once there is mana for it and it has cooled down.
class TankCardCommander : public engine::Component {
  DESCRIBED(TankCardCommander)

  engine::Ref<engine::Button> _button;
  engine::Ref<engine::Image> _cdMask;
  engine::Ref<engine::Object> _manaMask;  // while mana is short
  engine::Ref<engine::Image> _tankIcon;
  engine::Ref<engine::Label> _levelText, _manaText;
  engine::Ref<engine::Image> _energyIcon;
  std::vector<std::string> _energySprite;  // for too little mana, and for enough
  engine::Ref<engine::Image> frame, bg;    // may be missing

  void Init(const LevelCommanderTankInfor& tankInfor, LevelCommander& levelCommander,
            std::function<void()> onCardClickCallback);
  void OnManaChanged(int mana);

  void onCreated() override;
  void onFrame() override;
  void onDisabled() override;

 private:
  void OnButtonClick();
  void UpdateButtonInteractable();

  engine::Ref<LevelCommander> _levelCommander;
  std::function<void()> _onCardClickCallback;
  float _cd = 0, _currentCd = 0;  // seconds in all, and left
  int _mana = 0;                  // its price
  int _currentMana = 0;           // what the player has
};
