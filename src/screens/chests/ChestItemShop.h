#pragma once

#include "engine/animation/Tween.h"
#include "engine/Component.h"
#include "records/DataTypeResource.h"

namespace engine {
class Button;
}
class ChestButtons;

// The card of one kind of chest in the shop.
class ChestItemShop : public engine::Component {
  DESCRIBED(ChestItemShop)

  DataTypeResource chestType;
  engine::Ref<engine::Label> chestName;
  engine::Ref<engine::Image> chestIcon, chestBackground;
  engine::Ref<ChestButtons> buttons;
  engine::Ref<engine::Button> previewChestButton;
  engine::Ref<engine::Object> noti;
  engine::Easing scaleCurve;  // of the chest's hop
  engine::Vec2 scaleAnimationVector{1, 1};

  void Init();
  // Points at the chest that the tutorial has given.
  void SetupTut3();

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  void OnClickPreviewChest();

  engine::Tween hopping, landing;
};

// The shop's section of chests.
class TabChest : public engine::Component {
  DESCRIBED(TabChest)

  std::vector<engine::Ref<ChestItemShop>> chestItem;  // the fourth is the tutorial's
  engine::Ref<engine::Object> notification;

  void ReInit();
  static bool HasNoti();
  void SetupTut3() { chestItem.at(3)->SetupTut3(); }
};
