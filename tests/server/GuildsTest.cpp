/*
 * Checks the server's guilds: joining those of the computer, founding one's own, the rights of
 * each role and the dissolving of a guild. A helper sends each request in the name of a given
 * player, and each one meets a newly started server, so membership and roles must come from disk.
 * Time passes only through wait(), which moves the device's clock. The server therefore has to
 * work out what happened meanwhile when it is next asked.
 */
#include <set>

#include "engine/Preferences.h"
#include "platform/Device.h"
#include "server/ServerTest.h"

using testing::HasSubstr;
using testing::Not;

namespace {

constexpr std::int64_t Minute = 60'000, Hour = 60 * Minute;

class ServerGuildsTest : public ServerTest {
 protected:
  // Puts the clock at the starting time without moving it on.
  ServerGuildsTest() { wait(0); }

  void wait(std::int64_t milliseconds) { engine::Device::current().setClock(now += milliseconds); }

  // Hides the base's ask() and adds the sender. With no query the path ends in a bare "&", which
  // the server must put up with.
  static std::string ask(const std::string& who, const std::string& path, const std::string& query = "",
                         const std::string& body = "") {
    return ServerTest::ask(path + "?userId=" + who + "&" + query, body);
  }
  static int status(const std::string& who, const std::string& path, const std::string& query = "") {
    return server::FromText<DataGuild>(ask(who, path, query)).status;
  }
  static DataGuild show(int id) {
    return server::FromText<DataGuild>(ask("anybody", "guild/show", "guildId=" + std::to_string(id)));
  }
  // The body claims guild 1 and role 3, which the server must not believe. The test of the rights
  // later finds guild 7 and role 2 for such an account.
  static void push(const std::string& who) {
    ask(who, "user-info/save", "",
        R"({"userId":")" + who + R"(","socialId":"secret","deviceId":"secret","guildId":1,"permissionGuild":3})");
  }
  // The computer has guilds 1 to 6, so the first one founded by a player gets 7. The level and
  // size claimed here are ignored: show(7) later gives 1 and 30.
  static void found(const std::string& who) {
    push(who);
    ASSERT_EQ(ask(who, "guild/store", "", R"({"name":"Mine","level":9,"maxMember":999})"), "7");
  }

