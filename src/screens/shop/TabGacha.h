#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
}
class GachaButtons;
class GachaMilestone;

// One of the equipment gachas in the shop.
struct ShopGacha {
  DESCRIBED(ShopGacha)
  engine::Ref<GachaButtons> buttons;
  engine::Ref<GachaMilestone> milestone;
  engine::Ref<engine::Button> btnRate;
  engine::Ref<engine::Button> lock;  // covers the rest until the gacha opens here
};

// The shop's section of pulls: blue equipment, ordinary equipment, and the way to the tanks.
class TabGacha : public engine::Component {
  DESCRIBED(TabGacha)

  ShopGacha blue, item;
  engine::Ref<engine::Button> btnOpenGachaTankPopup;

  void Setup();
  void ReInit();
  bool HasNoti() const;
  // Points at the free blue pull while the tutorial wants it taken.
  void ShowTutorial();

 private:
  void OnClickGachaTankBtn();
};
