/*
 * Plays the minigames by pressing their buttons by path, and checks mainly what the player holds
 * afterwards. Tests write prizes into the live configuration first, so that a sum of gems tells
 * which prizes were paid and how often. Then they open the game and end it by its buttons, by
 * hiding the screen, by a kill or by letting time pass. Dice, slot machine and board belong to
 * events, which have to be started before their buttons on the main screen can be used.
 */
#include "data/modes/MinigameConfig.h"
#include "data/modes/MinigameDataManager.h"
#include "engine/interface/Image.h"
#include "gacha/DrawsTest.h"
#include "quests/events/LuckyBoard.h"
#include "quests/tasks/QuestManager.h"
#include "screens/gacha/SlotMachineBoard.h"
#include "screens/gacha/SlotMachineLine.h"
#include "screens/minigames/SlotMachine.h"

namespace {

using Viewer = engine::LocalAds::Viewer;
constexpr std::int64_t Hour = 3'600'000;

class MinigamesTest : public DrawsTest {
 protected:
  // Both getters return references, so what a test assigns through them changes the data that the
  // game itself reads.
  static MinigameConfig& config() { return MinigameConfig::Get(); }
  static DataMinigame& record() { return MinigameDataManager::Record(); }
  static DataResourceRdAmount gems(int amount) { return {{Gems, amount}, amount, amount}; }

