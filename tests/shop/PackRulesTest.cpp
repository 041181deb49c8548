/*
 * Checks when the shop offers a pack of its own accord: after which levels, at a start, on a new
 * day, during an event and after a sync. The fixture's helpers report wins or losses to the pack
 * manager, then close the popups that follow and count them, so a test compares levels or counts.
 * Activations and earlier offers add up in the manager while a test runs, so the order of the
 * calls matters. Some tests put a single rule in place of the configuration, the others run on the
 * one that the game brings.
 */
#include "data/packs/PackPopup.h"
#include "framework/MGTime.h"
#include "screens/results/LeaveBattle.h"
#include "sdk/store/InappHelper.h"
#include "support/ShoppingTest.h"

namespace {

using enum PackType;
using testing::ElementsAre;

class PackRulesTest : public ShoppingTest {
 protected:
  // Leaves this as the only show rule, with its pack not yet activated.
  void onlyRule(const DB_PackConfig& config) {
    // An offer can then come from no other rule. The pack is removed because an activation from an
    // earlier part of the test would let the first win offer at once.
    packs().dbPack->dataConfig = {config};
    packs().RemovePack(config.type);
  }

  // How many popups come one after the other.
  int closeOffers() {
    int count = 0;
    // Hiding one popup makes room for the next that waits, so the loop ends when none is left.
    for (; showsOffer(); ++count) packs().holdPopupPack->getBelow<UIBase>()->Hide();
    return count;
  }

