/*
 * Checks how the server keeps players' accounts: who may save one, which one a social id leads to,
 * and what happens when the file on disk is damaged. Nearly every request goes through ask(),
 * which starts a new server, so an account is found again only if it reached the disk. push() and
 * sync() share one social id, which lets two accounts compete for it. The last test lets the whole
 * game do the pushing and reads the result from the same folder.
 */
#include <fstream>
#include <sstream>

#include "engine/Files.h"
#include "platform/Device.h"
#include "server/ServerTest.h"
#include "support/GameTest.h"
#include "support/WatchLog.h"

using testing::HasSubstr;

namespace {

class ServerAccountsTest : public ServerTest {
 protected:
  // A fixed clock makes times predictable: the same moment comes back as lastSave, as the answer
  // of get-utc and as the Date header of 21 October 2015, 07:28:00.
  ServerAccountsTest() { engine::Device::current().setClock(1'445'412'480'000); }

  // The user id stands both in the query and in the body, as the server demands that they agree.
  // The social id has a space, which sync() has to send as %20.
  static std::string push(const std::string& path, const std::string& userId, const std::string& name) {
    return ask(path + "?userId=" + userId, R"({"userId":")" + userId + R"(","socialId":"a b","name":")" + name + "\"}");
  }
  static std::string sync() { return ask("user-info/checkSyncBySocialId?socialId=a%20b&userId=anybody"); }
};

TEST_F(ServerAccountsTest, ASocialIdLeadsToItsFirstAccountUntilThePlayerChoosesAnother) {
  EXPECT_EQ(sync(), "{}");
  EXPECT_EQ(push("user-info/save", "old", "Anna"), "1");
  // A plain save under a social id already in use stores the account but doesn't redirect the id,
  // so sync() still finds Anna. Only saveNewBySocialId moves it to "new".
  EXPECT_EQ(push("user-info/save", "new", "Fresh"), "1");
  EXPECT_THAT(sync(), HasSubstr(R"("name":"Anna")"));
  EXPECT_THAT(sync(), HasSubstr(R"("lastSave":1445412480000)"));
  EXPECT_EQ(push("user-info/saveNewBySocialId", "new", "Fresh"), "1");
  EXPECT_THAT(sync(), HasSubstr(R"("name":"Fresh")"));
}

TEST_F(ServerAccountsTest, WhatIsNoAccountOfTheSenderReplacesNothing) {
  push("user-info/save", "old", "Anna");
  // In turn: nothing, JSON cut short, an array, no user id, somebody else's id, and a field of the
  // wrong type.
  for (const char* body :
       {"", "{\"userId\":\"old\",", "[]", "{}", R"({"userId":"other"})", R"({"userId":"old","vip":"x"})"}) {
    EXPECT_EQ(ask("user-info/save?userId=old", body), "0") << body;
  }
  // Here query and body agree, but the id belongs to one of the computer's rivals.
  EXPECT_EQ(push("user-info/save", "rival-1", "Teacup"), "0");
  EXPECT_THAT(sync(), HasSubstr(R"("name":"Anna")"));
}

TEST_F(ServerAccountsTest, ADamagedFileGivesWayToItsCopy) {
  // The files are closed first because the test goes on to read and change the book behind the
  // engine's back.
  push("user-info/save", "old", "Anna"), engine::Files::close();
  const auto book = engine::Files::folder() / "server/accounts.json";
  std::stringstream text;
  text << std::ifstream(book).rdbuf();
  std::string changed = text.str();
  changed.at(changed.find("Anna")) = 'E';  // still a valid record, which only the checksum tells from the true one
  std::ofstream(book) << changed;
  expectError("doesn't fit its checksum");
  EXPECT_THAT(sync(), HasSubstr(R"("name":"Anna")"));
}

TEST_F(ServerAccountsTest, WithNoWholeVersionLeftOneRequestFailsAndTheBookBeginsAnew) {
  const auto folder = engine::Files::folder() / "server";
  push("user-info/save", "old", "Anna"), engine::Files::close();
  // Both versions become readable JSON that fails the checksum, so there is nothing to fall back
  // on. The first request reports this with a 500, and the next finds an empty book that can be
  // saved to again.
  for (const char* version : {"accounts.json", ".accounts.json.previous"}) std::ofstream(folder / version) << "{}";
  expectError("doesn't fit its checksum");

  EXPECT_EQ(sync(), "HTTP/1.1 500 Internal Server Error");
  EXPECT_EQ(sync(), "{}");
  EXPECT_EQ(push("user-info/save", "old", "Anna II"), "1");
  EXPECT_THAT(sync(), HasSubstr(R"("name":"Anna II")"));
  EXPECT_TRUE(std::filesystem::exists(folder / ".accounts.json.damaged"));
}

TEST_F(ServerAccountsTest, OthersSeeNoSecretsAndEveryRivalIsMarked) {
  ask("user-info/save?userId=me", R"({"userId":"me","socialId":"s","deviceId":"d","otherData":"{}","name":"Anna"})");
  server::Routes routes;
  std::vector<DataUser> all = server::Accounts("server", routes).All();
  ASSERT_EQ(all.size(), 89u);
  // The sum equals the bare name only if the social id, the device id and the other data were all
  // blanked. The player comes first, followed by 88 rivals.
  EXPECT_EQ(all.front().name + all.front().socialId + all.front().deviceId + all.front().otherData, "Anna");
  for (DataUser& rival : std::span(all).subspan(1)) {
    // InitData() has to succeed before the units are counted in the next line.
    EXPECT_TRUE(rival.name.ends_with(" (bot)") && rival.InitData()) << rival.name;
    EXPECT_EQ(rival.AllUnit.size(), 5u);
  }
}

TEST_F(ServerAccountsTest, ItTellsTheTimeAndKnowsNoOtherHost) {
  EXPECT_EQ(ask("event/get-utc"), "1445412480000");
  EXPECT_EQ(ask("no/such-path"), "HTTP/1.1 404 Not Found");
  LocalServer local("server");
  EXPECT_EQ(local.Answer({.url = "http://time.kettle-brigade.invalid/"}).header("date"),
            "Wed, 21 Oct 2015 07:28:00 GMT");
  EXPECT_FALSE(local.Answer({.url = "https://elsewhere.invalid/"}).ok);
}

using ServerInGameTest = GameTest;

TEST_F(ServerInGameTest, TheGamePushesItsAccountAtEveryStart) {
  shortcuts::reachLevel(7);
  restart();
  run(1);
  server::Routes routes;
  const auto pushed = server::Accounts("server", routes).Find(hub().GetMyInfo().userId);
  ASSERT_TRUE(pushed);
  EXPECT_EQ(pushed->levelCampain, 7);
}

}
