/*
 * Passes each press of a tab to the action that its owner has set, if there is one. The press
 * itself leaves the sprite alone.
 */
#include "screens/drones/BtTapSelectDrone.h"

#include "engine/interface/Button.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(BtTapSelectDrone, engine::Component, btTabSelect, _imTab, spSelect, spUnSelect)

void BtTapSelectDrone::onCreated() {
  btTabSelect->clicked.add(this, [this] {
    if (actionOnClick) actionOnClick();
  });
}

void BtTapSelectDrone::SetSelectButton(bool isStatus) {
  UIExtention::SetSprite(_imTab, isStatus ? spSelect : spUnSelect);
}
