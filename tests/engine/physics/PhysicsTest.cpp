#include "engine/physics/Physics.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/GroundCollider.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/World.h"
#include "EngineTest.h"

namespace engine {
namespace {

constexpr LayerMask Everything = LayerMask::all();

Object& at(Vec2 place, Object* parent = nullptr) {
  Object& object = World::create("Thing", parent);
  object.setPosition(place);
  return object;
}

BoxCollider& box(Object& object, Vec2 size) {
  BoxCollider& box = object.add<BoxCollider>();
  box.setSize(size);
  return box;
}

[[maybe_unused]] CircleCollider& circle(Object& object, float radius) {
  CircleCollider& circle = object.add<CircleCollider>();
  circle.setRadius(radius);
  return circle;
}

class PhysicsTest : public EngineTest {};

TEST_F(PhysicsTest, WhatFallsLandsOnTheGroundAndQueriesSeeIt) {
  GroundCollider& ground = at({0, 0}).add<GroundCollider>();
  ground.setPoints({{-20, 0}, {0, 0}, {20, 0}});
  Object& stone = at({1, 5});
  Body& body = stone.add<Body>();
  Collider& shape = box(stone, {2, 2});
  EXPECT_EQ(Physics::firstInCircle({1, 5}, 0.1f, Everything), &shape);
  frames(180);
  EXPECT_NEAR(stone.position().y, 1, 0.1f);
  EXPECT_NEAR(body.velocity().length(), 0, 0.1f);
  EXPECT_FALSE(Physics::firstInCircle({1, 5}, 0.1f, Everything));
  EXPECT_EQ(Physics::allInCircle({1, 1}, 5, Everything).size(), 2u);
  const RayHit hit = Physics::ray({1, 9}, {0, -3}, Everything);
  EXPECT_EQ(hit.collider, &shape);
  EXPECT_NEAR(hit.distance, 7, 0.1f);
  EXPECT_NEAR(hit.normal.y, 1, 0.01f);
}

}
}
