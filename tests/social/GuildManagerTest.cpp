/*
 * Checks how the guild manager words its requests, what it makes of each answer, and that founding
 * a guild is paid for exactly once. The requests pass through a FlakyServer, which can delay,
 * lose, refuse or invent answers for one path or for all. A test sets such a rule, makes a
 * request, runs the game briefly so that the answer is taken up, and then looks at the player's
 * membership, role and gems. Several tests restart the game or move its clock, since an unfinished
 * founding has to survive both.
 */
#include "social/guild/GuildManager.h"

#include "quests/tasks/QuestManager.h"
#include "support/FlakyServer.h"
#include "support/GameTest.h"

using testing::EndsWith;

namespace {

using enum EPermissionGuild;
using Status = EStatusMemberGuild;

class GuildManagerTest : public GameTest {
 protected:
  static GuildManager& guilds() { return *GuildManager::Instance(); }
  static DataUser& me() { return hub().GetMyInfo(); }

  // The quest's progress tells a real payment from gems that are merely missing.
  static std::pair<int, int> gemsAndSpent() {
    return {hub().GetRes(RES_type::Gem),
            QuestManager::Instance()->GetProgressTask(EQuestType::Weekly, ETaskName::SpendGem)};
  }

  void lead() {
    DataGuild guild{.name = "Mine"};
    // The guild is free of charge, so tests that begin with it need no gems.
    guilds().RequestCreateGuild(guild, 0, {});
    run(0.1f);
    ASSERT_EQ(me().permissionGuild, Leader);
  }

