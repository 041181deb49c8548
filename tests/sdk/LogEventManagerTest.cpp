/*
 * Checks how LogEventManager counts sessions and days, what it writes into a record and when a
 * record leaves for the outside. The tests open the game on a fixed morning, move the device's
 * clock or the preferences, and read the manager's counters or the JSON it builds. Records travel
 * from BuildObjectLog through LogEvent to whatever stands in logEvents, here a Sink that the test
 * adds itself. The counters are kept between two calls of open(), so the order of the steps inside
 * a test matters.
 */
#include "sdk/analytics/LogEventManager.h"

#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/ILogEvent.h"
#include "sdk/ServicesTest.h"
#include "support/WatchLog.h"

namespace {

using engine::Json;
using engine::World;
using testing::ElementsAre;
using Manager = LogEventManager;

constexpr std::int64_t Minute = 60'000, Hour = 60 * Minute;

// Keeps what it is handed and, when told to send, notes how many records it held. While sent is 0
// and held is not empty, the record has arrived but was not passed on.
struct Sink : ILogEvent {
  void Initialized() override {}
  void AddLogCache(const Manager::Record& log) override { held.push_back(log.log); }
  void LogData() override { sent = held.size(); }
  std::vector<Json> held;
  std::size_t sent = 0;
};

class LogEventManagerTest : public ServicesTest {
 protected:
  LogEventManagerTest() { open(); }  // on a Tuesday at nine in the morning
  static Manager& manager() { return *Manager::Instance(); }
  // The clock has to jump between the pause and the return. Moved before or after the pair, it
  // would leave no time between them and no absence to measure.
  void stayAway(std::int64_t milliseconds) {
    auto& device = engine::Device::current();
    World::tellPaused(true);
    device.setClock(device.now() + milliseconds);
    World::tellPaused(false);
    sleep(milliseconds);
  }
};

// The counters are session, active day and retention day. Thirty minutes exactly keep session 1,
// one millisecond more begins session 2 with a new SessionID.
TEST_F(LogEventManagerTest, SessionsEndAfterHalfAnHourAwayAndDaysAtMidnight) {
  const auto counts = [] {
    return std::array{Manager::SessionNumber(), Manager::ActiveDay(), Manager::RetentionDay()};
  };
  const std::string first = manager().SessionID;
  EXPECT_TRUE(manager().isFirstOpen);
  stayAway(30 * Minute);
  EXPECT_THAT(counts(), ElementsAre(1, 0, 0));
  stayAway(30 * Minute + 1);
  EXPECT_THAT(counts(), ElementsAre(2, 0, 0));
  EXPECT_NE(manager().SessionID, first);

  // Fifteen hours from the morning lead past midnight. The active day goes up while the session
  // stays 2, so a new day does not need a new session.
  sleep(15 * Hour);
  run(10.1f);
  EXPECT_THAT(counts(), ElementsAre(2, 1, 0));
  // Nearly ninety hours after the first opening the retention day is 3, though four midnights have
  // passed; the active day is only 2, as it skips the days without play.
  sleep(72 * Hour);
  open();
  EXPECT_THAT(counts(), ElementsAre(3, 2, 3));
  EXPECT_FALSE(manager().isFirstOpen);
  EXPECT_EQ(manager().SessionID.substr(0, 37), first.substr(0, 37));  // the same player
}

TEST_F(LogEventManagerTest, ARecordTellsWhoWhenAndWhere) {
  // Two below the largest int. The record still carries this number, and the next one asked for is
  // 1: the count begins again before it can overflow.
  PrefsBase::setInt("logsequenceid", 2'147'483'645);
  // Nine o'clock less ten hours gives the local hour 23, while the date and the weekday in the
  // record stay those of Tuesday the 2nd.
  engine::Device::current().setClock(now(), -10 * Hour);
  // The first object is laid into the record itself, the second goes under eventData.
  const Json log = manager().BuildObjectLog("tea", {{"country", "mine"}}, {{"cups", 2}}).log;
  const Json expected{{"country", "mine"},
                      {"eventData", {{"cups", 2}}},
                      {"eventName", "tea"},
                      {"_ts", now()},
                      {"sequenceId", 2'147'483'645},
                      {"event_date", 20240102},
                      {"install_day", 20240102},
                      {"local_weekday", "3 - Tuesday"},
                      {"local_hour", 23},
                      {"campaign", "unknow"},
                      {"ab_test", "default"},
                      {"current_level", 1}};
  // Goes through the expected members only, so a record may carry others without failing here.
  for (const auto& [name, value] : expected.items()) EXPECT_EQ(log[name], value) << name;
  EXPECT_EQ(Manager::NextLogSequenceID(), 1);
}

TEST_F(LogEventManagerTest, GroupsOfExperimentsAreListedInTheOrderOfTheirKeys) {
  // The result follows the list, b before a, and not the alphabet. "plain" is left out because its
  // group is "default", "none" because it has no value.
  open().answer(
      Values{{"cf_log_ab_test_key", R"(["b", "plain", "none", "a"])"}, {"a", "x"}, {"b", "y"}, {"plain", "default"}});
  EXPECT_EQ(manager().GetLogABTest(), "y,x");
  // One number among the names spoils the whole list. It is not kept either: the next start, which
  // gets no answer, has the former list again.
  open().answer(Values{{"cf_log_ab_test_key", R"(["a", 1])"}});
  EXPECT_EQ(manager().GetLogABTest(), "default");
  open();
  EXPECT_EQ(manager().GetLogABTest(), "y,x");
}

TEST_F(LogEventManagerTest, EmptyMembersAreLeftOutAndOnlyARepeatIsADuplicate) {
  // The type decides as well as the value: -1.0 counts as empty, the whole number -1 does not.
  const Json empty{{"a", nullptr}, {"b", 0}, {"c", ""}, {"d", -1.0}, {"e", false}, {"kept", -1}};
  EXPECT_EQ(Manager::ToDataBucket({{{"eventData", empty}}, true}),
            R"({"log":{"eventData":{"kept":-1}},"sended":true})");
  EXPECT_EQ(Manager::GetMD5Hash("abc"), "900150983cd24fb0d6963f7d28e17f72");

  std::vector<bool> duplicates;
  // A record is compared with the one just before it, so the last "tea" is new again after "cake".
  for (const char* name : {"tea", "tea", "cake", "tea"}) {
    duplicates.push_back(manager().IsDuplicate(manager().BuildObjectLog(name, nullptr, nullptr)));
  }
  EXPECT_THAT(duplicates, ElementsAre(false, true, false, false));
}

TEST_F(LogEventManagerTest, ARecordReachesASinkWhichSendsItWhenItIsOnline) {
  run(0.5f);
  const auto sink = std::make_shared<Sink>();
  manager().logEvents.push_back(sink);
  const std::string page = PrefsBase::getString("url_internet_check", "");
  // Names under .invalid never resolve, so the check for a connection fails and the record stays
  // with the sink, unsent.
  PrefsBase::setString("url_internet_check", "https://nowhere.invalid/");
  manager().LogEvent(manager().BuildObjectLog("tea", nullptr, nullptr));
  frame();
  ASSERT_EQ(sink->held.size(), 1u);
  EXPECT_EQ(sink->sent, 0u);

  PrefsBase::setString("url_internet_check", page);
  // Losing the focus gives the held record another chance, now that the page can be reached again.
  World::tellFocus(false);
  frame();
  EXPECT_EQ(sink->sent, 1u);
}

TEST_F(LogEventManagerTest, ASinksSwitchIsOnOnlyAsOne) {
  EXPECT_TRUE(LogPrefs::GetBool("switch", true));
  // Switches are stored as whole numbers. The default counts only while nothing is stored, so 2
  // reads as off even with a default of true.
  LogPrefs::setInt("switch", 2);
  EXPECT_FALSE(LogPrefs::GetBool("switch", true));
  LogPrefs::SetBool("switch", true);
  EXPECT_EQ(LogPrefs::getInt("switch", 0), 1);
}

TEST_F(LogEventManagerTest, AnAdsLoadAndShowAreTimedInTheLogAndMakeNoRecord) {
  const auto sink = std::make_shared<Sink>();
  manager().logEvents.push_back(sink);
  const AdsHelper::Ad ad{.placement = "win", .adFormat = "rewarded", .mediation = "admob", .adNetwork = "owls"};
  AdsHelper::onAdLoad(ad);
  AdsHelper::onAdShowStart(ad);
  // The load and the show have both begun by now, so this one step of 2500 ms must turn up as t in
  // the load's line and as tshow in the show's.
  engine::Device::current().setClock(engine::Device::current().now() + 2500);
  AdsHelper::onAdLoadResult(ad, true);
  AdsHelper::onAdImpresstion(ad, 0.5f, 0);
  AdsHelper::onAdClick(ad);
  AdsHelper::onAdShowEnd(ad, false, "late");
  for (const char* line :
       {"onAdLoadResult pl=win .* t=2500", "onAdImpresstion pl=win .* va=0.5 ",
        "onAdClickAd pl=win adformat=rewarded adplatform=admob net=owls", "onAdShowEnd pl=win .* r=late, tshow=2500"}) {
    EXPECT_THAT(writtenLines(), testing::Contains(testing::ContainsRegex(line)));
  }
  EXPECT_TRUE(sink->held.empty());
}

}
