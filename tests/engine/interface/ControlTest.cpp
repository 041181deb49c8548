/*
 * Plays controls as a user would: a driver presses, drags and types on a canvas of 1280 by 720
 * units, one unit to a pixel, and runs the frames in which the controls react. Pointers report
 * into a shared list that take() hands over and empties, so an expectation covers what was heard
 * since the last take. Objects are built from JSON under the canvas, and a later one lies above an
 * earlier one, which many tests rely on. Raw touches are used where the exact place or time
 * matters; they take effect in the next frame, so a frame has to follow them.
 */
#include "engine/interface/Control.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "driver/Driver.h"
#include "engine/interface/Button.h"
#include "engine/interface/Hands.h"
#include "engine/interface/InputField.h"
#include "engine/interface/ReusedList.h"
#include "engine/interface/Stick.h"
#include "engine/Template.h"

namespace engine {
namespace {

// Played by hand on a canvas whose units are pixels.
class ControlTest : public testing::Test {
 protected:
  // The driver is a member and so is ready before this body builds the canvas.
  ControlTest() {
    canvas = &make(R"({"name": "Canvas", "components": {"Frame": {}, "Canvas": {"referenceSize": [1280, 720]}}})");
  }
  static Object& make(const char* json, Object* parent = nullptr) {
    return *instantiate(Template::fromJson(Json::parse(json), "test"), parent);
  }
  Object& add(const char* json) { return make(json, canvas); }

  // What a pointer tells, in order.
  void listen(Pointer& pointer, const std::string& name) {
    pointer.pressed.add(&pointer, [this, name] { heard.push_back(name + " down"); });
    pointer.released.add(&pointer, [this, name] { heard.push_back(name + " up"); });
    pointer.clicked.add(&pointer, [this, name] { heard.push_back(name + " click"); });
  }
  std::vector<std::string> take() { return std::exchange(heard, {}); }
  void tap(float pauseBefore) {
    driver.run(pauseBefore);
    // Just beside the middle of the canvas (640, 360), so it meets whatever stands centred there.
    // Press and release get a frame each.
    Touches::press(1, {650, 365});
    driver.frame();
    Touches::release(1);
    driver.frame();
  }

  Driver driver;
  Object* canvas;
  std::vector<std::string> heard;
};
using Heard = std::vector<std::string>;

TEST_F(ControlTest, ButtonsHearFingersKeysAndCode) {
  Object& object = add(R"({"name": "Fire", "components": {"Frame": {"size": [100, 100]}, "Image": {},
      "Button": {"keys": ["Space"], "whenClicked": [{"of": "Flag", "call": "hide"}]}},
      "children": [{"name": "Flag", "components": {"Frame": {}, "Label": {"text": "FIRE!"}}}]})");
  Button& button = *object.get<Button>();
  listen(button, "fire");
  driver.press("FIRE!");
  EXPECT_EQ(take(), (Heard{"fire down", "fire up", "fire click"}));
  // The click ran the call named in the JSON, which hid the flag with its label.
  EXPECT_FALSE(driver.shows("FIRE!"));
  driver.pressKey("Space");
  EXPECT_EQ(take(), (Heard{"fire down", "fire up", "fire click"}));
  // The button is 100 wide, so 200 to the side is well outside it: it goes up but isn't clicked.
  driver.drag("Fire", {200, 0});  // let go elsewhere
  EXPECT_EQ(take(), (Heard{"fire down", "fire up"}));

  button.setUsable(false);
  EXPECT_THROW(driver.press("Fire"), CantDo);
  // Neither code nor a key gets past a button that isn't usable. When it is usable, click() tells
  // the click alone, without down and up.
  button.click();
  driver.pressKey("Space");
  EXPECT_EQ(take(), Heard{});
  button.setUsable(true);
  button.click();
  EXPECT_EQ(take(), Heard{"fire click"});
}

