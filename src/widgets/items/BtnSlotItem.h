#pragma once

#include "engine/Component.h"
#include "records/enums/Equipment.h"

namespace engine {
class Button;
}
class ItemUi;

// One of the six slots of a tank. An item in it covers it.
class BtnSlotItem : public engine::Component {
  DESCRIBED(BtnSlotItem)

  engine::Ref<engine::Button> btn;
  engine::Ref<ItemUi> item;

  EItemPosition Position = EItemPosition::MainWeapon;
  bool IsSetup = false;

  void Init(EItemPosition pos);
};
