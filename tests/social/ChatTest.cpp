/*
 * Checks the chat from its screen down to the database: rooms that are cut when full, private
 * rooms, paths, the end of listening, the limit on sending and the layout of foreign text.
 * Messages are pushed to a room and come back as reports to whoever listens there, which is why
 * the tests run a frame between pushing and looking. Two tests replace the database, one with none
 * at all and one with a database that answers from its own threads.
 */
#include <atomic>
#include <thread>

#include "framework/ui/Localized.h"
#include "framework/ui/UIManager.h"
#include "platform/local/LocalDatabase.h"
#include "platform/RealtimeDatabase.h"
#include "screens/chat/HoldChat.h"
#include "screens/chat/UiChat.h"
#include "social/chat/ChatManager.h"
#include "social/chat/FIRDatabase.h"
#include "support/GameTest.h"
#include "widgets/players/PlayerLook.h"

using engine::RealtimeDatabase;
using testing::ElementsAre;

namespace {

class ChatTest : public GameTest {
 protected:
  static ChatManager& chat() { return *ChatManager::Instance(); }
  static std::vector<std::string> messages() {
    std::vector<std::string> texts;
    for (const DataChat& heard : chat().listChatGlobal.Copy()) texts.push_back(heard.message);
    return texts;
  }
  void say(const std::string& text) {
    chat().PushDataChatGlobal(engine::toJsonText(DataChat{.time = now(), .message = text}));
    frame();
  }
};

TEST_F(ChatTest, AFullRoomLosesItsOlderHalfForEverybody) {
  // With a limit of 4, five messages leave c, d and e, as the older a and b are removed. The
  // restart then shows that they are gone from the database too, not just from the list in memory.
  ChatManager::cfLimitChatAmount = 4;
  chat().ListenChatGlobal({});
  for (const char* const text : {"a", "b", "c", "d", "e"}) say(text);
  chat().ListenChatGlobal({});  // reports the room again
  frame();
  EXPECT_THAT(messages(), ElementsAre("c", "d", "e"));
  restart();
  chat().ListenChatGlobal({});
  frame();
  EXPECT_THAT(messages(), ElementsAre("c", "d", "e"));
}

TEST(LocalDatabaseTest, TheRemovalsOfOneFrameAreOneChange) {
  Driver driver;
  int asked = 0, removed = 0;
  // Each call hands the database a new number, and the count shows how often it asked for one.
  engine::LocalDatabase database("server", [&](const std::string&) { return ++asked; });
  std::vector<std::string> keys;
  database.listen("room", "", [&](const RealtimeDatabase::Report& report) { keys.push_back(report.key); });
  for (int i = 0; i < 4; ++i) database.push("room", "{}", [](const std::string&) {});
  asked = 0;
  // No frame has run since the pushes: this database reports within push, so the keys are known
  // already. Taking the first three requires that there are at least three.
  for (const std::string& key : std::span(keys).first(3))
    database.remove("room/" + key, [&](const std::string& error) { removed += error.empty(); });
  driver.frame();
  EXPECT_EQ(std::pair(asked, removed), std::pair(1, 3));
  std::vector<std::string> kept;
  database.listen("room", "", [&](const RealtimeDatabase::Report& report) { kept.push_back(report.key); });
  EXPECT_THAT(kept, ElementsAre(keys.back()));
}

TEST_F(ChatTest, APrivateRoomReportsToBothAndIsKeptShort) {
  const std::string room = chat().getDbFriendChatName("other", hub().GetMyInfo().userId);
  // Ends the earlier listening first, so that the new one hears the room from its start. The
  // callback uses the message without a check for null, which is fine only because the test pushes
  // readable ones.
  const auto listen = [&](std::vector<std::int64_t>& times) {
    FIRDatabase::Instance()->StopListenChildAdd(room);
    chat().listenFriendChat("other", [&](const DataChat* heard) {
      times.push_back(heard->time);
      chat().dicChatFriend["other"].addListChat(*heard);
    });
  };
  ChatManager::cfLimitChatAmount = 52;
  std::vector<std::int64_t> all, kept;
  listen(all);
  // The time serves as a number from 0 to 51. The first listener hears all 52, then the full room
  // loses its 50 oldest, and the second listener finds 50 and 51.
  for (int i = 0; i < 52; ++i) FIRDatabase::Instance()->PushData(room, engine::toJsonText(DataChat{.time = i}), {}, {});
  frame();
  listen(kept);
  frame();
  EXPECT_EQ(all.size(), 52u);
  EXPECT_THAT(kept, ElementsAre(50, 51));
}

TEST_F(ChatTest, WithoutADatabaseTheChatOpensAndSaysThatItCannotSend) {
  RealtimeDatabase::use(nullptr);
  go({"Small/Chat", "Line"});
  type("Anybody?");
  go({"Send"});
  EXPECT_TRUE(shows(Localized("not_internet")));
  int pushed = -1;
  // Without a database the answer 0 comes at once, before any frame; -1 would mean that none came.
  FIRDatabase::Instance()->PushData("room", "{}", [&](int answer) { pushed = answer; }, {});
  EXPECT_EQ(pushed, 0);
}

TEST_F(ChatTest, PathsFollowTheirVersions) {
  chat().SetCfVersionChat("a,b,c,d");
  // The first version goes into the global path, the third into that of friends. The global path
  // ends with the channel, and y2 stands before x1 although it was passed second.
  EXPECT_EQ(chat().getDatabaseGlobalChatName(), "Chat_Global/a/0/1");
  EXPECT_EQ(chat().getDbFriendChatName("x1", "y2"), "Chat_Friend/c/y2x1");
  // The shorter list replaces the longer one as a whole: the guild path falls back to 0_0_1 and
  // keeps nothing of the four versions.
  chat().SetCfVersionChat("a,b");
  EXPECT_EQ(chat().getDatabaseGuildChatName(42), "Chat_Guild/0_0_1/42");
}

TEST_F(ChatTest, OneStopEndsAllListeningOnAPath) {
  const auto database = FIRDatabase::Instance();
  int reports = 0;
  for (int i = 0; i < 2; ++i) database->ListenChildAdd("room", "", [&](auto&&...) { ++reports; }, {});
  database->AddEventOnChildAdd("room", 99, false);
  database->PushData("room", "{}", {}, {});
  frame();
  // The flag picks one of two lists of handles. Only the list for false is emptied, while the two
  // entries for true stay, yet neither listener hears the second push.
  database->StopListenChildAdd("room", false);
  database->PushData("room", "{}", {}, {});
  frame();
  EXPECT_EQ(reports, 2);
  EXPECT_EQ(database->GetEventOnChildAdd("room", true).size(), 2u);
  EXPECT_TRUE(database->GetEventOnChildAdd("room", false).empty());
}

TEST_F(ChatTest, WhoHasSentTooMuchWaits) {
  go({"Small/Chat", "Line"});
  type("Once more");
  run(2);
  // These messages are counted but not sent, so the room stays empty. The typed text survives the
  // refusal and goes out with the next press, after the wait.
  for (int i = 0; i < 16; ++i) UiChat::CountChat("Tab_Global");
  go({"Send"});
  EXPECT_TRUE(messages().empty());
  run(4);
  go({"Send"});
  EXPECT_THAT(messages(), ElementsAre("Once more"));
}

TEST_F(ChatTest, AMessageOfLineBreaksPushesNoOtherOutOfSight) {
  say("Earlier");
  // If all forty breaks were kept, this message could push its neighbours out of view.
  say("Up" + std::string(40, '\n') + "down");
  go({"Small/Chat"});
  UIManager::Instance()->GetUiActive<UiChat>(UIName::Chat)->SpawnNewChat({.message = "Later"});
  frame();
  EXPECT_TRUE(shows("Earlier") && shows("down") && shows("Later"));
}

// Reports and answers from threads of its own, as a real client does.
struct ThreadedDatabase : RealtimeDatabase {
  bool connected() const override { return true; }
  int listen(const std::string& path, const std::string&, Listener listener) override {
    // The lambda copies path and listener, as the references may be gone when the thread runs. The
    // second message has the path as its text, which tells the test what room it came from.
    threads.emplace_back([=] {
      listener({.key = "1", .json = R"({"time":"unreadable"})"});
      listener({.key = "2", .json = R"({"message":")" + path + "\"}"});
    });
    return 0;
  }
  // A room that was left goes on reporting, so the game itself has to drop what comes from it.
  void stop(int) override {}
  void push(const std::string&, const std::string&, Done done) override { threads.emplace_back(done, "refused"); }
  void remove(const std::string&, Done done) override { threads.emplace_back(done, ""); }

