/*
 * Runs small scenes through the physics step and compares positions, velocities and reported
 * contacts with values worked out by hand. The helpers create objects in world coordinates and
 * give them shapes and bodies, while a Feeler notes what it is told of contacts. Sixty frames make
 * one second. Queries are often asked right after a setter, without a frame between, since
 * colliders have to follow their objects at once.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/FixedJoint.h"
#include "engine/physics/GroundCollider.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/physics/SpringJoint.h"
#include "engine/physics/WheelJoint.h"
#include "engine/World.h"
#include "support/Allocations.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace engine {
namespace {

constexpr LayerMask Everything = LayerMask::all();

// Writes down whom its object or its object's colliders meet.
class Feeler : public Component {
  DESCRIBED(Feeler)
  std::vector<std::string> met;
  Vec2 normal;
  // Runs after the contact is noted, so met.size() already counts the one being told.
  std::function<void(const Contact&)> then;

  void onTouch(const Contact& contact) override {
    met.push_back(contact.own.object().name + ">" + contact.other.object().name);
    normal = contact.normal;
    if (then) then(contact);
  }
};
DESCRIBE(Feeler, Component)

Object& thing(std::string name, Vec2 place, Object* parent = nullptr) {
  Object& object = World::create(std::move(name), parent);
  // Set after the parent is given and in world coordinates, so a child stands at this place
  // wherever its parent is.
  object.setPosition(place);
  return object;
}

BoxCollider& box(Object& object, Vec2 size) {
  BoxCollider& box = object.add<BoxCollider>();
  box.setSize(size);
  return box;
}

CircleCollider& circle(Object& object, float radius) {
  CircleCollider& circle = object.add<CircleCollider>();
  circle.setRadius(radius);
  return circle;
}

Body& weightless(Object& object) {
  Body& body = object.add<Body>();
  body.setGravityScale(0);
  return body;
}

class PhysicsTest : public EngineTest {
 protected:
  static Object& ground() {
    Object& ground = thing("Ground", {});
    // The point in the middle makes two segments that meet at x = 0, where several tests drop
    // things: the seam must not show in their results.
    ground.add<GroundCollider>().setPoints({{-200, 0}, {0, 0}, {200, 0}});
    return ground;
  }
};

TEST_F(PhysicsTest, EveryShapeLandsOnTheGroundAndRestsThere) {
  ground();
  Object* const mirrored = &thing("Mirrored", {0, 0});
  // Mirroring makes the points run from right to left, and the ground must still carry from above.
  mirrored->setLocalScale({-1, 1});
  mirrored->add<GroundCollider>().setPoints({{-200, -20}, {200, -20}});
  struct Case {
    // How high the object's origin lies above the floor once it has come to rest.
    float rest;
    std::function<void(Object&)> shape;
  };
  const Case cases[] = {
      {1, [](Object& o) { box(o, {3, 2}); }},
      {0.5f, [](Object& o) { circle(o, 0.5f); }},
      {1, [](Object& o) { o.add<CapsuleCollider>().setSize({6, 2}); }},
      {3,
       [](Object& o) {
         o.add<CapsuleCollider>().setSize({2, 6});
         o.get<CapsuleCollider>()->setDirection(CapsuleDirection::Vertical);
         // Standing on its round end it would tip over if it could turn.
         o.get<Body>()->setFrozen({.rotation = true});
       }},
      // A cup, which is no convex shape.
      {1,
       [](Object& o) {
         o.add<PolygonCollider>().setPoints({{-2, -1}, {2, -1}, {2, 2}, {1, 2}, {1, 0}, {-1, 0}, {-1, 2}, {-2, 2}});
       }},
      {2,
       [](Object& o) {
         // The box reaches from 0 down to -1 below the origin, and doubled in scale down to -2,
         // hence a rest of 2.
         box(o, {1, 1}).setOffset({0, -0.5f});
         o.setLocalScale({2, 2});
       }},
  };
  float x = -50;
  std::vector<std::pair<Object*, float>> all;
  for (const Case& c : cases) {
    for (const float floor : {0.0f, -20.0f}) {
      // Two stones a case, 10 apart so that they don't touch, from x = -40 to 70. Those for the
      // lower floor start at -14, already beneath the upper one.
      Object& object = thing("Stone", {x += 10, floor + 6});
      // The body has to be there before the shape is made, as the upright capsule freezes it.
      object.add<Body>();
      c.shape(object);
      all.emplace_back(&object, floor + c.rest);
    }
  }
  frames(240);
  for (const auto& [object, rest] : all) {
    EXPECT_NEAR(object->position().y, rest, 0.09f) << object->position().x;
    EXPECT_NEAR(object->get<Body>()->velocity().length(), 0, 0.05f);
  }
}

TEST_F(PhysicsTest, ForcesAreInWorldUnits) {
  Body& body = weightless(thing("A", {}));
  box(body.object(), {2, 2});
  body.setMass(4);
  // An impulse changes the velocity at once, by 8 / 4 = 2. A force needs a step: 240 / 4 / 60 = 1.
  body.addImpulse({8, 0});
  EXPECT_FLOAT_EQ(body.velocity().x, 2);
  body.addForce({0, 240});
  frames(1);
  EXPECT_NEAR(body.velocity().y, 1, 1e-4f);
  EXPECT_NEAR(body.object().position().x, 2 / 60.0f, 1e-4f);
  // A square plate's inertia is mass * side² / 6.
  body.addTorque(4 * 4 / 6.0f * 60);
  frames(1);
  EXPECT_NEAR(body.angularVelocity(), RadiansToDegrees, 0.1f);
  body.setVelocity({0, 3});
  // The move takes exactly one frame and leaves the velocity as it was. Were that added on top,
  // the body would end at 5 + 3 / 60 = 5.05, outside the tolerance.
  body.moveTo({5, 5});
  frames(1);
  EXPECT_NEAR(body.object().position().distance({5, 5}), 0, 1e-3f);
  EXPECT_EQ(body.velocity(), (Vec2{0, 3}));
  body.setVelocity({});
  body.setGravityScale(5);
  frames(60);
  EXPECT_NEAR(body.velocity().y, -9.81f * 5, 0.01f);
}

TEST_F(PhysicsTest, FrozenAxesHoldAndTheOthersMove) {
  struct Case {
    Freeze freeze;
    // Whether the body is expected to move along x, along y, and to turn.
    bool x, y, turns;
  };
  for (const Case& c : {Case{{.x = true}, false, true, true}, Case{{.y = true}, true, false, true},
                        Case{{.rotation = true}, true, true, false}, Case{Freeze::all(), false, false, false}}) {
    Body& body = thing("A", {3, 3}).add<Body>();
    circle(body.object(), 1);
    body.setFrozen(c.freeze);
    for (int i = 0; i < 60; ++i) {
      // Pushing up and sideways at a point 1 to the right of the centre gives a torque as well, so
      // all three freedoms are tried at once.
      body.addForceAt({20, 20}, body.object().position() + Vec2{1, 0});
      frames(1);
    }
    const Vec2 way = body.object().position() - Vec2{3, 3};
    EXPECT_EQ(std::abs(way.x) > 0.05f, c.x) << way.x;
    EXPECT_EQ(std::abs(way.y) > 0.05f, c.y) << way.y;
    EXPECT_EQ(std::abs(body.angularVelocity()) > 1, c.turns);
    // Moved by hand it is held at its new place, and set free it goes on.
    body.object().setPosition({50, 50});
    frames(30);
    EXPECT_TRUE(c.x || std::abs(body.object().position().x - 50) < 0.05f);
    body.setFrozen({});
    body.setVelocity({10, 0});
    frames(30);
    // Half a second at 10 a second leads to about 55, so a body that is still held at 50 fails.
    EXPECT_GT(body.object().position().x, 54);
    // The next case starts at the same place and must not meet this body.
    body.object().destroy();
  }
}

TEST_F(PhysicsTest, ContactsAreToldOnceToBothSidesAndBesideTheBody) {
  Object& floor = ground();
  Feeler& floorFeeler = floor.add<Feeler>();
  Object& tank = thing("Tank", {0, 3});
  Feeler& tankFeeler = tank.add<Feeler>();
  tank.add<Body>();
  Object& part = thing("Part", {0, 3}, &tank);
  part.add<CapsuleCollider>().setSize({6, 2});  // three shapes
  Feeler& partFeeler = part.add<Feeler>();
  frames(120);
  // One entry, though the capsule is made of three shapes and the ground of two segments. The tank
  // hears it too, because the collider belongs to its body, but the entry names the part that
  // holds the collider.
  EXPECT_EQ(partFeeler.met, std::vector<std::string>{"Part>Ground"});
  EXPECT_EQ(tankFeeler.met, partFeeler.met);
  EXPECT_EQ(floorFeeler.met, std::vector<std::string>{"Ground>Part"});
  // The normal points from the other collider towards one's own, so each side gets the opposite of
  // what the other gets.
  EXPECT_NEAR(partFeeler.normal.y, 1, 0.01f);
  EXPECT_NEAR(floorFeeler.normal.y, -1, 0.01f);

  // Growing, turning or rolling on tells nothing new; leaving and coming back does.
  part.get<CapsuleCollider>()->setSize({5, 2.2f});
  frames(2);
  tank.get<Body>()->setVelocity({9, 0});
  frames(60);
  EXPECT_EQ(partFeeler.met.size(), 1u);
  // No frame runs between off and on, yet this counts as leaving and coming back.
  part.get<CapsuleCollider>()->switchOn(false);
  part.get<CapsuleCollider>()->switchOn(true);
  frames(2);
  EXPECT_EQ(partFeeler.met.size(), 2u);
}

TEST_F(PhysicsTest, TriggersMeetStandingUnitsAndEachOther) {
  Object& unit = thing("Unit", {});
  unit.add<Body>().setKind(BodyKind::Static);
  box(unit, {2, 2});
  Object& spike = thing("Spike", {4, 0});
  spike.add<Body>().setFrozen(Freeze::all());
  circle(spike, 1).setTrigger(true);
  // At scale 0 the circle has no size and must meet nothing.
  spike.setLocalScale({0, 0});
  Feeler& feeler = spike.add<Feeler>();
  frames(60);
  EXPECT_TRUE(feeler.met.empty());
  for (int i = 1; i <= 50; ++i) {
    // The unit's right edge is at 1 and the spike's centre at 4, so they touch once the scale
    // reaches 3, at i = 30. Growing on to 5 must add no second entry.
    spike.setLocalScale({i * 0.1f, i * 0.1f});
    frames(1);
  }
  EXPECT_EQ(feeler.met, std::vector<std::string>{"Spike>Unit"});
  EXPECT_NEAR(feeler.normal.x, 1, 0.01f);
  EXPECT_NEAR(spike.position().distance({4, 0}), 0, 0.01f);

  Object& other = thing("Bullet", {10, 0});
  circle(other, 0.5f).setTrigger(true);
  // One unit a frame: with the spike now 5 wide to each side, the bullet touches at x = 9.5,
  // within the first frame.
  weightless(other).setVelocity({-60, 0});
  frames(5);
  EXPECT_EQ(feeler.met.back(), "Spike>Bullet");
  EXPECT_NEAR(other.get<Body>()->velocity().x, -60, 0.01f);  // triggers let through
}

TEST_F(PhysicsTest, AnythingMayChangeInsideAContact) {
  ground();
  // First and second overlap from the start, so their contact is told in the first step. Both
  // still hang above the ground, which keeps other contacts out of it.
  Object& first = thing("First", {0, 1});
  first.add<Body>();
  circle(first, 0.5f);
  Feeler& feeler = first.add<Feeler>();
  Object& second = thing("Second", {0, 1.2f});
  second.add<Body>();
  circle(second, 0.5f);
  bool toldTheDead = false;
  second.add<Feeler>().then = [&](const Contact&) { toldTheDead = true; };
  feeler.then = [&](const Contact& contact) {
    // Later contacts, such as one with the third, must not set all this off again.
    if (feeler.met.size() > 1) return;
    // The one that dies here hears nothing of the contacts of the same step.
    second.destroy();
    contact.own.body()->setKind(BodyKind::Static);
    contact.own.setTrigger(true);
    circle(thing("Third", {0, 1}), 1).object().add<Body>();
  };
  frames(1);
  // Checked before more frames run, since the third may be met after this.
  EXPECT_EQ(feeler.met, std::vector<std::string>{"First>Second"});
  EXPECT_FALSE(toldTheDead);
  const Vec2 place = first.position();
  frames(30);
  EXPECT_EQ(first.position(), place);
  // The first, now a static trigger, and the third, which lies on the ground with its centre at
  // (0, 1). The second is gone.
  EXPECT_EQ(Physics::allInCircle({0, 1}, 0.1f, Everything).size(), 2u);
}

TEST_F(PhysicsTest, LayersAndIgnoredPairsPassThroughEachOther) {
  Object& floor = ground();
  floor.setLayer(Layers::named("Ground"));
  const auto fall = [](int layer) -> Object& {
    // All of them start at the same spot, so the two pickups also have to pass through each other.
    Object& object = thing("Stone", {0, 2});
    object.setLayer(layer);
    object.add<Body>();
    circle(object, 1);
    return object;
  };
  const int pickup = Layers::named("Pickup"), ground = Layers::named("Ground");
  Object& falls = fall(ground);
  Object& lies = fall(pickup);
  Object& ignored = fall(pickup);
  // Ignoring counts for this pair of colliders alone: the other pickup, in the same layer, still
  // lies on the floor.
  Physics::ignore(*floor.get<Collider>(), *ignored.get<Collider>());
  frames(120);
  EXPECT_LT(falls.position().y, -10);
  EXPECT_NEAR(lies.position().y, 1, 0.05f);
  EXPECT_LT(ignored.position().y, -10);
  // A new layer must also end a contact that already holds, or the stone would stay where it lies.
  lies.setLayer(ground);
  frames(60);
  EXPECT_LT(lies.position().y, -1);
}

TEST_F(PhysicsTest, CollidersFollowTheirObjectsThroughEveryChange) {
  // The small radius makes this a test of the place itself: a collider left behind at its old
  // place would not be found.
  const auto at = [](Vec2 place) { return Physics::firstInCircle(place, 0.1f, Everything); };
  Object& unit = thing("Unit", {10, 0});
  Body& body = weightless(unit);
  Object& arm = thing("Arm", {13, 1}, &unit);
  Collider& hand = box(arm, {1, 1});
  EXPECT_EQ(at({13, 1}), &hand);
  EXPECT_EQ(hand.body(), &body);
  // The arm is at (3, 1) from the unit. Mirrored that is (-3, 1), and turned by 90 degrees (-1,
  // -3), which gives (7, 1) and then (9, -3).
  unit.setLocalScale({-1, 1});
  EXPECT_EQ(at({7, 1}), &hand);
  EXPECT_FALSE(at({13, 1}));
  unit.setRotation(90);
  EXPECT_EQ(at({9, -3}), &hand);
  // (5, 0) is mirrored to (-5, 0) and turned to (0, -5), below the unit at (10, 0).
  arm.setLocalPosition({5, 0});
  EXPECT_EQ(at({10, -5}), &hand);
  body.setVelocity({60, 0});
  frames(10);
  EXPECT_EQ(at({20, -5}), &hand);

  // Without a body it stands still, but goes where its parent goes.
  Object& wall = thing("Wall", {0, 20});
  arm.setParent(&wall);
  arm.setPosition({0, 20});
  frames(10);
  EXPECT_EQ(at({0, 20}), &hand);
  EXPECT_FALSE(hand.body());
  wall.setPosition({0, 30});
  EXPECT_EQ(at({0, 30}), &hand);
  // A body that comes later takes it over.
  weightless(wall).setVelocity({0, 60});
  frames(10);
  EXPECT_EQ(at({0, 40}), &hand);

  arm.hide();
  EXPECT_FALSE(at({0, 40}));
  arm.show();
  EXPECT_EQ(at({0, 40}), &hand);
  // A body that is not simulated keeps its place, and its colliders can't be found.
  wall.get<Body>()->setSimulated(false);
  frames(10);
  EXPECT_FALSE(at({0, 40}));
  EXPECT_EQ(wall.position().y, 40);
  wall.get<Body>()->setSimulated(true);
  wall.destroy();
  EXPECT_FALSE(at({0, 40}));
}

TEST_F(PhysicsTest, AChildWithItsOwnBodyGoesItsOwnWay) {
  Object& parent = thing("Parent", {0, 0});
  weightless(parent).setVelocity({6, 0});
  circle(parent, 1);
  Object& dynamic = thing("Dynamic", {0, 5}, &parent);
  weightless(dynamic);
  circle(dynamic, 1);
  Object& still = thing("Static", {0, 10}, &parent);
  still.add<Body>().setKind(BodyKind::Static);
  Object& kinematic = thing("Kinematic", {0, 15}, &parent);
  kinematic.add<Body>().setKind(BodyKind::Kinematic);
  kinematic.get<Body>()->setVelocity({0, 6});
  frames(60);
  // Simulated motion of the parent carries static and kinematic children along, while a dynamic
  // one stays at x = 0. The kinematic child adds its own way: (0, 15) + (6, 0) + (0, 6) = (6, 21).
  EXPECT_NEAR(parent.position().x, 6, 0.01f);
  EXPECT_NEAR(dynamic.position().x, 0, 0.01f);
  EXPECT_NEAR(still.position().x, 6, 0.01f);
  EXPECT_NEAR(kinematic.position().distance({6, 21}), 0, 0.02f);
  // The parent goes from 6 to 100, so all shift by 94.
  parent.setPosition({100, 0});  // by hand all go along
  frames(1);
  EXPECT_NEAR(dynamic.position().x, 94, 0.2f);

  // Under a younger parent it still stays where physics has it.
  Object& younger = thing("Younger", {0, 50});
  weightless(younger).setVelocity({0, 6});
  dynamic.setParent(&younger);
  frames(60);
  EXPECT_NEAR(dynamic.position().distance({94, 5}), 0, 0.2f);
}

TEST_F(PhysicsTest, QueriesGiveTheNearestThenTheOldest) {
  // The order of creation matters here: near and twin share one place, and the older one must come
  // first. Their nearest edge is 3 from the origin, that of far is 7.
  Collider& far = circle(thing("Far", {8, 0}), 1);
  Collider& near = box(thing("Near", {4, 0}), {2, 2});
  Collider& twin = box(thing("Twin", {4, 0}), {2, 2});
  Object& floor = ground();
  // Queries find triggers as well.
  near.setTrigger(true);
  floor.setLayer(6);
  const LayerMask units = Everything.without(LayerMask::of(6));
  EXPECT_EQ(Physics::allInCircle({0, 0}, 8, units), (Colliders{&near, &twin, &far}));
  EXPECT_EQ(Physics::firstInCircle({0, 0}, 8, units), &near);
  EXPECT_EQ(Physics::allInCircle({0, 0}, 2.9f, units), Colliders{});
  EXPECT_EQ(Physics::firstInCircle({0, 0}, 2.9f, Everything), floor.get<Collider>());
  // Turned by 45 degrees a box reaches further along the axis.
  EXPECT_FALSE(Physics::firstInBox({0, 0}, {5, 5}, 0, units));
  // Half the side is 2.5, short of the edge at 3, but half the diagonal is about 3.54.
  EXPECT_EQ(Physics::allInBox({0, 0}, {5, 5}, 45, units), (Colliders{&near, &twin}));

  // The direction need not have length 1: the hit point is the same. The edge is 8 away, so a ray
  // of 7.9 just misses it.
  const RayHit hit = Physics::ray({-5, 0.5f}, {2, 0}, units);
  EXPECT_EQ(hit.collider, &near);
  EXPECT_NEAR(hit.point.distance({3, 0.5f}), 0, 0.01f);
  EXPECT_NEAR(hit.normal.distance({-1, 0}), 0, 0.01f);
  EXPECT_FALSE(Physics::ray({-5, 0.5f}, {1, 0}, units, 7.9f));
  EXPECT_EQ(Physics::allOnRay({-5, 0.5f}, {1, 0}, units).size(), 3u);
  // One that starts inside hits there.
  const RayHit inside = Physics::ray({4.5f, 0}, {0, -1}, Everything, 100);
  EXPECT_EQ(inside.collider, &near);
  EXPECT_EQ(inside.distance, 0);
  EXPECT_NEAR(Physics::ray({0, 300}, {0, -1}, Everything).distance, 300, 0.01f);

  EXPECT_NEAR(near.closestPoint({0, 5}).distance({3, 1}), 0, 0.01f);
  EXPECT_EQ(near.closestPoint({4.2f, 0.1f}), (Vec2{4.2f, 0.1f}));
  EXPECT_NEAR(far.closestPoint({12, 0}).distance({9, 0}), 0, 0.01f);
  EXPECT_NEAR(floor.get<Collider>()->closestPoint({7, 9}).distance({7, 0}), 0, 0.01f);
}

TEST_F(PhysicsTest, JointsHoldLimitAndSpring) {
  Object& post = thing("Post", {0, 0});
  post.add<Body>().setKind(BodyKind::Static);
  const auto hang = [&post](Vec2 place) -> Object& {
    // The joints name no body to hold on to; the arm hangs on that of its parent, the post.
    Object& object = thing("Arm", place, &post);
    object.add<Body>();
    box(object, {4, 0.5f});
    return object;
  };
  Object& free = hang({2, 0});
  // The anchor is in the arm's own coordinates: its left end, which lies on the post's x. Swinging
  // down from level, the middle stays 2 away from it.
  free.add<HingeJoint>().setAnchor({-2, 0});
  Object& limited = hang({2, 10});
  limited.add<HingeJoint>().setAnchor({-2, 0});
  limited.get<HingeJoint>()->setLimits(-30, 30);
  limited.get<HingeJoint>()->setLimited(true);
  Object& fixed = hang({2, 20});
  fixed.add<FixedJoint>();
  Object& sprung = hang({0, 30});
  sprung.add<SpringJoint>().setDistance(0.005f);
  sprung.get<SpringJoint>()->setSpring(2, 0.5f);
  float lowest = 0;
  for (int i = 0; i < 300; ++i) {
    frames(1);
    lowest = std::min(lowest, free.position().y);
    EXPECT_NEAR(free.position().length(), 2, 0.05f);
  }
  EXPECT_NEAR(lowest, -2, 0.1f);
  // Rotations are given from 0 to 360, so the lower limit of -30 reads 330.
  EXPECT_NEAR(limited.rotation(), 330, 1);
  EXPECT_NEAR(fixed.position().distance({2, 20}), 0, 0.05f);
  // A spring of f swings a second sinks by g / (2 pi f)².
  EXPECT_NEAR(sprung.position().y, 30 - 9.81f / std::pow(4 * Pi, 2), 0.05f);

  // Mirrored, all hangs on the other side; a removed joint lets go.
  post.setLocalScale({-1, 1});
  frames(120);
  EXPECT_NEAR(limited.rotation(), 30, 1);
  EXPECT_NEAR(limited.position().x, -2 * std::cos(30 * DegreesToRadians), 0.05f);
  EXPECT_NEAR(fixed.position().distance({-2, 20}), 0, 0.05f);
  // Switched off and on it holds what is there now.
  fixed.get<FixedJoint>()->switchOn(false);
  fixed.setPosition({0, 25});
  fixed.get<FixedJoint>()->switchOn(true);
  frames(60);
  EXPECT_NEAR(fixed.position().distance({0, 25}), 0, 0.05f);
  fixed.remove(*fixed.get<FixedJoint>());
  frames(60);
  // One second of free fall from 25 is about 4.9, well below 22.
  EXPECT_LT(fixed.position().y, 22);
}

// A box on two driven wheels.
Object& makeCart(Vec2 place) {
  Object& cart = thing("Cart", place);
  cart.add<Body>();
  box(cart, {4, 1});
  for (const float x : {-1.5f, 1.5f}) {
    // The wheels stand 1 below the box and have a radius of 0.6, so the cart should ride at about
    // 1.6.
    Object& wheel = thing("Wheel", place + Vec2{x, -1}, &cart);
    wheel.add<Body>();
    circle(wheel, 0.6f);
    WheelJoint& joint = wheel.add<WheelJoint>();
    joint.setMotorTorque(20);
    joint.setMotorSpeed(-360);  // clockwise
  }
  return cart;
}

TEST_F(PhysicsTest, WheelsDriveWhereTheirMotorTurns) {
  ground();
  for (const float facing : {1.0f, -1.0f}) {
    Object& cart = makeCart({0, 2});
    cart.setLocalScale({facing, 1});
    frames(240);
    // One turn a second moves the rim by 2 pi * 0.6, about 3.77. A mirrored cart must drive the
    // same way, since the motor's direction is not mirrored with it.
    EXPECT_NEAR(cart.get<Body>()->velocity().x, 2 * Pi * 0.6f, 0.1f);
    const float height = cart.position().y;
    EXPECT_NEAR(height, 1.6f, 0.1f);
    // Wheels that were hidden for a while carry it as high as before.
    for (const bool active : {false, true, false, true}) {
      for (Object* wheel : cart.children()) wheel->setActive(active);
      frames(active ? 240 : 1);
    }
    EXPECT_NEAR(cart.position().y, height, 0.01f);
    // Gone at once, because the next cart is built at the same place.
    cart.destroyNow();
  }
}

TEST_F(PhysicsTest, AStepAllocatesNothing) {
  Object& floor = thing("Ground", {});
  std::vector<Vec2> points;
  // Points 3 apart with a step of 0.3 between neighbours, so that the carts keep making and losing
  // contacts. They start between 0 and 114 and can't reach the end at 597 in ten seconds.
  for (int i = -100; i < 200; ++i) points.push_back({i * 3.0f, i % 2 * 0.3f});
  floor.add<GroundCollider>().setPoints(points);
  for (int i = 0; i < 20; ++i) makeCart({i * 6.0f, 3});
  // Gives buffers time to grow to the size this scene needs; what is counted comes after.
  frames(300);
  const std::size_t before = allocations();
  frames(300);
  EXPECT_EQ(allocations(), before);
}

}
}
