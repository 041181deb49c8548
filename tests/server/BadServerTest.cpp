// The game before a real HTTP client and a server that errs or lies.
#include <thread>

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "framework/ui/UIManager.h"
#include "platform/CurlCarrier.h"
#include "quests/mail/MailManager.h"
#include "social/guild/GuildManager.h"
#include "support/GameTest.h"
#include "support/LoopbackServer.h"

namespace {

constexpr DataTypeResource Gold{RES_type::Gold, 0};

// A correct answer: the announced length is that of the body.
std::string whole(const std::string& body) {
  return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}
// Without a length the client can't tell a finished body from a broken connection.
std::string withoutLength(const std::string& body) {
  return "HTTP/1.1 200 OK\r\n\r\n" + body;
}
// The header still announces the full length, but the last two bytes are missing. cut("101")
// promises 3 bytes and sends "1", which would pass for a success if nobody compared the lengths.
std::string cut(std::string body) {
  return whole(body).substr(0, whole(body).size() - 2);
}
std::string nested(int levels) {
  return std::string(levels, '[') + std::string(levels, ']');
}

class BadServerTest : public GameTest {
 protected:
  // The game asks for https, and this server can't speak it.
  struct Carrier : engine::HttpCarrier {
    explicit Carrier(std::string address) : address(std::move(address)) {}
    void carry(engine::HttpRequest request, Answered answered) override {
      request.url = "http://" + address + request.url.substr(request.url.find('/', 8));
      client.carry(std::move(request), std::move(answered));
    }
    std::string address;
    engine::CurlCarrier client;
  };

  // The members are built before this body runs, so the server already has its address.
  BadServerTest() { engine::Http::shared().use(std::make_unique<Carrier>(server.address())); }

  // Frames take no time in a test, but the server does.
  bool wait(const std::function<bool()>& condition) {
    // Up to 5000 rounds of one frame and at least a millisecond's sleep, so a missing answer fails
    // the test after some seconds instead of hanging it.
    for (int i = 0; i < 5000 && !condition(); ++i) frame(), std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return condition();
  }
  // Sets the answer to every request from now on, whatever its path. The lock is the one the
  // server's handler takes when it reads the answer.
  void say(std::string whole) {
    const std::lock_guard lock(mutex);
    answer = std::move(whole);
  }

