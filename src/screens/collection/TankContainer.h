#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}
class FigureUi;
class HoldTopInforUnit;
class ListItemUi;
class VisualResUI;
struct ShownUnit;

// The card of one tank in the collection: who it is, how strong, what it wears, and how many of its cards it asks for.
class TankContainer : public engine::Component {
  DESCRIBED(TankContainer)

  engine::Ref<HoldTopInforUnit> infor;
  engine::Ref<engine::Image> bgRarity, iconRarity;
  engine::Ref<FigureUi> ske;
  engine::Ref<ListItemUi> listItem;
  engine::Ref<VisualResUI> visualCard;
  engine::Ref<engine::Image> imgProgress;
  engine::Ref<engine::Label> txtCard;
  engine::Ref<engine::Object> holdCards, objSelect, objLock;
  engine::Ref<engine::Button> btnDetail;

  const struct DataBaseCharacter* Database = nullptr;
  bool IsSetup = false;

  void Init(const ShownUnit& tank);
};