TEST_F(ControlTest, TheUppermostTakesTheFinger) {
  Object& lower = add(R"({"name": "Lower", "components": {"Frame": {"size": [100, 100]}, "Image": {}, "Button": {}}})");
  listen(*lower.get<Button>(), "lower");
  Object& cover = add(R"({"name": "Cover", "components": {"Frame": {"anchor": "fill"}, "Image": {}}})");
  EXPECT_THROW(driver.press("Lower"), CantDo);
  // A picture that isn't touchable still covers what is seen, but lets the finger through.
  cover.get<Image>()->touchable = false;
  driver.press("Lower");
  EXPECT_EQ(take().size(), 3u);

  cover.get<Image>()->touchable = true;
  // A child lies above its parent, so the button is now in front of the cover.
  lower.setParent(&cover);  // lifted above the cover, and put back
  driver.press("Lower");
  EXPECT_EQ(take().size(), 3u);
  // Put back, it is the last child of the canvas and thus above the cover, unlike at the start.
  lower.setParent(canvas);
  driver.press("Lower");
  EXPECT_EQ(take().size(), 3u);

  Object& blocker = World::create("Blocker");
  // The blocker stands outside the canvas and still keeps the finger from the button until it is
  // hidden.
  blocker.add<Blocker>();
  EXPECT_THROW(driver.press("Lower"), CantDo);
  blocker.hide();
  // This button fills the canvas above the lower one. While its group isn't touchable the finger
  // passes through to the lower one; afterwards it takes the touch.
  Object& group = add(R"({"name": "Group", "components": {"Frame": {"anchor": "fill"}, "Group": {"touchable": false}},
      "children": [{"components": {"Frame": {"anchor": "fill"}, "Image": {}, "Button": {}}}]})");
  driver.press("Lower");
  group.get<Group>()->touchable = true;
  EXPECT_THROW(driver.press("Lower"), CantDo);
}

TEST_F(ControlTest, ASmallButtonIsReachedFromBesideItButNotThroughWhatCoversIt) {
  add(R"({"name": "Ground", "components": {"Frame": {"anchor": "fill"}, "Image": {}}})");
  Object& small = add(R"({"name": "Small", "components": {"Frame": {"size": [30, 30]}, "Image": {}, "Button": {}}})");
  const Vec2 middle = Frame::of(small)->toScreen({});
  // Half the button is 15 wide, so 30 from its middle is 15 beyond its edge and still counts,
  // while 40 is 25 beyond. The ground lies under both places and doesn't take the touch from the
  // button.
  const auto reaches = [&](float beside) { return Hands::at(middle + Vec2{beside, 0}).target == &small; };
  EXPECT_TRUE(reaches(30));
  EXPECT_FALSE(reaches(40));
  Object& other = add(R"({"name": "Other", "components": {"Frame": {"position": [35, 0], "size": [30, 30]}, "Image": {},
      "Button": {}}})");
  // The other one spans 20 to 50. The place at 19 is 4 beyond the small one's edge but 1 from the
  // other's, and the nearer gets it.
  EXPECT_EQ(Hands::at(middle + Vec2{19, 0}).target, &other);
  add(R"({"name": "Cover", "components": {"Frame": {"size": [60, 60]}, "Image": {}}})");
  EXPECT_FALSE(reaches(0));
  // This is 2 beside the cover, which ends at -30, but the button is wholly hidden beneath it and
  // can't be reached from outside either.
  EXPECT_FALSE(reaches(-32));
}

