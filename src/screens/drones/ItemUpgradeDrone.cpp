/*
 * Shows a resource that can be picked and hands the cell's own copy of it to the action when
 * pressed. InitItem replaces both, so a cell can be filled again without binding its button anew.
 */
#include "screens/drones/ItemUpgradeDrone.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(ItemUpgradeDrone, engine::Component, btItemUpgrade, visual, txValue)

void ItemUpgradeDrone::onCreated() {
  btItemUpgrade->clicked.add(this, [this] {
    if (actionClick) actionClick(dataResource);
  });
}

void ItemUpgradeDrone::InitItem(const DataResource& data, int value, std::function<void(const DataResource&)> action) {
  dataResource = data;
  actionClick = std::move(action);
  if (value != -1) txValue->setText(std::to_string(value));
  visual->Init(data.type, data.star, data._bg, data._icon);
}
