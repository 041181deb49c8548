/*
 * Lets several players take turns at one local server and checks what each sees of guilds,
 * requests, ranks and chat. turnOf() ends the running game and starts the next player's, with a
 * data folder of his own, the common server folder and a later clock. Player is a test fixture
 * used as a plain object, which the test bodies drive through presses and texts. The game's
 * singletons belong to whoever has the turn, so an id that is needed later must be copied before
 * the next turn. Several tests hold back, lose or refuse the server's answers to see how the game
 * recovers.
 */
#include "data/ConfigStats.h"
#include "data/modes/CommanderDataManager.h"
#include "engine/interface/InputField.h"
#include "framework/ui/UIManager.h"
#include "server/LocalServer.h"
#include "social/chat/ChatManager.h"
#include "social/chat/FIRDatabase.h"
#include "social/guild/GuildManager.h"
#include "support/FlakyServer.h"
#include "support/GameTest.h"

using testing::HasSubstr;

namespace {

using enum EPermissionGuild;

// A player at a device of his own. Several take turns at one stand-in server.
class Player : public GameTest {
 public:
  // prepare() is static because it is handed to the base class before the Player part of the
  // object exists.
  Player(const std::string& name, const Options& options) : GameTest([&] { prepare(name); }, options) { run(0.5f); }
  using GameTest::go, GameTest::hub;

  // Belongs to the player whose turn it is; don't keep the reference across turnOf().
  static DataUser& me() { return hub().GetMyInfo(); }
  void write(std::string_view field, const std::string& text) {
    // Emptied first, or the typed text would be added to what the field already holds.
    find(field)->get<engine::InputField>()->setText("");
    press(field);
    type(text);
  }
  void found(const std::string& name) {
    go({"Tabs/Guild", "Found"});
    write("Form/GuildName", name);
    go({"Create", "Yes"});
  }
  void say(const std::string& text) {
    // The chat refuses a message that follows too soon on the last one, so he waits before he
    // writes.
    run(2);
    write("Line", text);
    go({"Send"});
  }
  // Toasts come one at a time.
  void calmDown() { run(3); }

 private:
  static void prepare(const std::string& name) {
    shortcuts::skipTutorial();
    ConfigStats::cfRpMilitaryRankUnlockGuild = EMilitaryRank::NEWBIE;
    // The name shows that this player was prepared in an earlier turn. Without this return he
    // would get another 500 gems each time, and the checks of the founding price would fail. What
    // stands above it is needed in every turn.
    if (me().name == name) return;
    hub().SetName(name);
    hub().AddRes({RES_type::Gem, 0}, 500, "test", false);
  }
  // The base class demands a body; this fixture is created by hand and not run by the framework.
  void TestBody() override {}
};

class GuildLifeTest : public testing::Test {
 protected:
  // Each turn begins some minutes after the last one, when the game asks the server again.
  Player& turnOf(const std::string& name, int minutesLater = 11) {
    // The old game has to end before the next begins, since both would use the same singletons.
    // References to the earlier player are invalid from here on.
    player.reset();
    Driver::Options options = shortcuts::plainStart();
    // The hash makes a usable folder name even of a player's name with quotes and angle brackets,
    // and the same name leads back to the same saved game.
    options.data = folder.path() / std::to_string(std::hash<std::string>()(name));
    // The clock is in milliseconds and runs on through the whole test: the usual 11 minutes add
    // 660,000, so no turn begins earlier than the one before.
    options.clock = clock += minutesLater * 60'000;
    options.seed = ++turns;
    options.preferences["local_server_folder"] = (folder.path() / "server").string();
    std::filesystem::create_directories(options.data);
    player.emplace(name, options);
    // The id is known only once his game runs. The entry is the name of his row in the list of
    // members.
    rowOf[name] = "Member-" + Player::me().userId;
    return *player;
  }
  static DataUser& me() { return Player::me(); }

