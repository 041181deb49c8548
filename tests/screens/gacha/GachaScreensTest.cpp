/*
 * Pulls tanks and items through the gacha screens and checks what a pull costs, what it grants and
 * when. Tests set the tickets or gems held, press a pay button by its path, skip, watch or break
 * off the show, and compare the counters and belongings. ConfigStats::cfTypeGacha chooses between
 * two forms of the show, and form 1 has the slot machine. Gacha::Record() is the saved state
 * behind the screens, and tests write to it directly to make a guarantee or a reward due.
 */
#include <nlohmann/json.hpp>

#include "data/ConfigStats.h"
#include "engine/animation/Skeleton.h"
#include "engine/interface/Image.h"
#include "engine/Template.h"
#include "gacha/DrawsTest.h"
#include "gacha/pulls/Gacha.h"
#include "progression/TutorialManager.h"
#include "records/saved/DataDraws.h"
#include "screens/gacha/SlotMachineBoard.h"
#include "screens/gacha/SlotMachineLine.h"
#include "screens/gacha/TabGachaBase.h"
#include "screens/gacha/UiTabGacha.h"

namespace {

class GachaScreensTest : public DrawsTest {
 protected:
  void open() {
    UIManager::Instance()->ShowUI(UIName::GachaTab);
    run(1);
  }
  // Skips the reveal, and waits until the buttons are back.
  void skip() {
    go({"UiGacha/Skip"});
    run(2);
    // Some pulls end with a gift window as well, which has to be taken before the buttons can be
    // used.
    if (isOpen(UIName::ReceiveGift)) takeReward();
  }
  static int pullsOf(EGacha kind) { return Gacha(kind).TotalCount(); }
  // Puts the tutorial at a step without playing the ones before it.
  static void atStep(ETutorialStep step) { TutorialManager::Instance()->SetStepTutorial(static_cast<int>(step)); }
};

TEST_F(GachaScreensTest, TanksArePulledInEveryWayOfPaying) {
  go({"UiMain/Gacha", "TankTab/Terms/Buttons/Free"});
  skip();
  EXPECT_EQ(pullsOf(EGacha::Tank), 1);
  // The player has no gems yet at this point.
  EXPECT_FALSE(usable("Offer/Buttons/GemsX1"));

  // An ad that is broken off gives no pull and isn't counted, so the next one can still be
  // watched.
  watchAds(engine::LocalAds::Viewer::Hasty);
  go({"Offer/Buttons/Ad"});
  EXPECT_EQ(pullsOf(EGacha::Tank), 1);
  watchAds();
  go({"Offer/Buttons/Ad"});
  skip();
  EXPECT_TRUE(shows("Free 1/2"));

  // Exactly enough for the four buttons below: 10 + 1 tickets, and 250 + 2250 gems.
  give(ticket(6), 11);
  give(Gems, 2500);
  for (const auto& [button, cards] :
       {std::pair{"TicketX10", 10u}, {"TicketX1", 1u}, {"GemsX1", 1u}, {"GemsX10", 10u}}) {
    go({std::string("Offer/Buttons/") + button});
    skip();
    EXPECT_EQ(find("UiGacha/Results")->children().size(), cards) << "none are left of the last pull";
  }
  // One free pull, one for an ad, and 10 + 1 + 1 + 10 that were paid for.
  EXPECT_EQ(pullsOf(EGacha::Tank), 24);
  EXPECT_EQ(held(ticket(6)), 0);
  EXPECT_EQ(held(Gems), 0);

  go({"UiGacha/Close", "TankTab/Terms/Milestone/Week/Reward"});
  takeReward();
  EXPECT_EQ(held(Gems), 200);
  EXPECT_TRUE(shows("24/30"));
  go({"Choice/Close"});
  EXPECT_FALSE(isOpen(UIName::GachaTab));

  go({"Tabs/Shop", "ToPulls", "UiShop//Go"});
  EXPECT_EQ(find("UiGacha/Urn")->get<engine::Skeleton>()->playing(0)->name(), "Idle") << "ten cards had driven it away";
}

TEST_F(GachaScreensTest, EveryButtonOfEveryPlaceTakesItsPriceAndMakesItsPulls) {
  const struct {
    int form;
    EGacha kind;
    std::vector<const char*> wayThere;
    std::string buttons;
  } places[]{{0, EGacha::Tank, {"UiMain/Gacha"}, "TankTab/Terms/Buttons/"},
             {0, EGacha::Item, {"UiMain/Gacha", "Tabs/Items"}, "ItemTab/Terms/Buttons/"},
             {1, EGacha::Tank, {"UiMain/Gacha"}, "TankTab/Terms/Buttons/"},
             {1, EGacha::Item, {"UiMain/Gacha", "Tabs/Items"}, "ItemTab/Terms/Buttons/"},
             {0, EGacha::ItemBlue, {"Tabs/Shop"}, "Blue//"},
             {0, EGacha::Item, {"Tabs/Shop"}, "Ordinary//"},
             {0, EGacha::ItemBlue, {"Tabs/Shop", "Blue//Free"}, "Offer/Buttons/"}};
  for (const auto& [form, kind, wayThere, buttons] : places) {
    // Set before the restart, so that the screens come up in this form. The new day also brings
    // back the free pull and the ads that the place before has used.
    ConfigStats::cfTypeGacha = form;
    restartNextDay();
    watchAds();
    for (const char* control : wayThere) go({control});
    const Gacha gacha(kind);
    const std::tuple<const char*, int, int, int> ways[]{{"Free", 1, 0, 0},
                                                        {"Ad", 1, 0, 0},
                                                        {"TicketX1", 1, 1, 0},
                                                        {"TicketX10", 10, 10, 0},
                                                        {"GemsX1", 1, 0, gacha.Price(1)},
                                                        {"GemsX10", 10, 0, gacha.Price(10)}};
    // The free way comes first in the list so that it can be cut off. In the last place, the way
    // there has already spent the free pull.
    for (const auto& [way, pulls, tickets, gems] : std::span(ways).subspan(gacha.FreeLeft() > 0 ? 0 : 1)) {
      SCOPED_TRACE(buttons + way);
      // The player holds exactly the price of this one way, so nothing being left over shows that
      // the right sum was taken.
      setHeld(gacha.Ticket(), tickets);
      setHeld(Gems, gems);
      const int before = pullsOf(kind);
      run(2);
      press(buttons + way);
      runUntil([&] { return pullsOf(kind) > before; }, 1);
      EXPECT_EQ(pullsOf(kind), before + pulls);
      EXPECT_EQ(gacha.Tickets() + held(Gems), 0);
      // Depending on form and kind, a pull ends in the long show, a gift window or the short show.
      // The short one stays open in the last place, because its own buttons are being tested
      // there.
      if (isOpen(UIName::Gacha)) skip(), go({"UiGacha/Close"});
      if (UIManager::Instance()->IsAction) takeReward();
      if (isOpen(UIName::GachaShort) && buttons != "Offer/Buttons/") go({"Offer/Close"});
    }
  }
}

// No panel has such an equipment tab at present.
TEST_F(GachaScreensTest, ATabWithoutGemsTakesEveryOtherPayment) {
  // Takes the layout of the item tab and puts another component on it, wired to the same buttons,
  // milestone, lock and odds.
  const auto layout = engine::Template::fromJson(
      engine::Json::parse(R"({"include": "UI/Gacha/ItemTab", "name": "EpicsTab", "components": {"TabItemEpics": {
          "buttons": "./Terms/Buttons", "milestone": "./Terms/Milestone",
          "lockGacha": "./Terms/Locked", "gachaRate": "./Terms/Odds"}}})"),
      "test");
  // Plenty of gems, so that missing gem buttons can't be explained by an empty purse.
  give(Gems, 10'000);
  give(ticket(7), 11);
  open();
  const auto panel = find("UiTabGacha/Cards");
  // Takes the place of the item tab, so that Tabs/Items opens this one.
  panel->get<UiTabGacha1>()->tabGacha.at(1) = engine::instantiate<TabItemEpics>(layout, panel.get());
  go({"Tabs/Items"});
  for (const char* way : {"Free", "TicketX10", "TicketX1", "Ad"}) {
    EXPECT_FALSE(shows("EpicsTab/Terms/Buttons/GemsX1") || shows("EpicsTab/Terms/Buttons/GemsX10"));
    go({std::string("EpicsTab/Terms/Buttons/") + way, "Offer/Close"});
  }
  // 1 free, 10 and 1 for tickets, and 1 for an ad.
  EXPECT_EQ(items(), 13);
}

