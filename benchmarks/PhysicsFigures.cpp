/*
 * Two figures set the engine's physics beside bare Box2D in the same scene, a hundred tanks on one
 * long jagged ground. Field builds it from the engine's objects and components, Bare from Box2D
 * alone. Both take places and motor values from the same constants and functions, but sizes and
 * masses of the bodies are written out in both makeTank functions and must be kept alike. One
 * figure times a frame against a step while the motors change direction, the other times searches
 * for units in a circle.
 */
#include <box2d/box2d.h>

#include "engine/Engine.h"
#include "engine/Layers.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/FixedJoint.h"
#include "engine/physics/GroundCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/WheelJoint.h"
#include "engine/World.h"
#include "Figures.h"

namespace {

using namespace engine;

constexpr int Tanks = 100;
constexpr int Wheels = 6;
constexpr float Between = 12;
constexpr float HullHeight = 2.2f;
constexpr float WheelRadius = 0.7f;
// In degrees a second; Bare turns it into radians for Box2D, about 15.7.
constexpr float MotorSpeed = 900;
constexpr float MotorTorque = 20;

Vec2 hullPlace(int tank) {
  return {Between * static_cast<float>(tank), HullHeight};
}
// Relative to the hull: six wheels from x -3 to 3. With the hull at 2.2 their centres are at 0.7,
// which is their radius, so they start with their lowest point at height 0.
Vec2 wheelPlace(int wheel) {
  return {-3 + 1.2f * static_cast<float>(wheel), -1.5f};
}

// A point every 4 units from x -400 to 1996, well past the last tank at 1188 on both sides.
// Heights repeat 0, 0.3, 0.6; left of zero the remainder is negative, so there they go down to
// -0.6.
std::vector<Vec2> groundPoints() {
  std::vector<Vec2> points;
  for (int i = -100; i < 500; ++i) points.push_back({4.0f * static_cast<float>(i), 0.3f * static_cast<float>(i % 3)});
  return points;
}

void capsule(Object& object, Vec2 size) {
  CapsuleCollider& capsule = object.add<CapsuleCollider>();
  capsule.setSize(size);
}

// A hull, a skeleton that is fixed to it and driven wheels, as every tank of the game.
std::vector<WheelJoint*> makeTank(Vec2 place) {
  Object& hull = World::create("Tank");
  hull.setPosition(place);
  hull.setLayer(Layers::named("Player"));
  hull.add<Body>();
  capsule(hull, {7, 1.6f});

  Object& skeleton = World::create("Skeleton", &hull);
  skeleton.setLayer(hull.layer());
  skeleton.add<Body>().setGravityScale(0);
  capsule(skeleton, {5, 1});
  skeleton.add<FixedJoint>();

  std::vector<WheelJoint*> joints;
  for (int i = 0; i < Wheels; ++i) {
    Object& wheel = World::create("Wheel", &hull);
    wheel.setLocalPosition(wheelPlace(i));
    wheel.setLayer(Layers::named("WheelPlayer"));
    wheel.add<Body>().setMass(0.2f);
    wheel.add<CircleCollider>().setRadius(WheelRadius);
    WheelJoint& joint = wheel.add<WheelJoint>();
    joint.setMotorTorque(MotorTorque);
    joints.push_back(&joint);
  }
  return joints;
}

// The same bodies with nothing but Box2D, in its units.
class Bare {
 public:
  Bare() {
    // Bodies at rest would otherwise drop out of the simulation and make the step cheaper.
    world_.SetAllowSleeping(false);
    const std::vector<Vec2> points = groundPoints();
    std::vector<b2Vec2> corners;
    // A Box2D chain collides on one side only, to the right of its direction. Running the points
    // from right to left turns that side up; in the other order the tanks would fall through. The
    // two extra points carry the line on past its ends, so the first lies to the right and the
    // last to the left.
    std::transform(points.rbegin(), points.rend(), std::back_inserter(corners), scaled);
    b2ChainShape line;
    line.CreateChain(corners.data(), static_cast<int>(corners.size()), corners.front() + b2Vec2(1, 0),
                     corners.back() - b2Vec2(1, 0));
    const b2BodyDef still;
    add(*world_.CreateBody(&still), line, Ground, Hull | Wheel);
    for (int i = 0; i < Tanks; ++i) makeTank(hullPlace(i));
  }

