/*
 * Walks the workshop screens as a player would, by pressing named controls, and then checks the
 * data behind them: skill tree, drones, merging and evolution, the collection, VIP gifts and
 * boosters. Tests set their scene directly through the managers or the fixture's helpers, move
 * with go(), and read the outcome from the managers or from what is shown. Where the game is
 * restarted before a check, that check covers what was saved and not merely what was in memory.
 */
#include "data/ConfigStats.h"
#include "data/GameManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "data/ranks/VipManager.h"
#include "data/tanks/BoosterManager.h"
#include "data/tanks/CharacterManager.h"
#include "engine/At.h"
#include "engine/interface/ReusedList.h"
#include "framework/ui/UIManager.h"
#include "progression/drones/DroneManager.h"
#include "screens/collection/TankContainer.h"
#include "screens/ranks/UiVip.h"
#include "support/WorkshopTest.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/resources/ResUi.h"

namespace {

constexpr DataTypeResource Samovar{RES_type::Char_Player, 18};
constexpr DataTypeResource Crystal{RES_type::Crystal, 0}, Pebble{RES_type::RockDrone, 0};
constexpr DataTypeResource DamageBooster{RES_type::Booster, 0};
// These ids double as places in the drone list, since the tests hand them to pressCell("Drones",
// ...).
constexpr std::int16_t Thimble = 0, Puffball = 1, Copperflit = 2, PocketComet = 3, Lamplighter = 4;

class StrengthsTest : public WorkshopTest {
 protected:
  static DroneManager& drones() { return *DroneManager::Instance(); }
  static void giveTank(const DataTypeResource& type) { hub().Grant("test", {{type, 1}}); }
  // growTank takes just a level, so the tank must be made the current one first. That choice
  // remains afterwards: the tank grown last is the one a test goes on with.
  static void grow(const DataTypeResource& type, int level) {
    hub().SaveCurrentDataTank(type);
    shortcuts::growTank(level);
  }
  // Gives the negative of what is held, so the count ends at zero whatever the test began with.
  static void takeAll(const DataTypeResource& type) { give(type, -held(type)); }
};

TEST_F(StrengthsTest, ADoublePressUnlocksOneSkill) {
  go({"UiMain/Upgrade", "Rooms/SkillTree"});
  // Has to be a reference; a copy would go on showing the count from before the first press.
  const auto& unlocked = SkillTreeManager::Instance()->data->curState;
  pressKey("Return"), pressKey("Return");
  EXPECT_EQ(unlocked, 1);
  run(0.5f);
  pressKey("Return");
  EXPECT_EQ(unlocked, 2);
}

TEST_F(StrengthsTest, ADoubleTapFitsADroneAndLeavesItThere) {
  drones().BuyDrone(Thimble);
  go({"UiMain/Drone"});
  // The same button fits a drone and takes it off, so a second tap that counted would leave the
  // tank with none.
  for (int tap = 0; tap < 2; ++tap) hold("Stage/Select"), release("Stage/Select");
  EXPECT_EQ(tank().drones.size(), 1u);
  run(0.5f);
  press("Stage/Select");
  EXPECT_TRUE(tank().drones.empty());
}

TEST_F(StrengthsTest, ADoubleTapChoosesATankForItsPedestal) {
  // A tank starts with one star, so ten more make the 11 by which its card is found below.
  for (int star = 0; star < 10; ++star) hub().EvolutionUnit(tank().type);
  GameManager::OnEvolutionUnit(10, 1);
  go({"UiMain/Upgrade", "Rooms/Factions", "Cards/Tinkers", "First/Choose"});
  for (int tap = 0; tap < 2; ++tap) hold("11"), release("11");  // the stars on its card
  press("Picker//Done");
  EXPECT_EQ(CharacterManager::Instance()->GetDataFaction(EFactionUnit::Neutral)->slot[0], tank().type.id);
}

TEST_F(StrengthsTest, AMergeIsPaidOnceAndTakesOnlyLevelsAndStars) {
  giveTank(Pepperpot);
  // One level short on purpose: with 109 against 110 the merge must not even ask. UpgradeUnit
  // supplies the missing level later.
  grow(Pepperpot, 109);
  // Grown second, so that Kettlebug is the current tank when the merge window opens.
  grow(Kettlebug, 110);
  // Skin, item and drone are there to be found again after the merge, which may set back nothing
  // but level and stars.
  hub().UnlockSkin(Kettlebug, 1);
  items().EQuipItem(Kettlebug, giveItem(RES_type::Item_Tank, ERarity::Blue, EItemPosition::Motor)->id);
  drones().BuyDrone(Thimble);
  drones().FitDrone(Thimble, Kettlebug);
  const int gems = held(Gem);
  go({"UiMain/Upgrade", "Grow/Merge", "Window/Merge"});
  EXPECT_FALSE(shows("Question"));  // the other one lacks a level

  hub().UpgradeUnit(Pepperpot);
  go({"Window/Merge"});
  // A second press that counted would cost 6000 gems instead of 3000.
  pressTwice("Panel/Yes");
  killAndRestart();
  EXPECT_EQ(held(Gem), gems - 3000);
  EXPECT_EQ(tank().type, Samovar);
  const DataUnit& source = *hub().GetOwned(Kettlebug);
  EXPECT_EQ(source.level, 1);
  EXPECT_EQ(source.levelEvolution, 1);
  EXPECT_THAT(source.listSkin, testing::Contains(1));
  EXPECT_EQ(source.ListItem.size(), 1u);
  EXPECT_EQ(source.drones.size(), 1u);
  // The other tank isn't used up either: it is still owned, back at level 1.
  EXPECT_EQ(hub().GetOwned(Pepperpot)->level, 1);
}

TEST_F(StrengthsTest, AShowThatIsCutShortLosesNothingAndItsScreenWorksAgain) {
  // Hides everything in the middle of a show, then lets time go on for whatever the show had still
  // planned. The last check fails if a leftover step opens a screen over the main one.
  const auto cutShort = [this] {
    UIManager::Instance()->HideAll();
    UIManager::Instance()->ShowUI(UIName::Main);
    run(6);
    EXPECT_EQ(UIManager::Instance()->GetLastUiActive()->uiName, UIName::Main);
  };
  // The second round takes the same ways again, which would fail if the first had left a screen
  // blocked.
  for (int round = 1; round <= 2; ++round) {
    go({"UiMain/Drone", "Growing/Upgrade"});
    cutShort();
    const DataDrone& drone = *drones().ReturnDataDrone(Thimble);
    // After two tries, lv 3 with count 0 and lv 2 with count 1 both make 2, so the check holds
    // however a try turns out.
    EXPECT_EQ(drone.lv - 1 + drone.count, round);  // levels gained, and tries that failed

    // Three motors go in and one item comes out: the first round ends with 1 item, the second with
    // 1 + 3 - 3 + 1 = 2.
    for (int i = 0; i < 3; ++i) giveItem(RES_type::Item_Tank, ERarity::Common, EItemPosition::Motor);
    go({"UiMain/Upgrade", "Tabs/Weapon", "Ways/Craft"});
    for (const std::size_t cell : {0u, 1u, 2u}) pressCell("Items/Content", cell);
    go({"Page/Craft"});
    cutShort();
    EXPECT_EQ(engine::countOf(items().ListItemOwn), round);
  }

  giveTank(Pepperpot);
  // The order matters: Kettlebug comes last and so is the current tank for the merge.
  for (const DataTypeResource& source : {Pepperpot, Kettlebug}) grow(source, 110);
  go({"UiMain/Upgrade", "Tabs/Upgrade", "Grow/Merge", "Window/Merge", "Panel/Yes"});
  cutShort();
  EXPECT_EQ(tank().type, Samovar);
  // Upgrading the new tank right away, from level 1 to 2, shows that the workshop still works
  // after the cut.
  go({"UiMain/Upgrade", "Grow/Upgrade"});
  EXPECT_EQ(tank().level, 2);
}

TEST_F(StrengthsTest, TheCollectionFiltersByFactionAndSelectsATank) {
  giveTank(Pepperpot);
  go({"UiMain/Upgrade", "Rooms/Collection", "Options/Tinkers"});
  // Kettlebug is the player's own tank and would be listed without the filter, so its absence
  // shows that the filter works.
  EXPECT_EQ(text("UiAllTank").find("Kettlebug"), std::string::npos);
  pressCell("List/Content", 0);
  go({"Ways/Select"});
  EXPECT_EQ(tank().type, Pepperpot);
}

TEST_F(StrengthsTest, UnlockingLeadsFromTheCollectionToWhereItIsDone) {
  // Tank 3 is Hobnail. Its 7/10 must show in the list and again where Unlock leads, which proves
  // that the right tank was carried over.
  give({RES_type::Evolution_Player, 3}, 7);
  go({"UiMain/Upgrade", "Tabs/Weapon", "Rooms/Collection", "Options/ByRarity"});
  EXPECT_THAT(text("UiAllTank/List"), testing::HasSubstr("7/10"));
  go({"Hobnail", "Ways/Unlock"});
  EXPECT_THAT(text("Main/Unlock"), testing::HasSubstr("7/10"));
}

TEST_F(StrengthsTest, TheCollectionTurnsItsOrderRoundButKeepsThePlayersTanksFirst) {
  go({"UiMain/Upgrade", "Rooms/Collection"});
  const auto list = find("UiAllTank/List")->get<engine::ReusedList>();
  // Looks the cell up anew at each call, so that one place can be compared before and after the
  // order is turned.
  const auto tankAt = [&](int place) { return list->at(place)->get<TankContainer>()->Database; };
  // Place 1 and not 0, because the player's own tank keeps the first place in both orders.
  const ERarityUnit highest = tankAt(1)->rarity;
  go({"Options/ByRarity"});
  EXPECT_EQ(tankAt(0)->resType, Kettlebug);
  EXPECT_LT(tankAt(1)->rarity, highest);
  EXPECT_TRUE(shows("ByRarity/Rising"));
}

TEST_F(StrengthsTest, TwoTanksSwapTheirDrones) {
  giveTank(Pepperpot);
  for (const auto& [drone, carrier] : {std::pair{Thimble, Kettlebug}, {Puffball, Pepperpot}}) {
    drones().BuyDrone(drone);
    drones().FitDrone(drone, carrier);
  }
  go({"UiMain/Drone"});
  // Puffball is on Pepperpot and Thimble on the current tank, so Switch has to exchange the two
  // instead of moving one.
  pressCell("Drones", Puffball);
  go({"Switch"});
  killAndRestart();
  // The link is stored on both sides, in the drone's equip and in the tank's list, and a swap has
  // to change both. The size is asserted first because drones[0] needs an entry.
  for (const auto& [drone, carrier] : {std::pair{Puffball, Kettlebug}, {Thimble, Pepperpot}}) {
    EXPECT_EQ(drones().ReturnDataDrone(drone)->equip, carrier);
    ASSERT_EQ(hub().GetOwned(carrier)->drones.size(), 1u);
    EXPECT_EQ(hub().GetOwned(carrier)->drones[0]->id, drone);
  }
}

TEST_F(StrengthsTest, AdsForADroneStayCountedAndTheLastOneFitsIt) {
  // Restarting before each ad shows that the count is saved: the drone is still missing after 0, 1
  // and 2 ads, and the third brings it.
  for (int ad = 0; ad < 3; ++ad) {
    killAndRestart();
    watchAds();
    EXPECT_FALSE(drones().IsHasDroneOwner(Puffball));
    go({"UiMain/Drone"});
    pressCell("Drones", Puffball);
    go({"Locked/Watch"});
    run(1);
  }
  go({"CONTINUE"});
  EXPECT_EQ(drones().ReturnDataDrone(Puffball)->equip, Kettlebug);
}

TEST_F(StrengthsTest, ANewDroneTakesThePlaceOfTheOldOne) {
  // Thimble is fitted first, so that there is a drone for Copperflit to push out.
  go({"UiMain/Drone", "Stage/Select", "Growing/Upgrade", "UIUpgradeDrone/Continue"});
  // 250 points reach VIP 1, whose gift includes Copperflit.
  VipManager::Instance()->AddVip(250);
  pressCell("Drones", Copperflit);
  go({"CONTINUE"});
  EXPECT_EQ(tank().drones.at(0)->id, Copperflit);
  // The old drone must forget its tank too, or it would count as fitted while the tank carries
  // another.
  EXPECT_FALSE(drones().ReturnDataDrone(Thimble)->equip);
}

TEST_F(StrengthsTest, ALockedDroneLeadsToWhereItIsSoldAndCanBeFittedAtOnce) {
  const struct {
    std::int16_t drone;
    const char *way, *price;
  } cases[] = {{PocketComet, "Locked/Buy", "PackPopups//Price"}, {Lamplighter, "Locked/Go", "SubscriptionPack//Price"}};
  // The second drone replaces the first on the same tank, so one drone is expected each time. A
  // purchase may open several gift windows, and these are closed until none is left before the
  // drone is selected.
  for (const auto& [drone, way, price] : cases) {
    go({"UiMain/Drone"});
    pressCell("Drones", static_cast<std::size_t>(drone));
    go({way, price, "Store/Window/Yes"});
    while (isOpen(UIName::ReceiveGift)) go({"CONTINUE"});
    go({"Stage/Select"});
    killAndRestart();
    ASSERT_EQ(tank().drones.size(), 1u);
    EXPECT_EQ(tank().drones[0]->id, drone);
  }
}

TEST_F(StrengthsTest, TheVipDroneLeadsToItsScreenAndIsFittedOnceItIsEarned) {
  go({"UiMain/Drone"});
  pressCell("Drones", Copperflit);
  go({"Locked/Go"});
  EXPECT_TRUE(isOpen(UIName::Vip));
  // The pebble counter has to go while the VIP screen lies over the drones, and to return when
  // that closes.
  EXPECT_FALSE(shows("Top/Pebbles"));
  go({"UiVip//Close"});
  EXPECT_TRUE(shows("Top/Pebbles"));

  VipManager::Instance()->AddVip(250);
  pressCell("Drones", Copperflit);
  go({"CONTINUE"});
  killAndRestart();
  ASSERT_EQ(tank().drones.size(), 1u);
  EXPECT_EQ(tank().drones[0]->id, Copperflit);

  go({"Me/Vip", "Window/Back"});  // where no second one is promised
  const auto& gifts = UIManager::Instance()->GetUiActive<UiVip>(UIName::Vip)->firstReceive->ListRes();
  // The list can hold cells that are switched off, so just the active ones count as promised
  // gifts.
  EXPECT_EQ(std::ranges::count_if(gifts, [](const auto& cell) { return cell->object().active(); }), 2);
}

TEST_F(StrengthsTest, AnEvolutionIsPaidOnceAndItsOfferWaitsForTheCheer) {
  grow(Kettlebug, 76);
  // Leaves exactly one price in gold: with a price of 500 and 120 held, 380 are given. A second
  // payment would find nothing and send the player elsewhere.
  give(Gold, ConfigStats::GetPriceUpgrade(tank()).amount - held(Gold));
  go({"UiMain/Upgrade", "Grow/Evolve"});
  pressTwice("Window/Evolve");
  EXPECT_FALSE(shows("EvolutionPack"));
  EXPECT_FALSE(isOpen(UIName::GachaTab));  // where a player goes who can't pay
  // The offer wasn't there a moment ago, so go() has to wait for it here.
  go({"EvolutionPack//Close"});
  killAndRestart();
  EXPECT_EQ(tank().level, 77);
  EXPECT_EQ(held(Gold), 0);
}

TEST_F(StrengthsTest, ATryAtADronesLevelIsPaidOnceAndKeptBeforeItsShow) {
  const int pebbles = held(Pebble);
  go({"UiMain/Drone"});
  pressTwice("Growing/Upgrade");
  // Restarting right after the press, with the show still to come, proves that level and price
  // were saved at once.
  killAndRestart();
  EXPECT_EQ(drones().ReturnDataDrone(Thimble)->lv, 2);
  EXPECT_EQ(held(Pebble), pebbles - 3);
}

TEST_F(StrengthsTest, TheTreeTakesOneStageAPressAndNoneWithoutCrystals) {
  const int crystals = held(Crystal);
  // After Tree/Up the page shows a stage whose turn hasn't come, so this Unlock must take nothing.
  // The ten crystals counted below belong to the double press after Tree/Down.
  go({"UiMain/Upgrade", "Rooms/SkillTree", "Tree/Up", "Page/Unlock", "Tree/Down"});
  pressTwice("Page/Unlock");
  EXPECT_EQ(held(Crystal), crystals - 10);
  EXPECT_FALSE(shows("EvolutionCards"));
  // Kept to show that the button looks just as inviting without crystals, so the last press is one
  // a player would really try.
  const auto inviting = picture("Page/Unlock");
  takeAll(Crystal);
  EXPECT_EQ(picture("Page/Unlock"), inviting);
  go({"Page/Unlock"});
  killAndRestart();
  EXPECT_EQ(SkillTreeManager::Instance()->data->curState, 1);
}

TEST_F(StrengthsTest, CrystalsComeForAdsAFewTimesADayAndThenForGems) {
  takeAll(Crystal);
  const int gems = held(Gem);
  go({"BlueCrystals/Plus"});
  for (int ad = 0; ad < 3; ++ad) {
    go({"Offer/Watch", "CONTINUE"});
  }
  EXPECT_EQ(held(Gem), gems);
  const int forAds = held(Crystal);
  // Amounts are compared only as more or less, so they can be tuned without changing this test.
  EXPECT_GT(forAds, 0);
  go({"Offer/Buy"});
  EXPECT_GT(held(Crystal), forAds);
  EXPECT_LT(held(Gem), gems);
}

TEST_F(StrengthsTest, AVipGiftIsGivenOnceAndNotBeforeItsLevel) {
  const int gems = held(Gem);
  go({"Me/Vip"});
  // tryPress reports by its result that the control can't be pressed, where press would throw.
  EXPECT_FALSE(tryPress("Entry/Claim"));
  go({"UiVip/Window/Close"});
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {{{RES_type::VipPoint, 0}, 250}});
  // The points came from outside the screens, so these must be refreshed before the dot can show.
  UIManager::Instance()->RefreshUI();
  EXPECT_TRUE(shows("Vip/Dot"));
  go({"Me/Vip"});
  EXPECT_TRUE(shows("Back/Dot"));
  go({"Window/Back"});
  pressTwice("Entry/Claim");
  killAndRestart();
  EXPECT_EQ(held(Gem), gems + 100);
  EXPECT_TRUE(drones().IsHasDroneOwner(Copperflit));
  EXPECT_FALSE(shows("Vip/Dot"));
}

