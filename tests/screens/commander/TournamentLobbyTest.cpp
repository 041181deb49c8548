/*
 * Plays the commander tournament from its lobby: formation, battles, tickets, chests, shop, mail
 * and the weekly timetable. Tests write to record(), the player's standing, to set a scene and
 * read it again for the outcome. A battle runs from a press on Fight or Rematch through
 * waitForPlay() to finish() or a fallen tower, and then to the result screen. The test's server
 * can be told to lag, fail, lie or repeat itself, and the clock is moved with pass() and
 * restartNextDay().
 */
#include <gmock/gmock.h>

#include "battle/lane/LevelCommanderBot.h"
#include "commander/CommanderTickets.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIManager.h"
#include "screens/commander/UiSelectLevelCommander.h"
#include "support/CommanderTest.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class TournamentLobbyTest : public CommanderTest {
 protected:
  // Returns once the battle can be played, so that callers may use lane() straight away. The lobby
  // must be open.
  void fight() {
    go({"Fight"});
    waitForPlay();
  }
  // Makes a defeat by this rival the only battle in the log.
  static void wasBeatenBy(const std::string& rival, int logId) {
    // Replaces the log instead of adding to it. The rival is the initiator and has won, the player
    // is the defender, and canRematch lets the Rematch button appear.
    record().battleLogs = {{.id = logId,
                            .canRematch = 1,
                            .initiatorId = rival,
                            .initiatorWinStatus = 1,
                            .defenderId = hub().GetMyInfo().userId}};
  }
  // Waits for the first gift and then continues until none is shown, so it suits one gift or
  // several. Call it only where a gift is due, since it waits for one.
  void closeGifts() {
    waitFor("UiReceiveGift");
    while (shows("UiReceiveGift")) go({"CONTINUE"});
  }
};

TEST_F(TournamentLobbyTest, AWeekInTheTournament) {
  LanePlayer::field({0, 1, 3, 6}, 25);
  record().formation = {0};
  record().hasCompletedTutorial = false;
  openLobby();
  EXPECT_TRUE(shows("UiTutorial"));
  // Tanks are added in the order of the taps: Hobnail is 3 and Pepperpot is 1, so {0} becomes {0,
  // 3, 1}.
  go({"Ways/Formation", "Editor//Hobnail", "Editor//Pepperpot"});
  go({"Editor//Close"});
  EXPECT_THAT(record().formation, ElementsAre(0, 3, 1));
  EXPECT_EQ(text("Countdown"), "End in: 05D:13H");
  go({"Grand Teapot (bot)"});
  EXPECT_THAT(text("UiUserInfo"), HasSubstr("Grand Teapot (bot)"));
  go({"UiUserInfo//Close"});

  fight();
  LanePlayer player;
  lane()->object().get<LevelCommanderBot>()->switchOn(false);  // this one is to be won
  // The comma lets the player act in each step before the step looks for the win.
  ASSERT_TRUE(runUntil([&] { return player.play(), shows("UiWinCommander"); }, 130));
  EXPECT_EQ(text("Streak"), "Win streak 1");
  EXPECT_EQ(text("Change"), "+" + std::to_string(record().elo - 1000));
  EXPECT_EQ(coins(), 10);
  go({"UiWinCommander//Next"});
  EXPECT_EQ(text("Fight/Tickets"), "4/5");
  // The refill runs on during the battle, so its exact reading depends on how long the win took.
  EXPECT_THAT(text("Fight/Refill"), testing::MatchesRegex("5.M:..S"));

  // Nobody plays this time and the new battle's bot stays switched on, so the defeat comes by
  // itself.
  fight();
  ASSERT_TRUE(runUntil([&] { return shows("UiLoseCommander"); }, 130));
  EXPECT_EQ(text("Streak"), "Lose streak 1");
  go({"UiLoseCommander//Next", "Iron/Full"});
  closeGifts();
  EXPECT_TRUE(shows("Iron/Empty"));

  // Overnight a rival has attacked, and the game has forgotten which mode was played last.
  restartNextDay();
  openLobby();
  go({"Ways/Log"});
  EXPECT_THAT(text("BattleLog"), HasSubstr("Win"));
  go({"Rematch"});
  waitForPlay();
  EXPECT_FALSE(lane()->IsAgainstBot());
  finish(true);
  go({"UiWinCommander//Next", "Ways/Log"});
  EXPECT_FALSE(shows("Rematch"));
  // The new day has filled the tickets up, and a rematch takes none.
  EXPECT_EQ(CommanderTickets::Held(), 5);

  go({"BattleLog//Close", "Ways/Shop"});
  const int gold = hub().GetRes(RES_type::Gold);
  // The offer is found by its price. The 10 coins left below mean that there were 30 before.
  go({"20"});
  closeGifts();
  EXPECT_EQ(hub().GetRes(RES_type::Gold), gold + 1000);
  EXPECT_EQ(coins(), 10);

  restartNextDay(6);
  const int gems = hub().GetRes(RES_type::Gem);
  go({"UiMain//Mail", "Your first tournament"});
  go({"UiMail//Claim"});
  closeGifts();
  // The letter brings 40 gems and 50 coins, on top of the 10 coins that were left.
  EXPECT_EQ(std::pair(hub().GetRes(RES_type::Gem) - gems, coins()), std::pair(40, 60));
  go({"UiMail//Close"});
  openLobby();
  // The chest emptied last week can be opened again in the new one.
  EXPECT_TRUE(shows("Iron/Full"));
  go({"Ways/Info", "Rules//Close", "UiSelectLevelCommander/Back"});
  EXPECT_FALSE(shows("UiSelectLevelCommander"));
}

