#pragma once

#include <optional>

#include "engine/physics/Body.h"

class b2Body;
class b2Joint;

namespace engine {

// Holds its body, the nearest at or above it, to a partner. They pass through each other. Anchors are in the
// coordinates of each side's object; the partner's is worked out from where both stand when the joint is first needed,
// and again after it was switched off and on.
class Joint : public Component {
  DESCRIBED(Joint)

  // Left out, it is the next body above, or else a fixed place in the world.
  Ref<Body> partner() const { return partner_; }
  void setPartner(Ref<Body> partner);
  Vec2 anchor() const { return anchor_; }
  void setAnchor(Vec2 anchor);
  void setPartnerAnchor(Vec2 anchor);

  void onEnabled() override;
  void onDisabled() override;

 protected:
  // Where Box2D is to hold the two.
  struct Ends {
    b2Body* partner;
    b2Body* own;
    Vec2 partnerAnchor;
    Vec2 anchor;
    float angle;    // degrees that the own body was turned against its partner
    bool mirrored;  // angles count the other way
  };

  Joint() = default;
  ~Joint() override = default;

  virtual b2Joint* make(const Ends& ends) = 0;
  // The joint is made anew before the next step.
  void changed();
  // Brings its object to where the anchors meet.
  void moveToPartner();
  b2Joint* box2d() const { return box2d_; }

 private:
  friend class Body;
  friend class Simulation;

  // False while one of its bodies isn't simulated; it is then tried again later.
  bool build();
  void workOutAnchor(const Body& own);
  void clear();

  Ref<Body> partner_;
  Vec2 anchor_;
  std::optional<Vec2> partnerAnchor_;

  b2Joint* box2d_ = nullptr;
  Ref<Body> held_;  // the partner in use
  bool toWorld_ = false;
  Vec2 heldAnchor_;  // in its object's coordinates, or in the world's
  float angle_ = 0;
  bool anchored_ = false;
  bool changed_ = false;
};

}
