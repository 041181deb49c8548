#pragma once

#include "commander/LevelCommanderTankInfor.h"
#include "engine/Component.h"

namespace engine {
class Image;
class Label;
}

// A tank as a card of a formation: what it costs in the lane battle, and how far it has evolved.
class TankCardUI : public engine::Component {
  DESCRIBED(TankCardUI)

  engine::Ref<engine::Image> tankImage;
  engine::Ref<engine::Object> lockOb;
  engine::Ref<engine::Label> tankCdTxt, txtMana;  // optional
  engine::Ref<engine::Label> txtLevel;            // the evolution as a number, for a card without room for stars
  engine::Ref<engine::Image> frameCard, bgCard;
  engine::Ref<engine::Image> imgStarPf;  // optional
  engine::Ref<engine::Object> holdStar;

  DataUnit data;
  LevelCommanderTankInfor stat;
  int idxCard = 0;  // of the slot that holds it
  bool isChooseTank = false;
  bool isUnlock = false;  // the player owns it

  // Of the pictures, 1 is a star and 2 a higher one. Without pictures there are no stars.
  void Init(const DataUnit& tankData, bool isUnlock, const std::vector<std::string>& spriteStart);
  void SetTxtLevel(int evolution);
  void setStarTank(const std::vector<std::string>& sprites);
  void setTxtCD(float seconds);
  void SetChooseTank(bool isChosen) { isChooseTank = isChosen; }

 private:
  std::vector<engine::Ref<engine::Image>> listStar;
};

// A place for one card.
class SlotCardUI : public engine::Component {
  DESCRIBED(SlotCardUI)

  engine::Ref<TankCardUI> curCard;

  bool isEmpty() const { return !curCard; }
};
