/*
 * Builds interface objects from JSON, places them under a canvas and compares the rectangles they
 * end up with to figures worked out by hand. The fixture makes a fresh canvas for each test, and
 * its helpers hang frames below it and turn pixels back into canvas units. Most checks read a
 * rectangle or position straight after a change, with no frame run between, so they also hold the
 * layout to being up to date whenever it is asked.
 */
#include "engine/interface/Frame.h"

#include <nlohmann/json.hpp>

#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Layout.h"
#include "engine/Template.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

// A canvas of 1920 × 1080 units on a screen of 1280 × 720 pixels.
class FrameTest : public EngineTest {
 protected:
  FrameTest() { canvas = &make(R"({"name": "Canvas", "components": {"Frame": {}, "Canvas": {}}})"); }

  static Object& make(const char* json, Object* parent = nullptr) {
    return *instantiate(Template::fromJson(Json::parse(json), "test"), parent);
  }
  Frame& frame(const char* fields, Object* parent = nullptr) {
    // The joined string is a temporary that lives until this whole expression ends, so the pointer
    // from c_str() stays valid while make() parses it.
    return *Frame::of(
        make((R"({"components": {"Frame": )" + std::string(fields) + "}}").c_str(), parent ? parent : canvas));
  }
  // In the units of the canvas, from its lower left corner.
  Rect onCanvas(const Frame& frame) {
    // World places under an overlay canvas are pixels, and 1920 / 1280 = 1080 / 720 = 1.5 units go
    // to one pixel on both axes.
    const Rect pixels = frame.worldRect();
    return {pixels.min * 1.5f, pixels.max * 1.5f};
  }
  Object* canvas;
};

void expectNear(Rect a, Rect b) {
  for (const int axis : {0, 1}) {
    EXPECT_NEAR(a.min[axis], b.min[axis], 0.01f);
    EXPECT_NEAR(a.max[axis], b.max[axis], 0.01f);
  }
}

// Without a pivot a frame at the top right is held by its own top right corner: 1920 - 20 = 1900
// and 1080 - 10 = 1070. With the pivot in its middle it is centred on that point and hangs over
// the edge. Four margins count left, bottom, right, top; two count sideways, then up and down.
TEST_F(FrameTest, HoldsOnToItsParent) {
  const struct {
    const char* fields;
    Rect rect;
  } cases[] = {
      {R"({"size": [100, 50]})", {{910, 515}, {1010, 565}}},
      {R"({"anchor": "top right", "position": [-20, -10], "size": [300, 90]})", {{1600, 980}, {1900, 1070}}},
      {R"({"anchor": "top right", "position": [-20, -10], "size": [300, 90], "pivot": [0.5, 0.5]})",
       {{1750, 1025}, {2050, 1115}}},
      {R"({"anchor": "fill", "margin": 30})", {{30, 30}, {1890, 1050}}},
      {R"({"anchor": "fill", "margin": [10, 20, 30, 40], "position": [5, 0]})", {{15, 20}, {1895, 1040}}},
      {R"({"anchor": "wide bottom", "margin": [100, 0], "size": [0, 200]})", {{100, 0}, {1820, 200}}},
      {R"({"anchor": [0.25, 0.5], "size": [10, 10]})", {{475, 535}, {485, 545}}},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.fields);
    expectNear(onCanvas(frame(c.fields)), c.rect);
  }
}

TEST_F(FrameTest, MovesWithItsObjectAndKeepsItsPlaceElsewhere) {
  Frame& panel = frame(R"({"size": [400, 400]})");
  Frame& button = frame(R"({"anchor": "bottom", "position": [0, 20], "size": [100, 60]})", &panel.object());
  // The panel spans 760 to 1160 by 340 to 740, so the button, 20 above its lower edge, starts at
  // (910, 360).
  const Rect before = onCanvas(button);
  button.object().setParent(canvas);
  expectNear(onCanvas(button), before);
  button.object().setParent(&panel.object());
  expectNear(onCanvas(button), before);
  EXPECT_LT(button.position().distance({0, 20}), 0.01f);

  button.object().setLocalPosition(button.object().localPosition() + Vec2{7, 0});
  EXPECT_LT(button.position().distance({7, 20}), 0.01f);
  panel.setSize({400, 600});  // the lower edge is 100 lower now
  expectNear(onCanvas(button), {before.min + Vec2{7, -100}, before.max + Vec2{7, -100}});

  // A new parent that it shall hold on to as it did to the old one.
  button.object().setParent(canvas, Place::KeepLocal);
  EXPECT_NEAR(onCanvas(button).min.y, 20, 0.01f);
}

