#include <gtest/gtest.h>

#include "data/DataManager.h"
#include "data/TutorialManager.h"
#include "driver/Driver.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UIToast.h"
#include "support/WatchLog.h"

namespace {

class HomeTest : public testing::Test {
 protected:
  HomeTest() : driver({.scene = 1}) {
    driver.frame();
    TutorialManager::Instance()->SetStepTutorial(static_cast<int>(ETutorialStep::WinLevel2));
    UIManager::Instance()->ShowUI(UIName::Main);
    driver.frame();
  }
  static DataManager& hub() { return *DataManager::Instance(); }
  static constexpr DataTypeResource Pepperpot{RES_type::Char_Player, 1};

  Driver driver;
};

TEST_F(HomeTest, TheTankThatIsLookedAtCanBeTakenIntoBattle) {
  EXPECT_FALSE(driver.shows("Back"));
  driver.press("Next");
  driver.run(1);
  EXPECT_TRUE(driver.shows("Pepperpot"));
  EXPECT_TRUE(driver.shows("Lock"));
  EXPECT_FALSE(driver.shows("UiMain/Select"));  // it isn't the player's

  hub().ReceiveRes(ETypeReceiveGiftt::fixed_ui, "test", {DataResource::Init(RES_type::Char_Player, 1, 1)});
  EXPECT_TRUE(driver.shows("A NEW TANK!"));
  driver.run(1);
  driver.press("New/Continue");
  driver.press("SELECT");
  EXPECT_TRUE(driver.shows("SELECTED"));
  EXPECT_EQ(hub().GetCurrentDataUnit()->type, Pepperpot);
}

TEST_F(HomeTest, GiftsAreShownAfterNewTanksAndFlyToTheirCounters) {
  hub().ReceiveRes(ETypeReceiveGiftt::fixed_ui, "test",
                   {DataResource::Init(RES_type::Gem, 0, 50), DataResource::Init(RES_type::Char_Player, 1, 1)});
  EXPECT_TRUE(driver.shows("A NEW TANK!"));
  driver.run(1);
  driver.press("New/Continue");
  driver.run(1);
  EXPECT_TRUE(driver.shows("FOR YOU!"));
  driver.press("Few/Window/Continue");
  driver.run(3);
  EXPECT_FALSE(driver.shows("FOR YOU!"));
  EXPECT_EQ(driver.text("Top/Gems"), "50");

  std::vector<DataResource> many;
  for (std::int16_t id = 0; id < 7; ++id) many.push_back(DataResource::Init(RES_type::Evolution_Player, id, 1));
  hub().ReceiveRes(ETypeReceiveGiftt::fixed_ui, "test", many);
  driver.run(2);
  EXPECT_TRUE(driver.shows("Many"));
}

TEST_F(HomeTest, TheWorkshopLeavesOnlyTheNewPaint) {
  hub().ReceiveRes(ETypeReceiveGiftt::fixed_ui, "test", {DataResource::Init(RES_type::Char_Player, 1, 1)});
  driver.run(1);
  driver.press("New/Continue");
  driver.press("Next");
  driver.run(1);
  driver.press("UiMain/Upgrade");
  driver.run(1);
  hub().UnlockSkin(Pepperpot, 1);  // it isn't the current tank
  UIManager::Instance()->toastUI->GetToastPower(100, 250);
  driver.frame();
  EXPECT_TRUE(driver.shows("+150"));
  UIManager::Instance()->HideUiActive(UIName::Upgrade);
  driver.frame();
  EXPECT_FALSE(driver.shows("+150"));
  EXPECT_TRUE(driver.shows("PepperpotPlum"));
}

TEST_F(HomeTest, TheGuidePointsAtTheWayIntoBattle) {
  TutorialManager::Instance()->SetStepTutorial(static_cast<int>(ETutorialStep::FirstBattle));
  UIManager::Instance()->RefreshUI();
  EXPECT_THROW(driver.press("Settings"), CantDo);
  driver.press("PLAY");
  driver.press("Levels/Level");
  EXPECT_TRUE(driver.shows("LEVEL 1"));
  driver.press("FIGHT!");
}

}
