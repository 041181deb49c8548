/*
 * Checks the small parts of the interface: resource cells and lists, stars, flying icons, labels,
 * number and time formats, a card row, a pool, drawing order and motion. A test builds its part
 * from a template or by adding components to a new object, calls it, and reads back what a player
 * would see, such as a label's text or how many children are on show. Time is let pass by running
 * frames, counted at 60 to the second, so checks on both sides of a wait pin down when something
 * appears.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "data/PlayerTest.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Json.h"
#include "engine/Text.h"
#include "framework/motion/SequenceAppend.h"
#include "framework/motion/SortIdParticleManager.h"
#include "framework/motion/TweenRotateObj.h"
#include "framework/motion/TweenTextRun.h"
#include "framework/PoolT.h"
#include "framework/ui/Localized.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/TextMutil.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/items/ItemManager.h"
#include "support/WatchLog.h"
#include "widgets/info/UiResInfor.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/resources/ResourceCollectVisualizer.h"
#include "widgets/resources/ResUi.h"
#include "widgets/shell/UITop.h"
#include "widgets/stats/HoldStarUi.h"
#include "widgets/tanks/HorizontalScroll.h"

namespace {

using engine::Label;
using engine::Object;
using engine::Ref;
using engine::World;
using testing::ElementsAre;

// Widgets on the game's own interface, for a new player.
class WidgetsTest : public PlayerTest {
 protected:
  // `make` hangs its widgets under the manager's first root, so the manager has to exist before a
  // test begins.
  WidgetsTest() { manager = engine::instantiate<UIManager>(engine::Template::load("Managers/Interface")); }

  template <class T>
  Ref<T> make(std::string_view path) {
    return engine::instantiate<T>(engine::Template::load(path), manager->rootOb[0].get());
  }
  // Parts of a frame are cut off; 0.1 seconds are 6 frames.
  static void seconds(float seconds) { frames(static_cast<int>(seconds * 60)); }
  static std::string text(const Object& object, std::string_view child) {
    return object.child(child)->get<Label>()->text();
  }
  static int shown(const Object& list) {
    // A cell can be active and still be shrunk to nothing, so its scale counts too. Only direct
    // children are looked at.
    const auto isSeen = [](const Object* cell) { return cell->active() && cell->localScale().x > 0; };
    return static_cast<int>(std::ranges::count_if(list.children(), isSeen));
  }

  Ref<UIManager> manager;
};

TEST_F(WidgetsTest, ACellSaysHowMuchAndExplainsWhatItHolds) {
  const auto cell = make<ResUi>("UI/Resources/Cell");
  const DataTypeResource motor =
      ItemManager::Instance()->GetTypeItem(RES_type::Item_Heal, ERarity::Orange, EItemPosition::Motor, 1);
  // An item shows its level in place of its amount. The boss is the one case here that has nothing
  // to explain, so pressing it must open no screen.
  const struct {
    DataResource data;
    const char* amount;
    bool explains;
  } cases[] = {
      {{.type = {RES_type::Gold, 0}, .amount = 150'000}, "150k", true},
      {{.type = {RES_type::Gem, 0}, .amount = 0}, "", true},
      {{.type = motor, .amount = 1, .level = 0, .star = 1}, "Lv.1", true},
      {{.type = {RES_type::Char_Boss, 1}, .amount = 1}, "1", false},
  };
  for (const auto& [data, amount, explains] : cases) {
    int touched = 0;
    cell->Init(data, [&touched] { ++touched; });
    EXPECT_EQ(text(cell->object(), "Amount"), amount);
    cell->btnShowInfor->click();
    // Pressing an item doesn't reach the caller's callback, though the info screen opens. The
    // other kinds call it once.
    EXPECT_EQ(touched, data.IsItem() ? 0 : 1);
    EXPECT_EQ(manager->GetUiActive(UIName::ResInfor) != nullptr, explains) << amount;
    // Closed before the next case, or the boss would be blamed for a screen that the motor has
    // opened.
    manager->HideUiActive(UIName::ResInfor);
  }
  cell->txtValue = nullptr;
  EXPECT_NO_THROW(cell->Init(cases[0].data));
}

TEST_F(WidgetsTest, AListLeavesKindsOutAndRevealsOneByOne) {
  const auto list = make<ListResUi>("UI/Resources/List");
  const std::vector<DataResource> items{{.type = {RES_type::Gold, 0}, .amount = 1},
                                        {.type = {RES_type::Gem, 0}, .amount = 2},
                                        {.type = {RES_type::Chest, 0}, .amount = 3}};
  list->ignoreType = {RES_type::Gem};
  list->Init(items);
  EXPECT_EQ(shown(list->object()), 2);
  // The gem keeps its cell at index 1, switched off, so the cells still match the items by index.
  EXPECT_FALSE(list->ListRes()[1]->object().active());

  list->Init(items, true);
  EXPECT_EQ(shown(list->object()), 2);
  list->Reveal(items);
  // Revealing starts from nothing and brings one cell each 0.1 seconds: the gold at 0.1, the chest
  // at 0.2. The gem that is left out between them costs no extra wait.
  EXPECT_EQ(shown(list->object()), 0);
  seconds(0.1f);
  EXPECT_EQ(shown(list->object()), 1);
  seconds(0.1f);
  EXPECT_EQ(shown(list->object()), 2);
  // With this set, a list without items hides its own object and not just its cells.
  list->isOffOnNotData = true;
  list->Init({});
  EXPECT_FALSE(list->object().active());
}

TEST_F(WidgetsTest, StarsGoByTiers) {
  const auto stars = make<HoldStarUi>("UI/Resources/Stars");
  // Without isChar the stars fold at five: 6 shows one merged star and 10 shows five. With it they
  // don't fold, so 7 shows seven, and the merged icon comes from `mix`, even from one as high as
  // 99.
  const struct {
    int star;
    bool isChar;
    int mix;
    int count;
    const char* icon;
  } cases[] = {{0, false, 0, 0, "ui/star-full"},   {5, false, 0, 5, "ui/star-full"},
               {6, false, 0, 1, "ui/star-merged"}, {10, false, 0, 5, "ui/star-merged"},
               {3, true, 2, 3, "ui/star-merged"},  {7, true, 99, 7, "ui/star-merged"}};
  for (const auto& [star, isChar, mix, count, icon] : cases) {
    stars->InitStar(star, isChar, mix);
    EXPECT_EQ(shown(stars->object()), count) << star;
    if (count > 0) {
      EXPECT_EQ(stars->object().child(1)->get<engine::Image>()->picture(), engine::Picture::load(icon));
    }
  }
  // Empties the row first, so that the stars counted below are those that come with the delay.
  stars->InitStar(0, true);
  stars->delayActive = 0.5f;
  stars->InitStar(3, true, 0, true);
  // The delay of 0.5 seconds is not the whole wait: none is seen at 0.7, one at 0.9, and all three
  // by 1.5.
  seconds(0.7f);
  EXPECT_EQ(shown(stars->object()), 0);
  seconds(0.2f);
  EXPECT_EQ(shown(stars->object()), 1);
  seconds(0.6f);
  EXPECT_EQ(shown(stars->object()), 3);
}

TEST_F(WidgetsTest, IconsFlyToTheCounterTogetherAndAreUsedAgain) {
  const auto flight = ResourceCollectVisualizer::Instance();
  // Lets the visualizer set itself up before its children are counted, since `made` is the mark
  // for the last check.
  frames(1);
  const std::size_t made = flight->object().children().size();
  const auto& from = *make<ResUi>("UI/Resources/Cell")->object().get<engine::Frame>();
  int arrived = 0;
  // The second flight is what shows the reuse: ten more icons made for it would raise the count of
  // children above `made`.
  for (int i = 0; i < 2; ++i) {
    flight->VisualizeResourceCollect({RES_type::Gold, 0}, from, from, 10, [&arrived] { ++arrived; });
    seconds(0.9f);
    EXPECT_EQ(shown(flight->object()), 10);
    seconds(0.2f);
    EXPECT_EQ(shown(flight->object()), 0);
  }
  // Twenty icons have flown, but the callback runs once for each flight, not for each icon.
  EXPECT_EQ(arrived, 2);
  EXPECT_EQ(flight->object().children().size(), made);
}

TEST_F(WidgetsTest, TheSizeOfATextIsAShareOfItsOwn) {
  Object& object = World::create("Label", manager->rootOb[0].get());
  object.add<engine::Frame>();
  const Ref<Label> label = &object.add<Label>();
  object.hide();  // not created yet
  UIExtention::SetText(label, "level_x", 1.5f, StateCapText::AllCap, FormatText::F_Int, 4);
  EXPECT_EQ(label->text(), "LEVEL 4");
  EXPECT_EQ(label->fontSize(), 45);
  // The label's own size is 30, so 1.5 gives 45 and 0.5 gives 15. Taken from the size last set,
  // the half would be 22.5.
  UIExtention::SetValue(label, 12, 0.5f);
  EXPECT_EQ(label->text(), "12");
  EXPECT_EQ(label->fontSize(), 15);
  UIExtention::SetText(label, "");
  EXPECT_EQ(label->text(), "12");
}

TEST_F(WidgetsTest, ALabelThatCantBeFilledIsAnErrorLineAndTheCallerGoesOn) {
  expectError("mysdk: ex=");
  EXPECT_NO_THROW(UIExtention::SetValue(nullptr, 12, 1.5f));
  EXPECT_NO_THROW(UIExtention::SetText(nullptr, "continue"));
}

TEST_F(WidgetsTest, WhatTheCodeWritesIsNotWrittenOverByALabelsOwnKey) {
  const auto label = make<Label>("UI/Parts/Title");
  // Uses the TextMutil that the template may bring and adds one otherwise, so the label has a key
  // in either case.
  const auto own = label->object().get<TextMutil>();
  (own ? *own : label->object().add<TextMutil>()).key = "continue";
  UIExtention::SetValue(label, 12);
  // Gives the component time to put the text of its key over the 12, if it were going to.
  frames(2);
  EXPECT_EQ(label->text(), "12");
}

TEST_F(WidgetsTest, CountdownsChooseTheirUnits) {
  constexpr std::int64_t Second = 1000, Minute = 60 * Second, Hour = 60 * Minute, Day = 24 * Hour;
  // Time that has run out stays at zero, and a second that has begun is not rounded up: 1 ms short
  // of an hour is 59:59. The brief form drops its seconds from an hour on, while the clock keeps
  // them up to the last millisecond of a day.
  const struct {
    std::int64_t left;
    const char *brief, *clock;
  } cases[] = {{-5 * Second, "00:00", "00:00:00"},
               {Hour - 1, "59:59", "00:59:59"},
               {Hour, "01h:00m", "01:00:00"},
               {Day - 1, "23h:59m", "23:59:59"},
               {2 * Day + 5 * Hour, "02d:05h", "2d:5h"}};
  for (const auto& [left, brief, clock] : cases) {
    EXPECT_EQ(TimeLeft::Brief(left), brief);
    EXPECT_EQ(TimeLeft::Clock(left), clock);
  }
}

TEST_F(WidgetsTest, WhatIsReachedBeyondAGoalIsSeen) {
  EXPECT_EQ(Reached(3, 5), "3/5");
  EXPECT_EQ(Reached(9, 1), "9/1");
}

TEST_F(WidgetsTest, AmountsAreShortened) {
  // In the value form 12,000 becomes 12k while 12,345 is written in full, and 123,045 keeps its
  // rest as decimals. 1,099,999 is cut to 1m, where rounding would give 1.1m. The money form
  // leaves thousands alone and counts whole millions without end, so 1,250,000 is 1M and
  // 2,050,000,000 is 2050M.
  const struct {
    std::int64_t amount;
    const char* value;
    const char* money;
  } cases[] = {
      {0, "0", "0"},
      {999, "999", "999"},
      {12'000, "12k", "12000"},
      {12'345, "12345", "12345"},
      {123'000, "123k", "123000"},
      {123'045, "123.045k", "123045"},
      {1'099'999, "1m", "1M"},
      {1'250'000, "1.25m", "1M"},
      {2'050'000'000, "2.05b", "2050M"},
  };
  for (const auto& [amount, value, money] : cases) {
    EXPECT_EQ(UITop::ConvertValue(amount), value);
    EXPECT_EQ(UITop::ConvertMoneyToString(amount), money);
  }
}

TEST_F(WidgetsTest, DecimalsHaveTheMarkOfTheLanguage) {
  EXPECT_EQ(WithDecimals("1.5%+.25%"), "1.5%+.25%");
  EXPECT_EQ(UITop::ConvertValue(123'045), "123.045k");
  // The same inputs follow as above, so the commas can come only from the language. The mark of
  // .25, with no digit before it, changes as well.
  MutilLanguage::Instance().setLang("vi");
  EXPECT_EQ(WithDecimals("1.5%+.25%"), "1,5%+,25%");
  EXPECT_EQ(UITop::ConvertValue(123'045), "123,045k");
  // 25.16 is rounded to one decimal, and the argument put into the text gets the comma too.
  EXPECT_EQ(Localized("tank_card_share_x", "A", 25.16f), "Thẻ A: 25,2%");
}

// HorizontalScroll is a template, so the test needs a class made from it that can be added to an
// object.
class CardRow : public HorizontalScroll<engine::Frame> {
  DESCRIBED(CardRow)
};
DESCRIBE(CardRow, HorizontalScrollResource)

class FramePool : public PoolT<engine::Frame> {
  DESCRIBED(FramePool)
};
DESCRIBE(FramePool, engine::Component)

TEST_F(WidgetsTest, ARowOfCardsUsesThoseAgainThatLeave) {
  CardRow& row = World::create("Row").add<CardRow>();
  row.holdAll = &row.object().add<engine::Frame>();
  row.objPf = &World::create("Card").add<engine::Frame>();
  // Each card is named after its index, so the joined names below tell which cards are on show and
  // in what order.
  const auto setUp = [](int index, engine::Frame& card, engine::Vec2) {
    card.object().name = std::to_string(index);
    card.object().show();
  };
  row.Init(0, 10, setUp, {});
  for (int i = 0; i < 6; ++i) row.ChangeObj(true);
  std::string names;
  for (const auto& card : row.ListObj()) names += card->name;
  // Six steps on from card 0, card 6 stands in the middle with a neighbour on either side.
  EXPECT_EQ(names, "567");
  EXPECT_EQ(shown(row.object()), 3);
  // Cards up to index 7 have been on show, yet there are four objects: the three in sight and one
  // spare.
  EXPECT_EQ(row.object().children().size(), 4u);
}

TEST_F(WidgetsTest, APoolFillsUpHandsOutAndThinsOut) {
  FramePool& pool = World::create("Pool").add<FramePool>();
  pool.original = &World::create("Original").add<engine::Frame>();
  pool.limit = 5, pool.numOfInit = 2;
  pool.ResetPool(true);
  const auto taken = pool.GetPoolObject();
  // Two were made, but those that wait in the pool are hidden, so the one handed out is all that
  // is seen.
  EXPECT_EQ(shown(pool.object()), 1);
  pool.Remove(taken);
  pool.ResetPool(true);
  // What the reset has thrown out is gone a frame later, and the children can be counted.
  frames(1);
  EXPECT_EQ(pool.object().children().size(), 2u);
  EXPECT_TRUE(taken);  // the oldest went first
}

TEST_F(WidgetsTest, CanvasesAndSparksStayAboveTheLayerThatTheyAreShownIn) {
  engine::Canvas& layer = World::create("Layer").add<engine::Canvas>();
  layer.order = 100;
  World::create("Manager").add<SortIdParticleManager>().roots = {&layer};
  Object& part = World::create("Part");
  const engine::Canvas& canvas = part.add<engine::Canvas>();
  part.add<ControlSortIdCanvas>();
  engine::Particles& sparks = part.add<engine::Particles>();
  sparks.order = 2;
  part.add<ControlSortIdParticle>().fx = {&sparks};
  part.setParent(&layer.object());
  // Shown twice to see that nothing adds up: the sparks are at the layer's 100 plus their own 2
  // both times, where adding to the last result would give 202.
  for (int i = 0; i < 2; ++i) {
    part.hide();
    part.show();
    EXPECT_EQ(canvas.order, 100);
    EXPECT_EQ(sparks.order, 102);
  }
}

TEST_F(WidgetsTest, NumbersRunAndActionsFollowEachOther) {
  Object& object = World::create("Number", manager->rootOb[0].get());
  object.hide();
  object.add<engine::Frame>();
  object.add<Label>();
  TweenTextRun& run = object.add<TweenTextRun>();
  // Set while the object is hidden; the run is under way once it is shown and has reached 1500
  // after 1.1 seconds.
  run.Init(0, 1500, "#FFD45E", "+");
  object.show();
  seconds(1.1f);
  // The colour goes around the number alone, with the sign in front of it and a space behind.
  EXPECT_EQ(object.get<Label>()->text(), "+<color=#FFD45E>1500</color> ");
  run.SetText(12.345f);
  // A fraction is rounded to two decimals.
  EXPECT_EQ(object.get<Label>()->text(), "+<color=#FFD45E>12.35</color> ");

  const auto steps = engine::instantiate<SequenceAppend>(engine::Template::fromJson(engine::Json::parse(R"({
    "name": "Steps",
    "components": { "SequenceAppend": { "listAction": [
      { "delay": 1, "action": [{ "of": "A", "call": "show" }] },
      { "delay": 2, "action": [{ "of": "B", "call": "show" }] } ] } },
    "children": [{ "name": "A", "active": false }, { "name": "B", "active": false }] })"),
                                                                                    "steps"));
  steps->NextStepDelay();
  // The first step acts at once, whatever its own delay says. The second waits its 2 seconds, so B
  // is still hidden at 1.9 and seen at 2.1.
  EXPECT_EQ(shown(steps->object()), 1);
  seconds(1.9f);
  EXPECT_EQ(shown(steps->object()), 1);
  seconds(0.2f);
  EXPECT_EQ(shown(steps->object()), 2);

  TweenRotateObj& wheel = World::create("Wheel").add<TweenRotateObj>();
  wheel.isRotateClock = true;
  wheel.angle = 180;
  wheel.object().hide();
  wheel.object().show();
  seconds(3);
  EXPECT_NEAR(wheel.object().localRotation(), 270, 2);
  // Hiding stops the wheel where it is, so a second later the angle is still the same.
  wheel.object().hide();
  seconds(1);
  EXPECT_NEAR(wheel.object().localRotation(), 270, 2);
}

}
