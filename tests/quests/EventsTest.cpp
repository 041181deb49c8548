/*
 * Plays through the timed events: when they begin and end, what they drop, sell and pay out, and
 * what survives restarts, syncs and a changed clock. The first test asks the calendar alone, while
 * the others run a whole game through the fixture, which earns items, presses buttons by path and
 * moves time. Moving time isn't enough by itself: a frame, a run or a wakeUp has to follow before
 * the game notices. Progress and claims belong to an event's id, so many checks ask whether the
 * same id still has the same standing.
 */
#include "data/ConfigStats.h"
#include "data/modes/MinigameDataManager.h"
#include "data/packs/AbsIAPManager.h"
#include "quests/events/EventCalendar.h"
#include "quests/events/LuckyBoard.h"
#include "quests/mail/MailManager.h"
#include "quests/RewardsTest.h"
#include "sdk/app/PrefsBase.h"
#include "server/LocalServer.h"
#include "support/FlakyServer.h"
#include "widgets/info/UiResInfor.h"

namespace {

using EventsTest = RewardsTest;
using enum EEventPosition;

constexpr std::int64_t NewYear = 1'704'067'200'000;  // Monday, 1 January 2024
// Days count from 1, with fractions for the hour: at(1) is New Year itself, at(1.5) is noon that
// day and at(32) is the first of February.
constexpr std::int64_t at(double day) {
  return NewYear + static_cast<std::int64_t>((day - 1) * MGTime::Day);
}

TEST(EventCalendarTest, AnEventStartsOnlyInsideTheWindowOfItsPosition) {
  struct Case {
    EEventPosition position;
    double today, start, close;  // days of January; no start: no event
  };
  // A case without a start leaves it at 0, which stands for no event. The second week runs from
  // day 8 to day 15, so day 3 is too early and day 15 already too late. The weekly event starts at
  // 1.5 although it is asked for at 3.5, so a start may lie in the past.
  for (const Case& c : {Case{Weekly, 3.5, 1.5, 15}, Case{SecondWeekly, 3}, Case{SecondWeekly, 10, 8, 15},
                        Case{SecondWeekly, 15}, Case{ForthWeekly, 28.25, 22, 28.5}, Case{Daily, 3}}) {
    // Both candidates have the same id, so the expected id is known whichever is picked.
    const auto events = EventCalendar::Start({c.position, {{{{.id = "a"}, {.id = "a"}}}}}, at(c.today));
    ASSERT_EQ(events.size(), c.start > 0 ? 1u : 0u) << engine::nameOf(c.position) << c.today;
    if (events.empty()) continue;
    // The start time is part of the id, so the same event in another week has an id, and therefore
    // progress, of its own.
    EXPECT_EQ(events[0].id, "Local_" + std::to_string(at(c.start)) + "_a");
    // Some three hours after the start the event is still in its preview. Its last day is the end
    // preview, and the millisecond before that day is still active.
    EXPECT_EQ(events[0].GetStatus(at(c.start + 0.12)), EEventStatus::StartPreview);
    EXPECT_EQ(events[0].GetStatus(at(c.close - 1) - 1), EEventStatus::Active);
    EXPECT_EQ(events[0].GetStatus(at(c.close - 1)), EEventStatus::EndPreview);
    EXPECT_EQ(events[0].CloseTime(), at(c.close));
  }
}

TEST_F(EventsTest, TheServerListsWhatRunsAndNeverTwoHalloweens) {
  server::Routes routes;
  const server::Events plans("other", routes);
  // Calls the route directly with a chosen time, so no network and no real clock are involved. The
  // ids are joined with a space after each, which is why the expected texts end in one.
  const auto idsOn = [&](double day, const std::string& user) {
    std::string ids;
    const auto request = server::Request::From("event/list?userId=" + user, "", at(day));
    for (const auto& event : server::FromText<std::vector<DB_Event>>(routes["event/list"](request)))
      ids += event.id + " ";
    return ids;
  };
  EXPECT_EQ(idsOn(9.5, "anna"), "pass_2024-01-01 elevenses_2024-01-09 ");
  // Anna was first seen on the 9th, and her own Halloween begins a week later, on the 16th.
  EXPECT_EQ(idsOn(20, "anna"),
            "pass_2024-01-01 guild-boss_2024-01-15 halloween_2024-01-16 elevenses_2024-01-20 picnic_2024-01-20 ");
  // Only the visit matters here, not its answer. Day 283 is 9 October, so a Halloween a week later
  // would start on the 16th and overlap the yearly one of the 20th. On day 292 he therefore has
  // none, and on day 307 he has the yearly one.
  idsOn(283, "ben");  // his second week would run into the real one, which begins on day 294
  EXPECT_THAT(idsOn(292, "ben"), testing::Not(testing::HasSubstr("halloween")));
  EXPECT_THAT(idsOn(307, "ben"), testing::HasSubstr("halloween_2024-10-20"));
}

TEST_F(EventsTest, ADayCountsTwoHundredItemsAndAnAdBringsMoreForTenMinutes) {
  // The first drop's maximum, or 0 when nothing drops.
  const auto mostDropped = [] {
    const auto drops = events().GetItemDropInGame(GameMode::Campain);
    return drops.empty() ? 0 : drops.front().maxAmount;
  };
  EXPECT_EQ(mostDropped(), 6);
  go({"Tabs/Event", "Daily/Event", "Fill/WatchAd"});  // the day's event drops nothing itself
  EXPECT_TRUE(runUntil([&] { return mostDropped() == 20; }, 10));
  // Passes the whole span of the bonus, and the frame lets the game see it. The maximum then falls
  // from 20 back to 6.
  sleep(EventManager::TIMESPAN_BONUS_ITEM);
  frame();
  EXPECT_EQ(mostDropped(), 6);

  // Sugar stops at 200 of the 230 collected, and then nothing more drops that day. The stamps
  // aren't cut: the pass shows 600, which is 500 and the 100 it starts with.
  collect(Sugar, 180), collect(Sugar, 50), collect(Stamps, 500);
  EXPECT_EQ(events().GetProgress(*eventAt(Monthly)), 200);
  EXPECT_EQ(events().GetProgress(*eventAt(BattlePassInMain)), 600);
  EXPECT_EQ(mostDropped(), 0);
  // Without a number, wakeUp goes on to the next day, where the count begins anew.
  wakeUp();
  EXPECT_EQ(mostDropped(), 6);
}

TEST_F(EventsTest, AnExchangeTakesItsPriceFromItsOwnEventOnly) {
  collect(Sugar, 95);
  EXPECT_TRUE(shows("Tabs/Event/Dot"));
  go({"Tabs/Event", "Weekly/Event"});
  // Three exchanges cost 90 of the 95 sugar and pay 900 gold. The monthly event counts the same
  // sugar but keeps its 95. The 5 that are left here pay for nothing more, so the dot goes out.
  EXPECT_EQ(claimAll("Exchange//Claim"), 3);
  EXPECT_EQ(held(Gold), 900);
  EXPECT_EQ(events().GetProgress(*eventAt(Weekly)), 5);
  EXPECT_EQ(events().GetProgress(*eventAt(Monthly)), 95);
  EXPECT_FALSE(shows("Weekly/Event/Dot"));
}

TEST_F(EventsTest, AStepIsMarkedAndUnmarkedForGoodWithHowOftenItWasTaken) {
  collect(Sugar, 60);
  const DB_EventGift once = eventAt(Daily)->Steps().front(), often = eventAt(Weekly)->Steps().front();
  // With every step of the daily event marked, nothing in it is left to announce. An id that
  // nobody knows must give the same quiet answer.
  for (const DB_EventGift& step : eventAt(Daily)->Steps()) events().SetGiftState(step, true, false, 5, true);
  EXPECT_FALSE(events().HasNoti(once.idEvent) || events().HasNoti("unknown"));
  events().SetGiftState(once, false, false, 5, true);
  // The last argument chooses between adding and setting: 2 added makes 2, set to 2 stays 2, and 2
  // added again makes the 4 expected below.
  for (const bool isAdd : {true, false, true}) events().SetGiftState(often, true, true, 2, isAdd);
  // Nothing is saved by hand before the kill, so marking a step must have stored it already.
  killAndRestart();
  EXPECT_TRUE(events().HasNoti(once.idEvent));
  // Unmarking the daily step also brought its count back to 0.
  EXPECT_EQ(std::pair(events().GetAmountUsed(once), events().GetAmountUsed(often)), std::pair(0, 4));
}

TEST_F(EventsTest, APassOfAnyCollectionSellsItsLevelsAndItsPremiumTrack) {
  DB_Event pass = *eventAt(BattlePassInMain);
  // A pass with collection 0 and a daily limit of 1. The user's record is then given 200 for the
  // day, far above that limit, and levels that are a present or bought must count all the same.
  pass.idCollection = 0, pass.limitDaily = 1;
  collect(Sugar, 7);
  events().GetDataEventUser(pass) = {.id = pass.id, .collectDaily = 200};
  events().AddEventData({pass});
  // Brings the gems to exactly 150 whatever the player began with, so the 50 that remain show what
  // was spent.
  give(Gems, 150 - held(Gems));
  EXPECT_EQ(events().GetProgress(*eventAt(Monthly)), 7);  // the pass's first level is a present to the pass alone

  go({"UiMain/EventPass", "Levels/Skip", "Levels/Skip"});
  EXPECT_EQ(std::pair(events().GetProgress(pass), held(Gems)), std::pair(200, 50));
  EXPECT_EQ(claimAll("UiBattlePass//ClaimAll"), 1);
  EXPECT_EQ(held(Gold), 300);

  go({"Ways/Premium", "PremiumPack//Price", "Store/Window/Yes"});
  killAndRestart();
  // The pack adds 1000 gems to the 50. Both the gems and the unlocked track must survive a kill
  // right after the purchase.
  EXPECT_EQ(held(Gems), 1050);
  EXPECT_TRUE(events().IsUnlockVip(pass.id));
  EXPECT_EQ(events().GetClaimable(pass).size(), 2u);
}

TEST_F(EventsTest, AGiftTellsItsOwnerWhatHeGetsInstead) {
  constexpr const char* Tank = "Last/Level/Free/Gifts/Resource";
  // Opens the description of the pass's last free gift, a tank the player doesn't own yet, so
  // there is no word of a substitute.
  go({"UiMain/EventPass", Tank});
  EXPECT_FALSE(shows("600 gems"));
  // Puts that very tank among the owned ones. The same description must now name the gems that
  // come in its place.
  hub().SaveDataTank(std::make_shared<DataUnit>(DataUnit{.type = eventAt(BattlePassInMain)->preview}));
  go({"UiResInfo//Close", Tank});
  EXPECT_TRUE(shows("600 gems"));

  const DataResource paint{.type = {RES_type::SkinCharPlayer_1, 0}, .amount = 1};
  // The skin is received first, so the description opened next speaks to somebody who already has
  // it.
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {paint});
  UIManager::Instance()->ShowUI<UiResInfor>(UIName::ResInfor)->Init(paint);
  EXPECT_TRUE(shows("300 gems"));
}

