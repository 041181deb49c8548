#pragma once

#include <vector>

#include "battle/hud/UIWithLoot.h"

class BaseCharacter;
class BaseController;
class BoosterGamePlayUI;
class CoolDownAutoSkill;
class InforGamePlayUI;

namespace engine {
class Label;
}

// What lies over every battle: the tank's health and skills, what was collected and who was beaten, the button that
// pauses, and the pad that steers. Each mode adds what it needs.
class UIGamePlay : public UIWithLoot {
  DESCRIBED(UIGamePlay)

  std::vector<engine::Ref<BaseController>> ListController;  // pads; a setting says which one is used
  engine::Ref<BaseController> playerController;             // the pad in use

  engine::Ref<engine::Button> btnSetting;
  engine::Ref<engine::Label> txtEnemyKill;           // not against the ship or a guild's boss, where damage is counted
  engine::Ref<engine::Object> warning;               // of a boss; the opening has none
  engine::Ref<engine::Label> bossName;               // on the warning, where its first word makes room for it
  engine::Ref<CoolDownAutoSkill> coolDownAutoSkill;  // optional
  engine::Ref<InforGamePlayUI> inforGamePlayUI;      // optional
  engine::Ref<BoosterGamePlayUI> boosters;           // not in the opening, nor against the ship or a guild's boss
  engine::Ref<engine::Object> gameplayHolder;        // hidden behind the curtain or an offer to revive; optional

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void onDisabled() override;

  virtual void ActiveWarning(bool isActive);
  void NameBoss(const std::string& name);
  virtual void UpdateEnemyKill();
  // The player's tank has come, or come back.
  virtual void InitBaseCharacter(BaseCharacter& unit);
  void OnClickSetting();

 private:
  void ChooseController();
  void WaitForCurtain();
};
