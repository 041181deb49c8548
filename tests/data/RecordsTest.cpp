/*
 * Checks how the game's records turn into JSON and back, and the small rules they carry: text
 * keys, random amounts and layer masks. An account travels as a record whose parts are themselves
 * JSON texts, and InitData() unpacks those into typed members. The last account test shows that
 * one unreadable part doesn't keep the others from being unpacked.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/Random.h"
#include "records/Const.h"
#include "records/DataResource.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"
#include "records/Stats.h"
#include "support/WatchLog.h"

namespace {

using engine::Json;

TEST(Records, WhatIsOnlyAuthoredIsNotSavedAndWhatIsEmptyIsNull) {
  const auto gift = engine::fromJson<DataResource>(Json{{"type", "Gem"}, {"des", "shiny"}, {"_icon", "icons/gem"}});
  EXPECT_EQ(gift.des + gift._icon, "shinyicons/gem");
  // The two authored texts were read but are left out here, while fields that the input didn't
  // name appear with their defaults, such as level 1.
  EXPECT_EQ(engine::toJsonText(gift), R"({"type":{"resType":5,"id":0},"amount":0,"level":1,"star":0,"lvRequire":0})");
  const Json user = engine::toJson(DataUser{.name = "Ada"});
  EXPECT_EQ(user["name"], "Ada");
  EXPECT_TRUE(user["socialId"].is_null() && engine::toJson(DataUnit{})["drones"].is_null());
}

TEST(Records, AResourceHasATextKey) {
  EXPECT_EQ(DataTypeResource::GetKeyRes(RES_type::Gold, 0), "gold_0");
  // The key is the enum's name in lower case, an underscore and the id; an underscore within the
  // name stays.
  EXPECT_EQ(DataTypeResource::GetKeyRes(RES_type::SkinCharPlayer_1, 5), "skincharplayer_1_5");
  EXPECT_EQ(DataTypeResource::GetKeyRes(RES_type::BookUpgradeItem, -1), "bookupgradeitem_-1");
  EXPECT_FALSE(DataTypeResource::IsEvolution({RES_type::Evolution, 0}));
  EXPECT_TRUE(DataTypeResource::IsEvolution({RES_type::Evolution_Player, 0}));
}

TEST(Records, AnAmountIsReadShortAndWrittenInFull) {
  // The short form packs type and id into one string, and the written form is an object. Reading
  // has to accept both, since saved data comes back in the long one.
  const auto gift = engine::fromJson<DataResource>(Json::parse(R"({"type": "Evolution_Player 3", "amount": 20})"));
  EXPECT_EQ(engine::toJson(gift).dump(),
            R"({"type":{"resType":3,"id":3},"amount":20,"level":1,"star":0,"lvRequire":0})");
  EXPECT_EQ(engine::fromJson<DataResource>(engine::toJson(gift)).type, gift.type);
  EXPECT_THROW(engine::fromJson<DataResource>(Json::parse(R"({"type": "Golf"})")), engine::JsonError);
}

TEST(Records, RandomAmountsStayWithinTheirEnds) {
  DataResourceRdAmount range;
  range.minAmount = 1;
  range.maxAmount = 3;
  DataResourceRdAmountWithRate chance;
  chance.rate = 0.3f;
  chance.minAmount = chance.maxAmount = 5;
  engine::Random luck(1);
  int drawn[4] = {}, paid = 0;
  for (int i = 0; i < 3000; ++i) {
    ++drawn[range.GetAmount(luck)];
    // With both ends at 5, another amount can only mean that the chance missed, so about 0.3 *
    // 3000 = 900 hits are due.
    paid += chance.GetAmount(luck) == 5;
  }
  EXPECT_EQ(drawn[0], 0);
  // Both ends can be drawn, so each of the three amounts is due about 1000 times. The spread is
  // about 26, which leaves 150 as a wide margin, and the fixed seed repeats the same draws in each
  // run.
  for (int amount = 1; amount <= 3; ++amount) EXPECT_NEAR(drawn[amount], 1000, 150);
  EXPECT_NEAR(paid, 900, 150);
}

TEST(Records, AnAccountKeepsEverythingThroughItsTexts) {
  DataOther other;
  other.dungeon = std::make_shared<DataDungeon>(DataDungeon{.level = 4});
  other.resValue = {4, 0, 0, 100, 0, 0, 0};
  other.curUnit = std::make_shared<DataUnit>(DataUnit{.level = 12, .listSkin = {0, 1}});
  DataUser user;
  user.otherData = engine::toJson(other).dump();
  user.allUnit = "[" + engine::toJson(*other.curUnit).dump() + "]";
  user.formationPvP = "[3,7]";
  // The text is set, but the typed list stays empty until InitData() has run, and what is empty is
  // written as null.
  EXPECT_TRUE(engine::toJson(user)["FormationPvP"].is_null());

  ASSERT_TRUE(user.InitData());
  EXPECT_EQ(user.OtherData->dungeon->level, 4);
  EXPECT_EQ(user.OtherData->resValue, other.resValue);
  EXPECT_EQ(user.OtherData->curUnit->listSkin, (std::vector<std::uint8_t>{0, 1}));
  EXPECT_EQ(user.AllUnit.at(0)->level, 12);
  EXPECT_EQ(user.FormationPvP, (std::vector<std::int16_t>{3, 7}));
}

TEST(Records, ADamagedPartOfAnAccountIsNotedAndTheOthersAreRead) {
  DataUser user;
  user.otherData = "{\"dungeon\":";
  // Null entries are dropped from both lists, so the unit of level 5 moves up to index 0 and its
  // drones end up empty.
  user.allUnit = "[null,{\"level\":5,\"drones\":[null]}]";
  expectError("CheckErr: SynchData - Other Data Err");
  EXPECT_FALSE(user.InitData());
  // Even after the failure there is an object here, so callers needn't expect a null pointer.
  EXPECT_NE(user.OtherData, nullptr);
  EXPECT_EQ(user.AllUnit.at(0)->level, 5);
  EXPECT_TRUE(user.AllUnit[0]->drones.empty());
}

TEST(Records, LayerMasks) {
  constexpr int mask = Const::GetLayerMark({6, 8});
  // Each layer sets the bit of its index: (1 << 6) + (1 << 8) = 64 + 256 = 320.
  EXPECT_EQ(mask, 320);
  EXPECT_TRUE(Const::HasLayerIdx(8, mask));
  EXPECT_FALSE(Const::HasLayerIdx(7, mask));
}

}
