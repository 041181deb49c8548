/*
 * Plays authored clips on a card with a lamp below it and checks the moved fields, the timed
 * calls, looping and the ways to stop. The expected values follow from the straight lines between
 * keys and from frames of a sixtieth of a second.
 */
#include "engine/animation/ClipPlayer.h"

#include <nlohmann/json.hpp>

#include "engine/Template.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace engine {
namespace {

class Lamp : public Component {
  DESCRIBED(Lamp)
  float heat = 0;
  Color glow;
  std::string word;
  int rings = 0;
  // The doubling tells a move made through the setter from one written straight into heat.
  void setHeat(float degrees) { heat = degrees * 2; }
  void ring() { ++rings; }
};
DESCRIBE(Lamp, Component, heat, glow, word, setHeat, ring)

class ClipPlayerTest : public EngineTest {
 protected:
  Ref<Object> object = instantiate(Template::fromJson(Json::parse(R"({
    "name": "Card", "components": { "ClipPlayer": { "clips": [
      { "name": "Spawn", "moves": {
          ".position": [[0, [0, 0]], [1, [10, 0], "Linear"]],
          "Lamp:Lamp.heat": [[0, 0], [0.5, 50, "Linear"], [1, 100, "Linear"]],
          "Lamp:Lamp.glow": [[0, "#000000"], [1, "#ffffff", "Linear"]],
          "Lamp:Lamp.word": [[0, "off"], [0.5, "on"]] },
        "calls": [{ "at": 0, "calls": [{ "of": "Lamp", "call": "ring" }] },
                  { "at": 0.5, "calls": [{ "of": "Lamp", "call": "ring" }] }] },
      { "name": "Spin", "loop": true, "moves": { ".rotation": [[0, 0], [0.5, 90, "Linear"]] } } ] } },
    "children": [{ "name": "Lamp", "components": { "Lamp": {} } }] })"),
                                                      "card"));
  // Initialised from object, which therefore has to be declared above it; the same holds for lamp.
  ClipPlayer& player = *object->get<ClipPlayer>();
  Lamp& lamp = *object->getBelow<Lamp>();
};

TEST_F(ClipPlayerTest, MovesFieldsAndCallsOperations) {
  EXPECT_FLOAT_EQ(player.length("Spawn"), 1);
  player.play();
  // The first keys apply inside play(), before a frame has passed.
  EXPECT_EQ(lamp.word, "off");
  // A quarter of a second into the clip: x is 2.5, and a heat of 25 doubles to 50. The call at 0
  // has been made, the one at 0.5 has not.
  frames(15);
  EXPECT_NEAR(object->localPosition().x, 2.5, 1e-3);
  EXPECT_NEAR(lamp.heat, 50, 1e-2);  // through its setter
  EXPECT_NEAR(lamp.glow.g, 0.25, 1e-3);
  EXPECT_EQ(lamp.rings, 1);
  frames(30);
  EXPECT_EQ(lamp.word, "on");
  EXPECT_EQ(lamp.rings, 2);
  player.stop();
  frames(10);
  EXPECT_NEAR(object->localPosition().x, 7.5, 1e-3);
  player.rewind();
  EXPECT_FLOAT_EQ(object->localPosition().x, 0);
  player.play("Spawn");
  player.stopAtEnd();
  frames(2);
  EXPECT_FLOAT_EQ(object->localPosition().x, 10);
  EXPECT_EQ(lamp.rings, 2);  // what lay on the way is not called

  player.play("Spin");
  // 45 frames are 0.75 s, which is 0.25 s into the second round of a half-second loop: half of 90
  // degrees.
  frames(45);
  EXPECT_NEAR(object->localRotation(), 45, 1e-2);
  EXPECT_TRUE(player.playing());
}

TEST_F(ClipPlayerTest, AWrongNameIsOneLine) {
  expectError("Card (ClipPlayer), the clip Broken, Lamp:Lamp.smell: there is no field \"smell\"");
  Clip broken;
  broken.name = "Broken";
  broken.moves = player.clips[0].moves;
  const ClipLine line = broken.moves.at("Lamp:Lamp.heat");
  broken.moves["Lamp:Lamp.smell"] = line;
  player.clips.push_back(broken);
  player.play("Broken");
  // The faulty line is reported once, not in each frame, and the other lines still run to the
  // clip's end.
  frames(60);
  EXPECT_FLOAT_EQ(object->localPosition().x, 10);
}

}
}