TEST_F(EventsTest, AnEndUnderThePlayersEyesAndAClockSetBackRepeatNothing) {
  collect(Sugar, 60);
  // The ids are copied, because the events they come from leave the list during the test.
  const std::string today = eventAt(Daily)->id, month = eventAt(Monthly)->id;
  go({"Tabs/Event", "Daily/Event", "Fill//Claim"});
  takeRewards();
  // The day ends while its event is on the screen, and a short run without a restart must be
  // enough to remove it.
  sleep(Day);
  run(0.1f);
  EXPECT_FALSE(shows("Daily/Event"));
  sleep(2 * Hour);  // so that the server is asked again
  // Goes back to the day whose event has just ended. The event may return, but with its 60 points
  // and its claimed step, so the reward can't be fetched twice.
  wakeUp(-1);
  ASSERT_TRUE(events().GetEventData(today));
  EXPECT_EQ(events().GetProgress(*events().GetEventData(today)), 60);
  EXPECT_EQ(events().GetClaimable(*events().GetEventData(today)).size(), 1u);  // of its two steps

  wakeUp(-5);  // before the month began
  EXPECT_FALSE(events().GetEventData(month));
  // Back in the month, its event appears again under the same id with the progress it had.
  wakeUp(5);
  ASSERT_TRUE(events().GetEventData(month));
  EXPECT_EQ(events().GetProgress(*events().GetEventData(month)), 60);
}