  void step() { world_.Step(1 / 60.0f, 8, 3); }
  void drive(float speed) {
    for (b2WheelJoint* joint : joints_) joint->SetMotorSpeed(speed * DegreesToRadians);
  }
  const b2World& world() const { return world_; }

 private:
  // Bits for the collision filter, where both fixtures must accept each other. Hulls and wheels
  // accept only the ground, so tanks pass through one another and a wheel through its own hull.
  enum Kind : std::uint16_t { Ground = 1, Hull = 2, Wheel = 4 };

  // Four units of the game are one of Box2D.
  static b2Vec2 scaled(Vec2 v) { return {v.x / 4, v.y / 4}; }

  static void add(b2Body& body, const b2Shape& shape, Kind kind, int touches) {
    b2FixtureDef def;
    def.shape = &shape;
    def.friction = 0.4f;
    def.density = 1;
    def.filter.categoryBits = kind;
    def.filter.maskBits = static_cast<std::uint16_t>(touches);
    body.CreateFixture(&def);
  }
  // Two circles and a box between them, halved and scaled in one go: a size of 7 by 1.6 gives
  // circles of radius 0.2 at x -0.675 and 0.675, and a box with these half extents.
  static void addCapsule(b2Body& body, Vec2 size) {
    b2CircleShape end;
    end.m_radius = size.y / 8;
    end.m_p = scaled({(size.x - size.y) / 2, 0});
    add(body, end, Hull, Ground);
    end.m_p = -end.m_p;
    add(body, end, Hull, Ground);
    b2PolygonShape middle;
    middle.SetAsBox((size.x - size.y) / 8, size.y / 8);
    add(body, middle, Hull, Ground);
  }
  b2Body& makeBody(Vec2 place, float gravityScale = 1) {
    b2BodyDef def;
    def.type = b2_dynamicBody;
    def.position = scaled(place);
    def.gravityScale = gravityScale;
    return *world_.CreateBody(&def);
  }
  // Sets the mass and scales the inertia by the same factor, as if the density had changed. Call
  // it after the last fixture: it divides by the mass that the fixtures gave, and a further
  // fixture would make Box2D work out the mass anew.
  static void weigh(b2Body& body, float mass) {
    b2MassData data;
    body.GetMassData(&data);
    data.I *= mass / data.mass;
    data.mass = mass;
    body.SetMassData(&data);
  }

  void makeTank(Vec2 place) {
    b2Body& hull = makeBody(place);
    addCapsule(hull, {7, 1.6f});
    weigh(hull, 1);
    b2Body& skeleton = makeBody(place, 0);
    addCapsule(skeleton, {5, 1});
    weigh(skeleton, 1);
    b2WeldJointDef weld;
    weld.bodyA = &hull;
    weld.bodyB = &skeleton;
    world_.CreateJoint(&weld);
    for (int i = 0; i < Wheels; ++i) {
      b2Body& wheel = makeBody(place + wheelPlace(i));
      b2CircleShape circle;
      circle.m_radius = WheelRadius / 4;
      add(wheel, circle, Wheel, Ground);
      weigh(wheel, 0.2f);
      b2WheelJointDef def;
      def.bodyA = &hull;
      def.bodyB = &wheel;
      def.localAnchorA = scaled(wheelPlace(i));
      // The wheel slides up and down against the hull, as on a suspension.
      def.localAxisA = {0, 1};
      def.enableMotor = true;
      // Torque grows with the square of length, hence 4 * 4: 20 becomes 1.25.
      def.maxMotorTorque = MotorTorque / 16;
      // Works out the spring for 4 oscillations a second and a damping ratio of 0.7 from the
      // masses of both bodies, so both must have been weighed before.
      b2LinearStiffness(def.stiffness, def.damping, 4, 0.7f, &hull, &wheel);
      joints_.push_back(static_cast<b2WheelJoint*>(world_.CreateJoint(&def)));
    }
  }

