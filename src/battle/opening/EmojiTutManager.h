#pragma once

#include <memory>

#include "engine/Component.h"

namespace engine {
class Picture;
class Sprite;
}

// A bubble that shows the mood of somebody in the opening. The story calls its operations.
class EmojiTutManager : public engine::Component {
  DESCRIBED(EmojiTutManager)

  using Mood = std::shared_ptr<engine::Picture>;
  Mood spAngry1, spAngry2, spLaughtFuck1, spLaughtFuck2, spThreaten, spScare;
  engine::Ref<engine::Sprite> imageIcon;

  void A_Angry1() { SetImage(spAngry1); }
  void A_Angry2() { SetImage(spAngry2); }
  void A_LaughtFuck1() { SetImage(spLaughtFuck1); }
  void A_LaughtFuck2() { SetImage(spLaughtFuck2); }
  void A_Threaten() { SetImage(spThreaten); }
  void A_Scare() { SetImage(spScare); }
  void A_OffIcon();
  // Which way the bubble points.
  void IconMe() { Face(1); }
  void IconEnemy() { Face(-1); }

  void onStarted() override { A_OffIcon(); }

 private:
  void SetImage(const Mood& mood);
  void Face(float side);
};