TEST_F(EventsTest, AClockThatWasWrongForAWhileCostsNoProgressAndRepeatsNoClaim) {
  collect(Sugar, 95), collect(Stamps, 150);
  go({"UiMain/EventPass", "Ways/Premium", "PremiumPack//Price", "Store/Window/Yes"});
  wakeUp(0);
  // Notes progress, open claims and premium for each running event by its id. A missing event is
  // left out, so losing one makes the maps differ just as a wrong number does.
  const auto standing = [] {
    std::map<std::string, std::tuple<int, std::size_t, bool>> byId;
    for (const EEventPosition position : {Weekly, Monthly, BattlePassInMain}) {
      const DB_Event* const event = eventAt(position);
      if (!event) continue;
      byId[event->id] = {events().GetProgress(*event), events().GetClaimable(*event).size(),
                         events().IsUnlockVip(event->id)};
    }
    return byId;
  };
  // Claims one step in each event, so that a jump which forgot claims would show as one more open
  // claim.
  for (const EEventPosition position : {Weekly, Monthly, BattlePassInMain})
    ASSERT_TRUE(events().Claim({eventAt(position)->Steps().front()}));
  const auto before = standing();
  // Each list adds up to zero, as -40, 100 and -60 do, so the clock ends on the day it left. The
  // two hours before each jump make the game ask the server again instead of waiting.
  for (const std::vector<int>& jumps : {std::vector{-5, 5}, {-40, 40}, {14, -14}, {400, -400}, {-40, 100, -60}}) {
    for (const int days : jumps) sleep(2 * Hour), wakeUp(days);
    EXPECT_EQ(standing(), before) << testing::PrintToString(jumps);
  }
}

