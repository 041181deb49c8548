#pragma once

#include "battle/hud/UIWithLoot.h"
#include "engine/animation/Tween.h"

class LevelCommander;
class PlayerInfoCommander;
class TankCardCommander;
struct DataUser;
struct LevelCommanderTankInfor;

// What lies over a lane battle: the two sides and the clock above, the player's cards and mana below.
class UiCommanderGameplay : public UIWithLoot {
  DESCRIBED(UiCommanderGameplay)

  engine::Ref<engine::Button> btnSetting;
  std::vector<engine::Ref<TankCardCommander>> listTankCard;
  engine::Ref<engine::Frame> _topBanner, _bottomBanner;  // out of view until play begins
  engine::Ref<engine::Label> manaText;
  engine::Ref<engine::Image> manaTickFill;  // how near the next mana is
  engine::Ref<PlayerInfoCommander> _allyInfor, _enemyInfor;
  engine::Ref<engine::Label> textdif;  // the bot's difficulty, for developers
  engine::Ref<engine::Label> _timeLeftText, _announcement;
  std::vector<int> _annouceTimeCheck;  // the seconds left that are announced
  engine::Ref<engine::Label> introNameAlly, introNameEnemy;
  engine::Easing introNameCurve;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;

  void InitSides(const DataUser& ally, int allyElo, const DataUser& enemy);
  // The name of a side crosses the screen.
  void Introduce(bool isAlly);
  void InitCard(int cardIndex, const LevelCommanderTankInfor& tankInfor, LevelCommander& levelCommander,
                std::function<void()> onCardClickCallback);
  void EnterBattle(LevelCommander& levelCommander);
  void UpdateMana(int mana);
  void OnClickSetting();

  void onFrame() override;
  void onDisabled() override { _levelCommander = nullptr; }

 private:
  void ShowTime(int seconds);
  void Announce(int seconds);

  engine::Vec2 _topBannerAnchoredPos, _bottomBannerAnchoredPos;  // where they rest
  engine::Ref<LevelCommander> _levelCommander;                   // while it is played
  int _lastTime = 0;
  engine::Tween announceTimeTween;
};
