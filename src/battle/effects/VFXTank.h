#pragma once

#include "engine/Component.h"

class BaseCharacter;

// What a tank's items look like on it.
class VFXTank : public engine::Component {
  DESCRIBED(VFXTank)

  engine::Ref<BaseCharacter> owner;

  // At each set-up of the tank, whose skills have just been reset.
  void InitVFXTank(BaseCharacter& unit);
};