TEST_F(EventsTest, AnEventThatComesAgainGoesOnWhereItWas) {
  wakeUp(7);
  // Marks one slot of the Halloween board as won, and that must still be so after the clock has
  // gone 40 days ahead and back.
  MinigameDataManager::RolledMinigame12Slot(3);
  for (const int days : {40, -40}) sleep(2 * Hour), wakeUp(days);  // a clock that was ahead
  go({"UiMain/Halloween", "Tabs/Spin"});
  EXPECT_TRUE(LuckyBoard::IsClaimed(3));

  DB_Event prolonged = *eventAt(Daily);
  collect(Sugar, 60);
  ASSERT_TRUE(events().Claim({prolonged.Steps().front()}));
  // The same event under the same id, now three days long. It leaves the list when its first day
  // is over and is then added again, and the step claimed before must stay claimed.
  prolonged.endActiveTime = prolonged.endPreviewTime = 3 * Day;
  sleep(Day);
  frame();
  ASSERT_FALSE(events().GetEventData(prolonged.id));
  events().AddEventData({prolonged});
  EXPECT_FALSE(events().CanClaim(prolonged, prolonged.Steps().front()));
}

TEST_F(EventsTest, TheNextStartBringsTheNextStall) {
  const std::string first = eventAt(Weekly)->id;
  // Day 14.95 is Sunday at 22:48. A weekly event that closes on day 15 is in its end preview by
  // then, so a start at this hour must already bring the next one.
  sleep(at(14.95) - now());  // a Sunday evening
  wakeUp(0);
  ASSERT_TRUE(eventAt(Weekly));
  EXPECT_NE(eventAt(Weekly)->id, first);
}

TEST_F(EventsTest, NoSugarFallsOnTheLastDayOfAMonthAndNothingOfThatDayAsksForIt) {
  // The first jump ends on the day before the last of the month, when the daily event and the
  // drops are still there. One more day takes both away.
  wakeUp(28);
  EXPECT_TRUE(eventAt(Daily));
  EXPECT_FALSE(events().GetItemDropInGame(GameMode::Campain).empty());
  wakeUp(1);
  EXPECT_FALSE(eventAt(Daily));
  EXPECT_TRUE(events().GetItemDropInGame(GameMode::Campain).empty());
  go({"Tabs/Event"});  // where a stall asks for sugar
  EXPECT_TRUE(shows("No sugar drops right now."));
}

TEST_F(EventsTest, HomeSeesAPassEnd) {
  FlakyServer server;
  // The list can't be fetched, so the home screen has to notice the end by the clock alone and
  // take the button away.
  server.fail("event/list");
  EXPECT_TRUE(shows("UiMain/EventPass"));
  sleep(at(32) - now());
  run(0.1f);
  EXPECT_FALSE(shows("UiMain/EventPass"));
}

