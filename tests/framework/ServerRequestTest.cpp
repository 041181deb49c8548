/*
 * Plays the server for the online time requests and the event log, and checks what is sent and
 * what the callers hear. The fixture sets the clock and the hosts, and the carrier collects the
 * requests in sent. A test asks, answers through sent, lets a frame pass and looks at the result;
 * the log tests also look at log.dat, where unconfirmed events wait.
 */
#include <gmock/gmock.h>

#include "engine/Files.h"
#include "framework/MGTime.h"
#include "framework/requests/APIGetTimeOnline.h"
#include "framework/ScriptedCarrier.h"
#include "platform/Device.h"
#include "sdk/analytics/LogEventApi.h"
#include "sdk/app/PrefsBase.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

constexpr std::int64_t Now = 1'700'000'000'500;

class ServerRequestTest : public engine::EngineTest {
 protected:
  ServerRequestTest() {
    engine::Device::current().setClock(Now);
    PrefsBase::setString("server_host", "host");
    PrefsBase::setString("mem_url_log", "https://log");
    PrefsBase::setInt("mem_flag_log", 1);
  }
  const ScriptedCarrier::Requests sent = ScriptedCarrier::install();
};

TEST_F(ServerRequestTest, EachAnswerReachesItsOwnCallerOnce) {
  std::vector<std::string> heard;
  const auto ask = [&](const char* name) {
    APIGetTimeOnline::Instance().Request(
        [&heard, name](std::int64_t time) { heard.push_back(name + std::to_string(time)); }, 15);
  };
  for (const char* name : {"a", "b", "c", "d"}) ask(name);
  ASSERT_EQ(sent->size(), 4u);
  EXPECT_EQ(sent->at(0).request.url, "https://host/api/kestrel/event/get-utc");
  EXPECT_EQ(sent->at(0).request.seconds, 15);
  // Answered in the order c, a, b, d, and heard in that order. A failed request and a body that is
  // no number both arrive as -1.
  sent->at(2).ok("3");
  sent->at(0).ok("1");
  sent->at(1).fail("HTTP/1.1 500 Internal Server Error");
  sent->at(3).ok("soon");
  frames(1);
  EXPECT_THAT(heard, ElementsAre("c3", "a1", "b-1", "d-1"));
}

TEST_F(ServerRequestTest, ACallersErrorDoesNotCallItAgain) {
  int calls = 0;
  APIGetTimeOnline::Instance().Request(
      [&calls](std::int64_t) {
        ++calls;
        throw std::runtime_error("the caller's own");
      },
      15);
  expectError("the caller's own");
  sent->at(0).ok("1");
  frames(1);
  // Were the throw taken for a failed request, a further call would make this 2.
  EXPECT_EQ(calls, 1);
}

TEST_F(ServerRequestTest, NumbersRiseEvenWhenTheClockDoesNot) {
  auto& api = APIGetTimeOnline::Instance();
  const auto nobody = [](std::int64_t) {};
  // A number is the clock or the last number plus one, whichever is greater. An empty callback
  // gets the last number and uses up none, so the third call gets Now + 1, and with the clock 5
  // seconds back the next still gets Now + 2.
  EXPECT_EQ(api.addQueueCallback(nobody), Now);
  EXPECT_EQ(api.addQueueCallback({}), Now);
  EXPECT_EQ(api.addQueueCallback(nobody), Now + 1);
  engine::Device::current().setClock(Now - 5000);
  EXPECT_EQ(api.addQueueCallback(nobody), Now + 2);
}

TEST_F(ServerRequestTest, ThePlayersNamesAreEncoded) {
  *ApiManager::player = [] { return ApiManager::Player{"a&b", "vn", "x/y"}; };
  EXPECT_EQ(ApiManager::PlayerQuery(), "userId=a%26b&country=vn&socialId=x%2fy&verApp=21&platform=ANDROID");
}

TEST_F(ServerRequestTest, TheWebsTimeIsReadFromItsHeader) {
  // The second argument moves the result on by an hour, 3'600'000 ms. A date that cannot be read
  // gives -1.
  engine::Device::current().setClock(Now, 3'600'000);
  std::vector<std::int64_t> times;
  for (const char* date : {"Wed, 21 Oct 2015 07:28:00 GMT", "yesterday"}) {
    ApiManager::getTimeOnline([&times](bool, std::int64_t time) { times.push_back(time); });
    sent->back().answered({.ok = true, .headers = {{"Date", date}}});
  }
  frames(1);
  EXPECT_THAT(times, ElementsAre(1'445'412'480'000 + 3'600'000, -1));
}

TEST_F(ServerRequestTest, AnUnconfirmedEventIsKeptAndSentAgain) {
  LogEventApi::Instance().logLevel(7, "campain", ELevelDiff::Hard, LevelPassStatus::Win, 42, "say \"boss\";s;");
  const std::string url = sent->at(0).request.url;
  EXPECT_THAT(url, HasSubstr("https://log/logLevel?gameid=1&deviceid="));
  EXPECT_THAT(url, HasSubstr("&createTime=1700000000"));
  const std::string body = sent->at(0).request.body->bytes;
  EXPECT_EQ(body, engine::percentEncode(R"({"level":7,"mode":"campain","levelDifficulty":"Hard","duration":"42",)"
                                        R"("passLevelStatus":"Win","where":"say \"boss\";s;"})"));
  sent->at(0).ok(R"({"status": 1})");  // not quite what confirms it
  frames(1);

  LogEventApi next;  // of the next run
  next.pushMemLog();
  next.pushMemLog();  // one at a time
  // The second push sends nothing while the first is unanswered.
  ASSERT_EQ(sent->size(), 2u);
  EXPECT_EQ(sent->at(1).request.url, url);
  EXPECT_EQ(sent->at(1).request.body->bytes, body);
  sent->at(1).ok(R"({"status":1})");
  frames(1);
  EXPECT_EQ(engine::Files::read("log.dat"), "");
}

TEST_F(ServerRequestTest, OldEventsAreGivenUp) {
  const auto line = [](int tries, std::int64_t age) { return ObjectLog{Now - age, "u", "{}", tries}.toString(); };
  engine::Files::write("log.dat", line(4, 3 * MGTime::Day + 1) + "rubbish\n" + line(3, 9 * MGTime::Day));
  LogEventApi log;
  log.pushMemLog();
  // The first event had 4 tries and was over 3 days old, so it is dropped, as is the unreadable
  // line. The other is 9 days old but had only 3 tries: it stays, and its count is 4 on disk
  // before any answer comes.
  EXPECT_EQ(engine::Files::read("log.dat"), ObjectLog({Now - 9 * MGTime::Day, "u", "{}", 4}).toString());
}

}