  // The order matters: the server's handler uses the mutex and the answer, so they are declared
  // before it and outlive it.
  std::mutex mutex;
  std::string answer;
  LoopbackServer server{[this](auto&&...) {
    const std::lock_guard lock(mutex);
    return answer;
  }};
};

// Most of the bad answers contain a "1" that would mean success, so each must be turned down for
// its form: its status, its missing or wrong length, or its size. The nine megabytes are spaces
// before a valid 1.
TEST_F(BadServerTest, WhatIsNoAnswerChangesNothing) {
  const struct {
    const char* name;
    std::string answer;
    bool isBelieved;
  } answers[] = {
      {"a number", whole("1"), true},
      {"an error", "HTTP/1.1 500 Out of Fuel\r\nContent-Length: 1\r\n\r\n1", false},
      {"no end", withoutLength("1"), false},
      {"half of it", cut("101"), false},
      {"an apology", whole(R"({"error":"Server busy"})"), false},
      {"a page", whole("<html>"), false},
      {"nested brackets", whole(nested(120'000)), false},
      {"nine megabytes", whole(std::string(9 << 20, ' ') + "1"), false},
  };
  for (const auto& [name, answer, isBelieved] : answers) {
    say(answer);
    // An empty optional means that the callback hasn't come yet, which a plain 0 couldn't tell
    // from a refusal.
    std::optional<int> heard;
    hub().SaveDataUser([&](int said) { heard = said; }, false);
    ASSERT_TRUE(wait([&] { return heard.has_value(); })) << name;
    EXPECT_EQ(heard == 1, isBelieved) << name;
  }
  EXPECT_THAT(writtenLines(), testing::Contains(testing::HasSubstr("user-info/save: The answer is too long")));
}

TEST_F(BadServerTest, OnlyAClearAnswerDecidesAboutTheCopyOfAnAccount) {
  hub().SetSocialInfor("Anna", "anna@sign-in");
  // It ends inside the deviceId string, and the rows below complete it: another device gives 1,
  // this very device gives 2.
  const std::string mine = R"({"userId":")" + hub().GetMyInfo().userId + R"(","socialId":"anna@sign-in","deviceId":")";
  const std::pair<std::string, int> answers[] = {{R"({"error":"Server busy"})", 0},
                                                 {R"({"status":503})", 0},
                                                 {R"({"status":0,"message":"Server busy"})", 0},
                                                 {"null", 0},
                                                 {R"({"userId":"x"})", 1},
                                                 {mine + R"(another one"})", 1},
                                                 {mine + hub().GetMyInfo().deviceId + R"("})", 2},
                                                 {R"({"status":1,"userId":null})", 2},
                                                 {"{}", 2}};
  for (const auto& [answer, status] : answers) {
    // A row that ends in 2 leaves the flag set, so it is cleared before each answer.
    DataManager::SetHasSynchData(false);
    say(whole(answer));
    std::optional<int> heard;
    hub().RequestSynchData([&](int said, const std::shared_ptr<DataUser>& copy) {
      heard = said;
      // Should a copy be handed over, it must carry the social id of the sign-in, even when the
      // answer named none.
      if (copy) EXPECT_EQ(copy->socialId, "anna@sign-in") << answer;
    });
    ASSERT_TRUE(wait([&] { return heard.has_value(); })) << answer;
    EXPECT_EQ(heard, status) << answer;
    EXPECT_EQ(DataManager::HasSynchData(), status == 2) << answer;
  }
}

TEST_F(BadServerTest, ALetterCanOnlyGive) {
  // The player gets some gold first, so that a negative gift would have something to take.
  give(Gold, 5'000'000);
  const int before = hub().GetRes(Gold);
  const std::string gold =
      R"({"type":{"resType":)" + std::to_string(static_cast<int>(RES_type::Gold)) + R"(},"amount":)";
  // Of the gifts in the letter "thief" only the 7 gold may count. The others have a negative
  // amount, an unknown type or an id that must not be accepted, and the letter before it has no id
  // at all.
  std::string letters = R"([{"title":"Nameless"},{"id":"thief","title":"For you!","gifts":[)" + gold + "-2147483648}," +
                        gold + R"(7},{"type":{"resType":9999},"amount":1},)" +
                        R"({"type":{"resType":2,"id":3},"amount":1},{"type":{"resType":6,"id":9999},"amount":1}]})";
  // These 8000 letters, each with a text of 400 characters, test the limit: the box may keep 300
  // at most.
  for (int i = 0; i < 8000; ++i)
    letters += R"(,{"id":")" + std::to_string(i) + R"(","des":")" + std::string(400, 'x') + "\"}";
  expectError("is no gift");
  say(whole(letters + "]"));
  MailManager& box = *MailManager::Instance();
  // With the box emptied here, any letter found later must come from this answer.
  box.lisCachetMail.clear();
  sleep(3 * 3'600'000);
  run(601);
  go({"Small/Mail"});
  ASSERT_TRUE(wait([&] { return !box.lisCachetMail.empty(); }));
  EXPECT_LE(box.lisCachetMail.size(), 300u);
  EXPECT_TRUE(shows("For you!"));
  go({"Letter/Claim", "CONTINUE"});
  EXPECT_EQ(hub().GetRes(Gold), before + 7);
}

TEST_F(BadServerTest, AGuildMayExplainWhyItRefuses) {
  using enum EStatusJoinGuild;
  // A status that the guild request knows, -2, becomes a refusal. An unrelated one such as 503 is
  // an error and must not be taken for the guild's decision.
  for (const auto& [answer, status] :
       {std::pair{R"({"status":-2,"message":"We are full"})", HasNotAccept}, {R"({"status":503})", Error}}) {
    say(whole(answer));
    std::optional<EStatusJoinGuild> heard;
    GuildManager::Instance()->RequestJoinGuild(7, [&](EStatusJoinGuild said) { heard = said; });
    ASSERT_TRUE(wait([&] { return heard.has_value(); })) << answer;
    EXPECT_EQ(heard, status) << answer;
  }
}

TEST_F(BadServerTest, AGuildThatIsNoMoreSetsItsMembersFree) {
  // A failing server proves nothing about the guild, so the player stays a member. Only a clear
  // null says that it is gone and resets his guildId to 0.
  for (const auto& [answer, isFree] : {std::pair{R"({"status":503})", false}, {"null", true}}) {
    hub().SetGuildInfor(7, EPermissionGuild::Member);
    say(whole(answer));
    std::optional<EStatusMemberGuild> heard;
    GuildManager::Instance()->RequestGuildInfo(7, [&](EStatusMemberGuild said) { heard = said; }, false);
    ASSERT_TRUE(wait([&] { return heard.has_value(); })) << answer;
    EXPECT_EQ(hub().GetMyInfo().guildId == 0, isFree) << answer;
  }
}

}
