#pragma once

#include "engine/Component.h"

// Marks a unit that another has summoned. It bears its summoner's type, so its wounds and its death must not
// count as his.
class Summoned : public engine::Component {
  DESCRIBED(Summoned)
};