TEST_F(GachaScreensTest, DotsLeadFromHomeToARewardThatIsLostWithTheWeek) {
  const struct {
    // A pointer to the weekly counter lets one loop serve three kinds of pull.
    int DataGacha::* pulls;
    std::string entry, tab, reward;
  } ways[]{{&DataGacha::weeklyGachaTankCount, "UiMain/Gacha", "Tabs/Tanks", "TankTab/Terms/Milestone/Week/Reward"},
           {&DataGacha::weeklyGachaItemCount, "UiMain/Gacha", "Tabs/Items", "ItemTab/Terms/Milestone/Week/Reward"},
           {&DataGacha::weeklyGachaItemBlueCount, "Tabs/Shop", "ToPulls", "Blue/Milestone/Reward"}};
  for (const auto& [pulls, entry, tab, reward] : ways) {
    SCOPED_TRACE(reward);
    // Nothing else in the shop asks for the player.
    for (const std::int16_t chest : {0, 1, 2, 3}) setHeld({RES_type::Chest, chest}, 0);
    hub().SetClaimDailyGold(0, true);
    setHeld(Gems, 0);
    // Free pulls and ads are marked as used, as they would ask for the player too and hide whether
    // the dot comes from the reward.
    Gacha::Record() = {.freeAdsGachaItemUsed = 2,
                       .freeAdsGachaItemBlueUsed = 1,
                       .freeGachaTankUsed = 1,
                       .freeGachaItemUsed = 1,
                       .freeGachaItemBlueUsed = 1};
    // One pull short of the ten that the reward needs, so no dot may show yet.
    Gacha::Record().*pulls = 9;
    // Without saving, the restart would bring back the old record.
    Gacha::Save();
    restart();
    EXPECT_FALSE(shows(entry + "/Dot"));

    Gacha::Record().*pulls = 10;
    // The record was changed behind the screens, so they have to be told to look again.
    UIManager::Instance()->RefreshUI();
    EXPECT_TRUE(shows(entry + "/Dot"));
    go({entry, tab});
    EXPECT_TRUE(shows(tab + "/Dot"));
    go({reward});
    takeReward();
    EXPECT_FALSE(shows(tab + "/Dot"));
  }
}

