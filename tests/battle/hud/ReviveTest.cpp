/*
 * Checks the offer to go on after the tank has been lost, and below it the pause of a battle.
 * ReviveTest opens the offer with three callbacks that write their name into heard, so a test can
 * see which choice was reported, how often and in what order. The list is kept when the offer is
 * opened again within a test.
 */
#include "battle/hud/UiSecondChange.h"
#include "DisplayTest.h"
#include "support/WatchAds.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ReviveTest : public DisplayTest {
 protected:
  void open(int gems = 0) {
    hub().AddRes({RES_type::Gem, 0}, gems, "test", false);
    offer = screens().ShowUI<UiSecondChange>(UIName::SecondChange);
    const auto hear = [this](const char* what) { return [this, what] { heard.push_back(what); }; };
    offer->SetCb(hear("ad"), hear("gems"), hear("no"));
    driver.frame();
  }
  bool isOpen() const { return offer->object().active(); }
  int gems() const { return hub().GetRes(RES_type::Gem); }

  engine::LocalAds& ads = watchAds();
  engine::Ref<UiSecondChange> offer;
  std::vector<std::string> heard;
};

TEST_F(ReviveTest, GemsAreTakenOnlyFromThoseWhoHaveEnough) {
  open(59);
  EXPECT_FALSE(driver.shows("Gems"));
  // Called directly, since the button isn't shown: the handler itself has to refuse when there are
  // too few gems.
  offer->OnClickGem();
  EXPECT_THAT(heard, IsEmpty());
  offer->Hide();
  open(60);
  driver.press("Gems");
  EXPECT_THAT(heard, ElementsAre("gems"));
  EXPECT_EQ(gems(), 0);
  EXPECT_FALSE(isOpen());
  // The choice has been made, so later clicks must not report a second one.
  offer->OnClickGem();
  offer->OnClickNo();
  EXPECT_EQ(heard.size(), 1u);
}

TEST_F(ReviveTest, WhoWaitsDeclines) {
  open();
  driver.run(2);
  EXPECT_THROW(driver.press("No"), CantDo);  // not before one has thought about it
  driver.run(1.1f);
  // After about 2 + 1.1 + 8 = 11.1 seconds the offer must still be open, and half a second later
  // it must have closed itself as a no.
  EXPECT_FALSE(driver.runUntil([&] { return !isOpen(); }, 8));
  EXPECT_TRUE(driver.runUntil([&] { return !isOpen(); }, 0.5f));
  EXPECT_THAT(heard, ElementsAre("no"));

  open();
  driver.run(3.1f);
  driver.press("No");
  EXPECT_THAT(heard, ElementsAre("no", "no"));
}

TEST_F(ReviveTest, ARewardedAdRevivesWhoSeesItsEnd) {
  open();
  ads.hasRewarded = false;
  driver.press("WatchAd");
  EXPECT_TRUE(isOpen());
  ads.hasRewarded = true;
  // This viewer leaves before the end, so nothing is reported and the offer stays.
  ads.viewer = engine::LocalAds::Viewer::Hasty;
  driver.press("WatchAd");
  // Longer than the 11.6 seconds or so after which an untouched offer closes itself.
  driver.run(15);  // the clock has stopped
  EXPECT_TRUE(isOpen());
  ads.viewer = engine::LocalAds::Viewer::Patient;
  driver.press("WatchAd");
  EXPECT_THAT(heard, ElementsAre("ad"));
  EXPECT_FALSE(isOpen());
}

// ---- Pause

TEST_F(DisplayTest, APausedBattleGoesOnOrIsLeft) {
  driver.hold("MoveRight");
  driver.press("Pause");
  EXPECT_EQ(game().gameState, GameState::PAUSE);
  const float stopped = x();
  // A tilt that a running battle would change. It must stay at exactly 100 during the pause and is
  // put back before the tank drives on.
  tank->object().setRotation(100);
  driver.run(1);
  EXPECT_EQ(x(), stopped);
  EXPECT_FLOAT_EQ(tank->object().rotation(), 100);
  tank->object().setRotation(0);
  driver.press("Sound");
  EXPECT_TRUE(driver.shows("Sound/Off"));
  driver.press("Sound");
  EXPECT_FALSE(driver.shows("Sound/Off"));
  driver.press("Resume");
  EXPECT_EQ(game().gameState, GameState::PLAYING);
  driver.run(1);
  EXPECT_GT(x(), stopped + 3);

  // A battle that is over can't be left once more.
  game().gameState = GameState::GAMEOVER;
  driver.press("Pause");
  EXPECT_FALSE(driver.shows("Resume"));
  game().gameState = GameState::PLAYING;

  std::vector<LevelPassStatus> ends;
  GameManager::OnEndGameplay->add([&ends](GameMode, LevelPassStatus status, int, ELevelDiff, const std::string& where) {
    EXPECT_EQ(where, "setting_in_game");
    ends.push_back(status);
  });
  driver.press("Pause");
  driver.press("Home");
  // Leaving by Home reports the end once, and as EndOther.
  EXPECT_THAT(ends, ElementsAre(LevelPassStatus::EndOther));
  driver.run(2);
  EXPECT_FALSE(LevelManager::Instance()->currentLevel);
  EXPECT_FALSE(driver.shows("Pause"));
}

}
