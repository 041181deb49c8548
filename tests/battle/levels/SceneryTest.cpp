#include "battle/ground/Scenery.h"

#include <nlohmann/json.hpp>

#include "battle/BattleTest.h"
#include "battle/effects/TextDamage.h"
#include "battle/effects/TextDamageManager.h"
#include "engine/animation/Skeleton.h"
#include "engine/interface/Label.h"

namespace {

using SceneryTest = BattleTest;

engine::Ref<engine::Object> made(const char* json) {
  return engine::instantiate(engine::Template::fromJson(engine::Json::parse(json), "test"));
}

TEST_F(SceneryTest, APictureRunsEitherWayAndStartsAgain) {
  const auto clouds = made(R"({ "components": { "Sprite": {}, "MoveOffset": { "direction": -1 } } })");
  frames(150);
  EXPECT_NEAR(clouds->get<engine::Graphic>()->material->offset.x, -2.5, 0.1);
}

TEST_F(SceneryTest, AGroupSortsAsOneOnlyInTheCommanderMode) {
  for (const GameMode mode : {GameMode::Commander, GameMode::Campain}) {
    GameManager::Instance()->gameMode = mode;
    const auto unit = made(R"({ "components": { "Group": {}, "ActiveSortingGroup": { "sortingGroup": "." } } })");
    frames(1);
    EXPECT_EQ(unit->get<engine::Group>()->enabled(), mode == GameMode::Commander);
  }
}

TEST_F(SceneryTest, AnAnimationsEventMakesTheCallsOfItsName) {
  const auto figure = made(R"({
    "components": {
      "Skeleton": { "data": "Rig/Tinpot" },
      "TestFxEvent": { "skeletonAnimation": ".", "datRig": [
        { "eventName": "shoot", "boundEvent": [{ "of": "Smoke", "call": "hide" }] },
        { "eventName": "special", "boundEvent": [{ "of": "Fire", "call": "hide" }] } ] } },
    "children": [{ "name": "Smoke" }, { "name": "Fire" }] })");
  figure->get<engine::Skeleton>()->play(1, "Shoot", false);
  frames(30);
  EXPECT_FALSE(figure->child("Smoke")->active());
  EXPECT_TRUE(figure->child("Fire")->active());
}

TEST_F(SceneryTest, ATankShowsItsEvolutionInTheCommanderMode) {
  for (const GameMode mode : {GameMode::Campain, GameMode::Commander}) {
    GameManager::Instance()->gameMode = mode;
    const auto count = spawn({.type = {RES_type::Char_Player, 0}}).ObjHPBar->getBelow<engine::Label>();
    EXPECT_EQ(count ? count->text() : "", mode == GameMode::Commander ? "1x" : "");
  }
}

TEST_F(SceneryTest, WhatThePlayersTankLosesFallsBesideItAndWhatItDealsRises) {
  engine::instantiate(engine::Template::load("Managers/Battle"));
  const auto place = [](std::string_view text) {
    const auto all = engine::World::findAll<TextDamage>();
    return std::ranges::find(all, text, [](const TextDamage* one) { return one->text->text(); })[0]
        ->object()
        .position();
  };
  BaseTank& own = spawn({.type = {RES_type::Char_Player, 0}});
  spawn({.type = {RES_type::Char_Enemy, 0}, .team = ETeam::Enemy, .x = 40}).TakeDamage(9, {}, 0, false);
  own.TakeDamage(7, {}, 0, false);
  const engine::Vec2 loss = place("-7"), gain = place("-9");
  EXPECT_LT(loss.x, own.object().position().x - 3);
  own.object().setPosition(own.object().position() + engine::Vec2{10, 0});
  frames(30);
  EXPECT_NEAR(place("-7").x, loss.x + 10, 1);
  EXPECT_LT(place("-7").y, loss.y - 1);
  EXPECT_GT(place("-9").y, gain.y + 1);
}

TEST_F(SceneryTest, TextsAtOnePlaceMakeRoomForEachOther) {
  engine::instantiate(engine::Template::load("Managers/Battle"));
  for (const TextType type : {TextType::DAMAGE, TextType::CRIT, TextType::DAMAGE, TextType::MISS, TextType::DAMAGE}) {
    TextDamageManager::Instance()->SpawnText({0, 3}, type == TextType::CRIT ? "  CRIT\n-2217" : "-171", type);
    frames(2);
  }
  frames(20);
  auto texts = engine::World::findAll<TextDamage>();
  std::erase_if(texts, [](const TextDamage* text) { return !text->text->switchedOn(); });
  ASSERT_GE(texts.size(), 2u);
  std::ranges::sort(texts, {}, [](const TextDamage* text) { return text->Area().min.y; });
  EXPECT_GT(texts.front()->Area().min.y, 6) << "above the health bar";
  for (std::size_t i = 1; i < texts.size(); ++i) EXPECT_GT(texts[i]->Area().min.y + 0.05f, texts[i - 1]->Area().max.y);
}

TEST_F(SceneryTest, RapidFireMakesNeitherAHeapNorAColumnOfNumbers) {
  engine::instantiate(engine::Template::load("Managers/Battle"));
  for (int hit = 0; hit < 120; ++hit, frames(3)) {
    const bool isCrit = hit % 7 == 0;
    TextDamageManager::Instance()->SpawnText({static_cast<float>(hit * 3 % 5), 0}, isCrit ? "  CRIT\n-2217" : "-171",
                                             isCrit ? TextType::CRIT : TextType::DAMAGE);
    auto texts = engine::World::findAll<TextDamage>();
    std::erase_if(texts, [](const TextDamage* text) { return !text->text->switchedOn(); });
    ASSERT_FALSE(texts.empty());
    for (const TextDamage* const text : texts) {
      ASSERT_LT(text->object().position().y, 4.1f);
      for (const TextDamage* const other : texts) ASSERT_TRUE(other == text || !text->Area().touches(other->Area()));
    }
  }
}

}
