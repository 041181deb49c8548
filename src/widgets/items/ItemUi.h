#pragma once

#include "engine/Component.h"
#include "records/saved/DataItem.h"

namespace engine {
class Button;
class Label;
}
class VisualResUI;

// One item in a cell. The workshop's cells have all parts; the anvil's and the item card's only add the level to the
// visual, and a reward's only the lock.
class ItemUi : public engine::Component {
  DESCRIBED(ItemUi)

  engine::Ref<VisualResUI> visual;
  engine::Ref<engine::Label> txtLevel;
  engine::Ref<engine::Button> btnShowInfor;  // opens the item card; only for items that the player owns
  engine::Ref<engine::Object> notiUpgrade, objLock;

  DataItem data;

  void InitItem(const DataItem& item);
  void InitLock(bool isLocked);
  bool IsLock() const;      // the player's military rank is too low to equip it
  bool CanUpgrade() const;  // the player can pay its next level
  void OnClickItem();

  void onCreated() override;
};