TEST_F(StrengthsTest, TheServersCopyBringsBackItemsDronesTheTreeAndVip) {
  // Moves all four parts at once. It runs once before the copy is taken and once after, so what
  // the second run adds must be gone after the sync.
  const auto growAll = [](ERarity rarity, std::int16_t drone) {
    giveItem(RES_type::Item_Heal, rarity, EItemPosition::Gear);
    drones().BuyDrone(drone);
    SkillTreeManager::Instance()->UnlockSkillTree();
    VipManager::Instance()->AddVip(drone == Thimble ? 250 : 10'000);
  };
  growAll(ERarity::Green, Thimble);
  DataUser copy = hub().GetAllDataToPushServer();
  growAll(ERarity::Blue, Puffball);
  ASSERT_TRUE(hub().SyncData(copy));
  killAndRestart();
  ASSERT_EQ(items().ListItemOwn.size(), 1u);
  EXPECT_EQ(items().GetDbItem(items().ListItemOwn[0]->type).rarity, ERarity::Green);
  EXPECT_TRUE(drones().IsHasDroneOwner(Thimble));
  EXPECT_FALSE(drones().IsHasDroneOwner(Puffball));
  EXPECT_EQ(SkillTreeManager::Instance()->data->curState, 1);
  EXPECT_EQ(VipManager::Instance()->dataVip->vip, 1);
}

TEST_F(StrengthsTest, AnEmptyBoosterLeadsToItsShopWhoseAdsComeBackTheNextDay) {
  // With none left, pressing the booster leads to its offer instead of choosing it.
  takeAll(DamageBooster);
  go({"UiMain/Play", "UiSelectLevel/Newest", "Boosters/Damage", "Offer/Watch", "CONTINUE"});
  EXPECT_EQ(text("Damage/Count"), "1");
  go({"Damage/More", "Offer/Watch", "CONTINUE"});
  killAndRestart();
  go({"UiMain/Play", "UiSelectLevel/Newest", "Damage/More"});
  // Both ads of the day are used, one through the empty booster and one through its More button.
  // The next day sets the count to 0 while the two boosters stay.
  EXPECT_FALSE(usable("Offer/Watch"));
  restartNextDay();
  EXPECT_EQ(hub().dataShop->GetFreeBoosterUsedDaily(EBoostType::BoostDmg), 0);
  EXPECT_EQ(held(DamageBooster), 2);
}

TEST_F(StrengthsTest, ABoosterIsSpentOnlyOnABattleThatBegins) {
  const int boosters = held(DamageBooster);
  go({"UiMain/Play", "UiSelectLevel/Newest", "Boosters/Damage", "Hard", "Window/Fight"});
  EXPECT_EQ(held(DamageBooster), boosters);
  // The booster isn't chosen again: the choice outlives the fight that didn't begin on Hard.
  go({"Easy"});
  pressTwice("Window/Fight");
  run(3);
  EXPECT_EQ(held(DamageBooster), boosters - 1);
  // Once spent, the choice is cleared, so the next battle doesn't take another booster.
  EXPECT_TRUE(BoosterManager::Instance()->OneTimeBoosterDatas().empty());
}

}
