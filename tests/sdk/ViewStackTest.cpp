/*
 * Checks which popups and screens are visible, in which order, and where the backdrop lies among
 * them. Small classes derived from BasePopup and BaseScreen stand for real ones, and the fixture
 * builds the popups' templates from JSON. The tests act through PopupManager and ScreenManager,
 * let frames pass so that closing clips can end, and then read the order with seen().
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "engine/interface/Button.h"
#include "sdk/stack/PopupManager.h"
#include "sdk/stack/ScreenManager.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

class TestNotice : public BasePopup {
  DESCRIBED(TestNotice)
};
class TestQuestion : public BasePopup {
  DESCRIBED(TestQuestion)
};
// Notes whether it has lost control, which happens while a popup lies over it.
class TestMenu : public BaseScreen {
  DESCRIBED(TestMenu)
  bool isCovered = false;
  void onDisableControl() override { isCovered = true; }
  void onEnableControl() override { isCovered = false; }
};
// The empty override leaves out the base class's step, so that the check of the screen flow has
// something to report.
class TestForgetfulScreen : public BaseScreen {
  DESCRIBED(TestForgetfulScreen)
  void onCreated() override {}
};
class TestUnstartedScreen : public BaseScreen {
  DESCRIBED(TestUnstartedScreen)
  void onStarted() override {}
};
DESCRIBE(TestUnstartedScreen, BaseScreen)
DESCRIBE(TestNotice, BasePopup)
DESCRIBE(TestQuestion, BasePopup)
DESCRIBE(TestMenu, BaseScreen)
DESCRIBE(TestForgetfulScreen, BaseScreen)

namespace {

using testing::ElementsAre;

class ViewStackTest : public engine::EngineTest {
 protected:
  // The notice takes half a second to go and is kept; the question goes at once and for good.
  ViewStackTest() {
    for (const char* text : {R"({"name": "Notice", "components": {"Frame": {},
                                   "ClipPlayer": {"clips": [{"name": "Out", "length": 0.5}]},
                                   "TestNotice": {"hideAnimationClip": "Out", "isCache": true}}})",
                             R"({"name": "Question", "components": {"Frame": {}, "TestQuestion": {}}})"}) {
      popups.templates.push_back(engine::Template::fromJson(engine::parseJson(text, "popup"), "popup"));
    }
  }
  // From back to front.
  std::vector<std::string> seen() const {
    std::vector<std::string> names;
    for (const engine::Object* child : popups.parent->children()) {
      // A cached popup stays a child after it is hidden, and a destroyed one may still be listed,
      // so both conditions are needed.
      if (child->alive() && child->active()) names.push_back(child->name);
    }
    return names;
  }

  PopupManager& popups = *PopupManager::Instance();
};

TEST_F(ViewStackTest, TheBackdropLiesBelowTheTopPopup) {
  popups.isShowOverPop = true;
  int hidden = 0;
  const auto notice = popups.showPopup<TestNotice>({}, [&] { ++hidden; });
  const auto question = popups.showPopup<TestQuestion>({}, {}, true);
  EXPECT_THAT(seen(), ElementsAre("Notice", "Backdrop", "Question"));
  // Showing an open popup again makes no second one: the same object moves to the front.
  EXPECT_EQ(popups.showPopup<TestNotice>(), notice);
  EXPECT_THAT(seen(), ElementsAre("Question", "Backdrop", "Notice"));

  notice->OnCloseClick();
  // The backdrop moves below the question at once, while the notice is still playing its clip in
  // front.
  EXPECT_THAT(seen(), ElementsAre("Backdrop", "Question", "Notice"));
  // The clip of half a second takes 30 frames, so 35 are enough.
  frames(35);
  EXPECT_EQ(hidden, 1);
  EXPECT_TRUE(popups.CheckStack(TestQuestion::typeInfo()));
  EXPECT_FALSE(popups.SequenceHidePopup());
  EXPECT_THAT(seen(), ElementsAre());
  // The question was destroyed when it closed. The notice was cached, so the next line gets the
  // same object back.
  EXPECT_FALSE(question);
  EXPECT_EQ(popups.showPopup<TestNotice>(), notice);
}

TEST_F(ViewStackTest, APopupWaitsForTheOthersToGoAndOneShownWhileItGoesStays) {
  bool isShown = false;
  popups.showPopup<TestNotice>();
  popups.showPopup<TestQuestion>([&] { isShown = true; });
  // 25 frames end before the clip does, and 10 more pass its end. The question's callback must not
  // run earlier.
  frames(25);
  EXPECT_FALSE(isShown);
  frames(10);
  EXPECT_TRUE(isShown);
  EXPECT_THAT(seen(), ElementsAre("Backdrop", "Question"));

  popups.showPopup<TestNotice>();
  popups.hidePopup<TestNotice>();
  // The notice is shown again in the middle of its own closing. The pending end of that closing
  // must not take it away, which the 60 frames would reveal.
  popups.showPopup<TestNotice>();
  frames(60);
  EXPECT_THAT(seen(), ElementsAre("Backdrop", "Notice"));
}

TEST_F(ViewStackTest, APopupComesFromItsTemplateAndItsCrossClosesIt) {
  // Hiding a popup that isn't open still makes it from its template and returns it hidden. The
  // show below then uses that same object.
  const auto popup = popups.hidePopup<BasePopup>();
  EXPECT_THAT(seen(), ElementsAre());
  EXPECT_EQ(popups.showPopup<BasePopup>(), popup);
  frames(30);
  EXPECT_THAT(seen(), ElementsAre("Backdrop", "BasePopup"));
  popup->object().getBelow<engine::Button>()->click();
  frames(15);
  EXPECT_FALSE(popup);
}

TEST_F(ViewStackTest, AScreenComesBackWhenTheOneAboveFinishes) {
  auto& menu = engine::World::create("Menu", ScreenManager::Instance()->parent.get()).add<TestMenu>();
  frames(1);
  popups.showPopup<TestQuestion>();
  EXPECT_TRUE(menu.isCovered);
  popups.ForceHideAll();
  EXPECT_FALSE(menu.isCovered);

  // CheckInstance only looks, whereas Instance creates the screen when there is none.
  EXPECT_FALSE(TmpScreen::CheckInstance());
  const auto above = TmpScreen::Instance();
  frames(1);
  EXPECT_EQ(TmpScreen::Instance(), above);
  // The covered menu is switched off, not destroyed, so Finish can bring it back.
  EXPECT_FALSE(menu.object().active());
  above->Finish();
  EXPECT_FALSE(above);
  EXPECT_TRUE(menu.object().active());
  EXPECT_EQ(menu.screenStatus, ScreenStatus::Foreground);

  expectError("Screen flow incorrect");
  engine::World::create("Forgetful").add<TestForgetfulScreen>();
  frames(1);
}

TEST_F(ViewStackTest, AScreenThatSkipsItsFirstFrameIsFoundOutOnceItIsShown) {
  engine::World::create("Unstarted", ScreenManager::Instance()->parent.get()).add<TestUnstartedScreen>().Show();
  frames(25);
  // The error is awaited only from here on: it is due between frame 25 and frame 35 after Show,
  // about half a second in.
  expectError("Screen flow incorrect");
  frames(10);
}

}
