/*
 * Tests the spin wheel, its golden variant and the free rewards, partly through SpinManager and
 * FreeRewardManager alone and partly through the screens. Many tests rewrite the list of pieces
 * won today to place the wheel at a chosen point of its round, and the prize tables to make sums
 * predictable. IndexSpin tells which wheel is up: 0 for the normal one, 1 or 2 for a golden one,
 * which comes when the special piece is won and goes when its period ends.
 */
#include "engine/interface/Image.h"
#include "gacha/DrawsTest.h"
#include "gacha/FreeRewardManager.h"
#include "gacha/wheel/SpinManager.h"
#include "progression/TutorialManager.h"
#include "screens/wheel/SpinPickerWheel.h"
#include "sdk/ads/AdsHelper.h"

namespace {

constexpr auto Normal = SpinManager::typeTicketNormal, Golden = SpinManager::typeTicketSpecial;
constexpr std::int64_t Minute = 60'000;

class WheelTest : public DrawsTest {
 protected:
  static SpinManager& rules() { return *SpinManager::Instance(); }
  // Returned by reference, so a test can write the list and so decide which pieces are still to
  // come.
  static std::vector<int>& won() { return rules().dataSpin->listIndexSpinnedInDay; }

  void open() {
    go({"Tabs/FreeReward", "ToWheel"});
    run(1);
  }
  SpinPickerWheel& wheel() { return *find("UiSpin/Wheel")->get<SpinPickerWheel>(); }
  // Eight pieces of 45 degrees fill the circle. A rotation of 90 gives piece 2, and 359.9 rounds
  // to 8, which the remainder turns into 0.
  int pieceAtPointer() { return static_cast<int>(std::lround(wheel().wheelCircle->localRotation() / 45)) % 8; }
  // Every piece of the normal wheel but the special one, which is the first, gives one gem.
  static void payInGems() {
    // Assigning a whole new piece also resets its other fields to their defaults, so nothing of
    // the old prize remains.
    for (WheelPiece& piece : std::span(rules()._dbNormal->data).subspan(1)) piece = {.resType = RES_type::Gem};
  }
  // Needs the open wheel and an unused free spin. With pieces 1 to 7 marked as won only piece 0 is
  // left, so the spin is bound to win the special piece.
  void reachGoldenWheel() {
    won() = {1, 2, 3, 4, 5, 6, 7};
    go({"Ones/Free"});
    run(7);
    ASSERT_NE(rules().IndexSpin(), 0);
  }
};

TEST_F(WheelTest, ARoundDealsEachPieceOnceAndTheBestTwoLast) {
  // All eight pieces are marked as won, so none is left to draw. The first turn has to begin a new
  // round instead of failing.
  won() = {0, 1, 2, 3, 4, 5, 6, 7};  // a damaged record
  for (int round = 0; round < 20; ++round) {
    std::vector<int> pieces;
    for (int turn = 0; turn < 8; ++turn) pieces.push_back(rules().TurnNormalWheel(luck).index);
    EXPECT_THAT(std::span(pieces).first(6), testing::UnorderedElementsAre(1, 2, 3, 5, 6, 7));
    EXPECT_THAT(std::span(pieces).last(2), testing::UnorderedElementsAre(0, 4));
    // Golden wheels alternate: 1 after the first round, 2 after the second, then 1 again.
    EXPECT_EQ(rules().IndexSpin(), 1 + round % 2);
    // The counter starts over at 11: it stands at 8 after one round and at 16 % 11 = 5 after two.
    EXPECT_EQ(rules().CountSpin(), (round + 1) * 8 % 11);
  }
}

TEST_F(WheelTest, GoldenWheelsPickByWeight) {
  for (const auto& table : {rules()._dbSpecial1, rules()._dbSpecial2}) {
    ASSERT_EQ(table->data.size(), rules()._dbNormal->data.size());
    std::map<int, int> picks;
    for (int i = 0; i < 100'000; ++i) ++picks[SpinManager::GetRandomPieceIndex(luck, table->data)];
    // Dividing by 1000 turns 100'000 picks into percent. Chance deviates by at most about 0.16
    // points as a standard deviation, so half a point leaves ample room.
    for (int i = 0; i < 8; ++i) EXPECT_NEAR(picks[i] / 1000.0, table->data[i].Chance, 0.5);
  }
}

TEST_F(WheelTest, ItsPrizesStandUprightInEveryFrame) {
  go({"Tabs/FreeReward"});
  // Pressed without waiting, so that the check covers the first frames of the opening too. The
  // spin starts halfway through.
  press("ToWheel");
  int seen = 0;
  for (int i = 0; i < 200; ++i, frame()) {
    if (i == 100) press("Ones/Free");
    for (const SpinPiece* const piece : wheel().object().allBelow<SpinPiece>()) {
      // An up vector with y above 0.999 leans by less than about 2.6 degrees.
      ASSERT_GT(piece->icon->object().up().y, 0.999f) << i;
      ++seen;
    }
  }
  EXPECT_GT(seen, 0);
}

TEST_F(WheelTest, ItIsSpunInEveryWayOfPayingAndStopsOnItsPrize) {
  payInGems();
  open();
  for (const char* button : {"Ones/Free", "Ones/Ad", "Ones/TicketX1"}) {
    // The ticket comes once the free spin and the ad spin are used.
    if (won().size() == 2) give(Normal, 1);
    go({button});
    // The list already has the spin just begun, while its gem is still to come: one entry and no
    // gem at first, then two entries and one gem.
    EXPECT_EQ(held(Gems), won().size() - 1);
    takeReward();
    EXPECT_EQ(pieceAtPointer(), won().back());
  }
  EXPECT_EQ(held(Normal), 0);
  EXPECT_TRUE(shows("Left today: 4/5"));
  go({"Series/Reward"});
  takeReward();
  // Three gems from the spins and 50 from the series.
  EXPECT_EQ(held(Gems), 53);

  watchAds(engine::LocalAds::Viewer::Hasty);
  go({"Ones/Ad"});
  EXPECT_EQ(won().size(), 3u);
}

TEST_F(WheelTest, TheFifthAdEarnsATicketAndBringsTheDaysAdSpinsBack) {
  // An ad spin counts towards the ticket as well: with the three ads below it makes 4/5.
  rules().UseAdsSpin();
  open();
  for (int ad = 0; ad < 3; ++ad) go({"AdsForTicket"});
  EXPECT_EQ(text("AdsForTicket/Cost"), "4/5");
  EXPECT_EQ(held(Normal), 0);
  go({"AdsForTicket"});
  takeReward();
  EXPECT_EQ(held(Normal), 1);
  EXPECT_EQ(rules().CountAds(), 0);

  restartNextDay();
  AdsHelper::setRemoveAds(AdsHelper::RemovedWithRewarded);
  open();
  for (int press = 0; press < 5; ++press) go({"AdsForTicket"});
  takeReward();
  EXPECT_EQ(held(Normal), 2);
  EXPECT_EQ(rules().CountAds(), 0);
  EXPECT_FALSE(usable("AdsForTicket"));  // until tomorrow
}

TEST_F(WheelTest, GoldenTicketsAreBoughtBesideTheWheelAndSpentThere) {
  give(Golden, 1);
  open();
  reachGoldenWheel();
  EXPECT_TRUE(shows("GoldenX1/Dot"));
  go({"MoreGolden", "Option1/Buy/Price", "Store/Window/Yes"});
  takeReward();
  // Includes the ticket given at the start, so more than one proves that the purchase arrived.
  const int tickets = held(Golden);
  EXPECT_GT(tickets, 1);
  go({"UiBuySpecialSpinTicket//Close"});
  give(Golden, 9);
  EXPECT_TRUE(shows("GoldenX10/Dot") && !shows("GoldenX1/Dot"));
  go({"GoldenX1"});
  takeReward();
  // Nine more were given and one was spent, hence 8 above the earlier count.
  EXPECT_EQ(held(Golden), tickets + 8);
}

// Ten turns that begin near the end of a round win the golden piece twice, and each time the golden wheel comes.
TEST_F(WheelTest, TenTurnsSurviveAutomaticSpinningAndTwoGoldenPeriods) {
  payInGems();
  give(Normal, 12);
  give(Golden, 1);
  // Pieces 0 and 4 are left. Ten turns take these two, the six ordinary ones of the next round and
  // again 0 and 4. Eight of the ten pay a gem and two bring the golden wheel.
  won() = {1, 2, 3, 5, 6, 7};
  open();
  go({"Auto", "TicketX10"});
  for (int period = 0; period < 2; ++period) {
    ASSERT_TRUE(runUntil([this] { return shows("Special/Skip"); }, 100));
    go({"Special/Skip"});
    run(5);
  }
  ASSERT_TRUE(runUntil([] { return held(Gems) == 8; }, 100));
  takeReward();
  EXPECT_EQ(held(Normal), 2);  // the special piece has switched automatic spinning off

  go({"Auto", "Ones/Free"});
  // The free spin and the two remaining tickets make three turns and raise the gems from 8 to 11.
  // They open a new round, so the special piece can't come among them.
  run(20);
  EXPECT_EQ(held(Gems), 11);
  EXPECT_EQ(held(Normal), 0);
}

TEST_F(WheelTest, TurnsThatAreNotPlayedComeBackAsTickets) {
  for (const bool isKilled : {false, true}) {
    payInGems();
    won().clear();
    setHeld(Gems, 0);
    setHeld(Normal, 10);
    open();
    go({"TicketX10"});
    UIManager::Instance()->HideAllUiActive();
    // Hiding everything must not close the wheel while it is turning.
    EXPECT_TRUE(isOpen(UIName::Spin));
    ASSERT_TRUE(runUntil([] { return won().size() == 3; }, 20));
    if (!isKilled) {
      // Once the third gem is granted the player may leave. Three turns were played, so 10 - 3 = 7
      // tickets come back; the killed game has to reach the same result at its next start.
      ASSERT_TRUE(runUntil([] { return held(Gems) == 3; }, 5));
      UIManager::Instance()->HideAllUiActive();
      EXPECT_EQ(held(Normal), 7);
    }
    killAndRestart();
    EXPECT_EQ(held(Gems), 3);
    EXPECT_EQ(held(Normal), 7);
  }
}

TEST_F(WheelTest, AGoldenSpinIsPaidAndGrantedThoughItsPeriodEndsUnderIt) {
  // The first golden period uses this table. Two gems on each piece make ten spins worth 20,
  // whatever is drawn.
  for (WheelPiece& piece : rules()._dbSpecial1->data)
    piece = {.resType = RES_type::Gem, .minAmount = 2, .maxAmount = 2};
  give(Golden, 10);
  open();
  reachGoldenWheel();
  go({"GoldenX10"});
  // The period runs out during the spins, which are already paid for. Afterwards the normal wheel
  // has to be back with its ad spin.
  sleep(31 * Minute);
  takeReward();
  EXPECT_EQ(held(Golden), 0);
  EXPECT_EQ(held(Gems), 20);
  run(3);
  EXPECT_TRUE(usable("Ones/Ad"));
}

TEST_F(WheelTest, TheGoldenPackDoublesItsLargerOptionsOnceADayAndThePeriodRunsOut) {
  open();
  reachGoldenWheel();
  int tickets = 0;
  // The first purchase of options 2 and 3 gives double, the second the plain number; option 1
  // isn't doubled. The running sum goes 14, 21, 51, 66, 67.
  for (const auto& [option, gives] : {std::pair{2, 14}, {2, 7}, {3, 30}, {3, 15}, {1, 1}}) {
    go({engine::format("Option{0}/Buy/Price", option), "Store/Window/Yes"});
    takeReward();
    EXPECT_EQ(held(Golden), tickets += gives);
  }
  go({"PackPopups//Close"});
  sleep(31 * Minute);
  run(3);
  EXPECT_EQ(rules().IndexSpin(), 0);
  EXPECT_TRUE(usable("Ones/Ad"));
}

TEST_F(WheelTest, TicketsAreSoldForAnAdAndThenForGems) {
  // Enough for one ticket at 40 gems, which leaves 39. The second try falls one gem short and must
  // lead to the shop without taking anything.
  give(Gems, 79);
  open();
  go({"MoreTickets", "Watch 1/1"});
  takeReward();
  go({"40"});
  takeReward();
  EXPECT_EQ(held(Normal), 2);
  go({"MoreTickets", "40"});
  EXPECT_TRUE(isOpen(UIName::Shop));
  EXPECT_EQ(held(Gems), 39);
}

TEST_F(WheelTest, TheTutorialsTurnGivesAMainWeapon) {
  TutorialManager::Instance()->SetStepTutorial(static_cast<int>(ETutorialStep::FreeDraw));
  UIManager::Instance()->ShowUI(UIName::Spin);
  EXPECT_TRUE(isOpen(UIName::Tutorial));
  go({"Ones/Free"});
  takeReward();
  EXPECT_EQ(newestItem().position, EItemPosition::MainWeapon);
  EXPECT_TRUE(TutorialManager::Instance()->IsTut(ETutorialStep::EquipFirstItem));
}

TEST_F(WheelTest, FreeRewardsComeOnceForADateByTheCountdownOrByAStart) {
  const auto comeAgain = [this] {
    go({"Tabs/FreeReward", "Tabs/Home"});
    const bool haveCome = FreeRewardManager::Instance()->HasNoti(0);
    // The rewards are used up after each look, so the next true can only come from a renewal.
    FreeRewardManager::Instance()->SetRemainAmountAds(0, 0);
    return haveCome;
  };
  EXPECT_TRUE(comeAgain());
  sleep(24 * 60 * Minute);
  EXPECT_TRUE(comeAgain());
  // The jumps add up. From the last rewarded date they lead to the same date, 20 days back, 19
  // back, the rewarded date again and the day after it. Returning to a date that has had its
  // rewards brings none.
  for (const auto& [jump, isNewDate] : {std::pair{0, false}, {-20, false}, {1, true}, {19, false}, {1, true}}) {
    restartNextDay(jump);
    EXPECT_EQ(comeAgain(), isNewDate) << jump;
  }
}

TEST_F(WheelTest, FreeRewardsTakeTheirAdsAndComeAgainAfterADay) {
  go({"Tabs/FreeReward", "3/3"});
  killAndRestart();
  const auto rewards = FreeRewardManager::Instance();
  EXPECT_EQ(rewards->GetRemainAmountAds(0), 2);
  watchAds();
  go({"Tabs/FreeReward"});
  EXPECT_THAT(held(Gold), testing::AllOf(testing::Ge(600), testing::Le(1000)));
  // This reward takes two ads: the first just moves the count to 1/2, the second brings the gift.
  go({"1/1"});
  EXPECT_FALSE(isOpen(UIName::ReceiveGift));
  EXPECT_TRUE(shows("1/2"));
  go({"1/1"});
  takeReward();
  EXPECT_FALSE(rewards->HasNoti(3));
  sleep(24 * 60 * Minute);
  run(0.1f);
  EXPECT_TRUE(shows("3/3"));
  EXPECT_TRUE(rewards->HasNoti(3));

  std::map<int, int> byRarity;
  for (int i = 0; i < 100'000; ++i) ++byRarity[rewards->dbFreeReward->GetGift(luck, 3).at(0).type.id];
  for (int rarity = 0; const float rate : rewards->dbFreeReward->freeEvolutionPlayerRarityRate) {
    // The rates are fractions of one, so the tolerance is half a percentage point.
    EXPECT_NEAR(byRarity[rarity++] / 100'000.0, rate, 0.005);
  }
}

}