TEST_F(GachaScreensTest, ItemsAreOwnedBeforeTheirCardsTurn) {
  give(Gems, 1080);
  open();
  go({"Tabs/Items"});
  press("ItemTab/Terms/Buttons/GemsX10");
  // Counted straight after the press, before the show has had time to run. The 1080 gems are
  // exactly the price of ten.
  EXPECT_EQ(items(), 10);
  EXPECT_EQ(held(Gems), 0);
  go({"Offer/Buttons/Ad", "Offer/Close", "ItemTab/Terms/Buttons/Free", "Offer/Close"});
  EXPECT_EQ(items(), 12);
  EXPECT_EQ(text("ItemTab/Terms/Buttons/Ad/Cost"), "1/2");
}

TEST_F(GachaScreensTest, APaidPullIsGrantedOnceHoweverItsShowEnds) {
  // The three ends are the game being killed, all screens being hidden, and the show running to
  // its end.
  const std::function<void()> endings[]{[&] { killAndRestart(); }, [&] { UIManager::Instance()->HideAllUiActive(); },
                                        [&] { run(8); }};
  for (const int form : {0, 1}) {
    for (const auto& end : endings) {
      ConfigStats::cfTypeGacha = form;
      const auto cards = [] {
        int all = 0;
        for (std::int16_t id = 0; id < 30; ++id) all += held({RES_type::Evolution_Player, id});
        return all;
      };
      // The guarantee, and the script of the machine, make it ten cards of a tank; nobody has enough to unlock one.
      for (std::int16_t id = 0; id < 30; ++id) setHeld({RES_type::Evolution_Player, id}, 0);
      Gacha::Record() = {.tankGachaCountToGetEpic = 100};
      open();
      go({"TankTab/Terms/Buttons/Free"});
      // Nothing has been granted when the show begins, so each ending has to deliver the cards
      // itself.
      EXPECT_EQ(cards(), 0);
      end();
      run(5);
      EXPECT_EQ(cards(), 10);
      EXPECT_FALSE(UIManager::Instance()->IsAction);
      // Another restart would reveal a pull that is still noted as owed: 20 cards instead of 10.
      killAndRestart();
      EXPECT_EQ(cards(), 10);
      EXPECT_EQ(Gacha(EGacha::Tank).FreeLeft(), 0);
    }
  }
}

