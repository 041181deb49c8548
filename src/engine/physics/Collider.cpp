/*
 * Turns a collider into Box2D fixtures and keeps them in step with its object. Changes of place or
 * shape only report the collider to Simulation; follow then compares what is wanted with what was
 * built and rebuilds, swaps the filter or just moves the holder. Fixtures hang on the body's
 * b2Body, or on one of the collider's own where there is no body, and clear undoes whichever build
 * chose.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/Body.h"
#include "engine/physics/Outline.h"
#include "engine/physics/Simulation.h"

namespace engine {

void Collider::describe(TypeBuilder<Collider>& type) {
  type.base<Component>();
  type.add<&Collider::trigger_>("trigger");
  type.add<&Collider::offset_>("offset");
  type.add<&Collider::friction_>("friction");
  type.add<&Collider::bounce_>("bounce");
  type.add<&Collider::setTrigger>("setTrigger");
}
REGISTER_TYPE(Collider)

void Collider::onEnabled() {
  presence_ = Simulation::now().nextPresence();
  object().addFollower(*this);
  onPlaceChanged();
}

void Collider::onDisabled() {
  object().removeFollower(*this);
  if (changed_) Simulation::now().forget(*this);
  changed_ = false;
  clear();
}

void Collider::onPlaceChanged() {
  // Once reported, it isn't reported again until follow or onDisabled resets changed_.
  if (changed_ || !enabled()) return;
  if (body_ && Simulation::now().writingBack()) return;  // Box2D has moved it with its body
  changed_ = true;
  Simulation::now().changed(*this);
}

void Collider::shapeChanged() {
  reshaped_ = true;
  onPlaceChanged();
}

void Collider::setTrigger(bool trigger) {
  if (trigger_ == trigger) return;
  trigger_ = trigger;
  shapeChanged();
}
void Collider::setOffset(Vec2 offset) {
  offset_ = offset;
  shapeChanged();
}

Ref<Body> Collider::body() const {
  return Simulation::bodyOf(object());
}

void Collider::follow() {
  changed_ = false;
  if (!alive()) return clear();
  // A body on the same object is nearer than one above, so the search upward can be skipped.
  const bool besideBody = body_ && &body_->object() == &object();
  Body* const body = besideBody ? body_ : Simulation::bodyOf(object());
  const Vec2 scale = body ? Vec2{} : object().worldScale();
  // Without a body the fixtures carry only the scale, while the holder carries place and rotation.
  // Moving such a collider therefore needs no rebuild, but scaling it does.
  const Matrix pose = body ? body->poseOf(object()) : Matrix{{scale.x, 0}, {0, scale.y}, {}};
  if (!holder_ || body != body_ || reshaped_ || pose != pose_) {
    clear();
    body_ = body;
    build(pose);
  } else if (filteredLayer_ != layer()) {
    filteredLayer_ = layer();
    for (b2Fixture* fixture : fixtures_) fixture->SetFilterData(filterFor(filteredLayer_));
  }
  if (!body_) holder_->SetTransform(toBox2d(object().position()), object().rotation() * DegreesToRadians);
}

void Collider::build(const Matrix& pose) {
  pose_ = pose;
  reshaped_ = false;
  filteredLayer_ = layer();
  if (body_) {
    holder_ = body_->box2d_;
    // Box2D works the mass out anew when fixtures come or go, so the body has to weigh itself
    // again, here as in clear.
    body_->weighLater();
  } else {
    b2BodyDef def;
    def.position = toBox2d(object().position());
    def.angle = object().rotation() * DegreesToRadians;
    holder_ = Simulation::now().world.CreateBody(&def);
  }
  Outline outline(*this, pose);
  this->outline(outline);
}

void Collider::clear() {
  if (!holder_) return;
  // Emptied first, so that a second call finds nothing left to destroy.
  b2Body* const holder = std::exchange(holder_, nullptr);
  for (b2Fixture* fixture : fixtures_) holder->DestroyFixture(fixture);
  fixtures_.clear();
  if (body_) {
    body_->weighLater();
  } else {
    Simulation::now().world.DestroyBody(holder);
  }
  body_ = nullptr;
}

// Looks only at its own list; whether the other ignores this one has to be asked there.
bool Collider::ignores(const Collider& other) const {
  return !ignored_.empty() && std::find(ignored_.begin(), ignored_.end(), &other) != ignored_.end();
}

// Tries each child of each fixture, since a chain has one child for every edge, and keeps the
// nearest. Without fixtures the object's position comes back.
Vec2 Collider::closestPoint(Vec2 worldPoint) {
  Simulation::now().catchUp();
  Vec2 closest = object().position();
  float nearest = std::numeric_limits<float>::max();
  const b2Vec2 point = toBox2d(worldPoint);
  for (const b2Fixture* fixture : fixtures_) {
    for (int child = 0; child < fixture->GetShape()->GetChildCount(); ++child) {
      const b2DistanceOutput output = distanceTo(*fixture, child, {&point, 1});
      if (output.distance >= nearest) continue;
      nearest = output.distance;
      closest = output.distance > 0 ? fromBox2d(output.pointA) : worldPoint;
    }
  }
  return closest;
}

}
