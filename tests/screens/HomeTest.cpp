/*
 * Tests the home screen and what opens from it: the row of tanks, the gifts, the workshop, the
 * tutorial and the ways into battle. Gifts enter through hub().ReceiveRes, and the screens they
 * open are then walked through with buttons and keys, so the order in which they appear is part of
 * what is checked. Some tests build or change widgets by hand, to cover layouts that home itself
 * doesn't use. The tank that home shows and the one the player fights with are two different
 * things here.
 */
#include "battle/levels/LevelManager.h"
#include "data/ConfigStats.h"
#include "data/GameManager.h"
#include "data/modes/ModeEntry.h"
#include "data/Receipt.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/animation/Skeleton.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Template.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UIToast.h"
#include "progression/TutorialManager.h"
#include "screens/garage/UiUpgrade.h"
#include "screens/home/UiMain.h"
#include "support/GameTest.h"
#include "widgets/shell/DataTopUi.h"
#include "widgets/shell/UITop.h"
#include "widgets/tanks/HoldTopInforUnit.h"
#include "widgets/tanks/ScrollUnit.h"
#include "widgets/tanks/ScrollUnitResource.h"

namespace {

using HomeTest = GameTest;

constexpr DataTypeResource Pepperpot{RES_type::Char_Player, 1};

TEST_F(HomeTest, TheTankThatIsLookedAtCanBeTakenIntoBattle) {
  EXPECT_FALSE(shows("Back"));
  press("Next");
  run(1);
  EXPECT_TRUE(shows("Pepperpot"));
  EXPECT_TRUE(shows("Lock"));
  EXPECT_FALSE(shows("UiMain/Select"));  // it isn't the player's
  EXPECT_TRUE(shows("You play with Kettlebug"));

  hub().ReceiveRes(ETypeReceiveGiftt::fixed_ui, "test", {DataResource::Init(RES_type::Char_Player, 1, 1)});
  frame();
  EXPECT_TRUE(shows("A NEW TANK!"));
  run(2);
  // The expected power is worked out from the tank's own data, so the test holds when the numbers
  // of the game change.
  const Stats numbers = ConfigStats::GetPlayerStats(*hub().GetOwned(Pepperpot), false);
  EXPECT_EQ(text("Numbers/Power"), std::to_string(ConfigStats::GetPower(numbers)));
  EXPECT_EQ(text("New/Sign/HouseName"), "Larks");
  press("New/Continue");
  press("SELECT");
  EXPECT_TRUE(shows("SELECTED"));
  EXPECT_EQ(hub().GetCurrentDataUnit()->type, Pepperpot);
}

TEST_F(HomeTest, ThePlainRowOfTanksFollowsTheCurrentOneAndLeadsToTheWorkshop) {
  engine::Object& holder = *find("UiMain/Tanks/Row");
  ScrollUnit& row = holder.add<ScrollUnit>();
  row.holdAll = holder.get<engine::Frame>();
  // The row copies its cards from this one, so holder and card have to be set before Initialize().
  row.objPf = engine::instantiate<HoldTankUi>(engine::Template::load("UI/Tanks/Kettlebug"), &holder);
  row.Initialize();
  row.ChangeObj(true);
  // One step on from the first tank is Pepperpot. It isn't owned yet, so its lock shows.
  EXPECT_EQ(row.curUnit->ske->data(), CharacterManager::Instance()->LoadSkeletonDataUnit(Pepperpot, 0));
  EXPECT_TRUE(row.curUnit->lockOb->active());

  hub().Grant("test", {{Pepperpot, 1}});
  // The row isn't told about the new tank by Grant; the lock goes when the row is asked to
  // refresh.
  row.ResetSelectUnit(false);
  EXPECT_FALSE(row.curUnit->lockOb->active());

  shortcuts::chooseTank(5);
  row.ResetSelectUnit(false);
  // The click is sent straight to the button's signal, as this row has no place in the normal
  // layout. The workshop has to open at tank 5, the one the row stands on.
  row.curUnit->btnSelect->clicked();
  const auto workshop = UIManager::Instance()->GetUiActive<UiUpgrade>(UIName::Upgrade);
  EXPECT_EQ(hub().dbCharacter().dataPlayer.at(static_cast<std::size_t>(row.CurIdx())).resType.id, 5);
  EXPECT_EQ(workshop->Shown().unit->type.id, 5);
}

// An error line would fail it.
TEST_F(HomeTest, HomeWorksWithoutThePartsThatALayoutMayLeaveOut) {
  const auto home = UIManager::Instance()->GetUiActive<UiMain>(UIName::Main);
  HoldTankUi& card = *home->scrollUnit2->curUnit;
  DataTopUi& counter = *UIManager::Instance()->topUI.as<UITop>()->GetCounter({RES_type::Gold, 0});
  // The parts are taken away while the screen is running, and the gold that follows makes the
  // counter move without its icon and effect. Two seconds are enough for the number to arrive.
  home->droneSlot = nullptr;
  home->holdTopInforUnit->txtNameUnit = nullptr;
  home->holdTopInforUnit->holdStar = nullptr;
  card.lockOb = nullptr;
  card.vfxTank = nullptr;
  counter.visualIcon = nullptr;
  counter.fx = nullptr;
  give({RES_type::Gold, 0}, 500);
  run(2);
  EXPECT_EQ(counter.txtValue->text(), std::to_string(hub().GetRes(RES_type::Gold)));
}

TEST_F(HomeTest, GiftsAreShownAfterNewTanksAndFlyToTheirCounters) {
  hub().ReceiveRes(ETypeReceiveGiftt::fixed_ui, "test",
                   {DataResource::Init(RES_type::Gem, 0, 50), DataResource::Init(RES_type::Char_Player, 1, 1)});
  frame();
  EXPECT_TRUE(shows("A NEW TANK!"));
  run(1);
  press("New/Continue");
  run(1);
  EXPECT_TRUE(shows("FOR YOU!"));
  press("Few/Window/Continue");
  run(3);
  EXPECT_FALSE(shows("FOR YOU!"));
  EXPECT_EQ(text("Top/Gems"), "50");

  std::vector<DataResource> many;
  // The amounts run from 1 to 17, so the text "17" belongs to the last card and proves that the
  // list gets as far as that.
  for (std::int16_t id = 0; id < 17; ++id) many.push_back(DataResource::Init(RES_type::Evolution_Player, id, 1 + id));
  hub().ReceiveRes(ETypeReceiveGiftt::fixed_ui, "test", many);
  run(4);
  EXPECT_THAT(texts(), testing::Contains("17"));  // none is out of sight
}

TEST_F(HomeTest, GiftsThatComeTogetherAreSeenOneAfterTheOther) {
  int closed = 0;
  const auto come = [&closed](const std::vector<DataResource>& gifts) {
    hub().ReceiveRes(ETypeReceiveGiftt::popup, "test", gifts, [&closed] { ++closed; });
  };
  // The first call brings two things and the second one, which makes three screens in a row. The
  // function is called once for each call and not for each screen, so the count ends at 2.
  come({{Pepperpot, 1}, {{RES_type::Gem, 0}, 50}});
  come({{{RES_type::Gem, 0}, 70}});
  for (const char* gift : {"Pepperpot", "50", "70"}) {
    run(1);
    EXPECT_THAT(text("UiReceiveGift"), testing::HasSubstr(gift));
    // Each gift gets two presses of Escape with a short pause between them, and the next gift must
    // not be skipped by the second.
    pressKey("Escape"), run(0.1f), pressKey("Escape");
  }
  EXPECT_EQ(closed, 2);
}

TEST_F(HomeTest, TheWayFromANewTankToTheWorkshopPassesAllElseThatCameWithIt) {
  hub().ReceiveRes(ETypeReceiveGiftt::fixed_ui, "test",
                   {{{RES_type::Gem, 0}, 50}, {Pepperpot, 1}, {{RES_type::Char_Player, 5}, 1}});
  // The workshop is asked for at the first new tank, but another tank and the gems are still
  // waiting. They are shown first, and then the workshop opens at Pepperpot, not at the tank shown
  // last.
  go({"New/Workshop"});
  EXPECT_TRUE(shows("A NEW TANK!") && shows("Longwick"));
  go({"New/Continue", "Few/Window/Continue"});
  EXPECT_EQ(UIManager::Instance()->GetUiActive<UiUpgrade>(UIName::Upgrade)->Shown().unit->type, Pepperpot);
}

TEST_F(HomeTest, TheWorkshopLeavesOnlyTheNewPaint) {
  hub().ReceiveRes(ETypeReceiveGiftt::fixed_ui, "test", {DataResource::Init(RES_type::Char_Player, 1, 1)});
  run(1);
  press("New/Continue");
  press("Next");
  run(1);
  press("UiMain/Upgrade");
  run(1);
  hub().UnlockSkin(Pepperpot, 1);  // it isn't the current tank
  // The message tells the difference, 250 - 100 = 150. It belongs to the workshop and has to
  // vanish with it, while the picture of the new paint stays.
  UIManager::Instance()->toastUI->GetToastPower(100, 250);
  frame();
  EXPECT_TRUE(shows("+150"));
  UIManager::Instance()->HideUiActive(UIName::Upgrade);
  frame();
  EXPECT_FALSE(shows("+150"));
  EXPECT_TRUE(shows("PepperpotPlum"));
}

TEST_F(HomeTest, UpgradeLeadsToTheTankThatHomeShowsOnceItsLessonsAreOver) {
  const auto shown = [] { return UIManager::Instance()->GetUiActive<UiUpgrade>(UIName::Upgrade)->Shown().unit->type; };
  go({"UiMain/Next", "UiMain/Upgrade"});
  EXPECT_EQ(shown(), Pepperpot);
  // Turning to another tank inside the workshop doesn't move home, so the next visit starts at
  // Pepperpot again.
  go({"UiUpgrade//Next", "UiUpgrade/Home", "UiMain/Upgrade"});
  EXPECT_EQ(shown(), Pepperpot);

  go({"UiUpgrade/Home"});
  give({RES_type::Gold, 0}, 400);
  // During this lesson the workshop opens at the current tank, even though home shows another one,
  // because the lesson is about the tank the player fights with.
  TutorialManager::Instance()->SetStepTutorial(static_cast<int>(ETutorialStep::UpgradeTank));
  go({"UiMain/Upgrade"});
  EXPECT_EQ(shown(), hub().GetCurrentDataUnit()->type);
}

TEST_F(HomeTest, TheTutorialPointsAtTheWayIntoBattle) {
  TutorialManager::Instance()->SetStepTutorial(static_cast<int>(ETutorialStep::FirstBattle));
  UIManager::Instance()->RefreshUI();
  // Controls off the tutorial's path throw, while the three presses below follow it into the first
  // battle.
  EXPECT_THROW(press("Settings"), CantDo);
  press("PLAY");
  press("Levels/Level");
  EXPECT_TRUE(shows("LEVEL 1"));
  press("FIGHT!");
}

TEST_F(HomeTest, AnUpgradeOutlivesAKill) {
  give({RES_type::Gold, 0}, 400);
  go({"UiMain/Upgrade", "Grow/Upgrade"});
  // The 400 gold pay for exactly one level. Checking both after the kill makes sure that neither
  // the level nor the payment was saved without the other.
  killAndRestart();
  EXPECT_EQ(hub().GetCurrentDataUnit()->level, 2);
  EXPECT_EQ(hub().GetRes(RES_type::Gold), 0);
}

TEST_F(HomeTest, ALayoutCanLeadStraightIntoTheNewestStageOfASideMode) {
  // Each pair holds a mode and the method of UiMain that starts it, so one loop covers both.
  for (const auto& [mode, play] : {std::pair(GameMode::Dungeon, &UiMain::OnClickPlayDungeon),
                                   std::pair(GameMode::SecretTreasure, &UiMain::OnClickPlaySecretTreasure)}) {
    // Winning stage 1 makes stage 2 the newest, which is the level expected below.
    ModeEntry(mode).Win(1);
    (*UIManager::Instance()->GetUiActive<UiMain>(UIName::Main).*play)();
    run(2);
    EXPECT_EQ(GameManager::Instance()->gameMode, mode);
    EXPECT_TRUE(LevelManager::Instance()->currentLevel);
    EXPECT_EQ(LevelManager::Instance()->Level, 2);
    // The battle has replaced home, so the game starts again before the next mode, and the loop
    // fetches the new home screen each time.
    restart();
  }
}

TEST_F(HomeTest, TheCampaignMapWorksAsAScreenOfItsOwn) {
  // The map is opened directly, without the screen of the modes around it, and still has to lead
  // into a battle.
  UIManager::Instance()->ShowUI(UIName::SelectLevel);
  go({"UiSelectLevel/Newest", "Window/Fight"});
  run(2);
  EXPECT_TRUE(UIManager::Instance()->GetUiActive(UIName::GameplayCampain));
}

}
