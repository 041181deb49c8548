#pragma once

#include "engine/Component.h"
#include "records/StoreKeys.h"

namespace engine {
class Button;
}
class HoldGrowUnit;
class ItemShelf;

// The lessons of the tutorial that are given in the workshop: a level, a star and the first item. They point at what is
// to be pressed next. One that can't be followed is over.
class WorkshopLessons : public engine::Component {
  DESCRIBED(WorkshopLessons)

  engine::Ref<HoldGrowUnit> grow;
  engine::Ref<engine::Button> btnEquipment;  // the tab of the items
  engine::Ref<ItemShelf> shelf;

  static bool IsDue();
  void GoOn() const;

 private:
  void TeachGrowth(ETutorialStep lesson) const;
  void TeachEquipment() const;
};
