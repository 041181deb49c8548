/*
 * Runs tweens on one object frame by frame and checks the values they reach and the callbacks they
 * make. Callbacks write words into a shared diary, and read() hands it over and empties it, so an
 * expectation covers just what came since the last read. The frame counts rest on 60 frames a
 * second: 0.5 s is over on the 30th frame, so several tests stop one frame early, look, and then
 * step over the edge. A tween starts from the value it finds, so the order of tweens within a test
 * matters.
 */
#include "engine/animation/Tween.h"

#include <nlohmann/json.hpp>

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Template.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace engine {
namespace {

class TweenTest : public EngineTest {
 protected:
  Object& object = World::create("Kettle");
  std::vector<std::string> diary;

  // The word moves into the closure, so the callback can outlive this call. It still writes to the
  // fixture's diary and must not outlive the fixture.
  std::function<void()> note(std::string what) {
    return [this, what = std::move(what)] { diary.push_back(what); };
  }
  std::vector<std::string> read() { return std::exchange(diary, {}); }
  using Lines = std::vector<std::string>;
};

TEST_F(TweenTest, RunsFromWhatItFindsToItsGoal) {
  tween::move(object, {10, 4}, 0.5f).delay(0.5f).onStart(note("start")).onComplete(note("complete")).onEnd(note("end"));
  frames(29);
  // Moved on frame 29, while the delay of 30 frames still runs: the start value has to be read
  // when the delay is over, not when the tween is made. From x = 2, half time gives 2 + 8 * 0.75 =
  // 8; from x = 0 it would give 7.5.
  object.setPosition({2, 4});
  EXPECT_EQ(read(), Lines{});
  frames(16);
  EXPECT_FLOAT_EQ(object.position().x, 8);  // out-quad: three quarters of the way at half time
  frames(14);
  EXPECT_EQ(read(), Lines{"start"});
  frames(1);
  EXPECT_EQ(object.position(), (Vec2{10, 4}));
  EXPECT_EQ(read(), (Lines{"complete", "end"}));
}

TEST_F(TweenTest, EqualOnesEndInOneFrameInTheirOrder) {
  tween::scale(object, 2, 0.3f).onComplete([&] {
    diary.push_back("first");
    // Made within a callback on frame 18, ahead of "after" below, so both are due on frame 36 and
    // this one comes first. Starting in the middle of an update must neither cost nor save it a
    // frame.
    tween::later(object, 0.3f, note("chained"));
  });
  tween::rotate(object, 720, 0.3f).onComplete(note("second"));
  frames(17);
  EXPECT_EQ(read(), Lines{});
  frames(1);
  EXPECT_EQ(read(), (Lines{"first", "second"}));
  tween::later(object, 0.3f, note("after"));
  frames(17);
  EXPECT_EQ(read(), Lines{});
  frames(1);
  EXPECT_EQ(read(), (Lines{"chained", "after"}));
}

TEST_F(TweenTest, LoopsAndKindsOfWay) {
  struct Case {
    Loops kind;
    int count;
    float atQuarter, atThreeQuarters, end;
  };
  // The looks fall at 0.5 s and 1.5 s, the middle of the first and of the second loop. There
  // Restart runs 0 to 10 again (5), BackAndForth comes back from 10 (5) and Incremental goes on
  // from 10 (15). Three loops back and forth end at the goal, two at the start.
  for (const Case& c : {Case{Loops::Restart, 2, 5, 5, 10}, Case{Loops::BackAndForth, 2, 5, 5, 0},
                        Case{Loops::Incremental, 2, 5, 15, 20}, Case{Loops::BackAndForth, 3, 5, 5, 10}}) {
    object.setPosition({});
    tween::moveX(object, 10, 1).ease(Easing::Linear).loops(c.count, c.kind);
    frames(30);
    EXPECT_NEAR(object.position().x, c.atQuarter, 1e-3);
    frames(60);
    EXPECT_NEAR(object.position().x, c.atThreeQuarters, 1e-3);
    frames(100);
    EXPECT_FLOAT_EQ(object.position().x, c.end);
  }

  object.setPosition({});
  // Two hops in one second, so the first one peaks at 0.25 s. The straight way has then risen by 2
  // * 0.25 = 0.5, and the hop's height of 3 comes on top: 3.5.
  tween::jump(object, {8, 2}, 3, 2, 1).ease(Easing::Linear);
  frames(15);
  EXPECT_NEAR(object.position().x, 2, 1e-3);
  EXPECT_NEAR(object.position().y, 3.5f, 1e-3);
  frames(45);
  EXPECT_EQ(object.position(), (Vec2{8, 2}));

  // Starts at (8, 2), where the jump ended, so the way is 4 + 6 = 10 units long. After 12 frames,
  // a fifth of the time, 2 units are done: y is 4 and the object faces straight up, at 90 degrees.
  tween::path(object, {{8, 6}, {14, 6}}, 1, tween::Facing::Along).ease(Easing::Linear);
  frames(12);
  EXPECT_NEAR(object.position().y, 4, 1e-3);
  EXPECT_NEAR(object.rotation(), 90, 1e-2);
  frames(48);
  EXPECT_EQ(object.position(), (Vec2{14, 6}));

  object.setLocalRotation(350);
  // From 350 to 10 the short way is 20 degrees through 360, so half time lies at 0; the long way
  // would be at 180. The angle is wrapped first because 360 and 0 are the same direction.
  tween::rotateShortWay(object, 10, 1).ease(Easing::Linear);
  frames(30);
  EXPECT_NEAR(wrap180(object.localRotation()), 0, 1e-2);
  frames(30);

  // The shake is random in its course, so its greatest distance is gathered over the steps and
  // compared loosely with the strength. Its end is compared exactly: shake and punch must leave
  // nothing behind.
  float farthest = 0;
  tween::shake(object, 0.5f, {.strength = 2}).onStep([&] {
    farthest = std::max(farthest, object.position().distance({14, 6}));
  });
  tween::punchScale(object, {1, 1}, 0.5f);
  frames(30);
  EXPECT_NEAR(farthest, 2, 0.3);
  EXPECT_EQ(object.position(), (Vec2{14, 6}));
  EXPECT_EQ(object.localScale(), (Vec2{1, 1}));
}

TEST_F(TweenTest, CountsInWholeNumbers) {
  std::vector<std::int64_t> seen;
  // Near 3,000,000,000 neighbouring floats lie 256 apart, so counting by float would lose these
  // steps. With the out-quad ease the six frames give 1.22, 2.22, 3, 3.56, 3.89 and 4 above the
  // start, each rounded to the nearest whole number; a number that repeats is still reported.
  tween::count(object, 3'000'000'000, 3'000'000'004, 0.1f, [&](std::int64_t n) { seen.push_back(n); });
  frames(6);
  EXPECT_EQ(seen, (std::vector<std::int64_t>{3'000'000'001, 3'000'000'002, 3'000'000'003, 3'000'000'004, 3'000'000'004,
                                             3'000'000'004}));
}

TEST_F(TweenTest, StopsByHandleTagAndTarget) {
  class Part : public Component {};
  const auto all = [&] {
    tween::moveX(object, 10, 1).tag("curtain").onComplete(note("moved")).onEnd(note("move ended"));
    return tween::scale(object, 3, 1).onEnd(note("scale ended"));
  };
  Tween scaling = all();
  frames(3);
  scaling.stop();
  // A second stop on the same handle does nothing: "scale ended" is in the diary once.
  scaling.stop();
  EXPECT_FALSE(scaling.running());
  // Completing puts the object at the goal and calls onComplete before onEnd, whereas stopping
  // calls onEnd alone and leaves the value where it is.
  tween::completeTagged("curtain");
  EXPECT_EQ(read(), (Lines{"scale ended", "moved", "move ended"}));
  EXPECT_FLOAT_EQ(object.position().x, 10);
  all();
  tween::stop(object);
  EXPECT_EQ(read(), (Lines{"move ended", "scale ended"}));
  frames(70);
  EXPECT_EQ(read(), Lines{});
}

TEST_F(TweenTest, GoesWithItsTargetButNotWhenThatIsHidden) {
  Tween moving = tween::moveX(object, 10, 0.1f).onEnd(note("ended"));
  object.hide();
  frames(6);
  EXPECT_EQ(read(), Lines{"ended"});
  moving = tween::moveX(object, 0, 0.1f).onEnd(note("ended"));
  // Destroying the target ends the tween without onEnd, unlike stop(), which calls it.
  object.destroy();
  EXPECT_TRUE(moving.running());  // until its last callbacks have run
  frames(10);
  EXPECT_FALSE(moving.running());
  EXPECT_EQ(read(), Lines{});
}

TEST_F(TweenTest, RealTimeGoesOnWhenTheGameStands) {
  tween::later(object, 0.1f, note("game"));
  tween::later(object, 0.1f, note("real")).realTime();
  // Ten frames are more than the 0.1 s of both, but at scale 0 game time adds nothing, so just the
  // one in real time comes due.
  Time::setScale(0);
  frames(10);
  EXPECT_EQ(read(), Lines{"real"});
}

TEST_F(TweenTest, SequencesKeepTheirTimes) {
  // The timeline is: "now" at 0 s, the move from 0 to 0.5 s with the scale joined at its start, a
  // pause up to 1 s, then "later". callAt() takes a time from the beginning, so "between" lands at
  // 0.25 s although it is added last.
  const auto make = [&] {
    return tween::sequence(object)
        .call(note("now"))
        .append(tween::moveX(object, 10, 0.5f).onComplete(note("moved")))
        .join(tween::scale(object, 2, 0.25f).onComplete(note("scaled")))
        .wait(0.5f)
        .call(note("later"))
        .callAt(0.25f, note("between"));
  };
  Sequence sequence = make();
  sequence.onComplete(note("done"));
  frames(14);
  EXPECT_EQ(read(), Lines{"now"});
  frames(1);
  EXPECT_EQ(read(), (Lines{"scaled", "between"}));
  frames(44);
  EXPECT_EQ(read(), Lines{"moved"});
  frames(1);
  EXPECT_EQ(read(), (Lines{"later", "done"}));

  object.setPosition({});
  sequence = make();
  sequence.onComplete(note("done"));
  frames(5);
  // Skipping goes to the final values and calls the sequence's own onComplete, but leaves out the
  // callbacks inside that were not yet due. "now" is there because it ran in the first frames.
  sequence.skip();
  EXPECT_EQ(read(), (Lines{"now", "done"}));
  EXPECT_FLOAT_EQ(object.position().x, 10);

  sequence = make();
  sequence.onComplete(note("done"));
  // Completing runs the inner callbacks too, in the order in which their steps start: "moved"
  // precedes "scaled" since both start at 0 s and the move was added first.
  sequence.complete();
  EXPECT_EQ(read(), (Lines{"now", "moved", "scaled", "between", "later", "done"}));

  sequence = make();
  sequence.loops(2).onComplete(note("done"));
  frames(120);
  // Two rounds of five inner callbacks, and "done" once at the end: 2 * 5 + 1 = 11.
  EXPECT_EQ(read().size(), 11u);
}

TEST_F(TweenTest, MovesWhatStandsInTheInterface) {
  const Ref<Object> screen = instantiate(Template::fromJson(Json::parse(R"({"components": {"Canvas": {}},
      "children": [{"name": "Bar", "components": {"Frame": {"anchor": "top right"}, "Image": {}, "Label": {"text": "<size=9>four"}}}]})"),
                                                            "screen"));
  Object& bar = *screen->child("Bar");
  Frame& frame = *bar.get<Frame>();
  Label& label = *bar.get<Label>();
  tween::move(frame, {-20, -30}, 0.1f);
  tween::size(frame, {300, 40}, 0.1f);
  tween::fill(*bar.get<Image>(), 0.25f, 0.1f);
  // The markup is no letter, so the text counts four. After 15 of 30 frames two are shown, and
  // once the tween is over shown() is -1, no longer a count.
  tween::letters(label, 0.5f);
  frames(15);
  EXPECT_EQ(frame.position(), (Vec2{-20, -30}));
  EXPECT_EQ(frame.size(), (Vec2{300, 40}));
  EXPECT_FLOAT_EQ(bar.get<Image>()->fill(), 0.25f);
  EXPECT_EQ(label.shown(), 2);
  // One hop of height 200 in 12 frames: at half time the straight way from -30 to 0 is at -15, and
  // 200 on top of that makes 185.
  tween::jump(frame, {0, 0}, 200, 1, 0.2f).ease(Easing::Linear);
  frames(6);
  EXPECT_NEAR(frame.position().y, 185, 0.01);
  frames(20);
  EXPECT_EQ(label.shown(), -1);
}

TEST_F(TweenTest, AnErrorEndsOneTween) {
  expectError("Kettle, a tween: lost");
  int calls = 0;
  // The throw in the first step ends this tween, so it is called once in six frames, while the
  // other one reaches its goal undisturbed.
  tween::value(object, 0, 1, 1, [&](float) {
    ++calls;
    throw std::runtime_error("lost");
  });
  tween::moveX(object, 10, 0.1f);
  frames(6);
  EXPECT_EQ(calls, 1);
  EXPECT_FLOAT_EQ(object.position().x, 10);
}

}
}
