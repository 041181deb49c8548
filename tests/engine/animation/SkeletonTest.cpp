/*
 * Poses a small figure frame by frame and checks where its bones end up, on stacked tracks, with
 * queued animations and while bones are steered toward objects. The fixture builds the figure from
 * JSON and collects its events as "animation event" lines. The expected places follow from the
 * authored positions and from frames of a sixtieth of a second.
 */
#include "engine/animation/Skeleton.h"

#include <nlohmann/json.hpp>

#include "engine/animation/BoneRider.h"
#include "engine/Content.h"
#include "engine/World.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace engine {
namespace {

// Places are given in the figure's space, not relative to the bone they hang on: the muzzle rests
// at (5, 1), three units from the barrel at (2, 1). The barrel is listed before its parent on
// purpose, since the order must not matter.
const char* const Figure = R"({
  "bones": {
    "barrel": { "on": "body", "at": [2, 1], "to": "muzzle" },
    "muzzle": { "at": [5, 1], "on": "barrel" },
    "body": { "at": [0, 1] },
    "thigh": { "at": [0, 0], "to": "knee" },
    "knee": { "on": "thigh", "at": [1, -2], "to": "foot" },
    "foot": { "on": "knee", "at": [0, -4] }
  },
  "skins": { "Gold": { "body": "" } },
  "animations": {
    "Idle": { "body": { "move": [[0.5, 0, 1, "Linear"], [1, "Linear"]] } },
    "Shoot": { "barrel": { "turn": [[0.5, 90, "Linear"]] }, "events": [[0, "Ready"], [0.25, "FIRE"]] }
  }
})";

class SkeletonTest : public EngineTest {
 protected:
  SkeletonTest() {
    skeleton.setData(SkeletonData::fromJson(Json::parse(Figure), "figure"));
    listen();
  }
  // Kept apart from the constructor because reset() drops the listeners, and a test that goes on
  // listening has to call it again.
  void listen() {
    skeleton.onEvent.add(&skeleton, [this](SkeletonEntry& entry, const std::string& event) {
      events.push_back(entry.name() + " " + event);
    });
  }
  Vec2 at(const char* bone) { return skeleton.bone(bone)->origin; }
  static void expectNear(Vec2 a, Vec2 b) { EXPECT_LT(a.distance(b), 0.01f) << a.x << ", " << a.y; }

  Object& object = World::create("Tank");
  Skeleton& skeleton = object.add<Skeleton>();
  std::vector<std::string> events;
};

TEST_F(SkeletonTest, TracksPlayOneAboveTheOther) {
  expectNear(at("muzzle"), {5, 1});
  frames(30);  // the first animation plays by itself
  expectNear(at("muzzle"), {5, 2});

  const SkeletonEntryRef shot = skeleton.play(1, "Shoot", false);
  EXPECT_FLOAT_EQ(shot->length(), 0.5f);
  frames(15);
  EXPECT_NEAR(shot->remaining(), 0.25f, 1e-3);
  EXPECT_EQ(events, (std::vector<std::string>{"Shoot Ready", "Shoot FIRE"}));
  EXPECT_FALSE(shot->completed());
  // Idle has now run for 60 frames, one whole round, while the barrel has turned 90 degrees about
  // (2, 1) and carries the muzzle to (2, 4).
  frames(15);
  EXPECT_TRUE(shot->completed());
  expectNear(at("muzzle"), {2, 4});  // the body is back at rest, the barrel stands up

  // Fading over 0.2 s takes 12 frames, so after 6 of them half of the 90 degrees is left.
  skeleton.playNothing(1, 0.2f);
  frames(6);
  EXPECT_NEAR(skeleton.bone("barrel")->xAxis.angle(), 45, 1);
  frames(6);
  EXPECT_NEAR(skeleton.bone("barrel")->xAxis.angle(), 0, 0.1);
  skeleton.clear(1);
  EXPECT_FALSE(skeleton.playing(1));
  EXPECT_FALSE(skeleton.play(0, "Dance", true));
}