TEST_F(GachaScreensTest, ASingleCardStaysWhereItWasRevealed) {
  Gacha::Record() = {.tankGachaCountToGetEpic = 100};
  go({"UiMain/Gacha", "TankTab/Terms/Buttons/Free"});
  run(6);
  // runUntil gives false when its condition doesn't come true in time, so this says that the card
  // doesn't shrink.
  EXPECT_FALSE(runUntil([&] { return find("UiGacha/TankCard/Card")->localScale().x < 1; }, 3));
  EXPECT_TRUE(usable("UiGacha/Close"));
}

TEST_F(GachaScreensTest, LeavingAfterARareTankBringsAnOffer) {
  shortcuts::reachLevel(40);
  restart();
  Gacha::Record().tankGachaCountToGetEpic = 100;
  go({"UiMain/Gacha", "TankTab/Terms/Buttons/Free"});
  skip();
  // The offer has to wait until the player leaves the pull screen.
  EXPECT_FALSE(shows("PackPopups//Close"));
  go({"UiGacha/Close"});
  EXPECT_TRUE(shows("PackPopups//Close"));
}

TEST_F(GachaScreensTest, TheReelsStopOnWhatIsGranted) {
  ConfigStats::cfTypeGacha = 1;
  Gacha::Record().totalGachaItemCount = 1;
  give(ticket(7), 9);
  open();
  go({"Tabs/Items", "ItemTab/Terms/Buttons/Free"});
  // While the reels turn, the tabs can't be pressed.
  EXPECT_THROW(press("Tabs/Tanks"), CantDo);
  takeReward();
  const auto machine = find("ItemTab/Stage/Machine")->get<SlotMachineBoard>();
  for (int spin = 0; spin < 9; ++spin) {
    go({"ItemTab/Terms/Buttons/TicketX1"});
    ASSERT_TRUE(runUntil([] { return isOpen(UIName::ReceiveGift); }, 10));
    const auto rarity = newestItem().rarity;
    int matching = 0;
    for (int reel = 0; reel < 3; ++reel) {
      matching += machine->MiddleCell(reel).icon->picture() == machine->spriteGrid.at(static_cast<int>(rarity));
    }
    // A common item may stand behind any picture. Green needs at least two reels showing its
    // rarity, and anything rarer needs all three.
    if (rarity != ERarity::Common) EXPECT_GE(matching, rarity == ERarity::Green ? 2 : 3);
    takeReward();
  }
  go({"ItemTab/Terms/Buttons/Ad"});
  EXPECT_TRUE(isOpen(UIName::GachaShort));
  // One free pull, nine spins for tickets and one for an ad.
  EXPECT_EQ(items(), 11);
}

TEST_F(GachaScreensTest, TheTutorialsPullsCostWhatTheirButtonsSay) {
  // The free pull leaves the 100 gems alone; ten tanks cost 2250, so 2300 leaves 50.
  for (const auto& [gems, button, left] : {std::tuple{100, "Free", 100}, {2300, "GemsX10", 50}}) {
    atStep(ETutorialStep::FirstTankDraw);
    setHeld(Gems, gems);
    open();
    // The tutorial steps in only for the player with 2300 gems. Both ways must still lead on to
    // the next step.
    EXPECT_EQ(isOpen(UIName::Tutorial), gems > 2250);
    go({std::string("TankTab/Terms/Buttons/") + button});
    skip();
    EXPECT_EQ(held(Gems), left);
    EXPECT_TRUE(TutorialManager::Instance()->IsTut(ETutorialStep::EvolveTank));
    UIManager::Instance()->HideAllUiActive();
  }

  atStep(ETutorialStep::FreeDraw);
  open();
  go({"ItemTab/Terms/Buttons/Free"});
  const DB_Item& first = newestItem();
  // The first item isn't left to chance: it has to be a common main weapon, which the next step
  // asks the player to equip.
  EXPECT_TRUE(first.position == EItemPosition::MainWeapon && first.rarity == ERarity::Common);
  EXPECT_TRUE(TutorialManager::Instance()->IsTut(ETutorialStep::EquipFirstItem));
  EXPECT_EQ(Gacha::Record().freeGachaItemUsed, 1);
}

}
