/*
 * Checks what the commander requests send, which statuses their callers hear and what an answer
 * changes in the record. One helper starts a request, lets a few frames pass and returns the
 * statuses; the tests steer the answers through the server and the time through pass(). The order
 * of calls matters, because answers, claims and the times of earlier requests carry over to later
 * ones. The last test sends the same requests through a real socket.
 */
#include <gmock/gmock.h>

#include <future>

#include "data/ConfigStats.h"
#include "engine/Json.h"
#include "framework/requests/ApiManager.h"
#include "platform/CurlCarrier.h"
#include "sdk/app/PrefsBase.h"
#include "server/LocalServer.h"
#include "support/CommanderTest.h"
#include "support/LoopbackServer.h"

using enum CommanderManager::EStatusRequest;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class CommanderRequestsTest : public CommanderTest {
 protected:
  using Heard = std::vector<CommanderManager::EStatusRequest>;

  // All that the caller hears within a few frames.
  template <class Request, class... Arguments>
  Heard ask(Request request, const Arguments&... arguments) {
    // The callback writes into this local list, so the answer has to come before the function
    // returns; run() gives it the frames to do so.
    Heard heard;
    // The callback ignores whatever follows the status, so one lambda fits requests that hand over
    // different data.
    std::invoke(request, *CommanderManager::Instance(), arguments...,
                [&heard](CommanderManager::EStatusRequest status, const auto&...) { heard.push_back(status); });
    run(0.1f);
    return heard;
  }
  Heard schedule() { return ask(&CommanderManager::GetTournamentInfo); }
  Heard ranking() { return ask(&CommanderManager::GetTopPlayer); }
  Heard log() { return ask(&CommanderManager::GetBattleLog); }
  Heard rematch(const std::string& id) { return ask(&CommanderManager::RequestRematch, id); }
  Heard result() {
    // Fields that aren't named here keep their defaults, which is why the body checked below has
    // an initiatorModifiedElo of 0.
    const BattleLog won{.initiatorId = hub().GetMyInfo().userId, .initiatorBaseElo = 1000, .initiatorWinStatus = 1};
    return ask(&CommanderManager::GetBattleResult, won);
  }
};

TEST_F(CommanderRequestsTest, EachGoesToItsAddress) {
  *ApiManager::player = [] { return ApiManager::Player{"me", "vn", "a&b"}; };
  // Names under .invalid never resolve, so no real host can be reached by mistake.
  PrefsBase::setString("server_host", "game.invalid");
  schedule(), ranking(), log(), result(), rematch("x y"), ask(&CommanderManager::FindPlayer);

  // The ampersand in "a&b" has to be escaped; bare, it would end socialId and start another
  // parameter.
  const std::string rest = "&country=vn&socialId=a%26b&verApp=21&platform=ANDROID";
  for (const std::string path : {"battle-log/find-player", "battle-log/list", "battle-log/save",
                                 "battle-log/top-player", "tournament/get-current-tournament", "pvp/find-player"}) {
    // Throws if nothing was sent to this path, so a request that never left can't go unnoticed.
    const engine::HttpRequest sent = server.requests(path).at(0);
    // Only the rematch names a second player, and the space in his id must be escaped as well.
    const std::string whom = path == "pvp/find-player" ? "&playerId=x%20y" : "";
    EXPECT_EQ(sent.url, "https://game.invalid/api/kestrel/" + path + "?userId=me" + whom + rest);
    EXPECT_EQ(sent.seconds, 15);
    EXPECT_EQ(sent.body.has_value(), path == "battle-log/save");
  }
  const engine::HttpBody body = *server.requests("battle-log/save").at(0).body;
  EXPECT_EQ(body.type, "application/json");
  EXPECT_THAT(body.bytes, HasSubstr(R"("initiatorBaseElo":1000,"initiatorModifiedElo":0,"initiatorWinStatus":1)"));
}

TEST_F(CommanderRequestsTest, TheScheduleSaysWhatTheTournamentIsDoing) {
  using enum CommanderManager::EStatusPVPTournament;
  // The preview lies an hour ahead, so the walk below meets Closed, Preview, Running, Ended and
  // Closed after 0, 1, 2, 3 and 4 hours.
  const std::int64_t start = now() + Hour;
  // The rewards are JSON text inside a JSON string, hence the escaped quotes. Only the first piece
  // passes through format(), so only there are literal braces doubled.
  server.lie("tournament/get-current-tournament",
             engine::format(R"({{"status":0,"data":{{"previewTime":{0},"startTime":{1},"endTime":{2},"closeTime":{3},)",
                            start, start + Hour, start + 2 * Hour, start + 3 * Hour) +
                 R"("rewards":"{\"tournamentRewardList\":[{\"startRank\":1,\"endRank\":3,\"reward\":[]}]}"}})");
  EXPECT_THAT(schedule(), ElementsAre(Success));
  EXPECT_EQ(record().commanderTournamentInfo->Rewards->tournamentRewardList.at(0).endRank, 3);
  for (const auto status : {Closed, Preview, Running, Ended, Closed}) {
    EXPECT_EQ(CommanderManager::GetCurrentTournamentStatus(), status);
    pass(Hour);
  }

  CommanderDataManager::Current().ClaimCommanderChest(0);
  // The server still tells of the same tournament, so a fresh answer must not wipe the claim.
  EXPECT_THAT(schedule(), ElementsAre(Success));
  EXPECT_TRUE(record().claimedCommanderChest[0]) << "it is the same tournament";
  PrefsBase::setInt("cf_state_request_pvp", 0);
  // With the setting at 0 nothing is requested, yet the claims are cleared.
  EXPECT_THAT(schedule(), ElementsAre(NotRequested));
  EXPECT_FALSE(record().claimedCommanderChest[0]);
}