TEST_F(TournamentLobbyTest, ReturnClosesAPanelAndStartsNoBattleBehindIt) {
  openLobby();
  for (const char* way : {"Ways/Formation", "Ways/Log", "Ways/Info"}) {
    go({way});
    run(1);
    pressKey("Return");
    run(1);
    // The way can be taken again only if Return has closed the panel; otherwise go() throws.
    EXPECT_NO_THROW(go({way})) << way;
    pressKey("Escape");
    run(1);
  }
  // A battle begun behind a panel would have cost a ticket.
  EXPECT_EQ(CommanderTickets::Held(), 5);
}

// Its way to the workshop would leave the battle to the foe.
TEST_F(TournamentLobbyTest, ATankThatArrivesOnTheWayIntoBattleIsRevealedAfterIt) {
  openLobby();
  go({"Ways/Log", "BattleLog//Close"});
  wasBeatenBy("rival-1", 1);
  // Answers to this request are held until answerLate(), which keeps the search going long enough
  // for the tank to arrive during it.
  server.lag("pvp/find-player");
  const auto rematch = [this] { go({"Ways/Log", "Rematch"}); };
  const auto begin = [this] { go({"Fight"}); };
  const std::pair<std::function<void()>, std::function<bool()>> moments[] = {
      {rematch, [this] { return shows("Asking"); }},  // the rival is asked for
      {begin, [this] { return shows("Radar"); }},     // one is looked for
      {begin, [] { return bool(lane()); }}};          // the towers are introduced
  // The tanks are 6, 7 and 8: a new one for each moment, so that each has something to reveal.
  for (std::int16_t tank = 6; const auto& [start, hasCome] : moments) {
    start();
    ASSERT_TRUE(runUntil(hasCome, 20));
    hub().ReceiveRes(ETypeReceiveGiftt::popup, "test", {{{RES_type::Char_Player, tank++}, 1}});
    run(1);
    EXPECT_FALSE(shows("UiReceiveGift"));
    server.answerLate();
    waitForPlay();
    EXPECT_FALSE(shows("UiReceiveGift"));
    finish(true);
    go({"UiWinCommander//Next"});
    // Waits for the gift that was held back, so the test also fails if the reveal got lost.
    closeGifts();
  }
}

TEST_F(TournamentLobbyTest, TheFormationKeepsAtLeastOneTankAndAtMostFive) {
  LanePlayer::field({1, 2, 3, 4, 5, 18}, 1);
  record().formation = {18, 2, 0};  // a merged tank isn't listed
  openLobby();
  // Tapping a chosen tank takes it out, so Cinderstove, tank 2, leaves, while Longwick, tank 5,
  // joins at the end. Tank 18 is gone by then too, which leaves {0, 5}.
  go({"Ways/Formation", "Editor//Longwick", "Editor//Nettlehop", "Editor//Cinderstove"});
  EXPECT_THAT(record().formation, ElementsAre(0, 5));
  go({"Editor//Hobnail"});
  EXPECT_EQ(find("Editor//Hobnail")->parent()->siblingIndex(), 1u) << "it fills the gap";
  // Hobnail, Pepperpot and Cinderstove make it five. Tumblecart would be the sixth and is refused
  // with the message checked below.
  go({"Editor//Pepperpot", "Editor//Cinderstove", "Editor//Tumblecart"});
  EXPECT_THAT(record().formation, ElementsAre(0, 5, 3, 1, 2));
  EXPECT_TRUE(shows("Leave one at home first."));

  // The editor lets all tanks be taken out, but the record keeps the last formation that was
  // valid. Cinderstove goes last, so {2} is what remains after the restart.
  go({"Chosen//Kettlebug", "Chosen//Longwick", "Chosen//Hobnail", "Chosen//Pepperpot", "Chosen//Cinderstove"});
  go({"Editor//Close"});
  EXPECT_TRUE(shows("Choose at least 1 tank."));
  killAndRestart();
  EXPECT_THAT(record().formation, ElementsAre(2));
}