TEST_F(EventsTest, WhatIsLeftInAPassThatEndsComesByMailOnceWhateverTheClockDoes) {
  collect(Stamps, 250);
  // Open claims of the current pass, or 0 when there is none.
  const auto left = [] {
    const DB_Event* const pass = eventAt(BattlePassInMain);
    return pass ? events().GetClaimable(*pass).size() : 0;
  };
  const auto mailed = [] {
    return std::ranges::count(MailManager::Instance()->lisCachetMail, "event_pass_left", &DB_Mail::title);
  };
  const std::size_t before = left();
  ASSERT_GT(before, 0u);
  // The first round leaves the letter unopened and the second claims it. Each goes 30 days ahead,
  // where exactly one letter waits, and back again, where the letter is gone and the pass has
  // returned.
  for (const bool isTaken : {false, true}) {
    sleep(2 * Hour), wakeUp(30);
    EXPECT_EQ(mailed(), 1);
    if (isTaken) {
      const int gold = held(Gold);
      go({"Small/Mail"});
      EXPECT_TRUE(shows("Your event pass has ended"));
      go({"Letter/Claim"});
      takeRewards();
      EXPECT_EQ(held(Gold), gold + 300);
      go({"UiMail//Close"});
    }
    sleep(2 * Hour), wakeUp(-30);
    EXPECT_EQ(mailed(), 0);
    // An unopened letter gives its claims back to the pass. A claimed one leaves nothing there, so
    // the reward comes either by mail or from the pass, not from both.
    EXPECT_EQ(left(), isTaken ? 0 : before);
  }
}

TEST_F(EventsTest, StampsEarnedBetweenTwoPassesCountForTheNewOne) {
  FlakyServer server;
  server.fail("event/list");
  go({"UiMain/EventPass"});
  // The pass ends while its screen is open and no new one can be fetched. The screen must then
  // offer neither claims nor levels to buy.
  sleep(at(32) - now());
  run(0.1f);
  EXPECT_FALSE(shows("UiBattlePass//ClaimAll") || shows("Levels/Skip"));
  go({"UiBattlePass//Close"});
  // Earned while no pass is running, so the stamps have to be kept until one is there to take
  // them.
  collect(Stamps, 20), collect(Stamps, 40);
  DataUser copy = hub().GetAllDataToPushServer();
  ASSERT_TRUE(hub().SyncData(copy));  // they are part of the account
  killAndRestart();
  // The second start shows that the kept stamps are handed over only once: 100 to begin with and
  // 60 earned, on both days.
  for (int start = 0; start < 2; ++start) {
    wakeUp();
    EXPECT_EQ(eventAt(BattlePassInMain)->id, "pass_2024-02-01");
    EXPECT_EQ(events().GetProgress(*eventAt(BattlePassInMain)), 100 + 60);
  }
}

