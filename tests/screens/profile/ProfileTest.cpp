#include "battle/modes/ModeTest.h"
#include "data/account/API_SaveDataUser.h"
#include "data/account/API_SaveNewDataUser.h"
#include "data/account/API_SynchDataUser.h"
#include "data/ConfigStats.h"
#include "engine/Files.h"
#include "engine/interface/InputField.h"
#include "engine/Scenes.h"
#include "framework/store/SaveLoadUtil.h"
#include "framework/ui/UIManager.h"
#include "platform/GameAccount.h"
#include "quests/mail/MailManager.h"
#include "sdk/app/PrefsBase.h"
#include "support/FlakyServer.h"
#include "support/GameTest.h"

namespace {

namespace fs = std::filesystem;
using engine::Files;

const DataTypeResource Gem{RES_type::Gem, 0};
// In milliseconds, and as long as the player has to wait between two saves.
constexpr std::int64_t QuarterOfAnHour = 900'000;

class ProfileTest : public GameTest {
 protected:
  static DataUser& me() { return hub().GetMyInfo(); }

  // The field is emptied first, since typing would otherwise add to the name that it holds.
  void write(const std::string& name) {
    find("NewName")->get<engine::InputField>()->setText("");
    press("NewName");
    type(name);
  }
  void signIn() {
    go({"Me/Profile", "SignIn"});
    ASSERT_TRUE(runUntil([&] { return shows("Facts/Save"); }, 3));
    run(0.5f);  // the first copy is on its way
  }
  // The sleep puts the copy sent at sign-in far enough back for another save to be accepted.
  void signInAndSave() {
    signIn();
    sleep(QuarterOfAnHour);
    go({"Facts/Save"});
  }
  // Deletes all of the player's files but those of the server's stand-in.
  void loseEverything() {
    // The files are closed before they are deleted, and the game is restarted right after, so that
    // it can't go on with what it had in memory. The folder named server stays, or there would be
    // no copy to come back to.
    Files::close();
    for (const auto& entry : fs::directory_iterator(Files::folder())) {
      if (entry.path().filename() != "server") fs::remove_all(entry);
    }
    Driver::killAndRestart();
    // A fresh start lacks the settings with which tests begin, so the whole numbers among them are
    // put back. For values of another type get_if gives null, and they are passed over.
    for (const auto& [key, value] : shortcuts::plainStart().preferences) {
      if (const int* const number = std::get_if<int>(&value)) PrefsBase::setInt(key, *number);
    }
    shortcuts::waitForPlayer(*this);
    shortcuts::skipTutorial();
    shortcuts::waitForHome(*this);
  }
  void loseTheCampaign() {
    damageTheCampaign();
    killAndRestart();
    go({"UiConfirmation//Yes"});  // he is told, and led to his profile
  }
  // Taking the copy starts the game over. Waiting for scene 0 first makes sure that this has begun
  // before the home screen is awaited.
  void takeTheCopy() {
    press("SyncChoice//Confirm");
    ASSERT_TRUE(runUntil([] { return engine::Scenes::running() == 0; }, 1));
    shortcuts::waitForHome(*this);
  }
};

TEST_F(ProfileTest, APictureAndAFrameAreChosenApartAndKept) {
  go({"Me/Profile", "ChangeAvatar", "Choice7", "Picker/Frames", "Choice3"});
  EXPECT_TRUE(shows("Choice3/Ticked"));
  EXPECT_FALSE(shows("Choice7"));
  go({"Picker/Pictures"});
  EXPECT_TRUE(shows("Choice7/Ticked"));
  // The restart shows that both choices were saved, not merely displayed.
  restart();
  EXPECT_EQ(std::pair(me().avaId, me().frameId), std::pair(7, 3));
}

TEST_F(ProfileTest, TheFirstNewNameIsFreeAndNoNameIsMarkup) {
  hub().AddRes(Gem, 99, "test", false);
  go({"Me/Profile", "Rename", "UiInputName//Free", "Rename"});  // the name that he has is no new one
  // Without its spaces this name has three letters, one too few. A refused name must not use up
  // the free change, so Free is pressed again below.
  write(" Ada ");
  go({"UiInputName//Free"});
  EXPECT_TRUE(shows("at least 4"));
  write("<size=99>\"Ада\"");
  go({"UiInputName//Free", "Rename"});
  // The expected text begins after the opening bracket, which leaves open how that one is
  // displayed. The rest must appear as written and not act as markup.
  EXPECT_THAT(text("Profile/PlayerName"), testing::HasSubstr("size=99>\"Ада\""));
  EXPECT_FALSE(shows("UiInputName//Free"));

  // With 99 gems the paid change is refused. One more makes 100, and after the change to Bobbin
  // none are left, so the price is exactly that.
  write("Bo");
  go({"Paid"});
  EXPECT_TRUE(shows("enough"));
  give(Gem, 1);
  write("Bobbin");
  go({"Paid"});
  killAndRestart();
  EXPECT_EQ(me().name, "Bobbin");
  EXPECT_EQ(hub().GetRes(Gem), 0);
}

TEST_F(ProfileTest, WhoLosesHisFilesSignsInAndHasEverythingAgain) {
  shortcuts::growTank(15);
  hub().AddRes(Gem, 777, "test", false);
  go({"Me/Profile", "Rename"});
  write("Adelheid");
  go({"UiInputName//Free", "UiProfile/Window/Close"});
  signInAndSave();
  go({"Facts/Save"});
  // The text stops within the seconds, so any remaining time from 14:50 to 14:59 fits.
  EXPECT_TRUE(shows("Try again in 00:14:5"));
  const std::string userId = me().userId;

  loseEverything();
  // A new id proves that the loss was complete. Otherwise the checks below could pass without any
  // copy.
  ASSERT_NE(me().userId, userId);
  signInAndSave();  // in the wrong order, which must not cost him the copy
  takeTheCopy();
  // The first pass checks what the copy brought, the second what a restart reads back from the
  // files.
  for (int start = 0; start < 2; ++start) {
    EXPECT_EQ(me().userId + me().name, userId + "Adelheid");
    EXPECT_EQ(hub().GetRes(Gem), 777);
    EXPECT_EQ(hub().GetCurrentDataUnit()->level, 15);
    go({"Me/Profile"});
    restart();
  }
}

TEST_F(ProfileTest, HisMailFollowsHimAtOnce) {
  // Lowers the rank that guilds ask for, so that a new player can join one and get its mail.
  ConfigStats::cfRpMilitaryRankUnlockGuild = EMilitaryRank::NEWBIE;
  go({"Tabs/Guild", "QuickJoin", "Tabs/Home"});
  signInAndSave();
  loseEverything();
  signInAndSave();
  takeTheCopy();
  run(1);
  // Exactly one: the mail must neither be missing after the copy was taken nor come twice.
  EXPECT_EQ(std::ranges::count(MailManager::Instance()->lisCachetMail, "first_guild", &DB_Mail::id), 1);
}

TEST_F(ProfileTest, SigningInLeavesACopyAndAClockThatIsSetBackDoesNotKeepHimFromSaving) {
  FlakyServer server;
  signIn();
  EXPECT_EQ(server.requests("user-info/save").size(), 1u);
  sleep(QuarterOfAnHour);
  go({"Facts/Save"});
  // Half an hour back puts the last save in the future. Reckoned plainly, the player would have to
  // wait 30 + 15 = 45 minutes, but the third request must go out at once.
  sleep(-2 * QuarterOfAnHour);
  go({"Facts/Save"});
  EXPECT_EQ(server.requests("user-info/save").size(), 3u);
}

// Built on ModeTest because the offer follows a battle that really has to be won.
struct SignInOfferTest : ModeTest {
  SignInOfferTest() : ModeTest(shortcuts::skipTutorial) {}
};

TEST_F(SignInOfferTest, ComesAfterAWinAndSignsThePlayerIn) {
  PrefsBase::setInt("count_show_ui_login", 0);
  // The first level of the list at which the offer is due.
  shortcuts::reachLevel(hub().levelShowLogin.front());
  go({"UiMain/Play", "UiSelectLevel/Newest", "Window/Fight"});
  waitForTank();
  run(2);  // the curtain opens
  hold("MoveRight");
  ASSERT_TRUE(winUntil("UiWinCampain"));
  go({"Ways/Continue"});
  ASSERT_TRUE(shows("PopupRate"));
  EXPECT_FALSE(shows("UiLogin"));  // one question at a time
  pressKey("Escape");
  go({"UiLogin//SignIn"});
  EXPECT_TRUE(runUntil([this] { return !hub().GetMyInfo().socialId.empty() && !shows("UiLogin"); }, 3));
}

TEST_F(ProfileTest, KeepingThisGameReplacesTheCopyOnceTheServerAnswers) {
  signInAndSave();
  loseEverything();
  const std::string userId = me().userId;
  FlakyServer server;
  // Only the request that replaces the copy fails; signing in still works. The choice then has to
  // stay open, with nothing marked as synchronised, so that the player can try again.
  server.fail("user-info/saveNewBySocialId");
  signIn();
  go({"Facts/Sync", "SyncChoice//Here", "SyncChoice//Confirm"});
  EXPECT_TRUE(shows("SyncChoice"));
  EXPECT_FALSE(shows("UiLoading") || DataManager::HasSynchData());
  server.mend("user-info/saveNewBySocialId");
  go({"SyncChoice//Keep"});
  EXPECT_FALSE(shows("SyncChoice"));
  EXPECT_TRUE(DataManager::HasSynchData());
  // The id is that of the new game, so keeping it has not let the old account in.
  EXPECT_EQ(me().userId, userId);
}

// The stand-in shares its records with the game, so only spelled-out texts show what a real server would get.
TEST_F(ProfileTest, EachRequestOfTheAccountGoesToItsAddress) {
  PrefsBase::setString("server_host", "game.invalid");
  // The blank and the ampersand need escaping in a query: m e becomes m%20e and a&b becomes a%26b.
  // A bare ampersand would start another parameter.
  const DataUser user{.userId = "m e", .socialId = "a&b"};
  FlakyServer server;
  server.fail("");
  API_SaveDataUser::Instance().RequestData(user, [](auto&&...) {}, 15);
  API_SaveNewDataUser::Instance().RequestData(user, [](auto&&...) {}, 15);
  API_SynchDataUser::Instance().RequestData(user, [](auto&&...) {}, 15);
  run(1);

  for (const auto& [path, query, sendsAccount] :
       {std::tuple{"user-info/save", "?userId=m%20e", true},
        {"user-info/saveNewBySocialId", "?userId=m%20e&socialId=a%26b", true},
        {"user-info/checkSyncBySocialId", "?socialId=a%26b&userId=m%20e", false}}) {
    const engine::HttpRequest sent = server.requests(path).at(0);
    EXPECT_EQ(sent.url, std::string("https://game.invalid/api/kestrel/") + path + query);
    // Stops here on a mismatch, because the next line reads the body and must not do so when there
    // is none.
    ASSERT_EQ(sent.body.has_value(), sendsAccount) << path;
    if (sendsAccount) EXPECT_THAT(sent.body->bytes, testing::HasSubstr(R"("userId":"m e")"));
  }
}

TEST_F(ProfileTest, AServerThatMisbehavesIsToldOfAndChangesNothing) {
  shortcuts::reachLevel(3);
  signIn();
  run(3);  // its toast goes
  FlakyServer server;
  // The answers range from no JSON at all, through valid JSON that is no account, to an account
  // cut off in the middle. The last one names another user, which must not be taken over in part.
  const std::function<void()> faults[] = {[&] { server.fail(""); }, [&] { server.lag(""); },
                                          [&] { server.lie("", "<html>"); }, [&] { server.lie("", "7"); },
                                          [&] { server.lie("", R"({"userId":"other","allUnit":)"); }};
  for (int fault = 0; const auto& begin : faults) {
    SCOPED_TRACE(fault++);
    begin();
    sleep(QuarterOfAnHour);
    for (const char* button : {"Facts/Sync", "Facts/Save"}) {
      go({button});
      // Ends the wait for a request that is still unanswered, as under lag, so that the error can
      // appear.
      server.timeOut();
      EXPECT_TRUE(runUntil([&] { return shows("That didn't work.") && !shows("UiLoading"); }, 3)) << button;
      // The message has to go before the next press, or it would be taken for the new one.
      run(3);
    }
  }
  EXPECT_FALSE(DataManager::HasSynchData());
  EXPECT_EQ(hub().DbCampain->Level, 3);

  server.repeat("");
  go({"Facts/Save"});
  sleep(QuarterOfAnHour);
  go({"Facts/Save"});
  EXPECT_EQ(server.requests("user-info/save").size(), 2u);
}

TEST_F(ProfileTest, AfterALossSavingFirstOffersTheCopyOfTheSameAccount) {
  shortcuts::reachLevel(3);
  signInAndSave();
  DataManager::SetHasSynchData(true);
  loseTheCampaign();
  ASSERT_EQ(hub().DbCampain->Level, 1);
  sleep(QuarterOfAnHour);
  // The campaign is back at level 1 here. Pushing it straight away would overwrite the level 3 in
  // the copy, so saving has to offer the choice first.
  go({"Facts/Save"});
  takeTheCopy();
  EXPECT_EQ(hub().DbCampain->Level, 3);
  EXPECT_FALSE(SaveLoadUtil::HasLostData());
}

TEST_F(ProfileTest, SavingFirstOffersWhatAnotherDeviceHasSavedOfTheSameAccount) {
  signIn();
  hub().AddRes(Gem, 77, "test");
  DataUser other = hub().GetAllDataToPushServer();
  other.deviceId = "another";
  API_SaveDataUser::Instance().RequestData(other, [](auto&&...) {}, 15);
  // The device is left with 7 gems and the copy holds 77, so the final sum tells which of the two
  // was taken.
  hub().AddRes(Gem, -70, "test");
  run(0.5f);
  go({"Facts/Save"});
  takeTheCopy();
  EXPECT_EQ(hub().GetRes(Gem), 77);
}

TEST_F(ProfileTest, WhoCannotSignInAfterALossPushesAgainOnlyByHisOwnChoice) {
  shortcuts::reachLevel(3);
  loseTheCampaign();
  engine::GameAccount::use(nullptr);
  // The screen is already open, so it has to be refreshed to notice that there is no account
  // service any more.
  UIManager::Instance()->RefreshUI();
  FlakyServer server;
  go({"Facts/Save", "UiConfirmation//No"});
  EXPECT_TRUE(server.requests("user-info/save").empty());
  go({"Facts/Save", "Yes"});
  EXPECT_EQ(server.requests("user-info/save").size(), 1u);
  EXPECT_FALSE(SaveLoadUtil::HasLostData() || shows("Facts/Save"));
}

}