TEST_F(TournamentLobbyTest, TheRankingShowsTheFormationAsItIsNow) {
  LanePlayer::field({0, 1}, 25);
  record().elo = 3000;  // the first place, which is in view
  openLobby();
  go({"Ways/Formation", "Chosen//Pepperpot", "Editor//Close"});
  const auto ownRow = find("Ranking//Row/Own")->parent();
  // Both numbers are read after Pepperpot was taken out, so a row that still held the strength
  // from when the lobby opened would differ.
  EXPECT_EQ(ownRow->child("Power")->get<engine::Label>()->plainText(), text("Own/Strength/Number"));
}

TEST_F(TournamentLobbyTest, ItFollowsTheClockAcrossTheEndOfTheWeek) {
  openLobby();
  // At 5 days, 14:10 after the start the lobby has 39 minutes and some seconds until it closes, so
  // an hour later, at 15:10, it is closed. The next week is then 19 minutes off, and at 16:10
  // Fight can be used again.
  pass(5 * Day + 14 * Hour + 10 * Minute);
  EXPECT_THAT(text("Countdown"), HasSubstr("Close in: 39M:"));
  EXPECT_FALSE(shows("Fight"));
  pass(Hour);
  EXPECT_EQ(text("Countdown"), "Event closed!");
  go({"UiSelectLevelCommander/Back", "Tournament/Open"});
  EXPECT_THAT(text("Countdown"), HasSubstr("Start in: 19M:"));
  pass(Hour);
  EXPECT_TRUE(usable("Fight"));
}

TEST_F(TournamentLobbyTest, ChestsFollowTheBestEloAndShowWhatIsInThem) {
  openLobby();
  // Only the best elo is changed, not the present one. 1350 is enough for GoldI and too little for
  // GoldII.
  record().highestElo = 1350;
  give({RES_type::Gold, 0}, 1);
  EXPECT_TRUE(shows("GoldI/Full") && shows("GoldII/Locked"));
  hold("Challenger/Locked");
  // One frame lets the lobby react to the finger; the contents are shown only while it stays down.
  frame();
  EXPECT_THAT(text("Contents"), HasSubstr("20"));
  release("Challenger/Locked");
  frame();
  EXPECT_FALSE(shows("Contents"));
}

TEST_F(TournamentLobbyTest, AnOfferRunsOutUntilSunday) {
  give({RES_type::CommanderCurrency, 0}, 500);
  openLobby();
  go({"Ways/Shop"});
  for (int bought = 0; bought < 2; ++bought) go({"75"}), closeGifts();
  // The third press must buy nothing: 500 - 2 * 75 = 350.
  go({"75"});
  EXPECT_EQ(coins(), 350);
  EXPECT_TRUE(shows("Item left: 0/2"));
  pass(4 * Day + 15 * Hour + Minute);
  EXPECT_FALSE(shows("Item left: 0/2"));
  // Just after the stock is renewed, nearly a whole week is left on its clock.
  EXPECT_EQ(text("Stock/Number"), "06D:23H");
}

TEST_F(TournamentLobbyTest, WithoutTheServerItSaysSoAndNothingIsLost) {
  server.lag("");
  openLobby();
  EXPECT_TRUE(shows("Loading"));
  // Leaves and returns while the first request is still unanswered, so that the lobby has to cope
  // with an old one.
  go({"UiSelectLevelCommander/Back", "Tournament/Open"});
  server.timeOut();
  waitFor("The server doesn't answer.");
  EXPECT_TRUE(shows("Event closed!"));

  go({"UiSelectLevelCommander/Back", "Tournament/Open"});
  // The held answers arrive now, and the reopened lobby has to become playable with them.
  server.answerLate();
  fight();
  lane()->enemyTower->Death(true, 0);
  waitFor("Waiting for the server");
  server.timeOut();
  waitFor("Uncounted");
  // The win enters the streak and the log, but without the server's word elo and coins stay as
  // they were.
  EXPECT_EQ(std::tuple(record().elo, record().winStreak, coins(), record().battleLogs.size()),
            std::tuple(1000, 1, 0, 1u));
}

