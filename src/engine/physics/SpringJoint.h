#pragma once

#include "engine/physics/Joint.h"

namespace engine {

// Pulls two anchors toward a distance.
class SpringJoint final : public Joint {
  DESCRIBED(SpringJoint)

  float distance() const { return distance_; }
  void setDistance(float distance);
  // How often a second it would swing, and which part of a swing is swallowed (1: all of it).
  void setSpring(float frequency, float damping);

 private:
  b2Joint* make(const Ends& ends) override;

  float distance_ = 1;
  float frequency_ = 2;
  float damping_ = 0;
};

}
