/*
 * Checks what happens between the end of a battle and the player's way home: loot, progress, ads,
 * gifts and the advice after a defeat. ResultTest starts from the hand-made battle of DisplayTest,
 * ends it with loot in hand and opens the result screens directly. DefeatTest is built on GameTest
 * instead and mostly starts real levels, or sets up exactly what the player owns, to see which
 * advice he gets. Both read gold, gems and progress from the shared managers, so amounts are
 * compared with what was there just before.
 */
#include "battle/drops/DropResManager.h"
#include "battle/LastWave.h"
#include "battle/levels/GameController.h"
#include "data/modes/DungeonDataManager.h"
#include "data/packs/AbsIAPManager.h"
#include "data/tanks/CharacterManager.h"
#include "DisplayTest.h"
#include "driver/BattlePlayer.h"
#include "engine/drawing/Graphic.h"
#include "gacha/pulls/Gacha.h"
#include "gacha/wheel/SpinManager.h"
#include "progression/items/ItemManager.h"
#include "screens/results/UiLoseCampain.h"
#include "screens/results/UiWinCampain.h"
#include "support/GameTest.h"
#include "support/WatchAds.h"

namespace {

// A battle in which 50 gold and a card were collected has just ended.
class ResultTest : public DisplayTest {
 protected:
  ResultTest() {
    watchAds();
    DropResManager::Instance()->Init(0);
    display->InitDropRes({{RES_type::Gold, 0}, {RES_type::Evolution_Player, 0}});
    // The drops are collected while the game is still PLAYING, so the state changes to GAMEOVER
    // only after the wait.
    DropResManager::Instance()->SpawnDropRes(
        {DataResource::Init(RES_type::Gold, 0, 50), DataResource::Init(RES_type::Evolution_Player, 0, 2)}, {5, 5});
    driver.run(4);  // until it has been collected
    game().gameState = GameState::GAMEOVER;
    screens().HideUiActive(UIName::GameplayCampain);
  }
  // Level and difficulty are set before the screen is shown, which works out the result from them.
  // The wait gives its buttons time to come.
  void win(int level, ELevelDiff difficulty = ELevelDiff::Easy) {
    LevelManager::Instance()->Level = level;
    LevelManager::Instance()->LevelDiff = difficulty;
    screens().ShowUI(UIName::WinCampain);
    driver.run(1.5f);
  }
  static int gold() { return hub().GetRes(RES_type::Gold); }
  // Levels count from 1 and the list from 0, and at() throws for a level that isn't in it.
  static int wins(std::size_t level) { return hub().DbCampain->listProgressLevel.at(level - 1); }
};

TEST_F(ResultTest, AWinOpensTheNextLevelAndGivesTheLootOnce) {
  const int before = gold(), cards = hub().GetRes(RES_type::Evolution_Player, 0);
  win(1);
  EXPECT_EQ(hub().DbCampain->Level, 2);
  EXPECT_EQ(wins(1), 1);
  // The victory alone pays nothing yet; the gold comes when the player goes on.
  EXPECT_EQ(gold(), before);
  driver.press("Continue");
  EXPECT_TRUE(driver.shows("UiMain"));  // nobody waits until the coins have landed
  // The button is gone after the first press, so the loot can't be taken twice.
  EXPECT_THROW(driver.press("Continue"), CantDo);
  driver.run(1.2f);
  const int after = gold();
  EXPECT_EQ(driver.text("Top/Gold"), std::to_string(after));
  EXPECT_GT(after, before + 14000);  // the tutorial's gift for the workshop
  EXPECT_EQ(hub().GetRes(RES_type::Evolution_Player, 0), cards + 2);
  EXPECT_FALSE(LevelManager::Instance()->currentLevel);
}

TEST_F(ResultTest, TheBalanceGrowsWhileTheCoinsFlyAndIsThereWhenTheyLand) {
  win(1);
  driver.press("Continue");
  const auto balance = [this] { return std::stoi(driver.text("Top/Gold")); };
  driver.run(0.5f);
  EXPECT_TRUE(driver.shows("Flying/Icon"));
  // The label is still counting up, while gold() already has the full sum. After 0.5 + 0.7 = 1.2
  // seconds both must agree.
  EXPECT_GT(balance(), 0);
  EXPECT_LT(balance(), gold());
  driver.run(0.7f);
  EXPECT_FALSE(driver.shows("Flying/Icon"));
  EXPECT_EQ(balance(), gold());
}

TEST_F(ResultTest, ANewTankIsSeenBeforeAnOfferAndNoCoinsFlyOverEither) {
  shortcuts::skipTutorial();
  const auto packs = AbsIAPManager::Find();
  // The offer is asked for before the victory and still has to wait until the new tank has been
  // seen.
  packs->ShowPopupPromo(PackType::SupperSale2, "test", true);
  // Put straight into the list of the loot, so that the victory hands out a tank without a drop in
  // the battle.
  DropResManager::Instance()->droppedDataResourceList.push_back(DataResource::Init(RES_type::Char_Player, 3, 1));
  win(1);
  driver.press("Continue");
  driver.run(0.3f);
  EXPECT_TRUE(driver.shows("A NEW TANK!"));
  EXPECT_FALSE(packs->IsPromoShown());
  EXPECT_FALSE(driver.shows("Flying/Icon"));
  driver.press("New/Continue");
  driver.run(0.3f);
  EXPECT_TRUE(packs->IsPromoShown());
}

TEST_F(ResultTest, AGiftThatComesAfterTheLastHitIsSeenOnceTheVictoryHasBeenLeft) {
  const auto come = [] { hub().ReceiveRes(ETypeReceiveGiftt::popup, "test", {{{RES_type::Gem, 0}, 50}}); };
  const auto isSeen = [] { return bool(screens().GetUiActive(UIName::ReceiveGift)); };
  come();
  win(1);
  EXPECT_FALSE(isSeen());
  driver.press("Continue");
  come();  // while the prizes fly
  // One gift came before the victory and one after it was left. They are shown one after the
  // other, each with its own CONTINUE.
  for (int gift = 0; gift < 2; ++gift) {
    ASSERT_TRUE(driver.runUntil(isSeen, 3));
    driver.run(1);
    driver.press("CONTINUE");
    // The second gift may take the first one's place at once, and its background must then be
    // opaque already.
    if (isSeen()) EXPECT_EQ(driver.find("UiReceiveGift")->get<engine::Graphic>()->color().a, 1);  // home isn't
  }
  EXPECT_FALSE(LevelManager::Instance()->currentLevel);
}

TEST_F(ResultTest, WhoGoesOnTappingTheFireKeyStillSeesHowItEnded) {
  LevelManager::Instance()->Level = 1;
  for (const UIName result : {UIName::WinCampain, UIName::LoseCampain}) {
    screens().ShowUI(result);
    driver.run(1.5f);
    // Space is also the key of the Shoot pad, so a press meant for the gun can arrive here and
    // must not close the result.
    driver.pressKey("Space");
    driver.run(3);
    EXPECT_TRUE(screens().GetUiActive(result));
    screens().HideUiActive(result);
  }
}

TEST_F(ResultTest, EscapeLeavesADefeat) {
  for (const UIName defeat : {UIName::LoseCampain, UIName::LoseDungeon, UIName::LoseSecretTreasure}) {
    // Escape leaves the level, so each defeat screen needs a battle started anew.
    GameController::Instance()->StartGame(2, ELevelDiff::Easy);
    driver.run(1);
    screens().ShowUI(defeat);
    driver.run(3);  // the way home is offered last
    driver.pressKey("Escape");
    EXPECT_FALSE(driver.shows("Closing"));  // its window would fade away over home
    driver.run(3);
    EXPECT_FALSE(LevelManager::Instance()->currentLevel) << engine::nameOf(defeat);
  }
}

TEST_F(ResultTest, AReplayGivesLessAndOpensNothing) {
  std::vector<bool> replays;
  GameManager::OnWinCampaign->add([&replays](int, ELevelDiff, bool isPlayAgain) { replays.push_back(isPlayAgain); });
  // Returns all the gold that one victory brings, loot included. Hiding the screen pays it out
  // just as Continue does.
  const auto earned = [this](ELevelDiff difficulty) {
    const int before = gold();
    win(1, difficulty);
    screens().HideUiActive(UIName::WinCampain);  // whoever hides it, the player gets his prize
    return gold() - before;
  };
  earned(ELevelDiff::Easy);
  const int again = earned(ELevelDiff::Easy), harder = earned(ELevelDiff::Normal);
  EXPECT_GT(again, 50);
  EXPECT_GT(harder, again);
  // Easy, Easy again and Normal make 1, 1 and 2: the progress of a level grows with a new
  // difficulty, not with a repeat. That is also why only the second victory is reported as a
  // replay.
  EXPECT_EQ(wins(1), 2);
  EXPECT_EQ(hub().DbCampain->Level, 2);
  EXPECT_THAT(replays, testing::ElementsAre(false, true, false));
}

TEST_F(ResultTest, ARewardedAdGivesFourTimesTheGoldThriceADay) {
  win(1);
  int before = gold();
  driver.press("WatchAd");
  driver.frame();
  // The 50 gold that were collected, four times.
  EXPECT_EQ(gold(), before + 200);
  EXPECT_FALSE(driver.shows("Offer"));
  screens().HideUiActive(UIName::ReceiveGift);
  screens().HideUiActive(UIName::WinCampain);

  // With the ad after the victory, these two make three, so the next defeat shows 0/3 and its
  // button can't be used.
  for (int i = 0; i < 2; ++i) {
    screens().ShowUI(UIName::LoseCampain);
    driver.run(5);  // the pause between two ads
    // Read anew in each round, because hiding the victory may have changed the gold as well.
    before = gold();
    EXPECT_TRUE(driver.shows("Offer/Light"));
    driver.press("WatchAd");
    driver.frame();
    screens().HideUiActive(UIName::ReceiveGift);
    EXPECT_EQ(gold(), before + 200);
    EXPECT_FALSE(driver.usable("WatchAd"));
    EXPECT_FALSE(driver.shows("Offer/Light"));
  }
  screens().ShowUI(UIName::LoseCampain);
  EXPECT_FALSE(driver.usable("WatchAd"));
  EXPECT_TRUE(driver.shows("0/3"));
}

// The notice waits until the player goes on from his victory, which he sees first, and whose offer he can take.
TEST_F(ResultTest, AModeThatHasOpenedIsAnnouncedOnceAndLedTo) {
  hub().DbCampain->TotalStars = 880;
  // A reference, so that the checks below see the flag change.
  const bool& isAnnounced = hub().dungeonDataManager->DbDungeon->hasCompletedRedirectToMode;
  win(1);
  EXPECT_FALSE(isAnnounced);
  driver.press("WatchAd");
  driver.frame();
  screens().HideUiActive(UIName::ReceiveGift);
  driver.press("Ways/Continue");
  EXPECT_TRUE(isAnnounced);
  EXPECT_TRUE(driver.shows("The cellar"));
  EXPECT_FALSE(driver.shows("The tournament"));
  // Taking the way to the new mode must pay the prize of the victory as Continue would.
  const int before = gold();
  driver.press("TAKE ME THERE");
  driver.run(1);
  EXPECT_GT(gold(), before);
  EXPECT_FALSE(LevelManager::Instance()->currentLevel);
  EXPECT_TRUE(driver.shows("Dungeon//Enter"));
  EXPECT_FALSE(driver.shows("TAKE ME THERE"));

  // A second victory with the same stars goes on without the notice.
  screens().HideAll();
  win(1);
  driver.press("Ways/Continue");
  driver.frame();
  EXPECT_FALSE(driver.shows("TAKE ME THERE"));
}

TEST_F(ResultTest, ALossSaysHowFarItWasAndLeadsOn) {
  LevelManager::Instance()->TotalEnemy = 8;
  LevelManager::Instance()->TotalEnemyKill = 6;
  screens().ShowUI(UIName::LoseCampain);
  driver.run(1);
  // The bar shows 6 of 8 beaten, which leaves the 2 in the next line.
  EXPECT_TRUE(driver.shows("6/8"));
  EXPECT_TRUE(driver.shows("2 still standing"));
  EXPECT_THROW(driver.press("Home"), CantDo);  // first a look at what else there is
  driver.run(2);
  EXPECT_NO_THROW(driver.find("Home"));
  driver.press("Upgrade");
  EXPECT_TRUE(driver.shows("UiUpgrade"));
  EXPECT_FALSE(driver.shows("UiTutorial"));
  EXPECT_FALSE(LevelManager::Instance()->currentLevel);
}

using DefeatTest = GameTest;

TEST_F(DefeatTest, ItWasCloseOnlyWithLittleHealthLeftAndElseSaysWhatWouldHaveWon) {
  shortcuts::reachLevel(10);
  shortcuts::growTank(60);
  give({RES_type::Gold, 0}, 1'000'000);
  struct Defeat {
    float left;  // of the boss, who is the last one
    bool isClose;
  };
  // The third to fifth rounds all leave the boss a tenth of his health, but only the third is told
  // that it was close: the message isn't repeated in the next two defeats.
  for (const auto& [left, isClose] : {Defeat{1, false}, {0.22f, false}, {0.1f, true}, {0.1f, false}, {0.1f, false}}) {
    GameController::Instance()->StartGame(10, ELevelDiff::Easy);
    run(1);
    BattlePlayer fighter;
    const auto level = LevelManager::Instance()->currentLevel.as<LevelWithTank>();
    // The comma lets the fighter act at every step, while only isBossWave decides when to stop.
    ASSERT_TRUE(runUntil([&] { return fighter.play(), level->isBossWave; }, 200));
    for (BaseCharacter* unit : level->object().allBelow<BaseCharacter>()) {
      if (unit->Data->type.resType != RES_type::Char_Boss) continue;
      // Only bosses are set to the wanted share; the cast cuts off any fraction of a point.
      unit->SetCurrentHealth(static_cast<int>(left * static_cast<float>(unit->stats->health)));
    }
    level->OnEndGame(false, "test");
    ASSERT_TRUE(runUntil([this] { return shows("UiLoseCampain"); }, 5));
    run(1);
    EXPECT_EQ(shows("So close! Only one left."), isClose);
    EXPECT_EQ(shows("upgrade your tank"), !isClose);
    // Shop serves as the picture of an unlit button. Replay must differ from it when it was close,
    // and Upgrade when it wasn't.
    EXPECT_EQ(picture("Ways/Replay") == picture("Ways/Shop"), !isClose) << "only the button to press is lit";
    EXPECT_EQ(picture("Ways/Upgrade") == picture("Ways/Shop"), isClose);
    go({"Ways/Replay"});
  }
}

TEST_F(DefeatTest, ItWasCloseToWhoHadABaronThatChangedNearlyBeaten) {
  GameController::Instance()->StartGame(60, ELevelDiff::Easy);
  run(1);
  callLastWave();
  const auto level = LevelManager::Instance()->currentLevel;
  LevelManager::Instance()->TotalEnemy = 1;
  // Looked up on every call, because the baron is replaced by another unit when he changes and a
  // kept pointer would still mean the first.
  const auto baron = [&] { return level->object().allBelow<BaseCharacter>().back(); };
  ASSERT_TRUE(runUntil([&] { return baron()->object().name == "BaronTwice" && baron()->CanTakeDamage(); }, 10));
  baron()->SetHealth(baron()->stats->health / 3);
  ASSERT_TRUE(runUntil([&] { return baron()->object().name == "BaronTwiceRude"; }, 10));
  // The second form is nearly beaten as well, and it is the only enemy counted, so one is left.
  baron()->SetHealth(1);
  level->OnEndGame(false, "test");
  EXPECT_TRUE(runUntil([this] { return shows("So close! Only one left."); }, 5));
}

TEST_F(DefeatTest, WhoCanPayForNoUpgradeIsLedToTheItemsThatWouldHelp) {
  shortcuts::collectItems(1);
  go({"UiMain/Upgrade", "UiUpgrade//Next", "UiUpgrade/Home"});  // he was looking at another tank
  GameController::Instance()->StartGame(2, ELevelDiff::Easy);
  run(3);
  LevelManager::Instance()->currentLevel->OnEndGame(false, "test");
  go({"UiLoseCampain//Upgrade"});
  go({"UiUpgrade//Best"});
  EXPECT_FALSE(hub().GetCurrentDataUnit()->ListItem.empty());
}

TEST_F(DefeatTest, OnlyWhatHelpsNoticeablyIsAdvised) {
  shortcuts::growTank(10);  // the next step takes cards
  ItemManager& items = *ItemManager::Instance();
  items.AddItem(
      {{.type = items.GetTypeItem(RES_type::Item_Dame, ERarity::Common, EItemPosition::MainWeapon, 0), .level = 1}});
  items.AutoEquipItem(hub().GetCurrentDataUnit()->type);
  for (std::int16_t kind = 0; kind < 6; ++kind) give({RES_type::BookUpgradeItem, kind}, 100);
  // Giving the negative of what is held brings the amount to 0. The gold and gems below are set to
  // exact sums in the same way.
  give({RES_type::Chest, 0}, -hub().GetRes(RES_type::Chest, 0));
  SpinManager::Instance()->UseFreeSpin();
  const auto advises = [this](std::string_view hint) {
    UIManager::Instance()->ShowUI(UIName::LoseCampain);
    run(0.1f);  // it fades in over home
    return shows(hint);
  };
  give({RES_type::Gold, 0}, 400 - hub().GetRes(RES_type::Gold));
  // Makes sure that an upgrade of the item could be paid, so that the advice below leaves it out
  // because it helps too little.
  ASSERT_TRUE(items.CanUpgrade(*hub().GetCurrentDataUnit()->ListItem.front()));
  EXPECT_TRUE(advises("on an easier level"));
  shortcuts::reachLevel(4);  // at which the shop sells no ordinary pull yet, and never gives the free one of a tank
  Gacha::Record() = {.freeGachaItemUsed = 1, .freeGachaItemBlueUsed = 1};
  give({RES_type::Gem, 0}, Gacha(EGacha::Item).Price(1) - hub().GetRes(RES_type::Gem));
  EXPECT_TRUE(advises("on an easier level"));
  // From here on each gift adds a better way, and its advice must take the place of the one
  // before: a spin, then the chest, then the tank's own upgrade.
  give({RES_type::SpinTicket, 0}, 1);
  EXPECT_TRUE(advises("One spin might win"));
  give({RES_type::Chest, 0}, 1);
  EXPECT_TRUE(advises("The shop can make"));
  give({RES_type::Gold, 0}, 100'000);
  EXPECT_TRUE(advises("upgrade your tank"));
  pressKey("Return");
  EXPECT_TRUE(runUntil([this] { return shows("UiUpgrade"); }, 2)) << "Return takes the advice";
}

TEST_F(DefeatTest, SpareItemsAndOtherFactionsArentSaidToHelpTheTank) {
  shortcuts::growTank(40);
  shortcuts::armTank();
  ItemManager& items = *ItemManager::Instance();
  for (const DataItemRef& item : hub().GetCurrentDataUnit()->ListItem) items.UpgradeItem(item, 99);
  const DataTypeResource common = items.GetTypeItem(RES_type::Item_Dame, ERarity::Common, EItemPosition::MainWeapon, 0);
  items.AddItem(std::vector(3, DataItem{.type = common, .level = 1}));
  give({RES_type::Gold, 0}, 400);
  give({RES_type::BookUpgradeItem, 0}, 5);
  // Both notices have to be on, or the check at the end would prove nothing.
  ASSERT_TRUE(items.HasNotiUpgradeItem() && items.HasCraftItem());
  hub().Grant("test", {{.type = {RES_type::Char_Player, 17}, .amount = 1}});  // its stars open a pedestal of the Larks
  ASSERT_TRUE(CharacterManager::Instance()->HasNotiFaction());
  GameController::Instance()->StartGame(2, ELevelDiff::Easy);
  run(3);
  LevelManager::Instance()->currentLevel->OnEndGame(false, "test");
  ASSERT_TRUE(runUntil([this] { return shows("UiLoseCampain"); }, 5));
  EXPECT_FALSE(shows("upgrade your tank"));
}

TEST_F(DefeatTest, AMergeThatCanBePaidIsAdvised) {
  // Tank 0 comes last, so it is the current one when the defeats are shown, and tank 1 is there as
  // grown as it is.
  for (const int parent : {1, 0}) shortcuts::chooseTank(parent), shortcuts::growTank(110);
  // The same tanks are tried with no gems and with 3000, so the gems alone decide whether the
  // advice appears.
  for (const int gems : {0, 3000}) {
    give({RES_type::Gem, 0}, gems - held({RES_type::Gem, 0}));
    UIManager::Instance()->ShowUI(UIName::LoseCampain);
    run(0.1f);
    EXPECT_EQ(shows("upgrade your tank"), gems > 0) << text("UiLoseCampain");
  }
}

}
