/*
 * Checks which of several overlapping shapes ends up in front, and how the painter's views, clips
 * and pixels are counted. Squares of different colours lie on the same spot, and the pixel in the
 * middle tells which was drawn last. The steps of a test build on each other: each changes one
 * property that outranks those before it. The remaining tests draw straight through a painter,
 * turn pixels into a file and back, or ask the camera for coordinates.
 */
#include "engine/drawing/Painter.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Graphic.h"
#include "engine/drawing/Stage.h"
#include "engine/Object.h"
#include "engine/World.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1}, Black{0, 0, 0, 1};

// The colour of a pixel, counted from the lower left.
Color colorAt(const Pixels& pixels, int x, int y) {
  const std::uint8_t* p = pixels.at(x, pixels.height - 1 - y);
  return {p[0] / 255.0f, p[1] / 255.0f, p[2] / 255.0f, p[3] / 255.0f};
}

// A square of 2 by 2 units about its object.
class Square : public Graphic {
  DESCRIBED(Square)
  void draw(Painter& painter) override { painter.rectangle(object().matrix(), {{-1, -1}, {1, 1}}, color()); }
};
DESCRIBE(Square, Graphic)

class PainterTest : public EngineTest {
 protected:
  PainterTest() {
    Camera& camera = World::create("Camera").add<Camera>();
    camera.size = 5;
  }
  static Square& square(Color color, Object* parent = nullptr) {
    Square& square = World::create("Square", parent).add<Square>();
    square.setColor(color);
    return square;
  }
  // 10 units are 20 pixels, the world's origin is in the middle.
  static Pixels shot() { return Display::shot(20, 20, Stage::draw); }
  // This pixel covers 0 to 0.5 units in both directions, well within a square that stands at the
  // origin.
  static Color middle() { return colorAt(shot(), 10, 10); }
};

TEST_F(PainterTest, LayerThenOrderThenZThenAgeDecideWhatLiesInFront) {
  Square& red = square(Red);
  Square& green = square(Green);
  EXPECT_EQ(middle(), Green);
  // Until here the younger one wins. A smaller z lies nearer and beats age, order beats z, and the
  // layer beats order.
  red.object().setZ(-1);
  EXPECT_EQ(middle(), Red);
  green.order = 1;
  EXPECT_EQ(middle(), Green);
  red.drawingLayer = DrawingLayer::UI;
  EXPECT_EQ(middle(), Red);
  red.object().hide();
  EXPECT_EQ(middle(), Green);
}

TEST_F(PainterTest, AGroupSortsAsOneAndTintsItsMembers) {
  Object& unit = World::create("Unit");
  Square& body = square(Red, &unit);
  Square& wheel = square(Green, &unit);
  wheel.order = 9;
  Square& other = square(Blue);
  other.order = 5;
  EXPECT_EQ(middle(), Green);
  // Without a group the wheel's order of 9 beat blue's 5. In the group that order counts among the
  // members alone, and the group's own order is compared with blue.
  Group& group = unit.add<Group>();
  EXPECT_EQ(middle(), Blue);
  group.order = 6;
  EXPECT_EQ(middle(), Green);
  // The tint multiplies the wheel's green (0, 1, 0) by (0.5, 0, 0), which leaves black.
  group.setColor({0.5f, 0, 0, 1});
  EXPECT_EQ(middle(), Black);
  wheel.object().setParent(nullptr);  // leaves the group, and is in front by its own order
  EXPECT_EQ(middle(), Green);
  wheel.object().hide();
  // Switched off, the group neither sorts nor tints: the body is compared with blue by its own
  // order again.
  group.switchOn(false);
  EXPECT_EQ(middle(), Blue);
  other.object().destroy();
  frames(1);
  EXPECT_EQ(middle(), Red);
  EXPECT_EQ(body.color(), Red);
}

TEST_F(PainterTest, ClipsAndViewsCountFromTheLowerLeft) {
  const Pixels pixels = Display::shot(20, 10, [](Painter& painter) {
    // Two pixels a unit, so 20 by 10 pixels show 10 by 5 units. Clips and rectangles below are
    // given in these units.
    painter.setView({{2, 0}, {0, 2}, {}});
    EXPECT_EQ(painter.visible(), (Rect{{0, 0}, {10, 5}}));
    painter.pushClip({{1, 1}, {4, 4}});
    // A clip narrows the one before it: 1 to 4 and 0 to 2 leave 1 to 2 units, which are pixels 2
    // and 3. Both must be popped before the green rectangle, which lies outside them.
    painter.pushClip({{0, 0}, {2, 2}});
    painter.rectangle({}, {{0, 0}, {10, 5}}, Red);
    painter.popClip();
    painter.popClip();
    painter.rectangle({}, {{8, 0}, {10, 1}}, Green);
  });
  EXPECT_EQ(colorAt(pixels, 1, 1), Black);
  EXPECT_EQ(colorAt(pixels, 2, 2), Red);
  EXPECT_EQ(colorAt(pixels, 3, 3), Red);
  EXPECT_EQ(colorAt(pixels, 4, 4), Black);
  EXPECT_EQ(colorAt(pixels, 17, 1), Green);
  // Counted from the top, the green rectangle would be here.
  EXPECT_EQ(colorAt(pixels, 17, 8), Black);
}

TEST_F(PainterTest, PicturesFromBytesAndBack) {
  Pixels pixels(3, 2);
  // The last pixel of a picture that isn't square, so mixed-up rows and columns would show. Its
  // alpha is partial, and the colour must come back unchanged all the same.
  pixels.at(2, 1)[1] = pixels.at(2, 1)[3] = 200;
  const std::string png = pixels.toPng();
  const auto back = Pixels::fromBytes(png);
  ASSERT_TRUE(back);
  EXPECT_EQ(back->width, 3);
  EXPECT_EQ(back->bytes, pixels.bytes);
  EXPECT_FALSE(Pixels::fromBytes("no picture at all"));
}

TEST_F(PainterTest, CamerasLeadToTheWorldAndBack) {
  const Ref<Camera> camera = World::find<Camera>();
  camera->object().setPosition({3, 4});
  // The screen is 1280 by 720 and the view 10 units high, so a unit is 72 pixels. The camera's
  // place is the middle, and 5 units above it is the top edge.
  EXPECT_EQ(camera->toScreen({3, 4}), (Vec2{640, 360}));
  EXPECT_EQ(camera->toScreen({3, 9}), (Vec2{640, 720}));
  const Vec2 back = camera->toWorld({0, 0});
  // Half the width is 5 * 1280 / 720 = 8.89 units, so the left edge lies at about -5.89.
  EXPECT_NEAR(back.x, 3 - 5 * 1280 / 720.0f, 1e-4);
  EXPECT_NEAR(back.y, -1, 1e-4);
}

}
}