  // The levels after which something is offered.
  std::vector<int> offersAfter(std::initializer_list<int> levels, UIName screen = UIName::WinCampain) {
    std::vector<int> offered;
    for (const int level : levels) {
      packs().ShowPack(level, ELevelDiff::Easy, "test", screen);
      // The popups are closed before the next level is reported, so each counts for the level that
      // brought it.
      if (closeOffers() > 0) offered.push_back(level);
    }
    return offered;
  }
};

TEST_F(PackRulesTest, EachRuleOffersAfterItsOwnLevels) {
  // Level 2 is below lvActive, 3 activates the pack, 4 is no multiple of 3, and of the two wins at
  // 6 only one offers. Level 12 would fit the loop, but pos names the win screen alone, so a loss
  // there brings nothing.
  onlyRule({.type = SupplyPack, .lvActive = 3, .showInSection = 1, .levelLoop = 3, .pos = {UIName::WinCampain}});
  EXPECT_THAT(offersAfter({2, 3, 4, 6, 6, 9}), ElementsAre(6, 9));  // the first win only activates
  EXPECT_THAT(offersAfter({12}, UIName::LoseCampain), ElementsAre());

  // Without showInSection a level may offer again, as both wins at 7 do. At 5 one win is silent,
  // because the pack still has to be activated.
  onlyRule({.type = ChestPack1, .lv = {5, 7}, .showAnyWhere = true});
  EXPECT_THAT(offersAfter({5, 5, 6, 7, 7}), ElementsAre(5, 7, 7));

  // Level 1 is far below lvActive = 99 and offers all the same, so that bound doesn't hold back a
  // rule for losses. The second loss at level 1 is silent, as showInSection is 1.
  onlyRule({.type = ChestPack2, .typeShow = EShowPack::OnLoseLevel, .lvActive = 99, .showInSection = 1});
  EXPECT_THAT(offersAfter({1}), ElementsAre());
  EXPECT_THAT(offersAfter({1, 1, 2}, UIName::LoseCampain), ElementsAre(1, 2));
}

TEST_F(PackRulesTest, TheGamesOwnOffersAreFew) {
  // Level 70 is silent here, but offers at the end of the test, once BossPack1 is bought and the
  // chapter rows are claimed.
  EXPECT_THAT(offersAfter({9, 10, 10, 11, 15, 16, 70}), ElementsAre(10, 16));
  restartNextDay();
  EXPECT_FALSE(showsOffer());
  EXPECT_THAT(offersAfter({33, 34, 35, 36, 37, 38, 43, 44, 44, 45}), ElementsAre(37));

  packs().AddPurchase(BossPack1, 0, "bounty_1");
  for (const DB_PackChapter& row : packs().GetDBPackChapter()) packs().SetClaimPackChapter(row.idx, true);
  EXPECT_THAT(offersAfter({48, 70, 130}), ElementsAre(70));
}

TEST_F(PackRulesTest, NothingIsOfferedDuringTheTutorialOrInABattle) {
  hub().SetIntValue(EKeyInt::step_tutorial, 7);
  // Level 10 offers in the test above, so an empty list means that the tutorial held it back.
  EXPECT_THAT(offersAfter({10}), ElementsAre());
  shortcuts::skipTutorial();

  GameManager::Instance()->gameState = GameState::GAMEOVER;
  packs().ShowPopupPromo(RollDicePack, "test", true);  // it isn't on offer, so it makes way
  packs().ShowPopupPromo(BossPack1, "test", true);
  EXPECT_THAT(offersAfter({80, 10}), ElementsAre());
  LeaveBattle();
  frame();
  // RollDicePack has dropped out, so these are BossPack1 and one offer from the two levels, kept
  // until the battle was left.
  EXPECT_EQ(closeOffers(), 2);
}

TEST_F(PackRulesTest, APackMayPopUpAtTheStartAndOnANewDay) {
  onlyRule({.type = ChestPack1, .activeOnStart = true});
  GameManager::OnStartGame();
  EXPECT_EQ(closeOffers(), 1);

  onlyRule({.type = ChestPack2, .activeNewDay = true});
  packs().AddPurchase(ChestPack2, 0, "chests_2");
  GameManager::OnNewDay();
  EXPECT_EQ(closeOffers(), 1);
  EXPECT_EQ(packs().GetNumOfDailyPurchase(ChestPack2, 0), 0);
  EXPECT_EQ(packs().GetNumOfPurchase(ChestPack2), 1);
}

TEST_F(PackRulesTest, EveryThirdCraftBringsAnOffer) {
  std::vector<int> offers;
  for (int craft = 0; craft < 4; ++craft) {
    packs().ShowPopupPromo(SupperSale2, "test", false);
    offers.push_back(closeOffers());
  }
  EXPECT_THAT(offers, ElementsAre(1, 0, 0, 1));
}

TEST_F(PackRulesTest, AWindowEndsWithItsLastMillisecondAndOnlyAWinOpensItAgain) {
  const std::int64_t window = packs().GetPromoData(OptionalPack)->showTime * 1000;
  // age tells how long ago the window opened: at -1 it opens a millisecond from now, at window - 1
  // its last millisecond runs, at window it is over. The first pair spells out its types because
  // the braces after it take theirs from it.
  for (const auto& [age, isActive] :
       {std::pair{std::int64_t{-1}, false}, {0, true}, {window - 1, true}, {window, false}}) {
    packs().SetTimeActive(OptionalPack, MGTime::GetUtcTime() - age);
    EXPECT_EQ(packs().IsActive(OptionalPack), isActive) << age;
  }
  // The last case left the window expired. ActivePack doesn't open it again, but the win at level
  // 33 does.
  packs().ActivePack(OptionalPack);
  EXPECT_FALSE(packs().IsActive(OptionalPack));
  offersAfter({33});
  EXPECT_TRUE(packs().IsActive(OptionalPack));
}

TEST_F(PackRulesTest, AnEventSellsItsOwnTankOnce) {
  startEvent(EEventName::BattlePass, EEventPosition::BattlePassInMain, 3);
  restart();
  EXPECT_FALSE(showsOffer());

  const std::tuple<EEventName, EEventPosition, std::int16_t, const char*> events[]{
      {EEventName::Halloween, EEventPosition::Halloween, 28, "Offers//Hushwolf"},
      {EEventName::BattlePass, EEventPosition::BattlePassInMain, 25, "Offers//Frogmortar"}};
  for (const auto& [name, position, tank, button] : events) {
    restartNextDay(11);  // the event before is over
    startEvent(name, position, tank);
    restart();
    EXPECT_TRUE(showsOffer());
    // The offer returns at each start until the tank is bought.
    restart();
    EXPECT_TRUE(showsOffer());
    go({"PackPopups//Close", button});
    buy("EventHeroPack//Price");
    EXPECT_FALSE(showsOffer() || shows("Offers//Hushwolf") || shows("Offers//Frogmortar"));
    restart();
    EXPECT_FALSE(showsOffer());
    EXPECT_TRUE(hub().IsOwned({RES_type::Char_Player, tank}));
  }
}

TEST_F(PackRulesTest, AnOfferOfTheStartWaitsUntilTheSplashIsGone) {
  startEvent(EEventName::Halloween, EEventPosition::Halloween, 28);
  Driver::restart();
  ASSERT_TRUE(runUntil([&] { return shows("UiMain"); }, 5));
  // UiMain is there while the splash still fades, so its presence alone must not release the
  // offer.
  EXPECT_FALSE(runUntil([&] { return showsOffer(); }, 0.5f));  // it still fades
  shortcuts::waitForHome(*this);
  EXPECT_TRUE(showsOffer());
}

TEST_F(PackRulesTest, ASyncBringsBackWhatWasBoughtAndClaimed) {
  shortcuts::reachLevel(20);
  packs().AddPurchase(BossPack1, 0, "bounty_1");
  packs().SetClaimPackBoss(BossPack1, 1, true);
  packs().SetClaimPackChapter(2, true);
  // StarterPack and chapter row 3 come after this copy, so the sync has to undo them.
  DataUser copy = hub().GetAllDataToPushServer();
  packs().AddPurchase(StarterPack, 0, "starter");
  packs().SetClaimPackChapter(3, true);

  ASSERT_TRUE(hub().SyncData(copy));
  for (const PackData& pack : packs().GetAllPackData()) packs().RemovePack(pack.type);  // as on a device of its own
  restart();
  EXPECT_EQ(packs().GetNumOfPurchase("bounty_1"), 1);
  EXPECT_TRUE(shows("Offers//Bounty1") && shows("Offers//Milestones"));
  EXPECT_EQ(packs().GetNumOfPurchase(StarterPack), 0);
  EXPECT_TRUE(packs().IsClaimPackBoss(BossPack1, 1) && packs().IsClaimPackChapter(2));
  EXPECT_FALSE(packs().IsClaimPackChapter(3));
}

TEST_F(PackRulesTest, TheCatalogueHasWhatTheCodeReliesOn) {
  std::set<std::string> products;
  for (const PackType type : engine::allOf<PackType>()) {
    // An ASSERT ends the test here, because the next line dereferences what is found for this
    // type.
    ASSERT_EQ(std::ranges::count(packs().GetAllPackData(), type, &PackData::type), 1) << engine::nameOf(type);
    for (const GroupPackData& option : packs().GetPromoData(type)->groupData) {
      EXPECT_NE(InappHelper::Instance()->getPrice(option.sku), "") << option.sku;
      // Purchases can be counted by product alone, so two options with the same one would be mixed
      // up.
      EXPECT_TRUE(products.insert(option.sku).second) << option.sku;
    }
  }
  // Bought out or over, these would keep the gifts that were paid for.
  for (const PackType type : {BossPack1, BossPack2, BossPack3, ChapterPack, BattlePass1Pack, BattlePass2Pack}) {
    const PackData& pack = *packs().GetPromoData(type);
    EXPECT_TRUE(pack.maxNumOfPurchases == 0 && pack.showTime == 0) << pack.name;
  }
  EXPECT_EQ(packs().GetDBPackChapter().size(), packs().GetPromoData(ChapterPack)->groupData.size());
  for (int position = 0; const DB_PackChapter& row : packs().GetDBPackChapter()) EXPECT_EQ(row.idx, position++);
}

}
