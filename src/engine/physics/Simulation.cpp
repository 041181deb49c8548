/*
 * Keeps a Box2D world alike with the engine's bodies, colliders and joints. Changes gather in
 * lists until catchUp hands them over, bodies first and joints last. A step then lets Box2D move
 * things, writes the result back to the objects and at the end tells components about new
 * contacts, which BeginContact has collected in meetings_. Shapes that touch are counted in
 * touches_ for each pair of colliders, so a pair is told once however many of its shapes meet.
 */
#include "engine/physics/Simulation.h"

#include "engine/Guard.h"
#include "engine/Layers.h"
#include "engine/PerRun.h"
#include "engine/physics/Body.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Joint.h"

namespace engine {

namespace {
PerRun<Simulation> simulation;

// Rounds of Box2D's solver in a step: more of them make stacks and joints firmer and the step
// dearer.
constexpr int VelocityIterations = 8;
constexpr int PositionIterations = 3;

// Blanks entries instead of erasing them, so that the places of the others hold while catchUp
// walks a list. Its loops skip null for this reason.
template <class T>
void forgetIn(std::vector<T*>& list, const T* gone) {
  std::replace(list.begin(), list.end(), const_cast<T*>(gone), static_cast<T*>(nullptr));
}

struct Spot {
  Vec2 place;
  Vec2 normal;  // from the second shape to the first
};

// Box2D's normal points from the first shape to the second, so it is turned round. Of two contact
// points only the first is used.
Spot whereTheyCollide(const b2Contact& contact) {
  b2WorldManifold manifold;
  contact.GetWorldManifold(&manifold);
  return {fromBox2d(manifold.points[0]), -Vec2{manifold.normal.x, manifold.normal.y}};
}

// Box2D doesn't work out where a trigger is touched, so this takes the second shape's nearest point.
Spot whereTheyOverlap(const b2Contact& contact) {
  const b2Fixture& a = *contact.GetFixtureA();
  const b2Fixture& b = *contact.GetFixtureB();
  b2DistanceInput input;
  input.proxyA.Set(a.GetShape(), contact.GetChildIndexA());
  input.proxyB.Set(b.GetShape(), contact.GetChildIndexB());
  input.transformA = a.GetBody()->GetTransform();
  input.transformB = b.GetBody()->GetTransform();
  // Without radii a circle counts as its center and a polygon as its bare outline.
  input.useRadii = false;
  b2SimplexCache cache;
  cache.count = 0;
  b2DistanceOutput output;
  b2Distance(&output, &cache, &input);
  // Shapes that overlap have no distance and so no direction between them. The normal therefore
  // aims from the point found to the middle of the first shape's bounding box.
  const b2Vec2 apart = a.GetAABB(contact.GetChildIndexA()).GetCenter() - output.pointB;
  return {fromBox2d(output.pointB), Vec2{apart.x, apart.y}.normalized()};
}
}

b2DistanceOutput distanceTo(const b2Fixture& fixture, int part, std::span<const b2Vec2> points) {
  b2DistanceInput input;
  input.proxyA.Set(fixture.GetShape(), part);
  // Polygons and lines have a skin that is none of their size.
  if (fixture.GetType() != b2Shape::e_circle) input.proxyA.m_radius = 0;
  input.proxyB.Set(points.data(), static_cast<int>(points.size()), 0);
  // Only the fixture's side needs a transform, as the points are in the world already.
  input.transformA = fixture.GetBody()->GetTransform();
  input.transformB.SetIdentity();
  input.useRadii = true;
  b2SimplexCache cache;
  cache.count = 0;
  b2DistanceOutput output;
  b2Distance(&output, &cache, &input);
  return output;
}

Simulation& Simulation::now() {
  return *simulation;
}

Simulation::Simulation() {
  // Box2D doesn't tell a sleeping body of a trigger that grows over it.
  world.SetAllowSleeping(false);
  world.SetContactFilter(this);
  world.SetContactListener(this);
  world.SetDestructionListener(this);
  // A default definition makes a static body at the origin, which no joint can pull away.
  const b2BodyDef nowhere;
  fixedPlace = world.CreateBody(&nowhere);
  touches_.reserve(1024);
  meetings_.reserve(256);
}

void Simulation::join(Body& body) {
  bodies_.push_back(&body);
  // Sorting waits for the next writeBack, so many bodies can join for the price of one sort.
  sorted_ = false;
}

void Simulation::leave(Body& body) {
  std::erase(bodies_, &body);
  forgetIn(changedBodies_, &body);
  forgetIn(unweighed_, &body);
}

void Simulation::forget(const Collider& collider) {
  forgetIn(changedColliders_, &collider);
}
void Simulation::forget(const Joint& joint) {
  forgetIn(changedJoints_, &joint);
}

// Climbs from the object through its parents. A body that is disabled, dead or without a Box2D
// body is passed over, and the search goes on above it.
Body* Simulation::bodyOf(const Object& object) {
  static const TypeInfo* const type = &Body::typeInfo();
  for (const Object* above = &object; above; above = above->parent()) {
    for (Component* component : above->components()) {
      if (&component->type() != type || !component->enabled() || !component->alive()) continue;
      Body* body = static_cast<Body*>(component);
      if (body->box2d_) return body;
    }
  }
  return nullptr;
}

void Simulation::catchUp() {
  // Dealing with a body that is gone may add the bodies below it to this list.
  for (std::size_t i = 0; i < changedBodies_.size(); ++i) {
    if (changedBodies_[i]) changedBodies_[i]->follow();
  }
  changedBodies_.clear();
  // Nothing may add to changedColliders_ during this loop, since a growing vector would invalidate
  // its iterators.
  for (Collider* collider : changedColliders_) {
    if (collider) collider->follow();
  }
  changedColliders_.clear();
  for (Body* body : unweighed_) {
    if (body) body->weigh();
  }
  unweighed_.clear();
  // Joints come last because springs and suspensions are reckoned from the masses of their bodies.
  // One whose build returns false stays listed and is tried again at the next catchUp.
  if (!changedJoints_.empty()) std::erase_if(changedJoints_, [](Joint* joint) { return !joint || joint->build(); });
}

void Simulation::step(float seconds) {
  catchUp();
  world.Step(seconds, VelocityIterations, PositionIterations);
  writeBack(seconds);
  // Empty entries go only after the step. A collider rebuilt in catchUp may take its count from 1
  // to 0 and back to 1 in world.Step, and told has to outlast that.
  if (parted_) std::erase_if(touches_, [](const Touch& touch) { return touch.shapes == 0; });
  parted_ = false;
  // Last, so that callbacks find the objects at their new places and Box2D's world unlocked.
  tell();
}

// Parents are written first, because moving an object moves all that stands below it.
void Simulation::writeBack(float seconds) {
  if (!sorted_) {
    // The object's number settles ties between equal depths, so the order doesn't depend on who
    // joined first.
    std::ranges::sort(bodies_, {}, [](Body* body) { return std::pair(body->depth_, body->object().number()); });
    sorted_ = true;
  }
  writingBack_ = true;
  for (Body* body : bodies_) body->writeBack(seconds);
  writingBack_ = false;
}

// Physics::ignore enters a pair in one collider's list only, so both are asked. Box2D calls this
// when a contact is created or refiltered, not at every step.
bool Simulation::ShouldCollide(b2Fixture* a, b2Fixture* b) {
  const Collider& first = *colliderOf(a);
  const Collider& second = *colliderOf(b);
  return Layers::touch(layerOf(*a), layerOf(*b)) && !first.ignores(second) && !second.ignores(first);
}

Simulation::Touch& Simulation::touchOf(b2Contact* contact) {
  const std::uint64_t a = colliderOf(contact->GetFixtureA())->presence_;
  const std::uint64_t b = colliderOf(contact->GetFixtureB())->presence_;
  // The smaller number goes into the upper half, so the order of the fixtures doesn't matter: 7
  // and 3 give 3 << 32 | 7, as do 3 and 7.
  const std::uint64_t pair = std::min(a, b) << 32 | std::max(a, b);
  const auto touch = std::lower_bound(touches_.begin(), touches_.end(), Touch{pair});
  // Inserting at the place found keeps touches_ sorted for the binary search. The reference holds
  // only until the next insertion.
  return touch != touches_.end() && touch->pair == pair ? *touch : *touches_.insert(touch, Touch{pair});
}

void Simulation::BeginContact(b2Contact* contact) {
  Touch& touch = touchOf(contact);
  ++touch.shapes;
  // When two shapes of one collider land on the same other, shapes rises to 2 but only the first
  // makes a meeting.
  if (std::exchange(touch.told, true)) return;

  // A trigger's contact has no manifold points, which tells the two cases apart.
  const bool areSolid = contact->GetManifold()->pointCount > 0;
  const auto [place, normal] = areSolid ? whereTheyCollide(*contact) : whereTheyOverlap(*contact);
  meetings_.push_back({colliderOf(contact->GetFixtureA()), colliderOf(contact->GetFixtureB()), place, normal});
}

void Simulation::EndContact(b2Contact* contact) {
  --touchOf(contact).shapes;
  parted_ = true;
}

// Box2D calls this for joints that go down with a body. It frees the joint itself, so the pointer
// has to be dropped here.
void Simulation::SayGoodbye(b2Joint* box2d) {
  Joint* joint = reinterpret_cast<Joint*>(box2d->GetUserData().pointer);
  if (!joint) return;
  joint->box2d_ = nullptr;
  joint->changed();
}

// Comes once for each fixture of a destroyed body, so a collider with three shapes is cleared
// three times over.
void Simulation::SayGoodbye(b2Fixture* fixture) {
  Collider& collider = *colliderOf(fixture);
  std::erase(collider.fixtures_, fixture);
  collider.holder_ = nullptr;
  collider.body_ = nullptr;
}

void Simulation::tell() {
  for (std::size_t i = 0; i < meetings_.size(); ++i) {
    const Meeting meeting = meetings_[i];
    // A callback for an earlier meeting may have removed one of the two.
    if (!meeting.a || !meeting.b) continue;
    tell(*meeting.a, *meeting.b, meeting.place, meeting.normal);
    tell(*meeting.b, *meeting.a, meeting.place, -meeting.normal);
  }
  meetings_.clear();
}

// The normal points toward `own`, which is why the second call for a meeting turns it round.
void Simulation::tell(Collider& own, Collider& other, Vec2 place, Vec2 normal) {
  const auto present = [&] { return own.alive() && other.alive() && own.enabled() && other.enabled(); };
  const Contact contact{own, other, place, normal};
  const auto tellBeside = [&](Object& object) {
    // Goes by index and asks again each time, because a callback may add or remove components or
    // switch off either collider.
    for (std::size_t i = 0; i < object.components().size() && present(); ++i) {
      Component* component = object.components()[i];
      if (!(component->type().callbacks & Component::OnTouch) || !component->enabled() || !component->alive()) continue;
      guarded(component, "a contact", [&] { component->onTouch(contact); });
    }
  };
  if (!present()) return;
  Object* const besideBody = own.body_ ? &own.body_->object() : nullptr;
  tellBeside(own.object());
  // A collider on an object below its body's is told at both objects, one right beside its body
  // just once.
  if (besideBody && besideBody != &own.object()) tellBeside(*besideBody);
}

}
