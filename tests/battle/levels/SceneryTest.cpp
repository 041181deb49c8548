/*
 * Tests what the player sees: moving pictures, sorting, animation events, shots before each
 * chapter's land, and the place of floating texts. Small objects are written as JSON in the test
 * and made from it, while the others come from templates. Most tests let frames pass and read the
 * components; the one on contrast draws real pictures and compares their pixels. Tests about texts
 * first load the battle's managers, which this fixture doesn't do for them.
 */
#include "battle/ground/Scenery.h"

#include <nlohmann/json.hpp>

#include "battle/attacks/Battlefield.h"
#include "battle/BattleTest.h"
#include "battle/effects/TextDamage.h"
#include "battle/effects/TextDamageManager.h"
#include "battle/units/BarCharacter.h"
#include "data/DataChapterSO.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Stage.h"
#include "engine/interface/Label.h"
#include "records/Const.h"
#include "widgets/LightUp.h"

namespace {

using SceneryTest = BattleTest;

engine::Ref<engine::Object> made(const char* json) {
  return engine::instantiate(engine::Template::fromJson(engine::Json::parse(json), "test"));
}

TEST_F(SceneryTest, APictureRunsEitherWayAndStartsAgain) {
  const auto clouds = made(R"({ "components": { "Sprite": {}, "MoveOffset": { "direction": -1 } } })");
  frames(150);
  // 150 frames are 2.5 seconds, so the picture moves by one whole width each second. The offset
  // keeps growing and isn't folded back into 0 to 1.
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
  // Two events are bound but only one belongs to the animation played, so the Fire that stays
  // shows that the calls are chosen by the event's name.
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

// How far two pictures lie apart: the sum of it over all pixels, each 0 to 441.
double difference(const engine::Pixels& one, const engine::Pixels& other) {
  double sum = 0;
  // Four bytes make a pixel, of which the first three are compared and the fourth is left out.
  // Three colours that are each 255 apart give 255 times the root of 3, about 441. Both pictures
  // must have the same size, as only the length of the first is asked for.
  for (std::size_t i = 0; i < one.bytes.size(); i += 4) {
    const auto by = [&](std::size_t color) { return one.bytes[i + color] - other.bytes[i + color]; };
    sum += std::hypot(by(0), by(1), by(2));
  }
  return sum;
}

// Before a red sky as before a blue one: a new hour may have any colours.
TEST_F(SceneryTest, WhatFliesAtThePlayerStandsOutInEveryChapter) {
  constexpr float Glow = 4.6f, PixelsAUnit = 4;
  engine::Camera& camera = engine::World::create("Camera").add<engine::Camera>();
  camera.object().setPosition({0, 10});
  camera.size = 12;
  const auto look = [&] {
    // The camera's size is half the height it shows: 2 * 12 units at 4 pixels each make a picture
    // 96 high and 192 wide.
    const int high = static_cast<int>(2 * camera.size * PixelsAUnit);
    return engine::Display::shot(high * 2, high, engine::Stage::draw);
  };
  const auto lands = engine::Content::json("DataLevel/Places")->at("pathBackground");
  const auto shell = engine::Template::load("Bullets/Foes/Slug");
  for (std::size_t i = 0; i < hub().dbChapter->chapterDatas.size(); ++i) {
    const ChapterData& chapter = hub().dbChapter->chapterDatas[i];
    // Four chapters in a row share a land: 0 to 3 take the first, 4 to 7 the second.
    const auto land = engine::instantiate(engine::Template::load(lands[i / 4].get<std::string>()));
    LightUp(*land, chapter.light);
    // No frame passes between this picture and the one with the shots, so nothing but the shots
    // can make them differ.
    const engine::Pixels before = look();
    std::vector<engine::Ref<engine::Object>> shots;
    for (const engine::Vec2 place : {engine::Vec2{-16, 4}, {-8, 14}, {-4, 7}, {0, 11}, {5, 5}, {9, 15}, {16, 9}}) {
      shots.push_back(engine::instantiate(shell, nullptr, {.position = place}));
      battlefield::showSide(*shots.back(), engine::LayerMask::of(Const::Layer_Player));
    }
    // Each shot is taken as a square of 4.6 * 4 = 18.4 pixels a side, about 339 pixels, so the
    // seven cover about 2370. Dividing by that gives the mean distance per covered pixel, which
    // can be compared with 38 whatever the size of the picture.
    const double pixels = static_cast<double>(shots.size()) * std::pow(Glow * PixelsAUnit, 2);
    EXPECT_GT(difference(before, look()) / pixels, 38) << chapter.chapterName;
    for (const auto& shot : shots) shot->destroy();
    land->destroy();
    // The land and the shots need this frame to go away, or they would still be in the next
    // chapter's first picture.
    frames(1);
  }
}

TEST_F(SceneryTest, ATankShowsItsEvolutionInTheCommanderMode) {
  for (const GameMode mode : {GameMode::Campain, GameMode::Commander}) {
    GameManager::Instance()->gameMode = mode;
    const auto count = spawn({.type = {RES_type::Char_Player, 0}}).ObjHPBar->getBelow<engine::Label>();
    // A bar without a label counts as an empty text, so outside the commander mode the label may
    // be missing altogether.
    EXPECT_EQ(count ? count->text() : "", mode == GameMode::Commander ? "1x" : "");
  }
}

TEST_F(SceneryTest, WhatThePlayersTankLosesFallsBesideItAndWhatItDealsRises) {
  engine::instantiate(engine::Template::load("Managers/Battle"));
  // Finds a text by its exact words and tells where it is now. It must be asked only for a text
  // that is on show.
  const auto place = [](std::string_view text) {
    const auto all = engine::World::findAll<TextDamage>();
    return std::ranges::find(all, text, [](const TextDamage* one) { return one->text->text(); })[0]
        ->object()
        .position();
  };
  BaseTank& own = spawn({.type = {RES_type::Char_Player, 0}});
  spawn({.type = {RES_type::Char_Enemy, 0}, .team = ETeam::Enemy, .x = 40}).TakeDamage(9, {}, 0, false);
  own.TakeDamage(7, {}, 0, false);
  // The places at the start, kept because both texts move on. The minus sign stands before either
  // number, so only the digits tell them apart.
  const engine::Vec2 loss = place("-7"), gain = place("-9");
  EXPECT_LT(loss.x, own.object().position().x - 3);
  // The tank jumps 10 units to the right, and its loss must go along with it while it falls. The
  // enemy's number has to rise in the same half second.
  own.object().setPosition(own.object().position() + engine::Vec2{10, 0});
  frames(30);
  EXPECT_NEAR(place("-7").x, loss.x + 10, 1);
  EXPECT_LT(place("-7").y, loss.y - 1);
  EXPECT_GT(place("-9").y, gain.y + 1);
}

TEST_F(SceneryTest, NumbersLeaveTheBarAndTheFaceOfABossFree) {
  engine::instantiate(engine::Template::load("Managers/Battle"));
  BaseCharacter& boss = spawn({.type = {RES_type::Char_Boss, 0}, .team = ETeam::Enemy, .x = 40});
  boss.TakeDamage(9, {}, 0, false);
  boss.barCharacter->ActiveEffectMessage("STUN", boss.object().position());
  const auto texts = engine::World::findAll<TextDamage>();
  // The damage and the message, one text each. Without this check the loop would pass even if
  // nothing had been shown.
  ASSERT_EQ(texts.size(), 2u);
  for (const TextDamage* const text : texts) EXPECT_GT(text->Area().min.y, boss.ObjHPBar->position().y);
}

TEST_F(SceneryTest, TheRimOfThePictureCutsNoWord) {
  engine::instantiate(engine::Template::load("Managers/Battle"));
  const engine::Rect view = battlefield::view();
  for (const float rim : {view.min.x, view.max.x}) {
    // Placed right on the rim, a long word would stick out by a part of its width, so it has to be
    // moved inward. The 0.01 below forgives rounding.
    const auto text = TextDamageManager::Instance()->SpawnText({rim, 3}, "A LONG WORD", TextType::EFFECT);
    EXPECT_GE(text->Area().min.x, view.min.x - 0.01f);
    EXPECT_LE(text->Area().max.x, view.max.x + 0.01f);
  }
}

TEST_F(SceneryTest, TextsAtOnePlaceMakeRoomForEachOther) {
  engine::instantiate(engine::Template::load("Managers/Battle"));
  // Five texts come to one place, two frames apart. The one with two lines is taller, so a fixed
  // step between them wouldn't do.
  for (const TextType type : {TextType::DAMAGE, TextType::CRIT, TextType::DAMAGE, TextType::MISS, TextType::DAMAGE}) {
    TextDamageManager::Instance()->SpawnText({0, 3}, type == TextType::CRIT ? "  CRIT\n-2217" : "-171", type);
    frames(2);
  }
  frames(20);
  auto texts = engine::World::findAll<TextDamage>();
  // A text that is switched off still exists but takes no room in the picture. At least two must
  // be left, or there would be nothing to compare.
  std::erase_if(texts, [](const TextDamage* text) { return !text->text->switchedOn(); });
  ASSERT_GE(texts.size(), 2u);
  // Sorted by their lower edges, each text needs comparing only with the one right below it to
  // show that none overlap.
  std::ranges::sort(texts, {}, [](const TextDamage* text) { return text->Area().min.y; });
  EXPECT_GT(texts.front()->Area().min.y, 6) << "above the health bar";
  for (std::size_t i = 1; i < texts.size(); ++i) EXPECT_GT(texts[i]->Area().min.y + 0.05f, texts[i - 1]->Area().max.y);
}

TEST_F(SceneryTest, RapidFireMakesNeitherAHeapNorAColumnOfNumbers) {
  engine::instantiate(engine::Template::load("Managers/Battle"));
  // The frames pass in the head of the loop: 120 hits, three frames apart, are six seconds of
  // fire. Every seventh hit is critical, starting with the first.
  for (int hit = 0; hit < 120; ++hit, frames(3)) {
    const bool isCrit = hit % 7 == 0;
    // The remainder runs through 0, 3, 1, 4, 2 and again from 0, so the hits jump about between
    // five places next to each other.
    TextDamageManager::Instance()->SpawnText({static_cast<float>(hit * 3 % 5), 0}, isCrit ? "  CRIT\n-2217" : "-171",
                                             isCrit ? TextType::CRIT : TextType::DAMAGE);
    auto texts = engine::World::findAll<TextDamage>();
    std::erase_if(texts, [](const TextDamage* text) { return !text->text->switchedOn(); });
    ASSERT_FALSE(texts.empty());
    for (const TextDamage* const text : texts) {
      // The bound on the height rules out a column and the comparison of each pair a heap. A text
      // would touch itself, so that pair is left out.
      ASSERT_LT(text->object().position().y, 4.1f);
      for (const TextDamage* const other : texts) ASSERT_TRUE(other == text || !text->Area().touches(other->Area()));
    }
  }
}

}