TEST_F(EventsTest, APremiumTrackThatIsPaidForWhenItsPassHasEndedIsTheNextOnes) {
  // Twenty seconds before the month ends. The shop's question is then left open for two hours and
  // answered only after the pass has closed.
  sleep(at(32) - now() - 20'000);
  run(0.5f);
  closeOffers();
  go({"UiMain/EventPass", "Ways/Premium", "PremiumPack//Price"});
  sleep(2 * Hour);
  go({"Store/Window/Yes"});
  wakeUp(0);
  EXPECT_EQ(eventAt(BattlePassInMain)->id, "pass_2024-02-01");
  // The track is unlocked in the pass that runs now, so the purchase isn't lost on one that has
  // ended.
  EXPECT_TRUE(events().IsUnlockVip("pass_2024-02-01"));
}

// A new player's Halloween is shorter than the yearly one, and the slots end at noon.
TEST_F(EventsTest, TheOffersOfAnEventEndWithIt) {
  struct Case {
    int daysLater;
    EEventPosition position;
    PackType pack;
  };
  for (const Case& c : {Case{9, Halloween, PackType::HalloweenPack}, Case{11, ForthWeekly, PackType::SlotMachinePack},
                        Case{14, BattlePassInMain, PackType::EventBullPack}}) {
    // The jumps add up, since each case goes on from the day the one before it reached.
    wakeUp(c.daysLater);
    if (c.position == ForthWeekly) go({"UiMain/SlotMachine"});
    const auto packs = AbsIAPManager::Find();
    // showTime is in seconds and the start in milliseconds, hence the factor. The sum must match
    // the closing time to the millisecond.
    const std::int64_t end = packs->GetTimeActive(c.pack) + packs->GetPromoData(c.pack)->showTime * 1000;
    EXPECT_EQ(end, eventAt(c.position)->CloseTime()) << engine::nameOf(c.pack);
  }
}

TEST_F(EventsTest, AGameThatRunsIntoTheNextMonthGetsItsPass) {
  go({"UiMain/EventPass"});
  // Crosses into February with the game running and no restart. The new pass must be there, with
  // one reward ready to claim.
  sleep(at(32) - now());
  run(0.5f);
  EXPECT_EQ(claimAll("UiBattlePass//ClaimAll"), 1);
  EXPECT_EQ(eventAt(BattlePassInMain)->id, "pass_2024-02-01");
}

TEST_F(EventsTest, ALongWaitBetweenRequestsIsKept) {
  ConfigStats::cfTimeRequestEvent = 3'000'000;  // seconds, whose milliseconds don't fit in 32 bits
  int status = -1;
  // Status 2 means that the wait between requests isn't over. The -1 set before would show that
  // the callback hadn't been called at all.
  events().RequestEventOnline([&](int heard) { status = heard; });
  EXPECT_EQ(status, 2);
}

TEST_F(EventsTest, ABossWithoutLevelsAndAPassWithAnUnknownRewardBreakNoScreen) {
  DB_Event boss{.id = "boss", .name = EEventName::GuildBoss, .position = GuildBoss, .startTime = now() - Hour};
  boss.endActiveTime = boss.endPreviewTime = Day;
  // Names bosses but no levelBoss, so there is no level from which a fight could be set up.
  boss.otherData = R"({"bossId":[8,9]})";
  boss.gifts = {{.data = {{.require = 1000}}}};
  DB_Event pass = *eventAt(BattlePassInMain);
  // An item id that doesn't exist as the first reward. The screen must open without it and log the
  // error announced below.
  pass.gifts.front().data.front().data = {{{RES_type::Item_Dame, 9999}, 1}};
  events().AddEventData({boss, pass});
  expectError("CheckErr: Battle Pass in main");
  go({"UiMain/EventPass"});
  EXPECT_FALSE(shows("UiBattlePass//ClaimAll"));
  // Lowers the rank for guilds, so that this new player can open the tab and reach the boss page.
  ConfigStats::cfRpMilitaryRankUnlockGuild = EMilitaryRank::NEWBIE;
  go({"UiBattlePass//Close", "Tabs/Guild", "QuickJoin", "UiGuild//BossTab"});
  EXPECT_FALSE(tryPress("BossPage/Attack") || shows("BossTab/Dot"));
}

TEST_F(EventsTest, TheDiceAndTheSlotsArePlayedInTheirWeeksWithTicketsFromTheirQuests) {
  struct Game {
    int daysAway;
    std::string button, play;
    DataTypeResource ticket;
  };
  for (const Game& game : {Game{6, "UiMain/RollDice", "Play/Roll", {RES_type::TicketPlayMode, 5}},
                           Game{13, "UiMain/SlotMachine", "Play/Spin", {RES_type::TicketPlayMode, 4}}}) {
    // The button isn't there until the week of its game has come.
    EXPECT_FALSE(shows(game.button));
    wakeUp(game.daysAway);
    // Reported after the jump, so it counts for the new day. Together with the login it completes
    // two quests, each worth a ticket, and one play then uses up one of them.
    GameManager::OnAddProgressTask(ETaskName::KillEnemies, 40, true);
    go({game.button});
    run(0.5f), closeOffers();
    EXPECT_EQ(claimAll("Side/Quests//Claim"), 2);
    EXPECT_EQ(held(game.ticket), 2);
    go({game.play});
    ASSERT_TRUE(runUntil([] { return isOpen(UIName::ReceiveGift); }, 20));
    takeRewards();
    EXPECT_EQ(held(game.ticket), 1);

    wakeUp();
    go({game.button});
    run(0.5f), closeOffers();
    EXPECT_EQ(claimAll("Side/Quests//Claim"), 1);  // for today's login; yesterday's enemies don't count
    // Starts again on the same day, so the next game begins from the home screen.
    wakeUp(0);
  }
}

TEST_F(EventsTest, HalloweensBoardGivesAllItsPrizesAndItsDotGoesOut) {
  wakeUp(7);
  go({"UiMain/Halloween", "Tabs/Spin"});
  EXPECT_TRUE(shows("Tabs/Spin/Dot"));
  go({"Extras/Daily"});
  takeRewards();
  // Far more tickets than sixteen spins can use, so a shortage can't be what ends the test.
  give({RES_type::TicketPlayMode, 9}, 1000);
  // Sixteen spins empty the board. After that the tank is owned, the dot is out and no more
  // tickets are offered.
  for (int spin = 0; spin < 16; ++spin) {
    go({"Ring/Spin"});
    ASSERT_TRUE(runUntil([] { return isOpen(UIName::ReceiveGift); }, 20)) << spin;
    takeRewards();
  }
  EXPECT_TRUE(hub().IsOwned({RES_type::Char_Player, 28}));
  EXPECT_FALSE(shows("Tabs/Spin/Dot"));
  EXPECT_FALSE(shows("Extras/Tickets"));  // which would be sold for nothing
}

TEST_F(EventsTest, ASyncBringsTheOtherDevicesEventsWithTheirProgress) {
  collect(Sugar, 60), collect(Stamps, 150);
  const std::string weekly = eventAt(Weekly)->id;
  // The account as it stands now. The list on this device is cleared afterwards, to stand for a
  // second device.
  DataUser copy = hub().GetAllDataToPushServer();

  // A device that hasn't heard from the server, and whose week began at another hour.
  events().listEvent.clear();
  sleep(2 * Hour);
  frame();
  events().RequestEventLocal();
  // Local ids contain the start time, so two hours later the same week has another id. The test
  // would prove nothing if both were equal.
  ASSERT_NE(eventAt(Weekly)->id, weekly);
  ASSERT_TRUE(hub().SyncData(copy));
  wakeUp();
  // The account's event takes the place of the device's own, and its progress comes with it: 60
  // sugar, and 250 in the pass from 150 stamps and the first 100.
  EXPECT_EQ(eventAt(Weekly)->id, weekly);
  EXPECT_EQ(events().GetProgress(*eventAt(Weekly)), 60);
  EXPECT_EQ(events().GetProgress(*eventAt(BattlePassInMain)), 250);
}

TEST_F(EventsTest, ASyncKeepsHalloweenForADeviceThatHasNotHeardOfItAndForgetsNoClaim) {
  const std::string firstDay = eventAt(Daily)->id;
  collect(Sugar, 60);
  ASSERT_TRUE(events().Claim({eventAt(Daily)->Steps().front()}));
  wakeUp(7);
  go({"UiMain/Halloween", "Tabs/Treats"});
  EXPECT_EQ(claimAll("Calendar/Take"), 1);
  DataUser copy = hub().GetAllDataToPushServer();
  // Makes the device forget that Halloween is running, while the copy taken before still knows of
  // it.
  events().listEvent.clear();
  ASSERT_TRUE(hub().SyncData(copy));
  sleep(2 * Hour);
  wakeUp(0);
  go({"UiMain/Halloween", "Tabs/Treats"});
  // The calendar's day was claimed before the sync, so it must not be offered again.
  EXPECT_EQ(claimAll("Calendar/Take"), 0);
  sleep(2 * Hour);
  // Goes back to the first day, where the step claimed then must still be claimed.
  wakeUp(-7);
  EXPECT_EQ(events().GetClaimable(*events().GetEventData(firstDay)).size(), 1u);  // of its two steps
}

TEST_F(EventsTest, TheBoardOfAnEventThatAnAccountHasNotMetIsEmptyAfterASync) {
  wakeUp(7);
  MinigameDataManager::RolledMinigame12Slot(3);
  DataUser copy = hub().GetAllDataToPushServer();
  // Renamed after the copy was taken, so the account has a won slot only under the old id. The
  // board under the new id must not inherit it.
  for (DB_Event& event : events().listEvent) event.id += "_of_next_year";
  ASSERT_TRUE(hub().SyncData(copy));
  EXPECT_FALSE(LuckyBoard::IsClaimed(3));
}

TEST_F(EventsTest, ABadListChangesNothingAndOddEventsDoNoHarm) {
  FlakyServer server;
  // Replaces the server's answer, lets two hours pass so that a request is due, and returns the
  // status the callback heard.
  const auto ask = [&](const std::string& answer) {
    int status = -1;
    server.lie("event/list", answer);
    sleep(2 * Hour);
    frame();
    events().RequestEventOnline([&](int heard) { status = heard; });
    run(0.1f);
    return status;
  };
  const std::size_t before = events().listEvent.size();
  // A list that breaks off gives status 0 and leaves the known events as they were.
  EXPECT_EQ(ask("[{\"id\":"), 0);
  EXPECT_EQ(events().listEvent.size(), before);
  // A failed request starts the wait as well, so asking again at once is turned down with 2.
  events().RequestEventOnline([](int heard) { EXPECT_EQ(heard, 2); });

  const std::string runs = R"(,"endActiveTime":9000000000000,"endPreviewTime":9000000000000)";
  const std::string steps = R"(,"gifts":[{"typeGift":0,"data":[{"require":0}]}])";
  // Three odd events in one readable list: a name nobody knows, a boss event with a single boss
  // and no levels, and one with path characters in its id, an unknown preview, a title given twice
  // and a number as its description. The list as a whole is still accepted with status 1.
  EXPECT_EQ(ask(R"([{"id":"unknown","name":77)" + runs + R"(},{"id":"boss","name":4,"position":7)" + runs + steps +
                R"(,"otherData":"{\"bossId\":[8]}"},{"id":"../odd","position":6,"preview":{"resType":0,"id":999})" +
                runs + steps + R"(,"languages":[{"languageCode":"default","eventlanguage":)" +
                R"("{\"title\":\"a\",\"title\":\"<b>Odd</b>\",\"des\":5}"}]}])"),
            1);
  EXPECT_TRUE(EventManager::GetDailyBosses(*events().GetEventData("boss")).empty());
  go({"Tabs/Event", "Special/Event"});
  // Of the two titles the second counts, and its markup is shown as plain text.
  EXPECT_TRUE(shows("<b>Odd</b>"));
  EXPECT_EQ(claimAll("Fill//Claim"), 1);
  // Dots and slashes of the id are escaped in the file's name, so the id can't lead into another
  // folder.
  EXPECT_TRUE(engine::Files::exists("daetaevsfentuasaer_%2e%2e%2fodd.ab"));
}

