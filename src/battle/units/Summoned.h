#pragma once

#include "engine/Component.h"

// Marks a unit that another has summoned. It bears its summoner's id, so its death must not count as a kill.
class Summoned : public engine::Component {
  DESCRIBED(Summoned)
};
