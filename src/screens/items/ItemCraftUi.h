#pragma once

#include "engine/Component.h"
#include "records/saved/DataItem.h"

namespace engine {
class Button;
}
class ItemUi;

// A cell in the lists of the crafting screen, which fills it in.
class ItemCraftUi : public engine::Component {
  DESCRIBED(ItemCraftUi)

  engine::Ref<ItemUi> visual;
  engine::Ref<engine::Button> btnSelect;
  engine::Ref<engine::Object> objTick, objLockCraft;

  DataItemRef item;
  bool IsSetupBtnSelect = false;
};
