/*
 * Checks the server's weekly tournament: its schedule, the change of Elo after a battle, the
 * battle log, the rivals' attacks, the prizes and the ranking. Tests set the clock with at() and
 * report battles with fight(), then read the outcome from the log, the mail or the ranking. Each
 * request meets a new server, so whatever is due by then has to follow from the stored battles and
 * the clock.
 */
#include <gmock/gmock.h>

#include "engine/Text.h"
#include "platform/Device.h"
#include "server/ServerTest.h"

using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

namespace {

class ServerTournamentTest : public ServerTest {
 protected:
  static constexpr std::int64_t Minute = 60'000, Hour = 60 * Minute, Day = 24 * Hour;
  static constexpr std::int64_t Monday = 1'704'067'200'000;  // 1 January 2024, 00:00 UTC

  ServerTournamentTest() { at(Monday + Day); }
  static void at(std::int64_t time) { engine::Device::current().setClock(time); }

  // Doubled braces become single ones in the formatted text. Further fields in "more" must begin
  // with a comma, as they are put right behind the win status.
  static std::string fight(int own, int other, int hasWon, const std::string& more = "") {
    return ask("battle-log/save?userId=me",
               engine::format(R"({{"initiatorId":"me","initiatorBaseElo":{0},"defenderBaseElo":{1},)"
                              R"("initiatorWinStatus":{2}{3}}})",
                              own, other, hasWon, more));
  }
  static std::string log(const std::string& userId = "me") { return ask("battle-log/list?userId=" + userId); }
  // Counts one match and then searches on from the character after its start, until nothing is
  // found.
  static int count(const std::string& text, const std::string& part) {
    const auto found = text.find(part);
    return found == text.npos ? 0 : 1 + count(text.substr(found + 1), part);
  }
};

TEST_F(ServerTournamentTest, AWeekKeepsItsStartUntilItCloses) {
  const auto scheduleAt = [](std::int64_t time) {
    return at(time), ask("tournament/get-current-tournament?userId=me");
  };
  // A week reaches from ten minutes before Monday to ten minutes before the next one. Its times
  // stay the same throughout: start at 00:30, end after 6 days and 23 hours, close 50 minutes
  // later. At the closing moment the next week's start is given.
  for (const std::int64_t time : {Monday - 10 * Minute, Monday + 3 * Day, Monday + 7 * Day - 11 * Minute}) {
    EXPECT_THAT(scheduleAt(time), StartsWith(R"({"status":1,"data":{"previewTime":1704067200000,)"
                                             R"("startTime":1704069000000,"endTime":1704668400000,)"
                                             R"("closeTime":1704671400000,"rewards":"{\"tournamentRewardList\":[)"));
  }
  EXPECT_THAT(scheduleAt(Monday + 7 * Day - 10 * Minute), HasSubstr(R"("startTime":1704673800000)"));
}

TEST_F(ServerTournamentTest, AnUpsetMovesTheEloMostAndNothingGoesThroughTheFloor) {
  // The changes fit the Elo formula with a factor of 40: between equals a win brings 20, and
  // against 400 points more it brings 36 while a loss costs 4. At 805 only 5 can be lost, as the
  // floor is 800, and 700 is already below it.
  for (const auto& [own, other, hasWon, change] :
       {std::tuple{1000, 1000, 1, 20}, {1000, 1400, 1, 36}, {1000, 1400, 0, -4}, {805, 805, 0, -5}, {700, 700, 0, 0}}) {
    EXPECT_EQ(
        fight(own, other, hasWon),
        engine::format(R"({{"status":1,"data":{{"initiatorBaseElo":{0},"initiatorModifiedElo":{1}}}}})", own, change));
  }
  // The sender isn't the one who claims to have fought, so nothing is recorded.
  EXPECT_EQ(ask("battle-log/save?userId=you", R"({"initiatorId":"me","initiatorBaseElo":5000})"), R"({"status":0})");
}

TEST_F(ServerTournamentTest, TheLogHasTheLastThirtyBattlesOfEitherSide) {
  EXPECT_EQ(log(), R"({"status":1,"data":[]})");
  ask("user-info/save?userId=you", R"({"userId":"you"})");
  fight(1000, 1000, 1, R"(,"defenderId":"you")");
  // With the battle against "you" this makes 31. The player's log drops number 1, but the other
  // side's log still has it.
  for (int i = 0; i < 30; ++i) fight(1000, 1000, 1);
  EXPECT_THAT(log(), StartsWith(R"({"status":1,"data":[{"id":31,)"));
  EXPECT_EQ(count(log(), R"("id":)"), 30);
  EXPECT_THAT(log("you"), StartsWith(R"({"status":1,"data":[{"id":1,)"));
}

TEST_F(ServerTournamentTest, ARivalComesAfterADayOfFightingAndOffersOneRematch) {
  fight(1000, 1000, 1);
  at(Monday + 4 * Day);
  EXPECT_THAT(log(), StartsWith(R"({"status":1,"data":[{"id":2,"canRematch":1,"initiatorId":"rival-5",)"));
  EXPECT_EQ(count(log(), R"("initiatorWinStatus":1)"), 2);
  EXPECT_THAT(ask("pvp/find-player?userId=me&playerId=rival-5"), HasSubstr(R"("name":"Sprout (bot))"));
  EXPECT_EQ(ask("pvp/find-player?userId=me&playerId=nobody"), R"({"status":1,"data":null})");

  // Naming battle 2 uses up its rematch, so its canRematch goes from 1 to 0.
  fight(1020, 1013, 1, R"(,"battleLogId":2)");
  EXPECT_THAT(log(), HasSubstr(R"({"id":2,"canRematch":0,)"));
}

TEST_F(ServerTournamentTest, AWeekInWhichHeFoughtIsPaidOnceByHisPlace) {
  // The clock is set before the question, because the prize falls due by the time of asking.
  const auto mailAt = [](std::int64_t time) { return at(time), ask("mail/list?userId=me"); };
  fight(2740, 2740, 1);
  EXPECT_THAT(mailAt(Monday + 6 * Day), Not(HasSubstr("tournament_")));
  EXPECT_THAT(mailAt(Monday + 7 * Day), HasSubstr("number 2 "));
  EXPECT_THAT(mailAt(Monday + 8 * Day), HasSubstr(R"("type":{"resType":5,"id":0},"amount":200)"));
  // The idle weeks in between bring nothing, and asking repeatedly doesn't pay the first week
  // again.
  EXPECT_EQ(count(mailAt(Monday + 30 * Day), "tournament_"), 1);

  fight(1000, 1000, 0);
  EXPECT_EQ(count(mailAt(Monday + 40 * Day), "tournament_"), 2);
  EXPECT_EQ(count(mailAt(Monday + 40 * Day), "FULLBOIL"), 1);
}

TEST_F(ServerTournamentTest, PlayersAreRankedAndMatchedByTheirLastBattle) {
  // The saved Elo of 1000 must lose against the battle's result. The win at 2900 puts him on top
  // of all 89 and finds him rival-88 as an opponent.
  ask("user-info/save?userId=me", R"({"userId":"me","socialId":"secret","eloPvP":1000})");
  fight(2900, 2900, 1);
  const std::string ranking = ask("battle-log/top-player?userId=you");
  EXPECT_THAT(ranking, StartsWith(R"({"status":1,"data":[{"status":0,"userId":"me",)"));
  EXPECT_THAT(ranking, Not(HasSubstr("secret")));
  EXPECT_EQ(count(ranking, R"("eloPvP":)"), 89);
  EXPECT_THAT(ask("battle-log/find-player?userId=me"), HasSubstr(R"("userId":"rival-88")"));
}

}
