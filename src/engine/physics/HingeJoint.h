#pragma once

#include "engine/physics/Joint.h"

namespace engine {

// Lets its body turn about the anchor, within limits if there are any.
class HingeJoint final : public Joint {
  DESCRIBED(HingeJoint)

  bool limited() const { return limited_; }
  void setLimited(bool limited);
  // Degrees from where both stood when they were joined.
  void setLimits(float lowest, float highest);

 private:
  b2Joint* make(const Ends& ends) override;

  bool limited_ = false;
  float lowest_ = 0;
  float highest_ = 0;
};

}
