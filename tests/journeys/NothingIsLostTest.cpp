/*
 * Cuts the game off at awkward moments, or lets its disk fail, and checks that wins, prizes and
 * purchases are neither lost nor given twice. The tests bring about an event through a manager or
 * through presses with go(), let time pass with run(), and compare balances and screens
 * afterwards, mainly after killAndRestart(). Those about files put a BrokenDisk under
 * engine::Files and change its fields while the game goes on, so the order of refusing, acting and
 * recovering decides what is tested.
 */
#include <filesystem>

#include "battle/levels/GameController.h"
#include "battle/levels/LevelManager.h"
#include "data/Prize.h"
#include "data/RewardedAd.h"
#include "data/Wallet.h"
#include "engine/Dates.h"
#include "engine/Files.h"
#include "framework/store/SaveLoadUtil.h"
#include "framework/ui/UIManager.h"
#include "support/BrokenDisk.h"
#include "support/GameTest.h"
#include "support/WatchAds.h"

namespace {

namespace fs = std::filesystem;
using engine::Files;

constexpr DataTypeResource Gold{RES_type::Gold, 0}, Gem{RES_type::Gem, 0};
constexpr DataTypeResource Kettlebug{RES_type::Char_Player, 0}, Hobnail{RES_type::Char_Player, 3};

class NothingIsLostTest : public GameTest {
 protected:
  // The battle is skipped: its end shows the win screen.
  void win(int level) {
    shortcuts::reachLevel(level);
    GameController::Instance()->StartGame(level, ELevelDiff::Easy);
    run(1);
    UIManager::Instance()->ShowUI(UIName::WinCampain);
    run(1);
  }
  static int gold() { return hub().GetRes(Gold); }
};

TEST_F(NothingIsLostTest, AGameKilledOnTheWinScreenGivesThePrizeOnceAtTheNextStart) {
  const int before = gold();
  win(1);
  // The win screen is up but the prize is not in the balance yet, so the kill falls between
  // winning and handing over.
  EXPECT_EQ(gold(), before);
  // The first start hands the prize over and the second must not repeat it: both find 1000 more
  // than before, not 2000.
  for (int start = 0; start < 2; ++start) {
    killAndRestart();
    EXPECT_EQ(hub().DbCampain->Level, 2);
    EXPECT_EQ(gold(), before + 1000);
  }
}

TEST_F(NothingIsLostTest, APrizeOfYesterdayIsSeenBeforeTodaysGift) {
  hub().SetIntValue(EKeyInt::idx_day_gift7Day, 0);
  win(3);
  killAndRestart([this] { sleep(engine::Millis::Day); });
  run(1);
  EXPECT_TRUE(shows("UiReceiveGift"));
  EXPECT_FALSE(shows("UiGift7Day"));
  go({"UiReceiveGift//Continue"});
  EXPECT_TRUE(shows("UiGift7Day"));
}

TEST_F(NothingIsLostTest, AGameKilledAtTheLastHitKeepsTheWin) {
  const int before = gold();
  GameController::Instance()->StartGame(1, ELevelDiff::Easy);
  run(1);
  // No frame is run between this call and the kill, so the win and its prize must be on record
  // when OnEndGame returns.
  LevelManager::Instance()->currentLevel->OnEndGame(true, "test");
  killAndRestart();
  EXPECT_EQ(hub().DbCampain->Level, 2);
  EXPECT_EQ(gold(), before + 1000);
}

TEST_F(NothingIsLostTest, ATankThatAWinCompletesIsRevealedAndLeadsToAWorkshopThatCanBeUsed) {
  win(8);  // gives all the cards that Hobnail takes
  go({"Ways/Continue", "New/Workshop", "Stage/Select", "UiUpgrade/Home"});
  EXPECT_EQ(hub().GetCurrentDataUnit()->type, Hobnail);
  EXPECT_TRUE(usable("UiMain/Play"));
}

TEST_F(NothingIsLostTest, HomeComesBackAfterARevealInTheWorkshop) {
  go({"UiMain/Upgrade"});
  hub().ReceiveRes(ETypeReceiveGiftt::popup, "test", {{Hobnail, 1}, {{RES_type::SkinCharPlayer_1, 0}, 1}});
  run(1);
  EXPECT_EQ(text("NewSkin/Name"), "Mint");
  go({"NewSkin/Continue", "New/Workshop", "UiUpgrade/Home", "UiMain/Upgrade"});
}

TEST_F(NothingIsLostTest, ASkinIsBoughtOnTheWayFromHome) {
  give(Gem, 300);
  go({"UiMain/Upgrade", "Tabs/Skin", "Mint", "SkinPage/Buy", "Copper", "SkinPage/Wear", "UiUpgrade/Home"});
  EXPECT_EQ(hub().GetRes(Gem), 0);
  EXPECT_THAT(hub().GetOwned(Kettlebug)->listSkin, testing::Contains(1));
}

TEST_F(NothingIsLostTest, APriceIsPaidWhollyOrNotAtAllAndOnceAFrame) {
  give(Gem, 100);
  int granted = 0;
  const auto buy = [&](const std::vector<DataResource>& price) {
    return Wallet::Pay(price, "test", [&] { ++granted; });
  };
  // Parts of one kind are added up: each 60 could be paid from 100 gems, their sum of 120 could
  // not.
  EXPECT_FALSE(buy({Wallet::Gems(60), Wallet::Gems(60)}));
  // The 10 gems are there but one gold is lacking, so the gems must stay too; the 60 shown below,
  // 100 - 40, proves it.
  EXPECT_FALSE(buy({Wallet::Gems(10), Wallet::Gold(gold() + 1)}));
  EXPECT_TRUE(buy({Wallet::Gems(40)}));
  // 60 gems are left and would do; it is refused because a price was already paid in this frame.
  EXPECT_FALSE(buy({Wallet::Gems(40)}));
  run(0.2f);
  EXPECT_TRUE(shows("You haven't got enough."));
  run(2);
  EXPECT_EQ(text("Top/Gems"), "60");
  EXPECT_TRUE(buy({Wallet::Gems(40)}));
  EXPECT_EQ(granted, 2);
}

TEST_F(NothingIsLostTest, AnExchangedPrizeIsHandedOverInsteadOfTheFirst) {
  Prize prize;
  prize.Win("test", {Wallet::Gems(5)});
  prize.Exchange("test", {Wallet::Gems(10)});
  EXPECT_EQ(prize.HandOver().gifts.at(0).amount, 10);
  // Too late: once handed over, the prize can no longer be exchanged, and the 20 gems reach
  // nobody.
  prize.Exchange("test", {Wallet::Gems(20)});
  EXPECT_TRUE(prize.HandOver().gifts.empty());
  killAndRestart();
  EXPECT_EQ(hub().GetRes(Gem), 10);
}

TEST_F(NothingIsLostTest, ARewardedAdPaysOnceAndOnlyToAnOwnerWhoIsThere) {
  engine::LocalAds& ads = watchAds();
  engine::Object& owner = engine::World::create("Owner");
  std::string heard;
  const auto watch = [&] { return RewardedAd::Watch(&owner, "test", [&] { heard += "+"; }, [&] { heard += "-"; }); };
  for (const auto viewer : {engine::LocalAds::Viewer::Patient, engine::LocalAds::Viewer::Hasty}) {
    ads.viewer = viewer;
    EXPECT_TRUE(watch());
    EXPECT_FALSE(watch());
    run(1);
  }
  // The owner goes before the ad ends, so neither callback runs and the record stays at two signs.
  watch();
  owner.destroy();
  run(1);
  EXPECT_EQ(heard, "+-");
}

TEST_F(NothingIsLostTest, ThePlayerHearsWhyNothingIsSavedAndItIsMadeUpFor) {
  using enum engine::FileError::Reason;
  const auto disk = std::make_shared<BrokenDisk>();
  engine::Files::setDisk(disk);
  expectError("Can't write");
  int gems = 0;
  for (const auto& [refusal, words, isLate] : {std::tuple{Full, "disk is full", false},
                                               {Full, "disk is full", true},
                                               {Forbidden, "read-only", false},
                                               {Other, "an error", false}}) {
    disk->isLate = isLate;
    disk->refusal = refusal;
    give(Gem, 7);
    const auto hears = [&](std::string_view text) {
      if (isLate) engine::Files::flush();  // which a busy machine may put off
      return shows(text);
    };
    EXPECT_TRUE(runUntil([&] { return hears(words); }, 1)) << words;
    // The test changes nothing else from here on, so the gems given while the disk refused must be
    // written by the game's own new attempt before the kill.
    disk->refusal = std::nullopt;
    EXPECT_TRUE(runUntil([&] { return hears("Saving works again"); }, 12));
    killAndRestart();
    // The sum grows with each round, 7, 14, 21 and 28, so a loss in an earlier round would show as
    // well.
    EXPECT_EQ(hub().GetRes(Gem), gems += 7);
  }
}

TEST_F(NothingIsLostTest, TheTrialStoreSellsNothingThatItCannotWriteDown) {
  const auto disk = std::make_shared<BrokenDisk>();
  engine::Files::setDisk(disk);
  expectError("Can't write");
  go({"Tabs/Shop", "ToMoney", "Jewels//Price"});
  disk->refusal = engine::FileError::Reason::Full;
  go({"Store/Window/Yes"});
  EXPECT_EQ(hub().GetRes(Gem), 0);

  disk->refusal = std::nullopt;
  run(6);
  go({"Jewels//Price", "Store/Window/Yes"});
  const int gems = hub().GetRes(Gem);
  EXPECT_GT(gems, 0);
  killAndRestart();
  EXPECT_EQ(hub().GetRes(Gem), gems);
}

TEST_F(NothingIsLostTest, ARunThatCannotReadAFileSavesNothingUntilThePlayerGivesItUp) {
  give(Gem, 7);
  const auto disk = std::make_shared<BrokenDisk>();
  const auto startWithout = [&](const char* file) {
    killAndRestart([&] {
      // Without its previous copy, such as .res.ldr.previous, the start can't fall back on that
      // when the file is unreadable.
      fs::remove(Files::folder() / ("." + std::string(file) + ".previous"));
      disk->unreadable = Files::folder() / file;
      engine::Files::setDisk(disk);
    });
  };
  startWithout("all_guild.vcdt");  // the server tells it again
  EXPECT_FALSE(SaveLoadUtil::HasLostData());
  expectError("Can't read");
  expectError("No version");
  startWithout("res.ldr");
  // This gem belongs to a run that lacks the saved 7. After No it must be dropped: the readable
  // file gives 7 again, neither 1 nor 8.
  give(Gem, 1);
  go({"UiConfirmation//No"});
  disk->unreadable.clear();
  killAndRestart();
  EXPECT_EQ(hub().GetRes(Gem), 7);
  EXPECT_FALSE(SaveLoadUtil::HasLostData());

  startWithout("res.ldr");
  // After Yes the run without the file counts, so its single gem replaces the 7.
  give(Gem, 1);
  go({"UiConfirmation//Yes"});
  disk->unreadable.clear();
  killAndRestart();
  EXPECT_EQ(hub().GetRes(Gem), 1);
  EXPECT_TRUE(shows("spare copy"));

  startWithout("data_campain.eddaa");  // which nothing changes before the next start
  go({"UiConfirmation//Yes"});
  killAndRestart();
  EXPECT_FALSE(SaveLoadUtil::HasUnreadFile());
}

TEST_F(NothingIsLostTest, TheMarkOfLostDataStaysUntilThePlayerHasChosen) {
  // Taken while the campaign is whole; SyncData brings it back below, and that, unlike two answers
  // of No, removes the mark.
  DataUser copy = hub().GetAllDataToPushServer();
  damageTheCampaign();
  for (int start = 0; start < 2; ++start) {
    killAndRestart();
    EXPECT_TRUE(SaveLoadUtil::HasLostData());
    go({"UiConfirmation//No"});
  }
  EXPECT_TRUE(hub().SyncData(copy));
  restart();
  EXPECT_FALSE(SaveLoadUtil::HasLostData());
  EXPECT_FALSE(shows("UiConfirmation"));
}

}
