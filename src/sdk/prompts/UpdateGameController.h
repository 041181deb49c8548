#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Label;
}

// Tells of a newer version of the game, which the player may or must get.
class UpdateGameController : public engine::Component {
  DESCRIBED(UpdateGameController)

  engine::Ref<engine::Label> txtTitle, txtDes;
  engine::Ref<engine::Button> btClose, btUpdate;

  void onStarted() override;
  // With status 2 the update is required. Texts that are too short leave the authored ones in place.
  void showUpdate(int status, const std::string& gameid, const std::string& link, const std::string& title,
                  const std::string& des);

 private:
  void onClose();
  void onUpdate();

  int statusUpdate = 0;
  std::string gameidUpdate;  // in the store
  std::string linkUpdate;    // takes the place of the store
};