  std::int64_t now = 1'700'000'000'000;
};

TEST_F(ServerGuildsTest, EachOfTheComputersGuildsAnswersByItsTerms) {
  // The answers are 1 for joined, -1 for a request that waits and -2 for refused. Guild 3, for
  // example, turns down rank 12 and takes rank 13.
  const std::pair<const char*, int> cases[] = {
      {"guildId=1&rank=0", 1},   {"guildId=3&rank=12", -2}, {"guildId=3&rank=13", 1},  {"guildId=4&rank=0", -1},
      {"guildId=5&rank=19", -2}, {"guildId=6&rank=19", -2}, {"guildId=99&rank=0", -2}, {"guildId=&rank=0", 1}};
  for (const auto& [query, answer] : cases) {
    EXPECT_EQ(status("me", "guild-request/store", query), answer) << query;
    // Leaving after each case lets the next one begin without a guild.
    EXPECT_EQ(ask("me", "guild-member/destroy"), "1");
  }
  std::set<std::string> seated;
  for (int id = 1; id <= 6; ++id) {
    for (const auto& member : show(id).members) seated.insert(member->name);
  }
  // Of the 88 rivals 32 sit in none of these guilds. The set holds each name once, so a rival
  // seated twice would make the number too small.
  EXPECT_EQ(seated.size(), 88u - 32u);
}

TEST_F(ServerGuildsTest, TheComputersMottosAreInTheLanguageOfTheGame) {
  EXPECT_THAT(show(1).description, HasSubstr("biscuit"));  // before a new player has chosen his
  engine::Preferences::shared().writeText("mem_set_lang", "vi");
  // The pattern finds a character outside printable ASCII, which the Vietnamese text has.
  for (int id = 1; id <= 6; ++id) EXPECT_THAT(show(id).description, testing::ContainsRegex("[^ -~]")) << id;
}

TEST_F(ServerGuildsTest, ARivalAcceptsAfterTwoMinutesAndOnlyWhenThePlayerAsks) {
  const auto check = [] { return status("me", "guild-member/get-accept-join-guild"); };
  EXPECT_EQ(check(), -2);
  status("me", "guild-request/store", "guildId=4");
  // One second short of two minutes the request still waits; at exactly two minutes it is ripe.
  // Even then show() doesn't list him, since it is his own check that makes him a member.
  wait(2 * Minute - 1000);
  EXPECT_EQ(check(), -1);
  wait(1000);
  EXPECT_FALSE(show(4).FindMember("me"));
  EXPECT_EQ(check(), 1);
  EXPECT_THAT(ask("me", "mail/list"), HasSubstr("TEAPARTY"));
}

TEST_F(ServerGuildsTest, RightsAreJudgedByTheRoleThatTheServerKnows) {
  found("lead");
  for (const char* const who : {"co", "elder", "plain"}) push(who), status(who, "guild-request/store", "guildId=7");
  const std::string role = "guild-member/update-member-role", kick = "guild-member/destroy-member";
  // The steps build on each other and can't be reordered. "co" rises from 0 to 2 in the first two,
  // and receives the lead's role 3 near the end, which drops the lead to 2. A successful change of
  // role answers with the member's new role, a refusal (status 2) with the sender's own.
  const std::tuple<const char*, std::string, const char*, int, int> steps[] = {
      // who, what, status, the role in the answer
      {"lead", role, "memberId=co&actionType=1", 1, 1},
      {"lead", role, "memberId=co&actionType=1", 1, 2},
      {"co", role, "memberId=elder&actionType=1", 1, 1},
      {"co", role, "memberId=elder&actionType=1", 2, 2},
      {"plain", role, "memberId=plain&actionType=1", 2, 0},
      {"lead", role, "memberId=plain&actionType=-1", 2, 3},
      {"elder", kick, "memberId=plain", 2, 1},
      {"co", kick, "memberId=lead", 2, 2},
      {"elder", "guild/update", "guildId=7&name=X", 2, 1},
      {"co", "guild/update", "guildId=1&name=X", -1, -1},
      {"co", kick, "memberId=plain", 1, 2},
      {"plain", kick, "memberId=elder", -1, -1},
      {"lead", role, "memberId=plain&actionType=1", 3, -1},
      {"lead", role, "memberId=co&actionType=1", 1, 3},
      {"lead", kick, "memberId=co", 2, 2}};
  for (const auto& [who, path, query, outcome, answeredRole] : steps) {
    const std::string answer = ask(who, path, query);
    // The comma belongs to the pattern, so that a 1 isn't found in a longer number.
    EXPECT_THAT(answer, HasSubstr(engine::format(R"("status":{0},)", outcome))) << who << " " << query;
    EXPECT_THAT(answer, HasSubstr(engine::format(R"("permissionGuild":{0},)", answeredRole))) << who << " " << query;
  }
  EXPECT_EQ(ask("co", "guild-member/destroy"), "0") << "a Leader with mates stays";
  EXPECT_THAT(ask("anybody", "guild/index"), Not(HasSubstr("secret")));
  EXPECT_THAT(ask("anybody", "user-info/checkSyncBySocialId", "socialId=secret"),
              HasSubstr(R"("guildId":7,"pointActivityGuild":0,"permissionGuild":2)"));
}

TEST_F(ServerGuildsTest, RivalsComeToAPlayersGuildAndEverybodyEarnsPoints) {
  // A sender whose account was never pushed can't found a guild.
  EXPECT_EQ(ask("me", "guild/store", "", R"({"name":"Unknown to the server"})"), "0");
  found("me");
  EXPECT_EQ(ask("me", "guild/store", "", R"({"name":"A second one"})"), "0");
  EXPECT_EQ(std::pair(show(7).level, show(7).maxMember), std::pair(1, 30));
  wait(Minute);
  EXPECT_EQ(show(7).members.size(), 2u);

  // From now on rivals have to ask. After five days there are still two members, but three
  // requests, each from a rank of at least 13.
  ask("me", "guild/update", "guildId=7&name=Mine&verificationType=2&rqMilitary=13");
  wait(5 * 24 * Hour);
  const DataGuild guild = show(7);
  EXPECT_EQ(std::tuple(guild.members.size(), guild.level, guild.pointActivity), std::tuple(2u, 2, 0));
  ASSERT_EQ(guild.memberRequestJoin.size(), 3u);
  for (const auto& rival : guild.memberRequestJoin) EXPECT_GE(static_cast<int>(rival->rank), 13);
  const std::string decision = "requestUserId=" + guild.memberRequestJoin[0]->userId + "&actionType=1";
  EXPECT_EQ(status("me", "guild-request/destroy", decision), 1);
  // The request was used up by the first decision, so repeating it gives 5 and no second
  // membership.
  EXPECT_EQ(status("me", "guild-request/destroy", decision), 5);
}

TEST_F(ServerGuildsTest, TheLastOneDissolvesAGuild) {
  found("me");
  EXPECT_EQ(ask("me", "guild-member/destroy"), "1");
  EXPECT_THAT(ask("me", "guild/index-all"), Not(HasSubstr("Mine")));
  // The guild has left the list, but its id still gets an answer, with no members.
  EXPECT_THAT(ask("me", "guild/show", "guildId=7"),
              testing::AllOf(HasSubstr(R"("id":7,)"), HasSubstr(R"("members":[])")));
}

}
