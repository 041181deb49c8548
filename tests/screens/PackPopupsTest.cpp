/*
 * Drives the offers for packs through the local store: how they pop up, what a purchase pays, and
 * what is left after a restart. Many tests start with offer(), which activates a pack and shows
 * its popup; others reach the pack from home's strip or the shop's shelf. Payment is checked
 * through gems, owned things and purchase counts, often again after a restart, so that a reward
 * neither gets lost nor comes twice. A customer who hesitates keeps a purchase open until decide()
 * is called, which lets it complete at an awkward moment.
 */
#include "data/modes/MinigameDataManager.h"
#include "data/ranks/VipManager.h"
#include "data/Receipt.h"
#include "driver/BattlePlayer.h"
#include "engine/interface/Frame.h"
#include "progression/drones/DroneManager.h"
#include "sdk/app/PrefsBase.h"
#include "support/ShoppingTest.h"

namespace {

using enum PackType;
using Customer = engine::LocalStore::Customer;

class PackPopupsTest : public ShoppingTest {
 protected:
  // The pack is activated before its popup is asked for, and the half second gives the popup time
  // to come in.
  void offer(PackType type) {
    packs().ActivePack(type);
    packs().ShowPopupPromo(type, "test", false);
    run(0.5f);
  }

  void beatTheFirstBoss() {
    shortcuts::reachLevel(10);
    // The tank is grown far enough for the simulated player to win the fight.
    shortcuts::growTank(60);
    go({"UiMain/Play", "UiSelectLevel/Newest", "FIGHT!"});
    BattlePlayer fighter;
    const auto hasWon = [] { return UIManager::Instance()->GetUiActive(UIName::WinCampain) != nullptr; };
    // Each check first lets the fighter act and then looks for the win, so the battle is played by
    // the waiting itself. A failed assertion leaves only this helper, not the test that called it.
    ASSERT_TRUE(runUntil([&] { return fighter.play(), hasWon(); }, 200));
  }