  // One gem on every tile makes a roll's prize independent of the tile on which it ends.
  void openDice() {
    for (ListRdReward& tile : config().minigameRollDiceReward) tile.rewards = {gems(1)};
    startEvent(EEventName::RollDice, EEventPosition::SecondWeekly);
    go({"UiMain/RollDice", "PackPopups//Close"});
  }
  // Takes all cards for an ad that is slow to come, while the player presses on.
  void takeAllByASlowAd() {
    // The ad turns silent before the press, so that no report comes by itself. Escape falls into
    // that gap, and the reports then follow by hand in the order of a watched ad: showed, reward,
    // dismissed.
    engine::LocalAds& slow = watchAds();
    run(3);
    slow.shows = engine::LocalAds::Conduct::Silent;
    press("TakeAll");
    run(0.3f);
    pressKey("Escape");
    for (const char* report : {"onGiftShowed", "onGiftReward", "onGiftDismissed"}) slow.inject(report, {});
    run(1);
  }
  void openSlots() {
    startEvent(EEventName::SlotMachine, EEventPosition::ForthWeekly);
    go({"UiMain/SlotMachine", "PackPopups//Close"});
  }
};

TEST_F(MinigamesTest, TheLadderPaysOnLeavingAndThenRests) {
  for (ListRdReward& step : config().minigameDrawCardReward) step.rewards.assign(4, gems(5));
  go({"UiMain/DrawCard", "Card1", "Card4"});
  // Two minutes spent inside the game show from when the rest is counted. Had the twenty hours
  // begun at the opening, the label below would have fallen to 19h:58m or less.
  run(120);
  go({"Leave"});
  takeReward();
  EXPECT_EQ(held(Gems), 10);
  EXPECT_FALSE(usable("UiMain/DrawCard"));
  EXPECT_TRUE(shows("19h:59m"));
  sleep(20 * Hour);

  go({"UiMain/DrawCard"});
  // These presses end the game without Leave, and nine of the ten pay: 10 + 9 * 5 = 55 gems in
  // all.
  for (int step = 0; step < 10; ++step) go({"Card2"});
  takeReward();
  EXPECT_EQ(held(Gems), 10 + 9 * 5);
}

TEST_F(MinigamesTest, AKillCostsNoWinningsAndBringsNoOtherTry) {
  for (const int picks : {2, 6}) {  // the sixth card is the plughole
    // Assigning four rewards afresh undoes the pop_back of the pass before, so both passes play
    // with the same table.
    for (ListRdReward& step : config().minigameDrawCardReward) step.rewards.assign(4, gems(5));
    config().minigameDrawCardReward[5].rewards.pop_back();
    setHeld(Gems, 0);
    go({"UiMain/DrawCard"});
    for (int i = 0; i < picks; ++i) go({"Card1"});
    killAndRestart();
    // Two picks are worth 2 * 5 = 10 gems, which outlive the kill. After the sixth pick the five
    // earlier wins, 25 gems, are gone, and the kill must not bring them back.
    EXPECT_EQ(held(Gems), picks == 2 ? 10 : 0);
    EXPECT_EQ(isOpen(UIName::ReceiveGift), picks == 2);  // which tells him
    if (picks == 2) takeReward();
    EXPECT_FALSE(usable("UiMain/DrawCard"));
    sleep(20 * Hour);
  }
}

TEST_F(MinigamesTest, AVisitWithTheClockFarAheadClosesAGameOnlyUntilTheNextDayIsOver) {
  // The stored time lies a thousand days ahead. Taken at its word it would keep the game shut for
  // as long, yet a restart on the next day and one interval have to be enough.
  MinigameDataManager::SetLastTimeDrawCard(now() + 1000 * 24 * Hour);
  restartNextDay();
  sleep(config().drawCardInterval);
  run(0.1f);
  EXPECT_TRUE(usable("UiMain/DrawCard"));
}

TEST_F(MinigamesTest, WinningsAreBoughtBackAlsoAfterAnAdThatFailed) {
  for (ListRdReward& step : config().minigameDrawCardReward) step.rewards.assign(4, gems(5));
  config().minigameDrawCardReward[5].rewards.pop_back();
  // The pass without buying back comes first because it ends with no gems, so the second also
  // counts from zero: five wins bought back and one more card make 6 * 5 = 30.
  for (const bool buysBack : {false, true}) {
    go({"UiMain/DrawCard", "Card1", "Card1", "Card1", "Card1", "Card1", "Card1"});
    // The hasty viewer earns no reward, and BuyBack has to stay there for the second ad.
    watchAds(Viewer::Hasty);
    go({"BuyBack"});
    watchAds();
    if (buysBack) {
      go({"BuyBack", "Card2", "Leave"});
      takeReward();
    } else {
      go({"Quit"});
    }
    EXPECT_EQ(held(Gems), buysBack ? 30 : 0);
    sleep(20 * Hour);
  }
}

TEST_F(MinigamesTest, AnOpenedChestIsGrantedOnceAndAnAdBringsAllThree) {
  // The sums tell the endings apart: 10 is the opened chest alone and 100 + 10 + 10 = 120 is all
  // three. A chest that was granted twice would show as 20 or 130.
  const std::pair<std::function<void()>, int> endings[]{{[&] { go({"Take"}); }, 10},
                                                        {[&] { go({"Top/Gems/Plus"}), takeReward(); }, 10},
                                                        {[&] { killAndRestart(); }, 10},
                                                        {[&] {
                                                           watchAds().hasRewarded = false;
                                                           go({"TakeAll"});
                                                           watchAds();
                                                           go({"TakeAll"});
                                                         },
                                                         120},
                                                        {[&] { takeAllByASlowAd(); }, 120}};
  for (const auto& [end, worth] : endings) {
    config().minigameOpenChestReward = {{{gems(100)}}, {{gems(10)}}, {{gems(10)}}};
    setHeld(Gems, 0);
    go({"UiMain/OpenChest", "Top/Gems/Plus", "Middle"});  // nothing leads away from closed pots
    EXPECT_FALSE(usable("UiMinigameOpenChest/Left"));
    end();
    // Restarting before the sum is read checks the saved gems, and that the start doesn't grant
    // the chest once more.
    restart();
    EXPECT_EQ(held(Gems), worth);
    if (isOpen(UIName::ReceiveGift)) takeReward();
    EXPECT_FALSE(usable("UiMain/OpenChest"));
    sleep(20 * Hour);
  }
}

TEST_F(MinigamesTest, TheDieIsRolledForTicketsAndThenForAds) {
  EXPECT_FALSE(shows("UiMain/RollDice"));
  // Even when asked for directly, bypassing the missing button, the screen must not open without
  // its event.
  UIManager::Instance()->ShowUI(UIName::MinigameRollDice);
  EXPECT_FALSE(isOpen(UIName::MinigameRollDice));

  give(ticket(5), 1);
  openDice();
  // The one ticket pays for the first roll. The labels of the other buttons count the ads down
  // from three, and after the third nothing is left to roll with.
  for (const char* button : {"Play/Roll", "Roll 3/3", "Roll 2/3", "Roll 1/3"}) {
    go({button});
    runUntil([] { return isOpen(UIName::ReceiveGift); }, 20);
    run(0.1f);
    EXPECT_FALSE(shows("Ring/Piece"));
    takeReward();
    EXPECT_TRUE(shows("Ring/Piece"));
    // The piece has to stand on the tile that the record names, less than one unit away, so
    // picture and saved state agree.
    const auto tile = find(engine::format("Ring/Tile{0}", record().currentRollDiceIndex));
    EXPECT_LT((find("Ring/Piece")->position() - tile->position()).length(), 1);
  }
  EXPECT_GE(held(Gems), 4);
  EXPECT_FALSE(usable("Play/Roll"));
}

TEST_F(MinigamesTest, ARollIsPaidHoweverItsShowEnds) {
  give(ticket(5), 3);
  openDice();
  go({"Play/Roll"});
  UIManager::Instance()->HideUiActive(UIName::MinigameRollDice);
  takeReward();
  EXPECT_EQ(held(Gems), 1);

  go({"UiMain/RollDice", "Play/Roll"});
  // Eight days end the event in the middle of the roll, which has been paid for and still has to
  // give its gem.
  sleep(8 * 24 * Hour);
  takeReward();
  EXPECT_EQ(held(Gems), 2);
  // With the event over, this press closes the screen instead of rolling. Of three tickets two
  // were used, so one must remain.
  go({"Play/Roll"});
  EXPECT_FALSE(isOpen(UIName::MinigameRollDice));
  EXPECT_EQ(held(ticket(5)), 1);

  openDice();
  go({"Play/Roll"});
  killAndRestart();
  EXPECT_EQ(held(Gems), 3);
}

TEST_F(MinigamesTest, AQuestBesideAGameIsClaimedOnce) {
  QuestManager::Instance()->dicDataQuest.at(EQuestType::MinigameSlotMachine)->stateTask = {
      {.task = ETaskName::KillEnemies, .progress = 40}};
  openSlots();
  const auto rows = find("Side/Quests")->children();
  // The row gets a name of its own so that go can reach its Claim button by path.
  rows.at(2)->name = "Done";
  go({"Done/Claim"});
  takeReward();
  EXPECT_EQ(held(ticket(4)), 1);
  EXPECT_FALSE(QuestManager::Instance()->HasNotiQuestMinigameSlotMachine());
}

TEST_F(MinigamesTest, RulesThatWereLeftOpenDontLieOverTheMachineAtTheNextVisit) {
  openSlots();
  go({"Game/ShowRules", "Top/Gems/Plus", "Tabs/Home", "UiMain/SlotMachine"});
  EXPECT_FALSE(find("UiMinigameSlotMachine/Rules"));
}

TEST_F(MinigamesTest, TheMachinePaysForTheRowThatItShows) {
  config().minigameSlotMachineReward.clear();
  // The entries differ just in their third symbol, and symbol n pays n + 1 gems. Three gems
  // therefore mean that symbol 2 must stand in the third cell of the middle row.
  for (int symbol = 0; symbol < 5; ++symbol) {
    config().minigameSlotMachineReward.push_back({{-1, -1, symbol}, {{Gems, symbol + 1}}});
  }
  give(ticket(4), 2);
  openSlots();
  // The machine is looked up once and read after its screen was hidden, so the loop relies on a
  // hidden screen keeping its objects.
  const auto machine = find("Game/Machine")->get<SlotMachineBoard>();
  for (const char* button : {"Play/Spin", "Machine/Lever", "Watch 3/3", "Machine/LeverForAd", "Watch 1/3"}) {
    setHeld(Gems, 0);
    go({button});
    UIManager::Instance()->HideUiActive(UIName::MinigameSlotMachine);
    takeReward();
    EXPECT_EQ(machine->MiddleCell(2).icon->picture(), machine->spriteGrid.at(held(Gems) - 1));
  }
  EXPECT_FALSE(usable("Watch 0/3"));
}

TEST_F(MinigamesTest, AMachineOfAnotherMatchTypeDrawsNothingAndAnUnmatchedRowPaysNothing) {
  config().minigameSlotMachineReward = {{{0, 0, 0}, {{Gems, 7}}}};
  config().matchRate = {1};
  give(ticket(4), 2);
  openSlots();
  SlotMachine& machine = *find("Game/Machine")->get<SlotMachine>();
  machine.slotMachineMatchType = ESlotMachineMatchType::All;
  go({"Play/Spin"});
  takeReward();
  // The first spin has won the 7 gems. This one spends the second ticket, which brings up the
  // offer of an ad, and the sum must stay at 7.
  machine.slotMachineMatchType = ESlotMachineMatchType::LeftToRight;
  go({"Play/Spin"});
  EXPECT_TRUE(runUntil([&] { return shows("Watch 3/3"); }, 10));
  EXPECT_EQ(held(Gems), 7);
}

TEST_F(MinigamesTest, TheBoardsLightStopsOnThePrizeWhichIsSafeFromTheStart) {
  startEvent(EEventName::Halloween, EEventPosition::Halloween);
  const std::vector<int>* cells = &record().claimedMinigame12Slot;
  go({"UiMain/Halloween", "Tabs/Spin", "Extras/Daily"});
  takeReward();
  EXPECT_FALSE(shows("Extras/Daily"));
  go({"Ring/Spin"});
  ASSERT_TRUE(runUntil([] { return isOpen(UIName::ReceiveGift); }, 20));
  EXPECT_EQ(held(Gems), cells->at(0) + 1);
  // The cells start at the second child of their parent, hence the 1 that is added to the recorded
  // index.
  EXPECT_TRUE(find("Ring/Cells")->child(1 + cells->at(0))->child("Light")->active());
  takeReward();

  go({"Extras/Tickets", "Option1/Buy/Price", "Store/Window/Yes"});
  takeReward();
  setHeld(Gems, 0);
  go({"PackPopups//Close", "Ring/Spin"});
  // The gems are checked before the gift is taken and with the spin cut short, so they must have
  // been granted at its start.
  UIManager::Instance()->HideUiActive(UIName::UIHalloween);
  EXPECT_EQ(held(Gems), 5);  // the pack brings the only prize of its tier
  takeReward();

  go({"Halloween/BoardTicket", "Ring/Spin"});
  killAndRestart();
  // The pointer is taken again because the restart may have replaced the record to which it led.
  cells = &record().claimedMinigame12Slot;
  EXPECT_EQ(held(Gems), 5 + cells->at(2) + 1);
  EXPECT_EQ(held(LuckyBoard::Ticket), 3);
}

TEST_F(MinigamesTest, ABoardThatIsOpenAsItsEventEndsOffersNothingMore) {
  startEvent(EEventName::Halloween, EEventPosition::Halloween);
  // With a ticket in hand Ring/Spin is usable at first, so the last check sees a real change as
  // the event ends.
  give(LuckyBoard::Ticket, 1);
  go({"UiMain/Halloween", "Tabs/Spin"});
  EXPECT_TRUE(shows("Extras/Daily") && usable("Ring/Spin"));
  go({"Extras/Tickets"});
  EXPECT_TRUE(shows("PackPopups"));
  sleep(8 * 86'400'000LL);
  run(1);
  for (const char* offer : {"PackPopups", "Extras/Daily", "Extras/Tickets"}) EXPECT_FALSE(shows(offer)) << offer;
  EXPECT_FALSE(usable("Ring/Spin"));
}

}
