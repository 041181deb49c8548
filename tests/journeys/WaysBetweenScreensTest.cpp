/*
 * Leaves battles, guild pages and revealed prizes by unusual ways and checks that the right page
 * and music are there afterwards. Some tests skip the battle with end(), which puts its result on
 * screen directly; two of those on guild bosses fight until the tank falls. Several give a prize
 * in the middle of a way with ReceiveRes(), since its window opens above the others and could
 * break it.
 */
#include "battle/levels/GameController.h"
#include "data/modes/CommanderDataManager.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/AudioPaths.h"
#include "framework/ui/UIManager.h"
#include "quests/RewardsTest.h"
#include "support/FlakyServer.h"

namespace {

bool playsMusicOfMenus() {
  // The first sound source is taken for that of the music. Its clip is compared with the one
  // loaded from the menus' path, so the answer tells which music is set, not whether it can be
  // heard.
  const auto& music = *AudioManager::Instance()->object().all<engine::SoundSource>().front();
  return music.clip() == engine::Sound::load("Audio/" + std::string(AudioPaths::Of(EAudioClip::main)));
}

class WaysBetweenScreensTest : public GameTest {
 protected:
  // The battle is skipped: its end shows the result.
  void end(int level, UIName result) {
    shortcuts::reachLevel(level);
    GameController::Instance()->StartGame(level, ELevelDiff::Easy);
    run(1);
    UIManager::Instance()->ShowUI(result);
    run(3);
  }
};

TEST_F(WaysBetweenScreensTest, AWonTankIsRevealedWhereverTheNoticeOfANewModeLeads) {
  hub().DbCampain->TotalStars = 880;
  end(6, UIName::WinCampain);
  go({"Ways/Continue", "Dungeon/Go"});
  run(1);
  EXPECT_TRUE(shows("UiReceiveGift//Pepperpot"));
  // The reveal lies above the dungeon's page, which must still be there once it is closed.
  go({"New/Continue"});
  EXPECT_TRUE(shows("Dungeon//Enter"));
}

// Otherwise offers would wait for ever, and the way from a revealed tank to the workshop would be closed.
TEST_F(WaysBetweenScreensTest, ABattleIsOverAlsoForWhoLeavesItForTheShop) {
  end(3, UIName::LoseCampain);
  go({"UiLoseCampain//Shop"});
  run(1);
  EXPECT_TRUE(playsMusicOfMenus());
  hub().ReceiveRes(ETypeReceiveGiftt::popup, "test", {{{RES_type::Char_Player, 3}, 1}});
  run(1);
  go({"New/Workshop"});
  EXPECT_TRUE(shows("UiUpgrade"));
}

TEST_F(WaysBetweenScreensTest, TheTournamentsMusicStaysThereWhenARevealLeadsAway) {
  shortcuts::reachLevel(13);
  CommanderDataManager::Current().CompleteTutorial();
  restart();
  go({"Tournament/Open"});
  run(1);
  EXPECT_FALSE(playsMusicOfMenus());
  go({"Ways/Shop"});
  // The shop was opened from the tournament. The reveal leads on to the workshop and home without
  // passing the tournament again, and the menus' music must be back all the same.
  hub().ReceiveRes(ETypeReceiveGiftt::popup, "test", {{{RES_type::Char_Player, 17}, 1}});
  run(1);
  go({"New/Workshop", "UiUpgrade/Home"});
  run(1);
  EXPECT_TRUE(playsMusicOfMenus());
}

TEST_F(WaysBetweenScreensTest, EscapeLeadsHomeFromEachMainPage) {
  shortcuts::reachLevel(110);
  restart();
  for (const char* tab : {"Tabs/Shop", "Tabs/Guild", "Tabs/FreeReward"}) {
    go({tab});
    EXPECT_FALSE(shows("UiMain")) << tab;
    pressKey("Escape");
    run(0.5f);
    EXPECT_TRUE(shows("UiMain")) << tab;
  }
}

using WaysThroughEventsTest = RewardsTest;

TEST_F(WaysThroughEventsTest, EscapeOrATouchBesideASmallMenuClosesOnlyThat) {
  shortcuts::reachLevel(110);  // guilds want a hundred stars
  shortcuts::makeRich();
  shortcuts::collectItems(1);
  wakeUp();
  // The player needs a guild, because three of the menus are opened from its pages.
  go({"Tabs/Guild", "Found"});
  press("Form/GuildName"), type("Tea Cosy");
  go({"Create", "Yes"});
  const struct {
    std::vector<std::string_view> way;  // from home; the last step opens the menu
    std::string menu;
  } menus[] = {{{"Tabs/Guild", "Actions/More"}, "InfoPage/Menu"},
               {{"Tabs/Guild", "Actions/More", "GuildSettings", "Terms/Open"}, "TermsChoices"},
               {{"Tabs/Guild", "Actions/More", "GuildSettings", "Lowest/Open"}, "RankChoices"},
               {{"UiMain/Play", "ShowChapters"}, "Chapters"},
               {{"UiMain/Upgrade", "Tabs/Weapon", "Content/Item", "Set/More"}, "Set/Bonuses"},
               {{"UiMain/EventPass", "UiBattlePass//Help"}, "Help/Rules"}};
  for (const auto& [way, menu] : menus) {
    SCOPED_TRACE(menu);
    // Each menu is reached from home anew, whatever the one before left open.
    wakeUp();
    for (const std::string_view control : way) go({control});
    ASSERT_TRUE(shows(menu));
    hub().ReceiveRes(ETypeReceiveGiftt::popup, "test", {{Gold, 1}});  // opens above it
    run(0.5f);
    // This Escape closes the gift alone; the menu below it must survive, and the next Escape is
    // its own.
    pressKey("Escape"), run(0.5f);
    ASSERT_TRUE(shows(menu));
    pressKey("Escape");
    EXPECT_FALSE(shows(menu));
    go({way.back()});
    ASSERT_TRUE(shows(menu));
    press(menu + "/Beside");
    EXPECT_FALSE(shows(menu));
    // The control that opened the menu is still there, so the touch beside it closed nothing else.
    EXPECT_TRUE(shows(way.back()));
  }
}

TEST_F(WaysThroughEventsTest, TheGuildsBossIsLeftForTheHallWhereHeCanBeAttackedAgain) {
  shortcuts::reachLevel(110);  // guilds want a hundred stars
  wakeUp(14);
  go({"Tabs/Guild", "QuickJoin", "UiGuild//BossTab"});
  for (int attack = 0; attack < 2; ++attack) {
    go({"BossPage/Attack"});
    waitForTank();
    // Within a second the battle's music must have replaced that of the menus, on the second
    // attack too.
    EXPECT_TRUE(runUntil([] { return !playsMusicOfMenus(); }, 1));
    ASSERT_TRUE(dieUntil("UiWinGuildBoss"));
    takeRewards();  // its cards may complete a tank
    go({"UiWinGuildBoss//Continue"});
    EXPECT_TRUE(runUntil(&playsMusicOfMenus, 15));  // behind the fanfare
  }
  go({"UiGuild//HallTab", "Tabs/Home", "UiMain/Upgrade"});
}

TEST_F(WaysThroughEventsTest, WhoIsPutOutOfHisGuildWhileHeFightsItsBossIsToldAndLeavesItsPages) {
  shortcuts::reachLevel(110);
  wakeUp(14);
  go({"Tabs/Guild", "QuickJoin", "UiGuild//BossTab", "BossPage/Attack"});
  waitForTank();
  FlakyServer server;
  const std::string guild = std::to_string(hub().GetMyInfo().guildId);
  // The answer names the player's own guild but lists a rival alone as member, so the game has to
  // notice from the list that he is out.
  server.lie("guild/show", R"({"id":)" + guild + R"(,"members":[{"userId":"rival-1"}]})");
  sleep(2 * Hour);
  ASSERT_TRUE(dieUntil("UiWinGuildBoss"));
  takeRewards();
  go({"UiWinGuildBoss//Continue"});
  EXPECT_TRUE(shows("QuickJoin") && shows("No longer in this guild."));
  EXPECT_FALSE(shows("BossPage"));
}

TEST_F(WaysThroughEventsTest, OnTheLastDayOfTheBossesTheirGiftsAreLeftButNoFight) {
  shortcuts::reachLevel(110);
  wakeUp(20);
  go({"Tabs/Guild", "QuickJoin", "UiGuild//BossTab"});
  // No dot may promise a fight; pressing the button all the same brings the message.
  EXPECT_FALSE(shows("Attack/Dot"));
  go({"BossPage/Attack"});
  EXPECT_TRUE(shows("This is over."));
}

}
