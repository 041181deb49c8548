/*
 * Checks how long Anim_BtnPvP rests and cheers, counted in frames on a bare object with a tiny
 * skeleton of two motions. The constructor wires the component, plays() names the motion on track
 * 0, and lasting() steps the world until that name changes. A call of lasting() therefore moves
 * time on, and the next plays() sees the motion that follows.
 */
#include "screens/home/Anim_BtnPvP.h"

#include <nlohmann/json.hpp>

#include "engine/animation/Skeleton.h"
#include "engine/World.h"
#include "support/EngineTest.h"

namespace {

using engine::SkeletonData;

class AnimBtnPvPTest : public engine::EngineTest {
 protected:
  AnimBtnPvPTest() {
    skeleton.setData(SkeletonData::fromJson(engine::Json::parse(R"({
      "bones": { "body": { "at": [0, 0] } },
      "animations": { "Rest": { "body": { "move": [[0.5, 0, 1]] } }, "Cheer": { "body": { "move": [[0.25, 1, 0]] } } }
    })"),
                                            "figure"));
    // The object is off while the fields are filled in, so the component first becomes active with
    // its skeleton and both names in place.
    object.setActive(false);
    auto& figure = object.add<Anim_BtnPvP>();
    figure.ske = &skeleton;
    figure.animIdle = "Rest";
    figure.animEmotion = "Cheer";
    object.setActive(true);
  }
  std::string plays() const { return skeleton.playing(0)->name(); }
  // Frames until the figure does something else.
  int lasting() const {
    const std::string before = plays();
    int count = 0;
    // The limit of 1000 frames ends the count if the motion never changes.
    for (; plays() == before && count < 1000; ++count) frames(1);
    return count;
  }

  engine::Object& object = engine::World::create("Button");
  engine::Skeleton& skeleton = object.add<engine::Skeleton>();
};

TEST_F(AnimBtnPvPTest, ItRestsTenTimesOrMoreBetweenTwoEmotions) {
  // Rest lasts 0.5 seconds, which is 30 frames at 60 a second.
  constexpr int Rest = 30;  // frames
  for (int round = 0; round < 5; ++round) {
    ASSERT_EQ(plays(), "Rest");
    const int resting = lasting();
    EXPECT_GE(resting, 10 * Rest - 1);
    EXPECT_LE(resting, 14 * Rest + 1);
    ASSERT_EQ(plays(), "Cheer");
    EXPECT_NEAR(lasting(), Rest, 1);
  }
}

TEST_F(AnimBtnPvPTest, HiddenItWaitsForNothing) {
  frames(200);
  object.setActive(false);
  frames(500);
  object.setActive(true);
  EXPECT_EQ(plays(), "Rest");
  // A wait that merely went on after the pause would have at most 14 * 30 - 200 = 220 frames left,
  // so 299 proves that it starts afresh.
  EXPECT_GE(lasting(), 299);
}

}
