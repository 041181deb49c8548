/*
 * Checks how the game asks for rewarded and short advertisements and when it hears the outcome.
 * The fixture puts a LocalAds behind engine::Ads, and the tests set its viewer or its stock. A
 * request is answered at once with a code or a bool, while the outcome of an ad that is shown
 * comes later through a callback.
 */
#include <gmock/gmock.h>

#include "driver/Driver.h"
#include "framework/GameManager.h"
#include "platform/local/LocalAds.h"
#include "sdk/ads/AdsHelper.h"

namespace {

using engine::LocalAds;

class AdsTest : public testing::Test {
 protected:
  AdsTest() {
    engine::Object& managers = engine::World::create("Managers");
    managers.add<GameManager>();
    managers.add<AdsHelper>();
    auto made = std::make_unique<LocalAds>();
    // Taken before the move: from then on the engine owns the service, and the tests steer it
    // through this pointer.
    service = made.get();
    engine::Ads::use(std::move(made));
  }
  // What the game hears, after what it is told at once.
  int ask() {
    heard.clear();
    return GameManager::ShowGift(3, "test", [this](AD_State state) { heard.push_back(state); });
  }

  Driver driver;
  LocalAds* service;
  std::vector<AD_State> heard;
};

TEST_F(AdsTest, ARewardIsForThoseWhoWait) {
  const struct {
    LocalAds::Viewer viewer;
    AD_State answer;
  } cases[] = {{LocalAds::Viewer::Patient, AD_State::AD_REWARD_OK},
               {LocalAds::Viewer::Hasty, AD_State::AD_REWARD_FAIL}};
  for (const auto& [viewer, answer] : cases) {
    service->viewer = viewer;
    EXPECT_EQ(ask(), 0);
    EXPECT_THAT(heard, testing::IsEmpty());
    driver.frame();
    EXPECT_THAT(heard, testing::ElementsAre(answer));
  }

  service->viewer = LocalAds::Viewer::Player;
  EXPECT_EQ(ask(), 0);
  driver.run(1);
  // One ad is on the screen already, so a second request is turned down.
  EXPECT_NE(GameManager::ShowGift(3, "another at once", {}), 0);
  driver.press("Ad/Close");
  EXPECT_THAT(heard, testing::ElementsAre(AD_State::AD_REWARD_FAIL));
  EXPECT_EQ(ask(), 0);
  driver.run(6);
  EXPECT_THAT(heard, testing::IsEmpty());
  // Six seconds are enough for the reward, where one was not, but it comes only with this press.
  driver.press("Ad/Close");
  EXPECT_THAT(heard, testing::ElementsAre(AD_State::AD_REWARD_OK));
  EXPECT_FALSE(driver.shows("Ad"));

  service->hasRewarded = false;
  EXPECT_EQ(ask(), -2);
}

TEST_F(AdsTest, WhatFollowsAShortOneWaitsForItsEnd) {
  service->viewer = LocalAds::Viewer::Patient;
  bool isOver = false;
  EXPECT_FALSE(GameManager::ShowFull("test", 3, [&isOver] { isOver = true; }));
  // With no short ad to show, the callback runs within the call; exchange() also resets the flag
  // for the second half.
  EXPECT_TRUE(std::exchange(isOver, false));
  service->hasShort = true;
  EXPECT_TRUE(GameManager::ShowFull("test", 3, [&isOver] { isOver = true; }));
  EXPECT_FALSE(isOver);
  driver.frame();
  EXPECT_TRUE(isOver);
}

}