  FlakyServer server;
};

TEST_F(GuildManagerTest, RequestsAreSpelledOutAndOneOfAKindIsOnItsWay) {
  const std::string player =
      "userId=" + me().userId + "&country=" + me().country + "&socialId=&verApp=21&platform=ANDROID";
  // The empty path stands for all paths without a rule of their own. Nothing is answered for now,
  // so each request stays on its way.
  server.lag("");
  int answers = 0;
  // The second call finds the first still open: it sends nothing, and its callback isn't called
  // even when the first one times out. The guild -1 is sent as an empty guildId.
  for (int i = 0; i < 2; ++i) guilds().RequestJoinGuild(-1, [&](EStatusJoinGuild) { ++answers; });
  guilds().RequestUpdateProfileGuild({.id = 3, .name = "A b", .description = "&=#", .avaId = 2}, {});
  guilds().RequestRejectJoinGuild({.userId = "x/y"}, {});
  guilds().RequestDemoteUser({.userId = "x"}, {});
  guilds().RequestLeaveGuild({});
  const std::pair<std::string, std::string> sent[] = {
      {"guild-request/store", "guildId=&" + player + "&rank=0"},
      {"guild/update", player + "&guildId=3&name=A%20b&description=%26%3d%23&avaId=2&frameId=0&backgroundId=0&"
                                "rqMilitary=0&verificationType=0"},
      {"guild-request/destroy", "requestUserId=x%2fy&" + player + "&actionType=2"},
      {"guild-member/update-member-role", "memberId=x&" + player + "&actionType=-1"},
      {"guild-member/destroy", player + "&memberId="}};
  for (const auto& [path, query] : sent) {
    ASSERT_EQ(server.requests(path).size(), 1u) << path;
    // Both sides are put in lower case because the hex digits of an escape, as in %3d and %3D, may
    // be written either way.
    EXPECT_THAT(engine::lowerCase(server.requests(path)[0].url), EndsWith(engine::lowerCase(path + "?" + query)));
    EXPECT_TRUE(server.requests(path)[0].body) << path;
  }
  server.timeOut();
  run(0.1f);
  EXPECT_EQ(answers, 1);
}

TEST_F(GuildManagerTest, OnlyARefusalForLackOfRightsChangesTheOwnRole) {
  lead();
  const std::tuple<const char*, Status, EPermissionGuild> cases[] = {
      {"oops", Status::Error, Leader},
      {R"({"status":0})", Status::Error, Leader},
      {R"({"status":77})", Status::NotPermission, Leader},
      {R"({"status":3})", Status::WasLeaveGuild, Leader},
      {R"({"status":2,"permissionGuild":1})", Status::NotPermission, Elder}};
  for (const auto request :
       {&GuildManager::RequestKickUser, &GuildManager::RequestPromoteUser, &GuildManager::RequestDemoteUser}) {
    // The last case makes the player an Elder, so each kind of request has to start as Leader
    // again. For the same reason that case must stay last.
    hub().SetGuildInfor(me().guildId, Leader);
    for (const auto& [answer, status, role] : cases) {
      server.lie("", answer);
      std::optional<Status> heard;
      (guilds().*request)({.userId = "x"}, [&](Status said) { heard = said; });
      run(0.1f);
      EXPECT_EQ(heard, status) << answer;
      EXPECT_EQ(me().permissionGuild, role) << answer;
    }
  }
}

TEST_F(GuildManagerTest, AFoundingWhoseAnswerIsLostIsFoundAgainAndPaidOnce) {
  hub().AddRes({RES_type::Gem, 0}, 1200, "test", false);
  // The server founds the guild only in answerLate, and the game is killed before it can take up
  // the answer. The first start has to find the guild and pay, 1200 - 500 = 700; the second must
  // not pay again.
  server.lag("guild/store");
  guilds().RequestCreateGuild({.name = "Mine"}, 500, {});
  server.answerLate();
  killAndRestart();  // before the answer is heard
  for (int start = 0; start < 2; ++start) {
    run(0.1f);
    EXPECT_EQ(std::pair(me().guildId, me().permissionGuild), std::pair(7, Leader));
    EXPECT_EQ(hub().GetRes(RES_type::Gem), 700);
    restart();
  }
}

TEST_F(GuildManagerTest, AFounderWithoutAnAnswerPaysOnceHeKnowsOfHisGuildWhateverComesBetween) {
  const std::string check = "guild-member/get-accept-join-guild", join = "guild-request/store";
  const DataGuild alone{.name = "Mine", .verificationType = EGuildVerification::VerificationNeeded};
  const auto joining = [&](const std::string& answer) {
    // Copies the answer and the path, because the step runs long after the argument is gone.
    return [=, this] {
      server.lie(join, answer);
      guilds().RequestJoinGuild(4, {});
    };
  };
  // Things that may happen while the founding is unsettled: joins with various answers, a refused
  // check, a second founding, a restart, and a clock set back by a day. None of them may take the
  // gems or count them as spent.
  const std::function<void()> steps[] = {
      joining(R"({"status":-2})"),
      joining(R"({"status":-1})"),
      joining("oops"),
      [&] { server.lie(check, R"({"status":-2})"), guilds().RequestCheckJoinGuild({}); },
      [&] { guilds().RequestCreateGuild(alone, 500, {}); },
      [this] { restart(), server.connect(); },
      [this] { sleep(-86'400'000), frame(); }};
  int spent = 0;
  for (std::size_t i = 0; i < std::size(steps); ++i) {
    hub().AddRes({RES_type::Gem, 0}, 500, "test", false);
    // The check fails as well, or the game could learn of its guild before the step has been
    // tried.
    server.lag("guild/store"), server.fail(check);
    guilds().RequestCreateGuild(alone, 500, {});
    // The server does found the guild, but the game hears only of a timeout.
    server.loseAnswers(), run(0.1f);
    server.mend("guild/store");
    steps[i](), run(0.1f);
    EXPECT_EQ(gemsAndSpent(), std::pair(500, spent)) << i;

    server.mend(check), server.mend(join);
    // The next check is allowed only after this span, and the game notices the jump of the clock
    // in a frame.
    sleep(GuildManager::TIMESPAN_RQ_CHECK_JOIN_GUILD), frame();
    guilds().RequestCheckJoinGuild({}), run(0.1f);
    EXPECT_EQ(me().permissionGuild, Leader) << i;
    // The check has found the guild, so the 500 gems of this round are paid now. The player then
    // leaves, and the next round begins with no gems and no guild.
    EXPECT_EQ(gemsAndSpent(), std::pair(0, spent += 500)) << i;
    guilds().RequestLeaveGuild({}), run(0.1f);
  }
}

TEST_F(GuildManagerTest, GemsThatAnOlderVersionHasSetAsideComeBackOrPayForTheGuild) {
  // The rounds build on each other. Without a guild the 500 gems come back; as Leader the next 500
  // count as spent, and the 500 from the first round remain.
  for (const auto& [role, expected] : {std::pair{None, std::pair(500, 0)}, {Leader, {500, 500}}}) {
    hub().SetIntValue(EKeyInt::gems_set_aside, 500);
    hub().SetGuildInfor(role == Leader ? 7 : 0, role, true);
    restart();
    EXPECT_EQ(gemsAndSpent(), expected);
  }
}

TEST_F(GuildManagerTest, ACopyMadeDuringAFoundingBringsBackTheGemsOrTheGuild) {
  hub().AddRes({RES_type::Gem, 0}, 500, "test", false);
  server.lag("guild/store");
  guilds().RequestCreateGuild({.name = "Mine"}, 500, {});
  // The copy is taken while the founding is still open, so it has to carry what is needed to
  // settle it either way.
  const DataUser pushed = hub().GetAllDataToPushServer();
  server.timeOut();
  run(0.1f);

  // The server writes the membership that it knows of into the copy that it hands out.
  for (const auto& [guildId, role, expected] :
       {std::tuple{0, None, std::pair(500, 0)}, {7, Leader, {0, 500}}, {4, Member, {500, 0}}}) {
    DataUser copy = pushed;
    copy.guildId = guildId, copy.permissionGuild = role;
    ASSERT_TRUE(hub().SyncData(copy));
    restart();
    run(0.1f);
    EXPECT_EQ(gemsAndSpent(), expected) << guildId;
  }
}

TEST_F(GuildManagerTest, ADecisionThatIsRefusedTakesNobodyIn) {
  lead();
  const std::string demoted = R"({"status":2,"members":[{"userId":")" + me().userId + R"(","permissionGuild":1}]})";
  // The request stays in the list when the guild is full or the right is lacking, and goes when
  // the player has joined elsewhere or the own membership has ended. The roles carry over from
  // case to case, so the one that ends the membership comes last.
  const std::tuple<std::string, Status, EPermissionGuild, std::size_t> cases[] = {
      {R"({"status":4})", Status::FullSlot, Leader, 1},
      {R"({"status":0})", Status::FullSlot, Leader, 1},
      {R"({"status":5})", Status::JoinOtherGuild, Leader, 0},
      {demoted, Status::NotPermission, Elder, 1},
      {R"({"status":-1})", Status::WasKicked, None, 0}};
  for (const auto& [answer, status, role, waiting] : cases) {
    // Some answers remove the request, so it is put back for each case.
    guilds().dataGuild->memberRequestJoin = {std::make_shared<DataUser>(DataUser{.userId = "x"})};
    server.lie("", answer);
    std::optional<Status> heard;
    guilds().RequestAcceptJoinGuild({.userId = "x"}, [&](Status said) { heard = said; });
    run(0.1f);
    EXPECT_EQ(std::tuple(heard, me().permissionGuild, guilds().dataGuild->memberRequestJoin.size()),
              std::tuple(status, role, waiting))
        << answer;
    EXPECT_FALSE(guilds().dataGuild->FindMember("x")) << answer;
  }
}

TEST_F(GuildManagerTest, AnAcceptanceIsNoticedAfterLeavingOneGuildAndBeingRefusedByAnother) {
  lead();
  guilds().RequestLeaveGuild({});
  // The run before each request lets the previous answer arrive, as only one request of a kind can
  // be open. The refusal by guild 6 must not wipe out the wait for guild 4.
  for (const int id : {4, 6}) run(0.1f), guilds().RequestJoinGuild(id, {});
  run(0.1f);
  sleep(120'000), frame();
  guilds().RequestCheckJoinGuild({});
  run(0.1f);
  EXPECT_EQ(me().guildId, 4);
  EXPECT_FALSE(guilds().IsWaitingFor(4));
}

TEST_F(GuildManagerTest, OnlyAnAnswerStartsTheWaitForTheNextRequest) {
  std::vector<int> heard;
  const auto ask = [&] {
    guilds().RequestListGuild("", [&](EStatusJoinGuild status) { heard.push_back(static_cast<int>(status)); });
    run(0.1f);
  };
  server.fail("guild/index"), ask();
  server.mend("guild/index"), ask(), ask();
  sleep(GuildManager::TIMESPAN_RQ_LIST_GUILD), frame(), ask();
  sleep(-86'400'000), frame(), ask();  // the clock is set back
  // The failure gives 0 and doesn't start the wait, so the next request succeeds at once with 1.
  // The one right after it comes too early and gets -3. After the full span, and also after the
  // clock was set back, requests go through again.
  EXPECT_THAT(heard, testing::ElementsAre(0, 1, -3, 1, 1));
}

TEST_F(GuildManagerTest, RightsFollowTheServersTableAndLooksTheBuiltInOne) {
  // The table has a row for type 3 alone, the Leader, who may invite but kick nobody. An Elder has
  // no row and so no right. The black in that row is ignored in favour of the built-in colour.
  server.lie("guild-role/get-permission",
             R"({"permissions":[{"type":3,"kick":[],"invite":1,"color":{"r":0,"g":0,"b":0,"a":1}}]})");
  for (int i = 0; i < 2; ++i) guilds().RequestPermission("new"), run(0.1f);
  EXPECT_EQ(server.requests("guild-role/get-permission").size(), 1u);
  EXPECT_FALSE(guilds().CanKick(Leader, Member) || guilds().CanInviteUser(Elder));
  EXPECT_TRUE(guilds().CanInviteUser(Leader));
  EXPECT_EQ(guilds().GetColorPermission(Leader) + guilds().GetColorPermission(None), "B5541CFFFAC004");
}

}
