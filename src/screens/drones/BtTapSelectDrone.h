/*
 * Declares a tab that has two looks but doesn't store which one is on; its owner sets the action
 * and calls SetSelectButton.
 */
#pragma once

#include <functional>

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
}

// A tab button for the drone screen.
class BtTapSelectDrone : public engine::Component {
  DESCRIBED(BtTapSelectDrone)

  engine::Ref<engine::Button> btTabSelect;
  engine::Ref<engine::Image> _imTab;
  std::string spSelect, spUnSelect;

  // A later call replaces the action, and an empty one makes presses do nothing.
  void ButtonOnClick(std::function<void()> action) { actionOnClick = std::move(action); }
  void SetSelectButton(bool isStatus);

  void onCreated() override;

 private:
  std::function<void()> actionOnClick;
};
