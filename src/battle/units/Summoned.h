#pragma once

#include "engine/Component.h"

class BaseCharacter;

// Marks a unit that another has summoned. It bears its summoner's type, so its wounds and its death must not
// count as his. For as long as he is there, it grows stronger and weaker with him, and hurries when he does.
class Summoned : public engine::Component {
  DESCRIBED(Summoned)

  // Gives the damage that it begins with.
  int Follow(engine::Ref<BaseCharacter> unit, float damageRate);
  void onFrame() override;

 private:
  int Share() const;

  engine::Ref<BaseCharacter> summoner;
  float rate = 0;  // the part of his damage that it has
  int share = 0;   // what that came to last
};