TEST_F(SkeletonTest, QueuesLoopsAndSpeeds) {
  int ends = 0;
  const SkeletonEntryRef idle = skeleton.playing(0);
  idle->onComplete.add([&ends] { ++ends; });
  idle->speed = 2;
  // 70 frames at double speed are 2.33 s of a one-second loop: two ends, and a third of a second
  // into the next round.
  frames(70);
  EXPECT_EQ(ends, 2);
  EXPECT_NEAR(idle->current(), 1.f / 3, 1e-2);
  const SkeletonEntryRef shot = skeleton.queue(0, "Shoot", false);
  EXPECT_EQ(idle->next(), shot);
  // Another 20 frames add two thirds of a second and complete the round; the queued animation
  // waits for that end.
  frames(20);
  EXPECT_EQ(skeleton.playing(0), shot);
  // Setting the time doesn't move the bones by itself; pose() applies it without a frame going by.
  shot->setCurrent(shot->length());
  skeleton.pose();
  expectNear(at("muzzle"), {2, 4});
}

TEST_F(SkeletonTest, StartingAnewDropsWhatWasThere) {
  skeleton.emptySlot("b*");
  skeleton.reset();
  skeleton.play(0, "Shoot", true);
  // Long enough to pass both events of Shoot, so the empty list shows that the old listener has
  // gone.
  frames(20);
  EXPECT_TRUE(events.empty());
  listen();
  // From 0.33 s to 1.33 s the half-second loop passes its events at 0.5, 0.75, 1 and 1.25.
  frames(60);
  EXPECT_EQ(events.size(), 4u);
  EXPECT_TRUE(skeleton.hasSkin("Gold"));
  EXPECT_FALSE(skeleton.hasSkin("gold"));
}

TEST_F(SkeletonTest, BonesDoWhatTheirObjectsWant) {
  // With no plays left to start by itself, the figure holds its rest pose and the steering alone
  // moves it.
  skeleton.plays.clear();
  skeleton.reset();
  Object& aim = World::create("Aim");
  Object& ground = World::create("Ground");
  Object& flame = World::create("Flame", &object);
  flame.add<BoneRider>().bone = "muzzle";
  skeleton.steers = {{"barrel", Steering::TurnToward, &aim}, {"knee", Steering::Reach, &ground}};
  // The second round mirrors the figure; aim and ground are mirrored with it, so the bones must
  // take the same pose in the figure's own space.
  for (const float side : {1.f, -1.f}) {
    object.setLocalScale({side, 1});
    object.setPosition({10, 0});
    // Straight above the barrel, at x = 2 in the figure's space, so the barrel has to stand at 90
    // degrees.
    aim.setPosition({10 + side * 2, 9});
    ground.setPosition({10 + side * 1.5f, -3});
    frames(1);
    expectNear(flame.position(), {10 + side * 2, 4});
    EXPECT_NEAR(flame.rotation(), side > 0 ? 90 : 270, 0.1);
    expectNear(object.toWorld(at("foot")), ground.position());
    // Two bends would bring the foot to the ground, with the knee near x = 2.07 or near -0.57.
    EXPECT_GT(at("knee").x, 0.8f);  // it bends forward

    // While a recoil fades, the gun doesn't aim twice as high.
    skeleton.play(1, "Shoot", false);
    frames(1);
    skeleton.playNothing(1, 0.25f);
    frames(1);
    EXPECT_NEAR(flame.rotation(), side > 0 ? 90 : 270, 5);
    skeleton.clear(1);
  }
}

TEST_F(SkeletonTest, EveryFigureOfTheGameCanRest) {
  for (const std::string& path : Content::list("Rig")) {
    skeleton.setData(SkeletonData::load(path));
    EXPECT_GT(skeleton.length("Idle"), 0) << path;
    EXPECT_GT(skeleton.extent().size().x, 1) << path;
  }
}

TEST_F(SkeletonTest, FaultsNameTheirPlace) {
  // One load reports all three faults, so reading has to go on after each of them.
  expectError("bad: animations.Idle.leg: there is no such bone");
  expectError("bad: animations.Idle.body.move: the keys are out of order");
  expectError("bad: bones.hat: the drawing has no such part, and no place is given");
  SkeletonData::fromJson(Json::parse(R"({"bones": {"body": {"at": [0, 0]}, "hat": {"on": "body"}}, "animations":
      {"Idle": {"leg": {"turn": [[1]]}, "body": {"move": [[1, 0, 0], [0.5]]}}}})"),
                         "bad");
}

}
}