  // A jthread joins when it is destroyed, so clearing the list waits until all reports and answers
  // have been handed over.
  std::vector<std::jthread> threads;
};

TEST_F(ChatTest, ReportsFromAnotherThreadReachTheMainOneUnlessTheirRoomWasLeft) {
  auto* const database = new ThreadedDatabase;
  RealtimeDatabase::use(std::unique_ptr<RealtimeDatabase>(database));
  std::vector<bool> readable;
  const auto note = [&, main = std::this_thread::get_id()](const DataChat* heard) {
    EXPECT_EQ(std::this_thread::get_id(), main);
    // Null stands for a message that couldn't be read, and becomes false here.
    readable.push_back(heard);
  };
  chat().ListenChatGlobal(note);
  // The channel changes before any frame has run, so both reports of the first room have to be
  // dropped, however early they arrived.
  ChatManager::CurChannelChat = 2;
  chat().ListenChatGlobal(note);
  std::atomic<int> pushed = -1;
  FIRDatabase::Instance()->PushData("room", "{}", [&](int answer) { pushed = answer; }, {});
  frame();
  database->threads.clear();
  frame();
  EXPECT_THAT(readable, ElementsAre(false, true));
  EXPECT_THAT(messages(), ElementsAre("Chat_Global/0_0_1/0/2"));
  EXPECT_EQ(pushed, 0);
}

TEST(ForeignTextTest, StaysInItsRow) {
  // The emoji counts as two, so 7 + 2 exceeds 8 and it gives way to the ellipsis, which fits
  // exactly. Of five accents on one letter three remain.
  const std::pair<const char*, const char*> cases[] = {{"", ""},
                                                       {"a\nb\tc", "a b c"},
                                                       {"0123456😀", "0123456…"},
                                                       {"น้ำ ấm", "น้ำ ấm"},
                                                       {"e\u0301\u0301\u0301\u0301\u0301a", "e\u0301\u0301\u0301a"}};
  for (const auto& [written, shown] : cases) EXPECT_EQ(PlayerLook::Flattened(written, 8), shown);
}

TEST(ChatLinesTest, BreakBetweenWordsOrCharacters) {
  // The space after a word doesn't count towards the 5, so "ab cd " stays on one line. The emoji
  // counts as two: 4 + 2 is too much, and it moves to the next line undivided.
  const std::pair<const char*, const char*> cases[] = {{"", ""},
                                                       {"ab cd", "ab cd"},
                                                       {"abcdefghijk", "abcde\nfghij\nk"},
                                                       {"ab cd ef gh", "ab cd \nef gh "},
                                                       {"abcd😀e", "abcd\n😀e"}};
  for (const auto& [text, lines] : cases) EXPECT_EQ(ChatInfo::GetNewMessage(text, 5), lines);
}

}
