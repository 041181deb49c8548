/*
 * Wins campaign levels by shortcut and checks which page announces a newly opened mode, and where
 * that page then leads. The first two tests go through noticeAfter, which asks the game whether a
 * notice is due and reads the open page's name; the last opens its pages directly, so no level
 * decides them.
 */
#include "data/GameManager.h"
#include "data/modes/DungeonDataManager.h"
#include "framework/ui/UIManager.h"
#include "progression/drones/DroneManager.h"
#include "screens/modes/UIUnlockGameMode.h"
#include "support/GameTest.h"

namespace {

class ModeNoticesTest : public GameTest {
 protected:
  // Which page opens after a win of this level, if one does.
  std::string noticeAfter(int level) {
    // The campaign has to stand one past the level won: asking about 11 moves the player to 12.
    shortcuts::reachLevel(level + 1);
    if (!UIUnlockGameMode::CheckShowNewMode(level)) return "";
    run(1);
    // An empty string means that no notice was due, while "none" means that the window opened
    // without an active page, so the two failures can be told apart.
    for (const auto& page : UIManager::Instance()->GetUiActive<UIUnlockGameMode>(UIName::UnlockGameMode)->gameModeTab)
      if (page->active()) return page->name;
    return "none";
  }
};

TEST_F(ModeNoticesTest, EachComesOnceAtItsLevelAndLeadsToWhatIsNew) {
  const struct {
    int level;
    std::string page, leadsTo;
  } notices[] = {{11, "Tournament", "UiSelectLevelCommander"},
                 {17, "DrawCard", "Hand"},
                 {29, "OpenChest", "Hand"},
                 {36, "SelectDrone", "UISelectDrone"},
                 {40, "Battleship", "Ship//Free"}};
  DataManager::Instance()->dungeonDataManager->CompleteRedirectToMode();
  for (const auto& [level, page, leadsTo] : notices) {
    SCOPED_TRACE(page);
    // The level before must stay silent, so for the Tournament 10 gives nothing and 11 gives the
    // page.
    EXPECT_EQ(noticeAfter(level - 1), "");
    EXPECT_EQ(noticeAfter(level), page);
    go({page + "/Go"});
    run(2);
    EXPECT_TRUE(shows(leadsTo));
    killAndRestart();
    // The same level is asked about again after the game was killed, so the notice has to be
    // remembered on disk and not just in memory.
    EXPECT_EQ(noticeAfter(level), "");
  }
}

TEST_F(ModeNoticesTest, TheHandTakesNoDroneOffForTheFirstOne) {
  // Drone 3 already sits on the current tank, so the page still leads to the drones but no hand
  // may point at a choice.
  DroneManager::Instance()->BuyDrone(3);
  DroneManager::Instance()->FitDrone(3, hub().GetCurrentDataUnit()->type);
  noticeAfter(36);
  go({"SelectDrone/Go"});
  run(2);
  EXPECT_TRUE(shows("UISelectDrone"));
  EXPECT_FALSE(shows("Hand"));
}

TEST_F(ModeNoticesTest, TheOtherPagesLeadToTheirPlacesTooAndSoDoesTheBackKey) {
  const struct {
    std::string page, place, leadsTo;
    void (*open)(UIUnlockGameMode&);
  } notices[] = {
      {"Dungeon", "Cellar", "Dungeon//Enter", [](UIUnlockGameMode& it) { it.Init(GameMode::Dungeon); }},
      {"Treasure", "Hoard", "Treasure//Enter", [](UIUnlockGameMode& it) { it.Init(GameMode::SecretTreasure); }},
      {"GachaItem", "Evening", "UiTabGacha", [](UIUnlockGameMode& it) { it.InitGachaItemFeature(); }},
      {"GachaTank", "Evening", "UiTabGacha", [](UIUnlockGameMode& it) { it.InitGachaTankFeature(); }}};
  shortcuts::reachLevel(15);
  for (const auto& [page, place, leadsTo, open] : notices) {
    open(*UIManager::Instance()->ShowUI<UIUnlockGameMode>(UIName::UnlockGameMode));
    run(1);
    EXPECT_TRUE(shows(page + "/Go"));
    EXPECT_TRUE(shows("UiUnlockGameMode//" + place)) << page;
    // Go is only looked for here; the back key is what closes the page, and it must lead to the
    // same place.
    pressKey("Escape"), run(1);
    EXPECT_TRUE(shows(leadsTo)) << page;
  }
}

}
