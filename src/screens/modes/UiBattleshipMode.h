#pragma once

#include <vector>

#include "framework/ui/UIBase.h"

class CardResUI;
namespace engine {
class Label;
class Skeleton;
}

// The page of the ship mode: the day's free trip or one for a ticket, a sweep, and the stones that can be won.
class UiBattleshipMode : public UIBase {
  DESCRIBED(UiBattleshipMode)

  engine::Ref<engine::Skeleton> bossPreview;
  engine::Ref<engine::Label> txtSweepStage, txtTicketBattleship;
  engine::Ref<engine::Button> btnPlay, btnFreePlay, btnSweepMax;
  std::vector<std::string> spBtnPlay, spBtnSweep;  // pictures when they can't be used, and when they can
  engine::Ref<engine::Object> notiPlay;
  engine::Ref<engine::Object> objLock;  // covers the page until the campaign has opened it
  engine::Ref<CardResUI> pfCardResUI;   // the original, hidden
  engine::Ref<engine::Object> holdRes;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void SpawnRes();
  void OnClickPlay();
  void OnClickFreePlay();
  void OnClickSweep();
  void onPlay();

  std::vector<engine::Ref<CardResUI>> listCardRes;
  bool isPlay = false;  // the curtain is closing
};
