/*
 * Loads a button's picture by its state's place in a list of paths.
 */
#include "widgets/ButtonSprite.h"

#include "engine/At.h"
#include "engine/interface/Button.h"

void SetButtonSprite(const engine::Ref<engine::Button>& button, const std::vector<std::string>& sprites, int state) {
  const std::string& path = engine::at(sprites, state);
  button->object().get<engine::Image>()->setPicture(engine::Picture::load(path));
  // "buy" goes with "buy-pressed"; a button without a pressed picture gets none.
  if (button->pressedPicture) button->pressedPicture = engine::Picture::load(path + "-pressed");
}