  b2World world_{{0, -9.81f / 4}};
  std::vector<b2WheelJoint*> joints_;
};

// A hundred tanks that drive to and fro.
class Field {
 public:
  Field() {
    Engine::start({.window = false, .sound = false, .seed = 1});
    Object& ground = World::create("Ground");
    ground.setLayer(Layers::named("Ground"));
    ground.add<GroundCollider>().setPoints(groundPoints());
    for (int i = 0; i < Tanks; ++i) {
      for (WheelJoint* joint : makeTank(hullPlace(i))) joints_.push_back(joint);
    }
  }
  ~Field() { Engine::end(); }

  void step() { Engine::frame(); }
  void drive(float speed) {
    for (WheelJoint* joint : joints_) joint->setMotorSpeed(speed);
  }

 private:
  std::vector<WheelJoint*> joints_;
};

const Figure physicsStep("physics-step", [] {
  Field field;
  Bare bare;
  int turn = 0;
  const auto drive = [&] {
    // The direction changes every 120 turns: turns 0 to 119 go backwards, 120 to 239 forwards. One
    // call steers both worlds, so they get the same speed.
    const float speed = turn++ / 120 % 2 == 0 ? -MotorSpeed : MotorSpeed;
    field.drive(speed);
    bare.drive(speed);
  };
  for (int i = 0; i < 60; ++i) {
    drive();
    field.step();
    bare.step();
  }
  return ratio(
      [&] {
        drive();
        field.step();
      },
      [&] { bare.step(); }, 1201);
});

const Figure queries("queries", [] {
  Field field;
  Bare bare;
  field.step();
  constexpr int Queries = 200;
  constexpr float Radius = 6;
  // Steps of 37 that wrap at 1200 spread the circles over the whole row of tanks: number 33 is at
  // 1221 - 1200 = 21.
  const auto placeOf = [](int i) { return Vec2{static_cast<float>(i * 37 % 1200), 2}; };
  const LayerMask units = LayerMask::of(Layers::named("Player"));
  std::size_t found = 0;

  // Box2D's query goes by bounding boxes alone, so each fixture it reports is tested against the
  // circle itself before it counts as a hit.
  struct Nearby : b2QueryCallback {
    b2CircleShape circle;
    b2Transform place;
    std::vector<b2Fixture*> hits;
    bool ReportFixture(b2Fixture* fixture) override {
      // The bit of Hull, which the skeleton's fixtures carry too, just as both have the layer
      // "Player" in Field. Returning true goes on with the search.
      if (!(fixture->GetFilterData().categoryBits & 2)) return true;
      if (b2TestOverlap(fixture->GetShape(), 0, &circle, 0, fixture->GetBody()->GetTransform(), place)) {
        hits.push_back(fixture);
      }
      return true;
    }
  };
  return ratio(
      [&] {
        for (int i = 0; i < Queries; ++i) found += Physics::allInCircle(placeOf(i), Radius, units).size();
      },
      [&] {
        for (int i = 0; i < Queries; ++i) {
          Nearby nearby;
          nearby.circle.m_radius = Radius / 4;
          nearby.place.Set({placeOf(i).x / 4, placeOf(i).y / 4}, 0);
          b2AABB box;
          nearby.circle.ComputeAABB(&box, nearby.place, 0);
          bare.world().QueryAABB(&nearby, box);
          found += nearby.hits.size();
        }
      });
});

}