  static constexpr DataTypeResource MagpieWheel{RES_type::Char_Player, 14};
};

TEST_F(PackPopupsTest, TheStarterPackIsBoughtOnceFromHome) {
  // The first visit to the store ends in a refusal, after which the offer must still stand and
  // nothing may have been paid.
  go({"Offers//Starter", "TankPack//Price", "Store/Window/No"});
  EXPECT_TRUE(shows("$1.99") && shows("+500 VIP") && shows("Magpie Wheel"));
  EXPECT_EQ(gems(), 0);

  buy("TankPack//Price");
  EXPECT_FALSE(showsOffer() || shows("Offers//Starter"));
  // What was bought is read after a kill, so it must have been saved by the purchase itself.
  killAndRestart();
  EXPECT_TRUE(hub().IsOwned(MagpieWheel));
  EXPECT_EQ(gems(), 100);
  EXPECT_EQ(VipManager::Instance()->dataVip->vip, 1);
  EXPECT_FALSE(shows("Offers//Starter"));
}

TEST_F(PackPopupsTest, TheFirstBossBringsItsOfferOnceTheWinHasBeenLeft) {
  beatTheFirstBoss();
  EXPECT_FALSE(showsOffer());
  go({"Ways/Continue"});
  // Two prompts come before the offer, one at a time and in this order. Hiding what lies above the
  // win screen closes the current one and makes room for the next.
  for (const UIName prompt : {UIName::RankUpMilitary, UIName::UnlockGameMode}) {
    run(0.1f);
    EXPECT_EQ(UIManager::Instance()->GetLastUiActive(), UIManager::Instance()->GetUiActive(prompt));
    UIManager::Instance()->HideAbove(UIName::WinCampain);
  }
  run(3);
  EXPECT_EQ(text("PackPopups//Title"), "Bounty I");
}

TEST_F(PackPopupsTest, WhoIsLedToANewModeSeesTheOfferWhenHeIsBackHome) {
  beatTheFirstBoss();
  go({"Ways/Continue"});
  // Only the rank prompt is closed by hand; the notice of the new mode is followed, and the offer
  // has to wait until the player returns.
  UIManager::Instance()->HideUiActive(UIName::RankUpMilitary);
  go({"UiUnlockGameMode//Go"});
  run(3);
  EXPECT_FALSE(showsOffer());
  go({"UiSelectMode/Home"});
  run(0.1f);
  EXPECT_EQ(text("PackPopups//Title"), "Bounty I");
}

TEST_F(PackPopupsTest, AnEvolutionOffersMoreCardsAfterItsNewSkill) {
  shortcuts::growTank(10);
  shortcuts::makeRich();
  go({"UiMain/Upgrade", "Grow/Evolve", "Window/Evolve"});
  // The evolution shows its new skill first, and the pack may not cover that window.
  EXPECT_FALSE(showsOffer());
  go({"UIUnlockedSkill//Continue"});
  buy("EvolutionPack//Price");
  EXPECT_EQ(hub().GetRes(RES_type::Evolution_Player, 0), 40);
  EXPECT_FALSE(showsOffer());

  shortcuts::growTank(99);  // which has its last star
  // With no star left to gain, the cards would be of no use, so neither the popup nor the shelf
  // may offer them.
  packs().ShowPackEvolution({RES_type::Evolution_Player, 0}, "test");
  EXPECT_FALSE(showsOffer());
  restart();
  go({"Tabs/Shop", "ToPacks"});
  EXPECT_FALSE(shows("Shelf/Evolution"));
}

TEST_F(PackPopupsTest, APurchaseThatCompletesAfterItsPopupHasClosedPaysOnce) {
  store().customer = Customer::Hesitates;
  offer(SupperSale1);
  EXPECT_TRUE(shows("23h:59m"));
  // Price is pressed twice while the first purchase is still undecided; the 400 gems checked below
  // show that this pays once.
  go({"CardsPack//Price", "CardsPack//Price"});
  // The offer had just under a day left, so this outlasts it and the popup closes before the
  // customer decides.
  sleep(Day);
  run(0.1f);
  EXPECT_FALSE(showsOffer());

  store().decide(true);
  run(0.1f);
  EXPECT_EQ(gems(), 400);
  restart();
  EXPECT_EQ(gems(), 400);
}

TEST_F(PackPopupsTest, APurchaseThatCompletesInABattleIsShownAfterIt) {
  // The seconds say how long after pressing Fight the purchase completes.
  constexpr std::pair<PackType, float> cases[] = {{SupperSale1, 0.2f}, {KorvanePack, 3}};
  for (const auto& [pack, seconds] : cases) {  // while the curtain closes, and in the fight
    store().customer = Customer::Hesitates;
    offer(pack);
    go({"PackPopups//Price", "PackPopups//Close", "UiMain/Play", "UiSelectLevel/Newest"});
    press("Window/Fight");
    run(seconds);
    store().decide(true);
    run(2);
    // The reward window must not open over the battle; it has to wait until the player is home
    // again.
    EXPECT_FALSE(isOpen(UIName::ReceiveGift));
    go({"Pause", "Home"});
    EXPECT_TRUE(runUntil([] { return isOpen(UIName::ReceiveGift); }, 5));
    // The rewards are closed so that the second case starts from a clear home screen.
    closeRewards();
  }
}

TEST_F(PackPopupsTest, APurchaseThatTheGameDidNotLiveToSeeIsPaidAtTheNextStart) {
  store().customer = Customer::Hesitates;
  offer(OptionAdsPack);
  go({"Option2//Price"});
  // The game is killed without running another frame after the decision, so the payment can only
  // come from the purchase the store still holds at the next start.
  store().decide(true);
  killAndRestart();
  run(0.1f);
  EXPECT_EQ(gems(), 1600);
  // Another start must not deliver the same purchase again: the gems stay at 1600.
  restart();
  run(0.1f);
  EXPECT_EQ(gems(), 1600);

  EXPECT_FALSE(shows("Offers//Quiet") || shows("Offers//NoAds"));  // there are no ads left to be rid of
  go({"Tabs/Shop", "ToMoney", "Watch 3/3"});
  EXPECT_TRUE(shows("FOR YOU!"));  // without an ad
}

TEST_F(PackPopupsTest, NobodyPaysToBeRidOfAdBreaksThatNeverCome) {
  for (const int adsThatCome : {4, 15}) {
    // The setting is stored before the restart, so the new session begins with it. With 4 only the
    // second option is for sale, with 15 both are.
    PrefsBase::setInt("cf_mask_ads_status", adsThatCome);
    restart();
    offer(OptionAdsPack);
    EXPECT_EQ(shows("Option1//Price"), adsThatCome == 15);
    EXPECT_TRUE(shows("Option2//Price"));
  }
}

TEST_F(PackPopupsTest, EveryPackWithAPlainPopupIsBoughtAndFoundAfterARestart) {
  const auto plain = {KorvanePack,     DroneMeteorPack, SupperSale2, DailyPack, RollDicePack,
                      SlotMachinePack, NoMoreAdsPack,   ChestPack1,  DailyPack2};
  for (const PackType type : plain) {
    offer(type);
    buy("PackPopups//Price");
    // Some popups close themselves once bought and others stay, so Close is pressed only where
    // something is still open.
    if (showsOffer()) go({"PackPopups//Close"});
  }
  killAndRestart();
  // The counts are read after the kill, and exactly 1 each shows that no purchase was lost or
  // repeated.
  for (const PackType type : plain) EXPECT_EQ(packs().GetNumOfPurchase(type), 1) << engine::nameOf(type);
  EXPECT_EQ(gems(), 300 + 200 + 1600 + 650);
  EXPECT_TRUE(DroneManager::Instance()->IsHasDroneOwner(3));
  EXPECT_TRUE(hub().minigameDataManager->DbMinigame->buyRollDicePack);
  // These two packs may not remain on offer once they are bought.
  EXPECT_FALSE(packs().IsActive(RollDicePack) || packs().IsActive(SlotMachinePack));
}

TEST_F(PackPopupsTest, TheSaleOfNoAdsWaitsOnAButtonAndEmberhenOnTheShelf) {
  packs().AddPurchase(StarterPack, 0, "starter");  // which frees a place on home's strip
  shortcuts::reachLevel(32);
  restartNextDay();
  go({"Offers//NoAds"});
  buy("PackPopups//Price");
  go({"Tabs/Shop", "ToPacks"});
  // The shelf is searched by price here; the purchase count below confirms that this was
  // KorvanePack.
  buy("$19.99");
  killAndRestart();
  for (const PackType type : {NoMoreAdsPack, KorvanePack}) EXPECT_EQ(packs().GetNumOfPurchase(type), 1);
  EXPECT_FALSE(shows("Offers//NoAds"));
  go({"Tabs/Shop", "ToPacks"});
  run(0.1f);
  EXPECT_THAT(text("Packs/Shelf"), testing::ContainsRegex("No More Ads.*SOLD OUT"));  // though its time is over
}

TEST_F(PackPopupsTest, ATankIsNotSoldToItsOwnerButItsCardsAre) {
  shortcuts::reachLevel(32);
  startEvent(EEventName::BattlePass, EEventPosition::BattlePassInMain, 25);
  // The tanks are granted directly, without a purchase, so owning them is the only reason for
  // their offers to disappear.
  for (const std::int16_t tank : {5, 14, 16, 25}) hub().Grant("test", {{.type = {RES_type::Char_Player, tank}}});
  restartNextDay();
  EXPECT_FALSE(showsOffer() || shows("Offers//Frogmortar") || shows("Offers//Starter"));
  go({"Tabs/Shop", "ToPacks"});
  EXPECT_THAT(text("Packs/Shelf"), testing::ContainsRegex("Emberhen's Egg.*OWNED"));
  offer(SupperSale1);  // Longwick's cards
  EXPECT_TRUE(showsOffer());
}

TEST_F(PackPopupsTest, ABossPackPaysForBeatenBossesOnceItIsBought) {
  // Reaching level 20 means that 19 is won, so just the boss of level 10 is beaten and one claim
  // is due: 500 + 450 = 950 gems.
  shortcuts::reachLevel(20);
  restartNextDay();
  go({"Offers//Bounty1"});
  // The claim is visible before the purchase but cannot be used until the pack is paid for.
  EXPECT_FALSE(usable("Boss/Claim"));
  buy("BossPack//Price");
  go({"Boss/Claim", "CONTINUE"});
  EXPECT_FALSE(shows("Boss/Claim") || shows("BossPack//Price"));  // the boss of level 20 still stands
  EXPECT_EQ(gems(), 500 + 450);

  // At level 61 the bosses of 10 to 60 are beaten. One was claimed already, so five more claims
  // bring the gems to 500 + 6 * 450 = 3200.
  shortcuts::reachLevel(61);
  restart();
  EXPECT_TRUE(shows("Bounty1/Dot"));
  go({"Offers//Bounty1"});
  while (shows("Boss/Claim")) go({"Boss/Claim", "CONTINUE"});
  EXPECT_EQ(gems(), 500 + 6 * 450);
  restartNextDay();
  // With its claims used up, the pack leaves home's strip by the next day.
  EXPECT_FALSE(shows("Offers//Bounty1"));
}

TEST_F(PackPopupsTest, AMilestoneHasAFreeGiftAndABundle) {
  shortcuts::reachLevel(48);
  restartNextDay();
  // The ad at the end is closed at once, which earns nothing: the same gift can still be watched
  // for afterwards.
  go({"Offers//Milestones", "Milestone/Claim", "CONTINUE", "Milestone/Claim", "CONTINUE", "Milestone/Watch",
      "Ad/Close"});
  EXPECT_EQ(gems(), 100);
  go({"Milestone/Watch"});
  // This time the ad runs for six seconds before it is closed, and the gift is paid.
  run(6);
  go({"Ad/Close", "CONTINUE"});
  EXPECT_FALSE(shows("Milestones/Dot"));

  buy("$2.99");
  restart();
  go({"Offers//Milestones"});
  EXPECT_EQ(gems(), 150 + 675);
  EXPECT_THROW(press("$2.99"), CantDo);  // one is bought and the other locked
  EXPECT_THROW(press("Milestone/Claim"), CantDo);
}

TEST_F(PackPopupsTest, MilestonesOpenAtAGiftThatAsksForNoAd) {
  shortcuts::reachLevel(160);
  for (const DB_PackChapter& row : packs().GetDBPackChapter()) {
    // Every gift without an ad is marked as claimed except that of level 128, while those for ads
    // stay open. The track must therefore pass over waiting ad gifts and open at 128.
    if (!row.claimByAds && row.levelRequire != 128) packs().SetClaimPackChapter(row.idx, true);
  }
  restartNextDay();
  go({"Offers//Milestones"});
  // The button may exist outside the visible part of the track, so its position is tested against
  // the track's frame.
  EXPECT_TRUE(find("ChaptersPack//Track")->get<engine::Frame>()->contains(find("Milestone/Claim")->position()));
}

TEST_F(PackPopupsTest, TheOptionalPackHoldsWhatWasChosen) {
  offer(OptionalPack);
  // Each press on a slot makes one choice. Two are not enough to buy, and the third completes the
  // pack.
  go({"Options/Slot", "Options/Slot", "ChoicePack//Price"});
  EXPECT_TRUE(shows("Fill every slot first."));
  go({"Options/Slot"});
  buy("ChoicePack//Price");
  EXPECT_EQ(gems(), 500);
  EXPECT_EQ(hub().GetRes(RES_type::TicketPlayMode, 7), 5);
  EXPECT_EQ(hub().GetRes(RES_type::SpinTicket, 1), 3);
  EXPECT_EQ(hub().GetRes(Gold), 0);
}

TEST_F(PackPopupsTest, TheCardsOfAnEvolvedTankWaitInTheShopForThreeDays) {
  constexpr DataTypeResource Cards{RES_type::Evolution_Player, 14};
  packs().ShowPackEvolution(Cards, "test");
  run(0.5f);
  EXPECT_TRUE(shows("Legend Evolution"));
  go({"EvolutionPack//Close", "Tabs/Shop", "ToPacks"});
  buy("Evolution//Price");
  EXPECT_EQ(hub().GetRes(Cards), 200);

  // Two days on the offer still stands; one more day ends it, and a moment is run so that the open
  // shelf can notice.
  restartNextDay(2);
  go({"Tabs/Shop", "ToPacks"});
  EXPECT_TRUE(shows("Shelf/Evolution"));
  sleep(Day);
  run(0.1f);
  EXPECT_FALSE(shows("Shelf/Evolution"));
}

TEST_F(PackPopupsTest, TheSubscriptionPaysAtOnceAndOnEveryDayOfPlay) {
  go({"Offers//Subscription"});
  buy("SubscriptionPack//Price");
  EXPECT_TRUE(DroneManager::Instance()->IsHasDroneOwner(4));
  restart();
  go({"Offers//Subscription"});
  EXPECT_TRUE(shows("ACTIVE"));
  EXPECT_EQ(gems(), 100);

  // Five days pass but the player comes back only once, so one daily gift of 100 is added to the
  // first 100, not five.
  restartNextDay(5);
  run(1);
  EXPECT_TRUE(shows("FOR YOU!"));
  EXPECT_EQ(gems(), 200);
}

}