TEST_F(TournamentLobbyTest, EachScreenTellsOfAServerThatMisbehavesAndKeepsWhatItHad) {
  // The last two answers are proper JSON that lacks fields, so it isn't enough for an answer to
  // parse. The names go to SCOPED_TRACE, which tells in a failure which fault it was.
  const std::pair<const char*, std::function<void()>> faults[] = {
      {"away", [&] { server.fail(""); }},
      {"slow", [&] { server.lag(""); }},
      {"rubbish", [&] { server.lie("", "<html>"); }},
      {"half a record", [&] { server.lie("", R"({"data":{"startTime":7,"userId":"x","initiatorModifiedElo":9}})"); }},
      {"half a list", [&] { server.lie("", R"({"data":[{"id":1,"name":"x"}]})"); }}};
  // Time-outs are forced first, because a slow server would otherwise hold the message back. The
  // run afterwards lets it fade, as the same words are waited for twice in a row.
  const auto isTold = [&](const char* message) { server.timeOut(), waitFor(message), run(3); };
  openLobby();
  wasBeatenBy("rival-1", 7);

  for (const auto& [fault, begin] : faults) {
    SCOPED_TRACE(fault);
    go({"UiSelectLevelCommander/Back"});
    // Counted before the battle, which adds one entry even though the server didn't count it.
    const std::size_t logged = record().battleLogs.size();
    begin();
    pass(Hour);
    openLobby();
    isTold("The server doesn't answer.");
    EXPECT_TRUE(shows("Grand Teapot (bot)"));
    go({"Ways/Log"});
    isTold("That didn't work.");
    go({"Rematch"});
    isTold("That didn't work.");
    go({"BattleLog//Close"});
    fight();
    lane()->enemyTower->Death(true, 0);
    isTold("Uncounted");
    go({"UiWinCommander//Next"});
    EXPECT_EQ(std::tuple(record().elo, coins(), record().battleLogs.size()), std::tuple(1000, 0, logged + 1));
    record().battleLogs.erase(record().battleLogs.begin());  // the rematch stays in view
    server.timeOut();
    run(3);
  }
}

TEST_F(TournamentLobbyTest, OfTwoRematchesOnlyTheLastStartsAndAnswersThatComeTwiceCountOnce) {
  server.repeat("");
  openLobby();
  go({"Ways/Log", "BattleLog//Close"});
  server.lag("pvp/find-player");
  // id has already moved on when it is compared, so it is 2 in the first round alone. There the
  // log is closed to make room for the second rematch.
  for (int id = 1; const char* rival : {"rival-1", "rival-2"}) {
    wasBeatenBy(rival, id++);
    go({"Ways/Log", "Rematch"});
    if (id == 2) go({"BattleLog//Close"});
  }
  server.answerLate();
  waitForPlay();
  finish(true);
  // One entry for the defeat and one for the rematch; an answer counted twice would make a third.
  // The newest stands first and names rival-2, the last one asked for.
  ASSERT_EQ(record().battleLogs.size(), 2u);
  EXPECT_EQ(std::tie(record().battleLogs[0].defenderId, record().battleLogs[0].battleLogId), std::tuple("rival-2", 2));
  EXPECT_EQ(std::pair(record().winStreak, coins()), std::pair(1, 10));
}

TEST_F(TournamentLobbyTest, ARankThatIsSetToMeetPlayersAsksTheServerForOne) {
  const std::string path = "battle-log/find-player";
  // Plays a whole battle, at the cost of a ticket, and tells whether it was against a bot. That is
  // read before finish(), while the lane is still there.
  const auto meetsBot = [&] {
    fight();
    const bool isBot = lane()->IsAgainstBot();
    finish(true);
    go({"UiWinCommander//Next"});
    return isBot;
  };
  openLobby();
  // Set on the open lobby, so openLobby() has to come first. At elo 1000 a bot is met without
  // asking the server; at 1150 the server is asked.
  UIManager::Instance()->GetUI<UiSelectLevelCommander>(UIName::SelectLevelCommander)->rateMatchBotThreshold = 0.75f;
  EXPECT_TRUE(meetsBot());
  EXPECT_TRUE(server.requests(path).empty());

  record().elo = 1150;
  EXPECT_FALSE(meetsBot());
  // An answer without a player leads to a bot, while a request that fails, as below, starts no
  // battle.
  server.lie(path, R"({"status":1})");
  EXPECT_TRUE(meetsBot()) << "nobody was found";

  server.fail(path);
  go({"Fight"});
  waitFor("That didn't work.");
  // Three battles and this failed start have used four of the five tickets, which leaves one for
  // the last battle.
  EXPECT_EQ(CommanderTickets::Held(), 1);
  server.mend(path);
  EXPECT_FALSE(meetsBot());
}

TEST_F(TournamentLobbyTest, OnlyTheFirstThreeBattlesOfADayPayInFullAndLeavingIsALoss) {
  // The day's three full payments are marked as used, so this battle pays just 3 coins.
  record().boostedCommanderCurrencyUsed = 3;
  openLobby();
  fight();
  go({"Pause", "UiSetttingInGame//Home", "UiConfirmation//Yes"});
  waitFor("UiLoseCommander");
  EXPECT_EQ(coins(), 3);
  EXPECT_LT(record().elo, 1000);
}

}
