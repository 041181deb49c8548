/*
 * Ties a body to a partner or to the world with a Box2D joint that the derived class makes from
 * Ends. Setters only report the change; build later drops the old joint and makes another. Anchor
 * and angle are worked out once and kept while anchored_ holds, so a rebuild returns to the first
 * arrangement instead of taking over where the bodies stand now.
 */
#include "engine/physics/Joint.h"

#include "engine/physics/Simulation.h"

namespace engine {

void Joint::describe(TypeBuilder<Joint>& type) {
  type.base<Component>();
  type.add<&Joint::partner_>("partner");
  type.add<&Joint::anchor_>("anchor");
  type.add<&Joint::partnerAnchor_>("partnerAnchor");
}
REGISTER_TYPE(Joint)

void Joint::onEnabled() {
  anchored_ = false;
  changed();
}

void Joint::onDisabled() {
  if (changed_) Simulation::now().forget(*this);
  changed_ = false;
  clear();
}

void Joint::changed() {
  if (changed_ || !enabled()) return;
  changed_ = true;
  Simulation::now().changed(*this);
}

void Joint::setPartner(Ref<Body> partner) {
  partner_ = partner;
  anchored_ = false;
  changed();
}
void Joint::setAnchor(Vec2 anchor) {
  anchor_ = anchor;
  anchored_ = false;
  changed();
}
void Joint::setPartnerAnchor(Vec2 anchor) {
  partnerAnchor_ = anchor;
  anchored_ = false;
  changed();
}

void Joint::clear() {
  if (box2d_) Simulation::now().world.DestroyJoint(std::exchange(box2d_, nullptr));
}

void Joint::moveToPartner() {
  if (!anchored_ || !held_) return;
  // Shifts by the gap between the anchors: from {4, 2} to {5, 2} it moves by {1, 0}.
  object().setPosition(object().position() + held_->object().toWorld(heldAnchor_) - object().toWorld(anchor_));
}

void Joint::workOutAnchor(const Body& own) {
  // Starts at the parent, as the object itself would lead back to its own body.
  const Object* const above = own.object().parent();
  held_ = partner_ ? partner_ : Ref<Body>(above ? Simulation::bodyOf(*above) : nullptr);
  toWorld_ = !held_;
  const Vec2 place = object().toWorld(anchor_);
  heldAnchor_ = partnerAnchor_ ? *partnerAnchor_ : toWorld_ ? place : held_->object().toLocal(place);
  angle_ = own.object().rotation() - (toWorld_ ? 0 : held_->object().rotation());
  // Stored as if unmirrored, and build turns the sign back: 30 degrees in a mirror is kept as -30
  // and handed over as 30.
  if (object().mirrored()) angle_ = -angle_;
  anchored_ = true;
}

bool Joint::build() {
  clear();
  Body* const own = Simulation::bodyOf(object());
  // changed_ stays set on both early returns, because the joint is still waiting.
  if (!own && alive()) return false;
  if (own && !anchored_) workOutAnchor(*own);
  const bool partnerWaits = held_ && !held_->box2d_;
  if (partnerWaits && alive()) return false;
  changed_ = false;
  // toWorld_ tells a joint to the world from one whose partner is gone; both have an empty held_.
  const bool partnerGone = !toWorld_ && !held_;
  if (!alive() || partnerGone || held_ == own) return true;

  const bool mirrored = object().mirrored();
  Ends ends{Simulation::now().fixedPlace, own->box2d_, heldAnchor_, {}, mirrored ? -angle_ : angle_, mirrored};
  if (!toWorld_) {
    ends.partner = held_->box2d_;
    ends.partnerAnchor = held_->poseOf(held_->object()).point(heldAnchor_);
  }
  ends.anchor = own->poseOf(object()).point(anchor_);
  box2d_ = make(ends);
  box2d_->GetUserData().pointer = reinterpret_cast<std::uintptr_t>(this);
  return true;
}

}
