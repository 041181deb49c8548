/*
 * Draws small scenes into a picture of 100 by 100 pixels and reads single places back as letters,
 * so that an expectation is a short string of colours. The fixture's camera shows 10 by 10 units,
 * and most scenes use a picture of four plain colours in which any flip, shift or cut changes the
 * letters. Sprites, materials, lines, ground and trails are judged by what is seen, particles by
 * their number after a count of frames. A shot draws the scene as it stands, so a changed field
 * shows in the next one without a frame in between; ground has to be rebuilt first.
 */
#include <nlohmann/json.hpp>

#include "engine/drawing/Camera.h"
#include "engine/drawing/ClipGroup.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Ground.h"
#include "engine/drawing/Line.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/Stage.h"
#include "engine/drawing/Trail.h"
#include "engine/physics/GroundCollider.h"
#include "engine/Template.h"
#include "engine/World.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace engine {
namespace {

class GraphicsTest : public EngineTest {
 protected:
  // The size is half the height of the view: 5 gives the 10 units that at() reckons with.
  GraphicsTest() { World::create("Camera").add<Camera>().size = 5; }

  // 10 by 10 units in as many pixels, each as a letter: what is seen at (x, y) counted from the middle.
  static std::string at(std::initializer_list<Vec2> places) {
    const Pixels pixels = Display::shot(100, 100, Stage::draw);
    std::string letters;
    for (const Vec2 place : places) {
      const std::uint8_t* p = pixels.at(static_cast<int>(50 + place.x * 10), static_cast<int>(50 - place.y * 10));
      letters += p[0] > 128 && p[1] > 128 ? 'w' : p[0] > 128 ? 'r' : p[1] > 128 ? 'g' : p[2] > 128 ? 'b' : '.';
    }
    return letters;
  }
  // Four pixels: red and green above, blue and white below.
  static std::shared_ptr<Picture> fourColors(float pixelsPerUnit) {
    Pixels pixels(2, 2);
    pixels.bytes = {255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 255};
    const auto texture = Texture::make(std::move(pixels));
    // Sharp, so that a place near the border of two colours isn't a blend of them.
    texture->setSharp(true);
    return Picture::of(texture, pixelsPerUnit);
  }
  // At half a pixel per unit the two pixels span 4 units. Each colour is a square of 2 by 2 units,
  // and quarters() looks into their middles.
  static Sprite& sprite(float pixelsPerUnit = 0.5f) {
    Sprite& sprite = World::create("Sprite").add<Sprite>();
    sprite.picture = fourColors(pixelsPerUnit);
    return sprite;
  }
  // The letters run upper left, upper right, lower left, lower right.
  static std::string quarters(float reach = 1) {
    return at({{-reach, reach}, {reach, reach}, {-reach, -reach}, {reach, -reach}});
  }
};

TEST_F(GraphicsTest, SpritesFlipMirrorTurnAndKeepTheirSizeApart) {
  Sprite& picture = sprite();
  EXPECT_EQ(quarters(), "rgbw");
  picture.flipX = true;
  EXPECT_EQ(quarters(), "grwb");
  // A negative scale mirrors once more, which undoes flipX.
  picture.object().setLocalScale({-1, 1});
  EXPECT_EQ(quarters(), "rgbw");
  picture.object().setLocalScale({1, 1});
  picture.flipX = false;
  // Angles grow counterclockwise: the upper right colour, green, comes to the upper left.
  picture.object().setRotation(90);
  EXPECT_EQ(quarters(), "gwrb");
  picture.object().setRotation(0);
  // A side of 0 keeps the picture's own length, here 4 units, so x = -1.5 is still covered. The
  // height is now 2, so y = 1.5 is not.
  picture.size = {0, 2};
  EXPECT_EQ(at({{-1.5f, 0.5f}, {-1.5f, 1.5f}}), "r.");
}

TEST_F(GraphicsTest, APictureFillsUpInAnyDirection) {
  Sprite& picture = sprite();
  struct Case {
    Filling filling;
    float fill;
    const char* seen;
  };
  // The name tells where the filling grows to: Right begins at the left edge and shows the left
  // half at 0.5. The round ones begin at the top, so a quarter clockwise is the upper right and
  // three quarters leave out the upper left.
  for (const Case& c : {Case{Filling::Right, 0.5f, "r.b."},
                        {Filling::Left, 0.5f, ".g.w"},
                        {Filling::Up, 0.5f, "..bw"},
                        {Filling::Down, 0.5f, "rg.."},
                        {Filling::Clockwise, 0.25f, ".g.."},
                        {Filling::Clockwise, 0.75f, ".gbw"},
                        {Filling::CounterClockwise, 0.5f, "r.b."},
                        {Filling::Right, 0, "...."},
                        {Filling::Clockwise, 1, "rgbw"}}) {
    picture.filling = c.filling;
    picture.setFill(c.fill);
    EXPECT_EQ(quarters(), c.seen) << nameOf(c.filling) << " " << c.fill;
  }
  // The cut belongs to the picture and is mirrored with it: red and blue remain, but now on the
  // right.
  picture.object().setLocalScale({-1, 1});
  picture.filling = Filling::Right;
  picture.setFill(0.5f);
  EXPECT_EQ(quarters(), ".r.b");
}

TEST_F(GraphicsTest, MaterialsMoveTheTextureAndAreSharedUntilCopied) {
  Sprite& one = sprite();
  Sprite& other = sprite();
  one.object().setPosition({-2.5f, 0});
  other.object().setPosition({2.5f, 0});
  one.material = other.material = std::make_shared<Material>();
  // Offsets count in whole pictures: 0.5 moves by one of the two columns, which swaps red and
  // green. Both sprites change, since they hold the same material.
  one.material->offset.x = 0.5f;
  EXPECT_EQ(at({{-3.5f, 1}, {-1.5f, 1}, {1.5f, 1}, {3.5f, 1}}), "grgr");
  // The first ownMaterial() parts this sprite from the shared material; later calls go on with the
  // same copy, as the offset and opacity set one after the other show. An offset of 7 is a whole
  // number of turns and moves nothing.
  other.ownMaterial().offset.x = 7;
  other.ownMaterial().numbers["opacity"] = 0;
  EXPECT_EQ(at({{-3.5f, 1}, {-1.5f, 1}, {1.5f, 1}, {3.5f, 1}}), "gr..");
  EXPECT_EQ(one.material->offset.x, 0.5f);
  other.ownMaterial().numbers["opacity"] = 1;
  // The tint multiplies: red stays, green turns black, and white below it turns red.
  other.ownMaterial().colors["tint"] = {1, 0, 0, 1};
  EXPECT_EQ(at({{1.5f, 1}, {3.5f, 1}, {3.5f, -1}}), "r.r");
}

TEST_F(GraphicsTest, ALineRepeatsItsPictureAndAMaskHidesTheRest) {
  ClipGroup& mask = World::create("Mask").add<ClipGroup>();
  mask.size = {6, 6};
  Line& line = World::create("Line", &mask.object()).add<Line>();
  line.points = {{-4, 0}, {4, 0}};
  line.setWidth(2);
  line.picture = fourColors(1);
  // The mask reaches from -3 to 3 and cuts off the place at -3.5. The picture is 2 units long and
  // repeats from the line's start at -4, so a new colour begins at each whole unit. The last place
  // lies above the line, which ends at y = 1.
  EXPECT_EQ(at({{-3.5f, 0.5f}, {-2.5f, 0.5f}, {-1.5f, 0.5f}, {-0.5f, 0.5f}, {0.5f, -0.5f}, {2.5f, 3}}), ".grgb.");
  line.ownMaterial().offset.x = -0.5f;
  EXPECT_EQ(at({{-2.5f, 0.5f}, {-1.5f, 0.5f}, {-0.5f, 0.5f}}), "rgr");
  line.ownMaterial().scale.y = -1;  // turned over, as a track that runs the other way
  EXPECT_EQ(at({{-2.5f, 0.5f}, {-2.5f, -0.5f}}), "br");
}

TEST_F(GraphicsTest, ParticlesOfNoDurationAreOneBurst) {
  Particles& particles = World::create("Effect").add<Particles>();
  // Without a duration neither looping nor the rate over time adds anything; seven come from the
  // burst and none after it.
  particles.duration = 0;
  particles.loops = true;
  particles.overTime = 60;
  particles.bursts = {{.count = 7}};
  frames(3);
  EXPECT_EQ(particles.count(), 7);
}

TEST_F(GraphicsTest, ParticlesComeByTimeDistanceAndInBursts) {
  Object& object = World::create("Effect");
  Particles& particles = object.add<Particles>();
  Particles& child = World::create("Below", &object).add<Particles>();
  for (Particles* part : {&particles, &child}) {
    part->playsAtOnce = false;
    part->stop();
    part->life = 0.5f;
  }
  // One particle a frame, so the count equals the frames played.
  particles.overTime = 60;
  child.loops = true;
  child.overDistance = {2, 2};
  // The first burst is due on the third frame, the second on the ninth.
  child.bursts = {{.time = 0.05f, .count = 7, .times = 2, .interval = 0.1f}};
  frames(2);
  EXPECT_FALSE(particles.isPlaying());

  // Playing the parent starts the child too, which was stopped above.
  particles.play();
  frames(6);
  EXPECT_EQ(particles.count(), 6);
  EXPECT_EQ(child.count(), 7);
  // Three units at two particles a unit make 6, on top of the 7 from the burst.
  object.setPosition({3, 0});
  frames(1);
  EXPECT_EQ(child.count(), 13);
  particles.stop();
  frames(10);
  EXPECT_EQ(particles.count(), 7);
  // Stopping ends the emission, not the life of what is already there; until that is gone the
  // effect counts as playing.
  EXPECT_TRUE(particles.isPlaying());
  frames(25);
  EXPECT_EQ(particles.count() + child.count(), 0);
  EXPECT_FALSE(particles.isPlaying());

  particles.destroysItself = true;
  particles.restart();
  frames(3);
  EXPECT_GT(particles.count(), 0);
  const Ref<Object> gone = &object;
  frames(100);  // one second of emission, half a one of life
  // The parent has long run out, but the looping child still plays, and the object waits for it
  // before it destroys itself.
  EXPECT_TRUE(gone);
  child.stop();  // the last of it
  frames(2);
  EXPECT_FALSE(gone);
}

TEST_F(GraphicsTest, AmountsAreOneNumberTwoOrACurve) {
  const auto read = [](const char* json) {
    Burst burst;
    fromJson(Json{{"count", Json::parse(json)}}, burst);
    return burst.count;
  };
  EXPECT_TRUE(read("3").isOneNumber());
  EXPECT_TRUE(read("[3, 5]").isBetweenTwo());
  // The second argument chooses between two numbers, here halfway from 3 to 5. A curve goes by the
  // first one.
  EXPECT_EQ(read("[3, 5]")(0, 0.5f), 4);
  EXPECT_TRUE(read("[[0, 1], [1, 9]]").isCurve());
  EXPECT_EQ(read("[[0, 1], [1, 9]]")(1, 0), 9);
}

TEST_F(GraphicsTest, GroundRunsThroughItsPointsAndHolds) {
  const auto piece =
      Template::fromJson(Json::parse(R"({"name": "Piece", "components": {"Ground": {"profile": {"thickness": 3},
        "points": [[-9, 0], [-4, 0], [0, 2], [4, 0], [9, 0]]}}})"),
                         "piece");
  // The joints can be read before there is a copy.
  EXPECT_EQ(piece->get<Ground>()->surface().front(), (Vec2{-4, 0}));
  EXPECT_EQ(piece->get<Ground>()->surface().back(), (Vec2{4, 0}));
  const Ref<Ground> ground = instantiate<Ground>(piece);
  // At x = 0 the top is at 2 and the ground is 3 thick, so it ends at -1: 1.5 lies inside, 2.5
  // above and -1.5 below. The place at -4.5 is beyond the left end.
  EXPECT_EQ(at({{0, 1.5f}, {0, 2.5f}, {-3.8f, 0.5f}, {-3.8f, -1}, {0, -1.5f}, {-4.5f, -1}}), "w..w..");
  ground->rebuildCollider();
  EXPECT_EQ(ground->object().get<GroundCollider>()->points(), ground->surface());
  ground->points[2] = {0, -1};
  ground->rebuild();
  EXPECT_EQ(at({{0, 1.5f}, {0, -1.5f}}), ".w");
}

