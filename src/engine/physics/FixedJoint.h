#pragma once

#include "engine/physics/Joint.h"

namespace engine {

// Makes two bodies move as one.
class FixedJoint final : public Joint {
  DESCRIBED(FixedJoint)

 private:
  b2Joint* make(const Ends& ends) override;
};

}
