/*
 * Plays through the mail box and the gift codes as a player meets them, by pressing controls, and
 * then checks the managers behind the screens. The tests change one shared MailManager and
 * GiftCodeManager, whose lists they read directly. Sleeping and restarting make the game ask the
 * server again, and killing it shows what had been saved by then. Where requests have to be
 * counted, failed or delayed, a FlakyServer is set up first. The last test calls the mail routes
 * without any screen.
 */
#include "framework/ui/MutilLanguage.h"
#include "quests/mail/GiftCodeManager.h"
#include "quests/mail/MailManager.h"
#include "quests/RewardsTest.h"
#include "sdk/app/PrefsBase.h"
#include "server/LocalServer.h"
#include "support/FlakyServer.h"

using testing::HasSubstr;

namespace {

class MailTest : public RewardsTest {
 protected:
  static MailManager& box() { return *MailManager::Instance(); }

  // Lets both waits of the mail box pass, after which the player looks into it.
  void fetch() {
    // The sleep must come before the restart, because the box decides at the start whether to ask
    // the server, and a restart soon after the last request would bring nothing.
    sleep(3 * Hour);
    restart();
    run(0.2f);
  }
  // Needs the event tab to be open, and returns to it at the end so that calls can follow each
  // other. A refused code takes the same path, since takeRewards does nothing when no reward
  // screen is open.
  void redeem(std::string_view code) {
    go({"GiftCode", "Slip/Code"});
    type(code);
    go({"Slip/Redeem"});
    takeRewards();
    go({"Daily/Event"});
  }
};

TEST_F(MailTest, TheServersWordsAreTextAndReadingPutsOutTheDot) {
  box().DeleteAllMail();
  box().AddMail({{.id = "news", .idIconLeft = 99, .desLeft = "News", .title = "<color=#ff0000>Red</color>"}});
  UIManager::Instance()->RefreshUI();
  EXPECT_TRUE(shows("Small/Mail/Dot"));
  go({"Small/Mail"});
  EXPECT_TRUE(shows("<color=#ff0000>Red</color>"));
  // The letter carries no gift, so there is nothing to claim, and opening the page is enough to
  // put out the dot.
  EXPECT_FALSE(shows("Small/Mail/Dot") || shows("ClaimAll"));
  go({"DeleteAll"});
  EXPECT_TRUE(shows("No letters today."));
  fetch();
  EXPECT_TRUE(box().lisCachetMail.empty());  // the server still lists the welcome
}

TEST_F(MailTest, ALetterOfTheGameSpeaksThePlayersLanguageOfToday) {
  box().DeleteAllMail();
  // The title is a text key. It is looked up when the letter is drawn, so a letter already in the
  // box follows a change of language.
  box().CreateMailLocal(0, 1, {.title = "event_pass_left"});
  go({"Small/Mail"});
  EXPECT_TRUE(shows("Your event pass has ended"));
  MutilLanguage::Instance().setLang("vi");
  UIManager::Instance()->RefreshUI();
  EXPECT_TRUE(shows("Sổ sự kiện đã hết hạn"));
}

TEST_F(MailTest, OneLetterIsClaimedAndDeletedForGoodAndTheOtherKeepsItsGift) {
  box().AddMail({{.id = "second", .gifts = {{Gems, 7}}}});
  go({"Small/Mail", "Letter/Claim"});
  takeRewards();
  // The id is read from the claim itself, so the test does not depend on which of the two letters
  // stands first.
  const std::string taken = box().listDataMail.at(0)->id;
  go({"Letter/Delete"});
  killAndRestart();
  EXPECT_EQ(box().listDeleteMail, std::vector{taken});
  ASSERT_EQ(box().lisCachetMail.size(), 1u);
  EXPECT_FALSE(box().HasClaimMail(box().lisCachetMail.front()));
}

TEST_F(MailTest, NoClaimIsForgottenHoweverMuchMailHasCome) {
  // Claims what is already in the box, so that letter "0" is the only gift left at the end.
  box().ReceiveAllMail();
  std::vector<DB_Mail> flood;
  for (int i = 0; i < 1000; ++i) flood.push_back({.id = std::to_string(i), .gifts = {{Gems, 1}}});
  box().AddMail(flood);
  // Letters 1 to 999 are claimed and 350 to 999 deleted. The three lists together must still
  // shrink below 300 entries, yet the claim of "1" has to be known afterwards, or its gift could
  // be taken twice.
  box().ReceiveMail({flood.begin() + 1, flood.end()});
  box().DeleteMail({flood.begin() + 350, flood.end()});
  fetch();
  EXPECT_LT(box().lisCachetMail.size() + box().listDataMail.size() + box().listDeleteMail.size(), 300u);
  EXPECT_TRUE(!box().HasClaimMail("0") && box().HasClaimMail("1"));
  EXPECT_EQ(box().ReceiveAllMail().size(), 1u);  // the oldest, which was never claimed
}

TEST_F(MailTest, AFullBoxStillTakesTheGamesOwnMail) {
  std::vector<DB_Mail> flood;
  for (int i = 0; i < 1000; ++i) flood.push_back({.id = std::to_string(i)});
  box().AddMail(flood);
  EXPECT_EQ(box().lisCachetMail.size(), MailManager::MAX_CACHE_MAIL);
  box().CreateMailLocal(0, 1, {.gifts = {{Gems, 7}}});
  // The letters of the flood have no gifts, so a single gift at the back proves that the new
  // letter got in although the box was at its limit.
  EXPECT_EQ(box().lisCachetMail.back().gifts.size(), 1u);
}

TEST_F(MailTest, ACodePaysOnceAndOnlyWhenTheServerSaysSo) {
  FlakyServer server;
  go({"Tabs/Event"});
  redeem("KETTL");
  redeem("kettleon");
  // Neither the incomplete code nor the one in small letters may reach the server.
  EXPECT_TRUE(server.requests("gift-code/verification").empty());
  server.fail("gift-code/verification");
  redeem("KETTLEON");
  EXPECT_EQ(held(Gold), 0);

  server.mend("gift-code/verification");
  redeem("KETTLEON");
  EXPECT_THAT(server.requests("gift-code/verification").back().url, HasSubstr("&socialId=&code=KETTLEON&verApp=21&"));
  redeem("KETTLEON");
  wakeUp();                                                                // pushes the account
  GiftCodeManager::Instance()->dataGiftCode->listGiftCodeReceive.clear();  // as on a second device
  go({"Tabs/Event"});
  redeem("KETTLEON");
  // One payment is 1000, so a second one, on this device or after its list was cleared, would show
  // as 2000.
  EXPECT_EQ(held(Gold), 1000);
}

TEST_F(MailTest, ACodeWhoseConfirmationWasLostCanBeRedeemedStill) {
  go({"Tabs/Event", "GiftCode"});
  bool isConfirmed = false;
  // Calling the manager directly gets the server's yes without paying anything, as if the game had
  // died between the answer and the reward.
  GiftCodeManager::Instance()->VerificationGiftCode("KETTLEON", [&](const DB_GiftCode* code) { isConfirmed = code; });
  ASSERT_TRUE(runUntil([&] { return isConfirmed; }, 1));
  killAndRestart();
  wakeUp();
  go({"Tabs/Event"});
  redeem("KETTLEON");
  EXPECT_EQ(held(Gold), 1000);
}

TEST_F(MailTest, ARequestThatTimesOutLeavesNoSpinnerAndCostsNothing) {
  FlakyServer server;
  server.lag("");
  // Expects a request to be under way: the spinner is checked first, then the time limit of the
  // latest request, and only then does the request time out.
  const auto giveUp = [&](const std::string& path) {
    EXPECT_TRUE(shows("UiLoading")) << path;
    ASSERT_FALSE(server.requests(path).empty()) << path;
    EXPECT_EQ(server.requests(path).back().seconds, 15) << path;
    server.timeOut();
    run(0.2f);
    EXPECT_FALSE(shows("UiLoading")) << path;
  };
  sleep(3 * Hour);
  run(601);  // the mail box asks only so often
  go({"Small/Mail"});
  giveUp("mail/list");
  // The letter already in the box can be claimed although the new list never came.
  EXPECT_EQ(claimAll("Letter/Claim"), 1);
  go({"UiMail//Close", "Tabs/Event"});
  giveUp("event/list");
  go({"GiftCode"});
  server.answerLate();
  go({"Slip/Code"});
  type("KETTLEON");
  go({"Slip/Redeem"});
  giveUp("gift-code/verification");
  EXPECT_EQ(held(Gold), 0);
  server.mend("");
  // The slip keeps the typed code, so pressing again is enough, and the attempt that timed out has
  // not used the code up.
  go({"Slip/Redeem"});
  EXPECT_GT(held(Gold), 0);
}

TEST_F(MailTest, TheCodesAreAskedForOnceADayOrWhenTheClockWasSetBack) {
  FlakyServer server;
  // The hours add up and the requests are a running total: at 0 hours the first, at 23 still one,
  // at 25 the second, and 48 hours back the third.
  for (const auto& [hours, requests] : {std::pair{0, 1u}, {23, 1}, {2, 2}, {-48, 3}}) {
    sleep(hours * Hour), frame();
    GiftCodeManager::Instance()->RequestGiftCode([] {});
    run(0.1f);
    EXPECT_EQ(server.requests("gift-code/list").size(), requests) << hours;
  }
}

TEST_F(MailTest, ASyncBringsWhatWasClaimedAndLeavesTheRestToClaim) {
  box().AddMail({{.id = "open", .gifts = {{Gems, 7}}}});
  box().ReceiveMail({box().lisCachetMail.front()});
  // The copy is taken while the first letter is claimed and "open" is not. After the sync the
  // state of the copy holds, so "open" with its 7 gems is the one gift left; merging both devices'
  // claims would leave none.
  DataUser copy = hub().GetAllDataToPushServer();

  // On this device it is the other way round.
  box().listDataMail.clear();
  box().ReceiveMail({box().lisCachetMail.back()});
  ASSERT_TRUE(hub().SyncData(copy));
  fetch();
  const std::vector<DataResource> gifts = box().ReceiveAllMail();
  ASSERT_EQ(gifts.size(), 1u);
  EXPECT_EQ(gifts.front().amount, 7);
}

TEST_F(MailTest, WhatTheGameItselfHasSentComesAlongToANewDevice) {
  box().CreateMailLocal(0, 1, {.gifts = {{Gems, 7}}});
  DataUser copy = hub().GetAllDataToPushServer();
  // The server does not know this letter, so it can only come back out of the pushed data.
  box().lisCachetMail.clear();
  ASSERT_TRUE(hub().SyncData(copy));
  EXPECT_EQ(box().ReceiveAllMail().size(), 1u);
}

TEST_F(MailTest, TheServerIsAskedAfterTwoHoursOrWhenTheClockWasSetBack) {
  for (const auto& [hours, isAsked] : {std::pair{1, false}, {2, true}, {-48, true}}) {
    // Clearing changes only the list in memory. The restart would load the old letters again if
    // the empty box were not saved, and a filled box would no longer prove that the server was
    // asked.
    box().lisCachetMail.clear();
    box().AddMail({});  // saves the empty box
    sleep(hours * Hour);
    restart();
    run(0.2f);
    EXPECT_EQ(!box().lisCachetMail.empty(), isAsked) << hours;
  }
}

TEST_F(MailTest, TheServerSendsEachMailOnceAndListsTheNewestFifty) {
  server::Routes routes;
  server::Mails mails("other", routes);
  const auto request = server::Request::From("mail/list?userId=anna&country=US", "", 0);
  PrefsBase::setString("mem_set_lang", "vi");
  // The greeting follows the stored language and not the country in the request.
  EXPECT_THAT(routes["mail/list"](request),
              testing::StartsWith(R"([{"id":"welcome","idIconLeft":1,"desLeft":"Chào mừng!")"));
  // Runs within the next listing. The ids 0 to 54 are each sent twice and kept once, which makes
  // 55, and the newest fifty of them are 5 to 54.
  mails.beforeListing.push_back([&](const server::Request&) {
    for (int i = 0; i < 110; ++i) mails.Send("anna", {.id = std::to_string(i % 55)});
  });
  const auto listed = server::FromText<std::vector<DB_Mail>>(routes["mail/list"](request));
  ASSERT_EQ(listed.size(), 50u);
  EXPECT_EQ(listed.front().id + " " + listed.back().id, "5 54");
}

}