TEST_F(ControlTest, ADoubleTapSparesTheButtonThatTakesThePlaceOfTheFirst) {
  for (const char* name : {"Sell", "Upgrade", "Buy"}) {  // the last one lies above the others
    Object& object = add(R"({"components": {"Frame": {"size": [300, 100]}, "Image": {},
        "Button": {"keys": ["Return", "Escape", "P"]}}})");
    object.name = name;
    listen(*object.get<Button>(), name);
  }
  Object& buy = *driver.find("Buy");
  // Added after listen(), so the click is written down before the button hides. The canvas serves
  // as owner here, apart from the button's own listeners.
  buy.get<Button>()->clicked.add(canvas->get<Canvas>().get(), [&buy] { buy.hide(); });
  // The first tap hides Buy, so 0.1 s later the second meets Upgrade. It goes down and up, but the
  // click is held back, as the finger was meant for Buy.
  tap(0), tap(0.1f);
  EXPECT_EQ(take(), (Heard{"Buy down", "Buy up", "Buy click", "Upgrade down", "Upgrade up"}));
  tap(0.5f), tap(0.1f);  // this one stays, so each tap counts
  EXPECT_EQ(take().size(), 6u);
  driver.find("Upgrade")->hide();
  // Sell has just come to light as well, yet a press that was aimed at it by name counts.
  driver.press("Sell");  // by who has seen it
  EXPECT_EQ(take(), (Heard{"Sell down", "Sell up", "Sell click"}));

  // Long enough for the last click not to matter to the next.
  driver.run(0.5f);
  buy.show();
  // Keys go to the uppermost button that has them. Buy is now 600 high and covers Sell at 200
  // above the middle, so Sell comes free when Buy hides, and the second Return gives it no click.
  Frame::of(buy)->setSize({300, 600});  // it covers the next one, which stands elsewhere
  Frame::of(*driver.find("Sell"))->setPosition({0, 200});
  driver.pressKey("Return"), driver.pressKey("Return");
  EXPECT_EQ(take(), (Heard{"Buy down", "Buy up", "Buy click", "Sell down", "Sell up"}));
  // These two keys are exempt: the second press clicks Sell at once. Buy has to be shown anew each
  // round because its click hides it.
  for (const char* key : {"Escape", "P"}) {  // out of both, or into a pause and out of it
    buy.show();
    driver.pressKey(key), driver.pressKey(key);
    EXPECT_EQ(take(), (Heard{"Buy down", "Buy up", "Buy click", "Sell down", "Sell up", "Sell click"})) << key;
  }
}

TEST_F(ControlTest, AStoryIsTappedThroughAsFastAsOneLikes) {
  // First is made last and so lies on top.
  for (const char* page : {"Second", "First"}) {
    Object& object = add(R"({"components": {"Frame": {"anchor": "fill"}, "Image": {}, "Button": {}}})");
    object.name = page;
    listen(*object.get<Button>(), page);
  }
  driver.find("First")->get<Button>()->clicked.add(canvas->get<Canvas>().get(),
                                                   [this] { driver.find("First")->hide(); });
  // The same quick double tap as above, but pages that fill the canvas aren't guarded, so the
  // second tap turns the next page.
  tap(0), tap(0.1f);
  EXPECT_EQ(take().back(), "Second click");
}

TEST_F(ControlTest, APictureIsTouchedWhereItHasInk) {
  Object& star = add(R"({"name": "Star", "components": {"Frame": {"size": [200, 100]},
      "Image": {"picture": "ui/star-full", "keepsAspect": true, "touchedAbove": 0.5}, "Button": {}}})");
  EXPECT_EQ(Hands::at({640, 360}).target, &star);
  EXPECT_FALSE(Hands::at({595, 315}).target);  // in a corner of the picture
  // The frame spans 540 to 740, so this place is within it; the picture keeps its aspect and is
  // narrower.
  EXPECT_FALSE(Hands::at({560, 360}).target);  // beside it
  star.get<Image>()->setFill(0.3f);
  EXPECT_FALSE(Hands::at({640, 360}).target);  // not filled there
  // At 0 the ink no longer matters: the frame alone decides, so the place beside the picture
  // counts, even with the filling still at 0.3.
  star.get<Image>()->touchedAbove = 0;
  EXPECT_EQ(Hands::at({560, 360}).target, &star);
}

