#pragma once

#include <string>

#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
}

// A battle is lost. It shows how close it was, and where to go from here.
class UiLoseBattle : public UIBase {
  DESCRIBED(UiLoseBattle)

  engine::Ref<engine::Image> beaten;  // a bar with the share of enemies that were beaten
  engine::Ref<engine::Label> txtBeaten;
  engine::Ref<engine::Label> txtHint;  // advice on what to do next
  engine::Ref<engine::Button> btnTapToHome, btnUpgrade, btnSpin, btnShop;
  engine::Ref<engine::Button> btnReplay;  // only in the campaign and the towers, which take no entry
  std::vector<std::string> spWay{"ui/button-blue", "ui/button-yellow"};  // a way on, and the one that would have won

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;

 protected:
  virtual std::string ModeInLog() const = 0;
  virtual std::string Placement() const = 0;  // of the interstitial
  virtual int EnemiesInAll() const;
  virtual void OnClickReplay();
  void AnimationBtnTap();  // the way home comes late

  // The button that leads on best, which alone is lit, and what to say of it.
  struct Advice {
    engine::Ref<engine::Button> way;
    std::string_view hint;
  };
  virtual Advice GetAdvice(bool isClose, int left) const;

 private:
  void ShowHowClose();
  void Light(const engine::Ref<engine::Button>& best);
  static void OnClickHome();
  static void OnClickShop();
  static void OnClickSpin();
  void OnClickUpgrade();

  int lastClose = 0;  // the level that was last called nearly won
};

class UiLoseDungeon : public UiLoseBattle {
  DESCRIBED(UiLoseDungeon)

  std::string ModeInLog() const override { return "dungeon"; }
  int EnemiesInAll() const override;
  std::string Placement() const override;
};

class UiLoseSecretTreasure : public UiLoseBattle {
  DESCRIBED(UiLoseSecretTreasure)

  void Show(std::function<void()> onHideDone = {}) override;
  Advice GetAdvice(bool isClose, int left) const override;
  std::string ModeInLog() const override { return "secret_treasure"; }
  std::string Placement() const override;
};

class UiLoseTowerOfTrials : public UiLoseBattle {
  DESCRIBED(UiLoseTowerOfTrials)

  std::string ModeInLog() const override { return "tower_of_trials"; }
  std::string Placement() const override;
};