TEST_F(CommanderRequestsTest, ThreeOfThemRestAfterAnAnswer) {
  // Braces evaluate from left to right, so the statuses stand for ranking, log and schedule in
  // this order.
  const auto all = [this] { return Heard{ranking().at(0), log().at(0), schedule().at(0)}; };
  server.fail("");
  EXPECT_THAT(all(), testing::Each(Failure));
  server.mend("");
  // After a failure the ranking and the schedule may be asked again at once, but the log rests
  // even then.
  EXPECT_THAT(all(), ElementsAre(Success, NotRequested, Success));
  EXPECT_THAT(all(), testing::Each(NotRequested));
  pass(15 * Minute);
  EXPECT_THAT(all(), ElementsAre(Success, Success, NotRequested));
  pass(29 * Minute);
  // The log still rests 29 minutes after its success, though 15 were enough after its failure.
  EXPECT_THAT(all(), ElementsAre(Success, NotRequested, NotRequested));
  restart();
  // The rests of ranking and log outlast a restart; that of the schedule doesn't.
  EXPECT_THAT(all(), ElementsAre(NotRequested, NotRequested, Success));
  pass(-48 * Hour);  // the clock is set back
  // The remembered times now lie in the future. Waiting for them would block the requests for two
  // days, so all are sent again.
  EXPECT_THAT(all(), testing::Each(Success));
}

TEST_F(CommanderRequestsTest, RubbishIsAFailureAndReplacesNothing) {
  // Good answers come first, so that the record holds something that rubbish could replace.
  result(), schedule(), ranking(), log();
  CommanderDataManager::Current().ClaimCommanderChest(0);
  const std::string before = engine::toJsonText(record());
  for (const char* rubbish :
       {"", "null", "<html>", R"({"status":1})", R"({"status":1,"data":null})", R"({"status":1,"data":{}})",
        R"({"status":1,"data":7})", R"({"status":1,"data":[{"id":)", R"({"status":1,"data":[{"id":1},null]})",
        R"({"status":1,"data":[{"userId":"x"}]})", R"({"status":1,"data":{"userId":"x","startTime":5,"endTime":9}})"}) {
    server.lie("", rubbish);
    // Long enough to end every rest; otherwise some requests would report NotRequested and never
    // meet the rubbish.
    pass(3 * Hour);
    for (const Heard& heard : {schedule(), ranking(), log(), result(), rematch("rival-1")})
      EXPECT_THAT(heard, ElementsAre(Failure)) << rubbish;
  }
  EXPECT_EQ(engine::toJsonText(record()), before);

  server.repeat("");
  EXPECT_THAT(result(), ElementsAre(Success));
}

// The game's own addresses are safe ones. This carrier makes plain ones of them and waits for each answer, so that the
// server's thread and the game never run at once.
class PlainCurl : public engine::CurlCarrier {
  void carry(engine::HttpRequest request, Answered answered) override {
    std::promise<engine::HttpAnswer> answer;
    request.url.erase(request.url.find("s://"), 1);
    CurlCarrier::carry(request, [&answer](engine::HttpAnswer arrived) { answer.set_value(std::move(arrived)); });
    // Blocks until the answer is there, which also keeps the promise alive while the other
    // callback refers to it.
    answered(answer.get_future().get());
  }
};

TEST_F(CommanderRequestsTest, TheyWorkTheSameOverASocket) {
  // Declared before the host, whose handler refers to it, and so destroyed after it.
  LocalServer behind("elsewhere");
  const LoopbackServer host([&](const std::string& target, const std::string& body) {
    // No Content-Length is given, so the body ends where the connection closes.
    return "HTTP/1.1 200 OK\r\n\r\n" + behind.Answer({.url = target, .body = engine::HttpBody::json(body)}).body;
  });
  PrefsBase::setString("server_host", host.address());
  engine::Http::shared().use(std::make_unique<PlainCurl>());

  // The battle is reported before the log is asked for, so the log has one to show.
  for (const Heard& heard : {schedule(), result(), log(), ranking(), rematch("rival-3")})
    EXPECT_THAT(heard, ElementsAre(Success));
  EXPECT_EQ(record().battleLogs.size(), 1u);
  EXPECT_EQ(record().cachedTopPlayer.size(), 89u);
}

}