TEST_F(ControlTest, SeveralFingersAtOnce) {
  for (const char* name : {"Left", "Fire"}) {
    Object& object = add(R"({"components": {"Frame": {"size": [100, 100]}, "Image": {}, "Pointer": {}}})");
    object.name = name;
    // Compared as a string, since comparing two character pointers would compare addresses.
    Frame::of(object)->setPosition({name == std::string("Left") ? -300.0f : 300.0f, 0});
    listen(*object.get<Pointer>(), name);
  }
  Object& stick =
      add(R"({"name": "Stick", "components": {"Frame": {"anchor": "bottom", "size": [200, 200]}, "Image": {},
      "Stick": {"reach": 100}}})");
  driver.hold("Left");
  driver.hold("Fire");
  driver.hold("Stick");
  EXPECT_EQ(Touches::now().size(), 3u);
  EXPECT_TRUE(stick.get<Stick>()->down());
  driver.release("Left");
  // Letting go of one finger clicks its own pointer; Fire is still held and hears nothing.
  EXPECT_EQ(take(), (Heard{"Left down", "Fire down", "Left up", "Left click"}));
  driver.release("Stick");

  Touches::press(1, {640, 100});
  Touches::move(1, {690, 400});
  driver.frame();
  // Pressed and moved within one frame, and the whole way still counts. The newest touch is the
  // last in the list, behind Fire's.
  EXPECT_EQ(Touches::now().back().movement, (Vec2{50, 300}));
  const Vec2 direction = stick.get<Stick>()->direction();
  // The finger is about 304 units from where it began, with a reach of 100, so the direction is
  // cut to length 1 and points nearly straight up: 300 / 304 = 0.99.
  EXPECT_NEAR(direction.length(), 1, 0.001f);
  EXPECT_GT(direction.y, 0.9f);
  Touches::release(1);
  driver.frame();
  EXPECT_EQ(stick.get<Stick>()->direction(), Vec2{});
}

TEST_F(ControlTest, TheWheelPinchesWhereNothingScrolls) {
  // With nothing to scroll, a turn of the wheel plays two fingers that move and let go again by
  // themselves. Ten frames take in the whole gesture, so the widest distance is gathered on the
  // way and no touch may be left.
  Touches::turnWheel({640, 360}, 1);
  float widest = 0;
  for (int i = 0; i < 10; ++i) {
    driver.frame();
    const auto& touches = Touches::now();
    if (touches.size() == 2) widest = std::max(widest, touches[0].position.distance(touches[1].position));
  }
  EXPECT_NEAR(widest, 520, 1);
  EXPECT_TRUE(Touches::now().empty());
}

TEST_F(ControlTest, LongListsReuseTheirRows) {
  Object& list = make(R"({"name": "List", "components": {"Frame": {"size": [400, 300]}, "Mask": {}, "Scroll": {},
      "ReusedList": {"row": "Row"}}, "children": [{"name": "Content", "components": {"Frame": {"anchor": "wide top"}},
      "children": [{"name": "Row", "components": {"Frame": {"anchor": "wide top", "size": [0, 100]}, "Image": {}, "Label": {},
                                                  "Button": {}}}]}]})",
                      canvas);
  const Ref<ReusedList> rows = list.get<ReusedList>();
  // Called again for the same object when it stands for another row, so it has to set everything
  // anew. Without the clear() a reused row would also report the numbers it had before.
  rows->show(1000, [this](Object& row, int i) {
    row.get<Label>()->setText("row " + std::to_string(i));
    row.get<Button>()->clicked.clear();
    row.get<Button>()->clicked.add(&row, [this, i] { heard.push_back(std::to_string(i)); });
  });
  driver.frame();
  EXPECT_TRUE(driver.shows("row 2"));
  driver.press("row 1");
  driver.drag("List", {0, 250}, 1);  // a drag is no click
  EXPECT_EQ(take(), Heard{"1"});
  // Rows are 100 high: past an offset of 200 the view of 300 reaches below 400, where row 4
  // begins.
  EXPECT_GT(list.get<Scroll>()->offset().y, 200);
  EXPECT_TRUE(driver.runUntil([&] { return driver.shows("row 4"); }, 1));
  // Row 997 at the top puts the last three rows in view, so 999 can be pressed.
  rows->showRow(997);
  driver.press("row 999");
  EXPECT_EQ(take(), Heard{"999"});
  // The rows number 1000, but just enough objects exist to fill the view and a few more.
  EXPECT_LE(list.child("Content")->children().size(), 8u);

  // Switched off, the scroll ignores a drag of 160 units.
  list.get<Scroll>()->switchOn(false);
  const Vec2 before = list.get<Scroll>()->offset();
  Touches::press(1, {640, 360});
  Touches::move(1, {640, 200});
  driver.run(0.2f);
  EXPECT_EQ(list.get<Scroll>()->offset(), before);
}