  // Declared before the player, so that it is destroyed after him and the folder outlives the game
  // that uses it.
  TemporaryFolder folder;
  std::optional<Player> player;
  std::map<std::string, std::string> rowOf;
  std::int64_t clock = Driver::Options().clock;
  std::uint64_t turns = 0;
};

TEST_F(GuildLifeTest, ThreePlayersFoundJoinRuleChatAndLeave) {
  // Markup and quotes in a name must show up as plain text and not colour the row or break what is
  // stored.
  const std::string bob = "<color=#f00>\"Bob\"";
  turnOf("Anna").found("Tea Cosy");
  // Founding takes the whole 500 gems that prepare() gave her.
  EXPECT_EQ(std::pair(me().permissionGuild, Player::hub().GetRes(RES_type::Gem)), std::pair(Leader, 0));
  player->go({"More", "GuildSettings", "Terms/Open", "OnRequest", "Terms/Shut", "ChangeEmblem", "Choice2",
              "Backgrounds", "Choice3"});
  player->go({"UiChangeAvaGuild/Window/Close"});
  player->write("Form/Motto", "Warm & dry = #1");
  player->go({"UiGuildSetting//Save", "Invite"});
  EXPECT_TRUE(player->shows("Invitation"));
  player->calmDown();
  player->go({"UiChat/Window/Close", "Invite"});
  // The missing last digit leaves room for the seconds that have passed: anything from 00:09:50 to
  // 00:09:59 fits a wait of ten minutes.
  EXPECT_TRUE(player->shows("Try again in 00:09:5"));

  turnOf(bob).go({"Tabs/Guild"});
  // Capitals find "Tea Cosy" too, while Guild1 has to drop out of the list.
  player->write("SearchText", "COSY");
  player->go({"Search", "Guild7"});
  EXPECT_TRUE(player->shows("Warm & dry = #1"));
  EXPECT_FALSE(player->shows("Guild1"));
  player->go({"UiGuildInfoView/Window/Close", "Guild7/Join"});
  EXPECT_TRUE(player->shows("Guild7/Withdraw"));
  // Copied now, because me() is somebody else in the next turn.
  const std::string bobsId = me().userId;

  turnOf("Cleo").go({"Small/Chat"});
  player->say("Is there tea? <size=200>" + std::string(70, 'W'));
  player->go({"Invitation/Join"});
  const std::string cleosId = me().userId;

  turnOf("Anna").go({"Tabs/Guild"});
  EXPECT_TRUE(player->shows("Requests/Dot"));
  player->go({"Requests", "Applicant-" + bobsId + "/Accept", "Applicant-" + cleosId + "/Accept"});
  // Each Promote is one step: both rise from Member to Elder, then Cleo goes back to Member and
  // Bob on to Co-leader.
  player->go({"UiGuildRecruitment/Window/Close", rowOf[bob], "Promote", "Yes", rowOf["Cleo"], "Promote", "Yes"});
  player->go({rowOf["Cleo"], "Demote", "Yes", rowOf[bob], "Promote", "Yes"});
  EXPECT_THAT(player->text(rowOf[bob]), testing::AllOf(HasSubstr("color=#f00>"), HasSubstr("[Co-leader]")));
  EXPECT_THAT(player->text(rowOf["Cleo"]), HasSubstr("[Member]"));

  turnOf("Cleo").go({"Small/Chat", "GuildTab"});
  player->say("Hello mates");

  turnOf(bob).go({"Small/Chat", "GuildTab"});
  EXPECT_TRUE(player->shows("Hello mates"));
  player->go({"UiChat/Window/Close", "Tabs/Guild", rowOf["Anna"]});
  // A co-leader has no power over the leader, though he may kick a plain member, as he does next.
  EXPECT_FALSE(player->shows("Kick") || player->shows("Demote"));
  player->go({"UiGuildUserInfo/Window/Close", rowOf["Cleo"], "Kick", "Yes"});
  EXPECT_FALSE(player->shows(rowOf["Cleo"]));

  turnOf("Cleo").go({"Small/Chat"});
  EXPECT_FALSE(player->shows("GuildTab"));
  EXPECT_EQ(me().guildId, 0);

  // The leader can't leave while others remain, so she is still Leader after this. Promoting the
  // co-leader once more hands the guild to Bob, and then she may go.
  turnOf("Anna").go({"Tabs/Guild", "More", "Leave", "Yes"});
  EXPECT_EQ(me().permissionGuild, Leader);
  player->go({rowOf[bob], "Promote", "Yes", "More", "Leave", "Yes"});
  EXPECT_TRUE(player->shows("QuickJoin"));

  turnOf(bob).go({"Tabs/Guild"});
  EXPECT_EQ(me().permissionGuild, Leader);
  EXPECT_FALSE(player->shows(rowOf["Anna"]));
}

TEST_F(GuildLifeTest, AloneHeGoesFromOneOfTheComputersGuildsToAnotherAndLeavesItsRoomBehind) {
  turnOf("Anna").go({"Tabs/Guild", "Guild5/Join"});
  EXPECT_TRUE(player->shows("can't take you"));
  player->go({"QuickJoin"});
  player->go({"Member-rival-26"});
  EXPECT_TRUE(player->shows("(bot)") && player->shows("TeamPower"));
  player->go({"UiGuildUserInfo/Window/Close", "Tabs/Home", "Small/Chat", "GuildTab"});
  player->say("First guild");
  EXPECT_TRUE(player->shows("First guild") && player->shows("stay on this device"));

  player->go({"UiChat/Window/Close", "Tabs/Guild", "More", "Leave", "Yes", "Guild4/Join"});
  // Three minutes pass, and when he opens the guild screen again it must show the second guild.
  player->sleep(180'000);
  player->go({"Tabs/Home", "Tabs/Guild"});
  EXPECT_THAT(player->text("InfoPage/About"), HasSubstr("Order of the Ladle"));
  player->go({"Tabs/Home", "Small/Chat", "GuildTab"});
  EXPECT_FALSE(player->shows("First guild"));
}

TEST_F(GuildLifeTest, AloneHeFoundsAGuildToWhichRivalsComeAndGetsALetter) {
  turnOf("Anna").found("Tea Cosy");
  const auto guild = [] { return GuildManager::Instance()->dataGuild; };
  turnOf("Anna").go({"Tabs/Guild"});
  // A rival has joined by himself in the minutes between the two turns.
  ASSERT_EQ(guild()->members.size(), 2u);
  const std::string rival = "Member-" + guild()->members.back()->userId;
  player->go({rival, "Promote", "Yes"});
  EXPECT_THAT(player->text(rival), testing::AllOf(HasSubstr("(bot)"), HasSubstr("[Elder]")));
  // With the rival gone and the guild open on request only, the next one to come must apply and
  // can't walk in.
  player->go(
      {rival, "Kick", "Yes", "More", "GuildSettings", "Terms/Open", "OnRequest", "Terms/Shut", "UiGuildSetting//Save"});

  // Three hours bring exactly one applicant; accepting him makes two members again.
  turnOf("Anna", 3 * 60).go({"Tabs/Guild", "Requests"});
  ASSERT_EQ(guild()->memberRequestJoin.size(), 1u);
  player->go(
      {"Applicant-" + guild()->memberRequestJoin.front()->userId + "/Accept", "UiGuildRecruitment/Window/Close"});
  EXPECT_TRUE(player->shows("Members: 2/30"));
  player->go({"Tabs/Home", "Small/Mail", "Your first guild"});
  EXPECT_TRUE(player->shows("TEAPARTY"));
}

TEST_F(GuildLifeTest, FromTheMomentOfHisKickHeCanNeitherReadNorWriteTheGuildsRoom) {
  turnOf("Anna").found("Tea Cosy");
  const std::string anna = me().userId;
  player->go({"Tabs/Home", "Small/Chat", "GuildTab"});
  player->say("Members only");
  turnOf("Bob").go({"Tabs/Guild"});
  player->write("SearchText", "7");
  player->go({"Search", "Guild7/Join", "Tabs/Home", "Small/Chat", "GuildTab"});
  EXPECT_TRUE(player->shows("Members only"));

  FlakyServer server;
  server.fail("guild/show");  // so his game goes on believing that he is a member
  // The kick goes straight to the server's folder in Anna's name while Bob's game is running, so
  // nothing in his game tells him of it.
  LocalServer(folder.path() / "server")
      .Answer({.url = "/api/kestrel/guild-member/destroy-member?userId=" + anna + "&memberId=" + me().userId});
  player->say("Still here");
  EXPECT_FALSE(player->shows("Members only") || player->shows("Still here"));
  player->go({"UiChat/Window/Close", "Small/Chat", "GuildTab"});
  EXPECT_FALSE(player->shows("Members only"));
  // -1 stands for no answer yet. The 0 expected below proves that one came, and Anna's last look
  // proves that the messages are still there.
  int deleted = -1;
  FIRDatabase::Instance()->DeleteDatabase("Chat_Guild/0_0_1/7", [&](int answer) { deleted = answer; }, {});
  server.mend("guild/show");
  player->go({"UiChat/Window/Close", "Small/Chat"});
  EXPECT_EQ(std::pair(deleted, me().guildId), std::pair(0, 0));
  EXPECT_FALSE(player->shows("GuildTab"));

  turnOf("Anna").go({"Small/Chat", "GuildTab"});
  EXPECT_TRUE(player->shows("Members only"));
  EXPECT_FALSE(player->shows("Still here"));
}

TEST_F(GuildLifeTest, AnAnswerThatNeverComesLeavesNoSpinnerAndNoHalfJoinedPlayer) {
  turnOf("Anna").go({"Tabs/Guild"});
  FlakyServer server;
  // The server does what it is asked, but its answer is held back until answerLate().
  server.lag("guild-request/store");
  player->go({"QuickJoin"});
  server.timeOut();
  player->run(0.2f);
  EXPECT_FALSE(player->shows("UiLoading") || player->shows("InfoPage"));
  player->go({"Guild1/Join", "Tabs/Home"});
  server.answerLate();
  player->Driver::killAndRestart();  // the server has taken him in, and he never heard of it
  shortcuts::waitForHome(*player);
  player->go({"Tabs/Guild"});
  EXPECT_TRUE(player->shows("InfoPage") && GuildManager::Instance()->KnowsOwnGuild());
}

TEST_F(GuildLifeTest, AGuildThatIsGoneLeavesNoBlankRow) {
  turnOf("Anna").found("Tea Cosy");
  player->go({"Invite"});
  player->calmDown();
  // She may leave although she leads, because nobody else is in the guild. It ends with her, while
  // the invitation stays in the chat.
  player->go({"UiChat/Window/Close", "More", "Leave", "Yes"});
  player->sleep(200'000);
  player->go({"Tabs/Home", "Small/Chat", "Invitation/Look"});
  EXPECT_TRUE(player->runUntil([this] { return player->shows("That didn't work."); }, 1));
  EXPECT_FALSE(GuildManager::Instance()->FindGuild(7));
}

TEST_F(GuildLifeTest, TheListOfGuildsAlsoWorksAsAScreenOfItsOwn) {
  turnOf("Anna");
  UIManager::Instance()->ShowUI(UIName::GuildList);
  player->go({"Guild1/Join"});
  EXPECT_EQ(me().guildId, 1);
}

TEST_F(GuildLifeTest, ARequestEndsWhenItIsWithdrawnOrRejected) {
  turnOf("Anna").found("Tea Cosy");
  player->go({"More", "GuildSettings", "Terms/Open", "OnRequest", "Terms/Shut", "UiGuildSetting//Save"});
  const auto ask = [this](const std::string& name) {
    turnOf(name).go({"Tabs/Guild"});
    player->write("SearchText", "7");
    player->go({"Search", "Guild7/Join"});
    return "Applicant-" + me().userId;
  };
  // The two turns run in this order, so the player who withdraws in the next line is Cleo. Bob's
  // request is left for Anna to reject.
  const std::string bob = ask("Bob"), cleo = ask("Cleo");
  player->go({"Guild7/Withdraw"});

  turnOf("Anna").go({"Tabs/Guild", "Requests", bob + "/Reject"});
  EXPECT_FALSE(player->shows(bob) || player->shows(cleo));
  turnOf("Bob");
  EXPECT_EQ(me().guildId, 0);
  EXPECT_FALSE(GuildManager::Instance()->IsWaitingFor(7));
}

TEST_F(GuildLifeTest, ALongChatOpensAtItsNewestMessage) {
  turnOf("Anna");
  // Sixty messages, No. 100 to No. 159, are more than the window holds. The 500 line breaks in the
  // name must not push the newest one out of sight.
  for (int i = 100; i < 160; ++i) {
    const DataChat message{
        .userId = "other", .name = std::string(500, '\n'), .time = i, .message = "No. " + std::to_string(i)};
    ChatManager::Instance()->PushDataChatGlobal(engine::toJsonText(message));
  }
  player->go({"Small/Chat"});
  EXPECT_TRUE(player->shows("No. 159"));
  player->drag("Messages", {0, -400});
  player->run(3);
  EXPECT_FALSE(player->shows("No. 159"));
  // A message of his own brings the list back to its end, though he had scrolled away.
  player->say("Mine");
  EXPECT_TRUE(player->shows("Mine"));
}

TEST_F(GuildLifeTest, EachChannelIsARoomOfItsOwn) {
  turnOf("Anna").go({"Small/Chat"});
  player->say("Anybody here?");
  // Written without the pause that say() makes, so the chat must refuse it.
  player->write("Line", "Too soon");
  player->go({"Send"});
  EXPECT_TRUE(player->shows("Take a breath"));
  player->go({"ChangeRoom", "Deutsch"});
  player->write("Channel", "250");
  player->go({"Enter"});
  // 250 is beyond the last channel and becomes 100.
  EXPECT_EQ(player->text("GlobalTab"), "Deutsch 100");
  EXPECT_FALSE(player->shows("Anybody here?"));
}

TEST_F(GuildLifeTest, FoundingCostsNothingWhenItFailsAndItsPriceWhenTheAnswerOutlastsTheScreen) {
  turnOf("Anna");
  FlakyServer server;
  server.fail("guild/store");
  player->found("Tea Cosy");
  EXPECT_FALSE(player->shows("UiLoading"));
  EXPECT_EQ(Player::hub().GetRes(RES_type::Gem), 500);

  server.lag("guild/store");
  // The form is still open with its name after the failure, so he just confirms again.
  player->go({"Create", "Yes"});
  // Long enough for the game to stop waiting, so that he can close the screen. The answer arrives
  // afterwards and must still take the 500 gems and open the guild.
  player->run(16);
  player->go({"UiGuildCreate/Window/Close"});
  server.answerLate();
  player->run(0.2f);
  EXPECT_EQ(Player::hub().GetRes(RES_type::Gem), 0);
  EXPECT_TRUE(player->shows("InfoPage"));
}

TEST_F(GuildLifeTest, AFounderSeesHisGuildThoughTheAnswerWasLost) {
  turnOf("Anna");
  FlakyServer server;
  server.lag("guild/store");
  player->found("Tea Cosy");
  // The guild exists on the server, but the game isn't told. It has to find that out by asking
  // again, and then charge the price.
  server.loseAnswers();
  player->run(1);
  EXPECT_FALSE(player->shows("UiGuildCreate"));
  EXPECT_TRUE(player->shows("InfoPage") && player->shows("Tea Cosy"));
  EXPECT_EQ(Player::hub().GetRes(RES_type::Gem), 0);
}

TEST_F(GuildLifeTest, HisOwnCardShowsHisFormation) {
  turnOf("Anna").found("Tea Cosy");
  Player::hub().commanderDataManager->DbCommander->formation = {0};
  player->go({rowOf["Anna"]});
  EXPECT_EQ(player->text("TeamPower"), "Formation power: " + std::to_string(me().power));
}

TEST_F(GuildLifeTest, AGuestCanLookAtAMembersCard) {
  turnOf("Anna").go({"Tabs/Guild", "Guild1", "Member-rival-26"});
  EXPECT_TRUE(player->shows("UiUserInfo//TeamPower"));
}

TEST_F(GuildLifeTest, AGuildThatCannotBeFetchedCanBeTriedAgain) {
  turnOf("Anna").go({"Tabs/Guild", "QuickJoin", "Tabs/Home"});
  // Forgets the guild that is already loaded, so that the screen must fetch it and runs into the
  // failure.
  GuildManager::Instance()->dataGuild = nullptr;
  FlakyServer server;
  server.fail("guild/show");
  player->go({"Tabs/Guild"});
  EXPECT_FALSE(player->shows("UiLoading") || player->shows("InfoPage"));
  server.mend("guild/show");
  player->go({"Retry"});
  EXPECT_TRUE(player->shows("Elevenses Club"));
  EXPECT_FALSE(player->shows("Retry"));
}

}