TEST_F(FrameTest, ACopyStandsWhereItIsTold) {
  Frame& cell = frame(R"({"anchor": "top left", "size": [100, 100]})");
  EXPECT_EQ(World::copy(cell.object(), canvas)->position(), cell.object().position());
  const Vec2 spot{640, 360};
  // The spot is in world pixels: (640, 360) * 1.5 = (960, 540) on the canvas, which is 540 below
  // the top left corner that the copy is anchored to.
  Frame& copy = *Frame::of(*World::copy(cell.object(), canvas, {spot, {}}));
  EXPECT_EQ(copy.object().position(), spot);
  EXPECT_EQ(copy.position(), (Vec2{960, -540}));
}

TEST_F(FrameTest, RowsAndGridsPlaceTheirChildrenBeforeSomeoneLooks) {
  Object& row = make(R"({"components": {"Frame": {"size": [1000, 100]}, "Row": {"spacing": 10, "padding": [20, 0]}},
      "children": [{"name": "A", "components": {"Frame": {"size": [100, 50]}}},
                   {"name": "B", "components": {"Frame": {"size": [100, 50], "grow": 1}}},
                   {"name": "Free", "components": {"Frame": {"free": true, "size": [10, 10]}}},
                   {"name": "C", "components": {"Frame": {"size": [200, 80]}}}]})",
                     canvas);
  // The row is 1000 wide in the middle of 1920, so its left edge is at 460. A takes 20 to 120, C
  // ends at 980 and starts at 780, and B grows to fill 130 to 770.
  const auto left = [&](const char* name) { return Frame::of(*row.child(name))->worldRect().min.x * 1.5f - 460; };
  EXPECT_NEAR(left("A"), 20, 0.01f);
  EXPECT_NEAR(left("C"), 780, 0.01f);
  EXPECT_NEAR(Frame::of(*row.child("B"))->size().x, 640, 0.01f);
  row.child("C")->moveToStart();
  EXPECT_NEAR(left("C"), 20, 0.01f);
  row.child("C")->destroy();
  EXPECT_NEAR(left("A"), 20, 0.01f);
  row.child("A")->hide();
  EXPECT_NEAR(left("B"), 20, 0.01f);
  EXPECT_NEAR(Frame::of(*row.child("Free"))->position().x, 0, 0.01f);

  Object& grid = make(R"({"components": {"Frame": {"anchor": "wide top", "fit": "Height"},
                                         "Grid": {"cellSize": [600, 100], "spacing": [0, 20]}}})",
                      canvas);
  std::vector<Frame*> cells;
  for (int i = 0; i < 7; ++i) cells.push_back(&frame("{}", &grid));
  // Three cells of 600 fit into 1920, so seven need three rows: 3 * 100 + 2 * 20 = 340 high.
  EXPECT_EQ(Frame::of(grid)->size(), (Vec2{1920, 340}));
  expectNear(onCanvas(*cells[4]), {{600, 860}, {1200, 960}});
  Grid& layout = *grid.get<Grid>();
  // These are plain fields that tell nobody of a change, hence the call of layOut() after each.
  layout.columns = 2;
  layout.layOut();
  expectNear(onCanvas(*cells[4]), {{0, 740}, {600, 840}});
  layout.centersLastRow = true;
  layout.layOut();
  expectNear(onCanvas(*cells[5]), {{600, 740}, {1200, 840}});
  // The lone cell is centred below the two columns, 1200 wide together, and not within the whole
  // grid.
  expectNear(onCanvas(*cells[6]), {{300, 620}, {900, 720}});
}

TEST_F(FrameTest, CanvasesFitTheScreenAndStandBeforeACamera) {
  Canvas& main = *canvas->get<Canvas>();
  EXPECT_EQ(main.size(), (Vec2{1920, 1080}));
  main.referenceSize = {1920, 1440};
  // Weight 0 keeps the reference width, 1 the reference height: 1440 units on 720 pixels are 2 a
  // pixel, so 1280 pixels make 2560 units.
  main.setWeight(0);
  EXPECT_EQ(main.size(), (Vec2{1920, 1080}));
  main.setWeight(1);
  EXPECT_EQ(main.size(), (Vec2{2560, 1440}));

  Object& eye = make(R"({"name": "Eye", "position": [100, 0], "components": {"Camera": {"size": 20}}})");
  Frame& button = frame(R"({"anchor": "top", "size": [10, 10], "pivot": [0.5, 0.5]})");
  main.camera = eye.get<Camera>();
  frames(1);
  // The camera's size is half the height it sees, so the top of its view is 20 above it.
  EXPECT_EQ(button.object().position(), (Vec2{100, 20}));
  const Vec2 pixel = button.toScreen({});
  EXPECT_NEAR(pixel.x, 640, 0.01f);
  EXPECT_NEAR(pixel.y, 720, 0.01f);
  // Ten units are 5 pixels here, so the button reaches 2.5 pixels to each side of (640, 720).
  EXPECT_TRUE(button.contains({641, 719}));
  main.setOverlay(true);
  EXPECT_EQ(button.object().position(), (Vec2{640, 720}));
}

}
}