TEST_F(ControlTest, FieldsTakeWhatIsTypedUpToTheirLimit) {
  Object& object = add(R"({"name": "Name", "components": {"Frame": {"size": [300, 80]}, "Image": {},
      "InputField": {"label": "Text", "limit": 6}}, "children": [{"name": "Text", "components": {"Frame": {}, "Label": {}}}]})");
  EXPECT_THROW(driver.type("x"), CantDo);
  driver.press("Name");
  driver.type("<Ann 😀😀");
  const Ref<InputField> field = object.get<InputField>();
  // The limit counts units, and an emoji takes two: five are used, so it would need a seventh and
  // is left out whole. The "<" is shown as typed and not read as markup.
  EXPECT_EQ(field->text(), "<Ann ");  // a pair of units isn't split
  EXPECT_TRUE(driver.shows("<Ann"));
  driver.pressKey("Backspace");
  int submitted = 0;
  field->submitted.add(field.get(), [&] { ++submitted; });
  // Return submits once and ends the writing, so typing is refused afterwards.
  driver.pressKey("Return");
  EXPECT_EQ(field->text(), "<Ann");
  EXPECT_EQ(submitted, 1);
  EXPECT_THROW(driver.type("x"), CantDo);
}

TEST_F(ControlTest, LettersThatAKeyboardStillComposesAreSeenButNotYetWritten) {
  Object& object = add(R"({"name": "Name", "components": {"Frame": {"size": [300, 80]}, "Image": {},
      "InputField": {"label": "Text"}}, "children": [{"name": "Text", "components": {"Frame": {}, "Label": {}}}]})");
  driver.press("Name");
  driver.type("Xin ");
  // Each draft takes the place of the one before. It is seen in the label, while text() keeps to
  // what has been written.
  for (const char* draft : {"chao", "chào"}) Touches::compose(draft), driver.frame();
  EXPECT_EQ(driver.text("Name"), "Xin chào");
  EXPECT_EQ(object.get<InputField>()->text(), "Xin ");
  // The draft is emptied before the finished letters come, so they aren't seen twice.
  Touches::compose(""), driver.type("chào");
  EXPECT_EQ(object.get<InputField>()->text(), "Xin chào");

  Touches::compose("bạn"), driver.frame();
  driver.pressKey("Return");  // comes before the letters that it ends
  // Return has already ended the writing, but the draft was still open, so its letters are taken
  // when they arrive.
  Touches::type("bạn"), driver.frame();
  EXPECT_EQ(object.get<InputField>()->text(), "Xin chàobạn");
  driver.press("Name");
  // The same letters in a new writing are added once, and not mistaken for the late ones.
  Touches::compose("bạn"), driver.type("bạn");
  EXPECT_EQ(object.get<InputField>()->text(), "Xin chàobạnbạn");
}

TEST_F(ControlTest, ATextThatIsLongerThanItsFieldShowsItsEndToTheWriterAndThenItsBeginning) {
  Object& object = add(R"({"name": "Name", "components": {"Frame": {"size": [300, 80]}, "Image": {},
      "InputField": {"label": "Text"}}, "children": [{"name": "Text", "components": {"Frame": {"size": [300, 80]},
      "Label": {"wrap": false}}}]})");
  driver.press("Name");
  driver.run(0.1f);
  driver.type("Once upon a time there was a kettle that wanted to see the world");
  // While writing, the text is cut at the front so that the newest letters stay in view. After
  // Return it is cut at the end instead, and fits the width of 300 without wrapping.
  EXPECT_TRUE(driver.text("Name").ends_with("see the world"));
  EXPECT_FALSE(driver.shows("Once"));
  driver.pressKey("Return");
  driver.run(0.1f);
  EXPECT_TRUE(driver.text("Name").starts_with("Once upon"));
  EXPECT_LE(object.child("Text")->get<Label>()->textRect().size().x, 300);
}

}
}
