/*
 * Compares the date, number and screen-shape helpers, the level counters and the resource ledger
 * with worked values. The helpers are static, so what carries over from one line to the next is
 * the stored preferences and the facts of the current device. The level and ledger tests build on
 * their own earlier steps, so their lines must stay in order. A delayed ledger entry also needs a
 * MainThreadDispatcher in the world and frames that pass.
 */
#include "sdk/app/SdkUtil.h"

#include "platform/Device.h"
#include "records/enums/Resources.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/MainThreadDispatcher.h"
#include "sdk/app/PrefsBase.h"
#include "support/EngineTest.h"

namespace {

using SdkUtilTest = engine::EngineTest;

std::int64_t at(const char* date) {
  return SdkUtil::toTimestamp(*engine::readDate(date));
}

TEST_F(SdkUtilTest, CountsDaysWith365ToAYear) {
  // The expected values fit year times 365 plus day of the year. 2025-01-01 gives 2025 * 365 + 1 =
  // 739126, and 2024-12-31, day 366 of a leap year, gives 2024 * 365 + 366 = 739126, hence 0 days
  // across midnight.
  const struct {
    const char *from, *to;
    int days;
  } cases[] = {{"2024-12-31T05:00:00", "2023-12-31T00:00:00", 366},
               {"2025-01-01T00:00:00", "2024-12-31T23:00:00", 0},
               {"2024-01-01T00:00:00", "2023-12-31T00:00:00", 1}};
  for (const auto& [from, to, days] : cases) {
    EXPECT_EQ(SdkUtil::SubDay(at(from), at(to)), days) << from;
    EXPECT_EQ(SdkUtil::SubDay(at(from) / 1000, at(to)), days) << from;  // seconds beside milliseconds
  }
  EXPECT_EQ(engine::writeDate(SdkUtil::timeStamp2DateTime(1'000'000'000'001)), "2001-09-09T01:46:40.0010000");
}

TEST_F(SdkUtilTest, WritesNumbersForPlayers) {
  EXPECT_EQ(SdkUtil::int2TimeString(3725), "1:02:05");
  EXPECT_EQ(SdkUtil::converMoney(1234567), "1.234.567");
  // Cut, not rounded: 1234567 loses its last three digits. In the same way 1'999'999 below stays
  // at 1M.
  EXPECT_EQ(SdkUtil::converMoneyK(1234567), "1.234");
  EXPECT_EQ(SdkUtil::getMoney(5000), "5,000");
  EXPECT_EQ(SdkUtil::getMoney(0), "");
  EXPECT_EQ(SdkUtil::convertMoneyToString(9'999), "9999");
  EXPECT_EQ(SdkUtil::convertMoneyToString(10'000), "10K");
  EXPECT_EQ(SdkUtil::convertMoneyToString(1'999'999), "1M");
}

TEST_F(SdkUtilTest, KnowsATabletByItsShape) {
  auto& facts = engine::Device::current().facts;
  const struct {
    int width, height;
    bool tablet, fold;
  } cases[] = {
      {1080, 1920, false, false}, {2048, 1536, true, true}, {1600, 1000, true, false}, {0, 1920, false, false}};
  for (const auto& [width, height, tablet, fold] : cases) {
    facts.screenWidth = width;
    facts.screenHeight = height;
    EXPECT_EQ(SdkUtil::isiPad(), tablet) << width;
    EXPECT_EQ(SdkUtil::isFold(), fold) << width;
  }
}

TEST_F(SdkUtilTest, CountsLevels) {
  EXPECT_EQ(GameRes::LevelCommon(), 1);
  // A counter starts at 1, so three steps give 4, and a normal level moves the common counter too.
  for (int i = 0; i < 3; ++i) GameRes::IncreaseLevel(Level_type::Normal);
  EXPECT_EQ(PrefsBase::getInt("game_res_lv_cm", 0), 4);
  EXPECT_EQ(PrefsBase::getInt("game_res_lv_normal", 0), 4);
  PrefsBase::setInt("game_res_level", 7);
  GameRes::transLevelOld2New();
  EXPECT_EQ(GameRes::GetLevel(Level_type::Normal), 7);
  EXPECT_EQ(GameRes::LevelCommon(), 4);
}

TEST_F(SdkUtilTest, TheLedgerNeverGoesBelowZeroAndMayWait) {
  EXPECT_EQ(GameRes::getRes("tea"), 0);
  EXPECT_EQ(GameRes::getRes("tea", 30), 30);
  EXPECT_TRUE(GameRes::isAddRes("tea", -30));
  EXPECT_FALSE(GameRes::AddRes("tea", -50, "brew", false));
  // The balance reads 0 although 30 is offered as default, so a value is stored by now.
  EXPECT_EQ(GameRes::getRes("tea", 30), 0);

  engine::World::create("Services").add<MainThreadDispatcher>();
  std::pair<int, int> told;
  EXPECT_TRUE(GameRes::AddRes(RES_type::Gold, 5, "gift", false, 1, [&](int from, int to) { told = {from, to}; }));
  // At 60 frames a second, 55 frames fall short of the delay of one second and the 10 after them
  // pass it.
  frames(55);
  EXPECT_FALSE(PrefsBase::HasKey("game_res_gold"));
  frames(10);
  EXPECT_EQ(PrefsBase::getInt("game_res_gold", 0), 5);
  EXPECT_EQ(told, std::pair(0, 5));
}

}