TEST_F(GraphicsTest, ATrailFollowsAndFades) {
  Object& object = World::create("Shell");
  object.setPosition({-4, 0});
  object.add<Trail>().life = 0.1f;
  for (int i = 0; i < 8; ++i) {
    frames(1);
    object.setPosition(object.position() + Vec2{1, 0});
  }
  // A life of 0.1 s is six frames. The object was seen at x = -3 seven frames ago, so that part is
  // gone; x = 1 is three frames old and still there.
  frames(1);
  EXPECT_EQ(at({{-3, 0}, {1, 0}, {3, 0}}), ".ww");
  frames(10);
  EXPECT_EQ(at({{1, 0}, {3, 0}}), "..");
}

TEST_F(GraphicsTest, WhatIsMissingIsSeenAndLoggedOnce) {
  expectError("lost/and/found");
  World::create("Lost").add<Sprite>().picture = Picture::load("lost/and/found");
  World::create("Lost").add<Sprite>().picture = Picture::load("lost/and/found");
  EXPECT_NE(at({{0.05f, 0.05f}, {0.3f, 0.05f}}), "..");
  // Two sprites ask for the same lost picture, but the log gets one line.
  EXPECT_EQ(writtenLines(), std::vector<std::string>{"there is no picture lost/and/found"});
}

}
}