TEST_F(EventsTest, TheGuildsBossesChangeWithTheDayAndGrowWithTheDamage) {
  DB_Event event{.id = "boss", .name = EEventName::GuildBoss, .position = GuildBoss, .startTime = now() - Hour};
  event.endActiveTime = event.endPreviewTime = 7 * Day;
  event.otherData = R"({"bossId":[8,9,10],"levelBoss":[20,40]})";
  event.gifts = {{.data = {{.require = 1000}, {.require = 5000}, {.require = 9000}}}};
  events().AddEventData({event});
  events().SaveDataEvent();
  // The three bosses are dealt out in pairs by the day: 8 and 9 today, and tomorrow 10 twice, as
  // the list has no fourth.
  EXPECT_THAT(EventManager::GetDailyBosses(event), testing::ElementsAre(8, 9));
  events().SetCountAttackBossGuild("boss", 8, 2, true);
  EXPECT_TRUE(events().GetNotiGuildBoss());  // the other one waits
  events().SetCountAttackBossGuild("boss", 9, 2, true);
  EXPECT_FALSE(events().GetNotiGuildBoss());
  EXPECT_EQ(events().GetLevelOfGuildBoss(event), 20);

  events().SetDameDealBossGuild("boss", 6000, true);
  // The next day brings the other bosses and sets the attacks back to 0, but the damage stays: its
  // 6000 are past the steps of 1000 and 5000, and the level rises from 20 to 40.
  wakeUp();
  EXPECT_THAT(EventManager::GetDailyBosses(event), testing::ElementsAre(10, 10));
  EXPECT_EQ(events().GetCountAttackBossGuild("boss", 8), 0);
  EXPECT_EQ(events().GetLevelOfGuildBoss(event), 40);
}

TEST_F(EventsTest, TheRemoteSwitchEndsEveryLocalEvent) {
  PrefsBase::setInt("cf_state_request_local_event", 2);
  events().RequestEventLocal();
  // With the switch at 2, no event made on the device may remain. The pass comes from the server
  // and stays.
  EXPECT_TRUE(std::ranges::none_of(events().listEvent, EventCalendar::IsLocal));
  EXPECT_TRUE(eventAt(BattlePassInMain));
}

}
