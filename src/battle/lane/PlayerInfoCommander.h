#pragma once

#include "engine/Component.h"

namespace engine {
class Image;
class Label;
}

class AvatarObj;
struct DataUser;

// One side of a lane battle: who it is, and how his tower stands.
class PlayerInfoCommander : public engine::Component {
  DESCRIBED(PlayerInfoCommander)

  engine::Ref<engine::Label> _playerName;
  engine::Ref<engine::Label> _playerPower;  // his elo
  engine::Ref<AvatarObj> _playerAva;
  engine::Ref<engine::Image> _healthBarFill;

  void Init(const DataUser& player, int elo);
  void AdjustHealthBarFill(float amount);
};
