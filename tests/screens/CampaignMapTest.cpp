/*
 * Tests the campaign map in two ways: as a player sees it, through buttons and texts, and as
 * geometry, through the points that PlacesOn gives for a chapter's picture. The screen tests first
 * move the progress with hub().NextLevel() and then call open(), so that the map is shown for the
 * new state. The geometry test walks through all chapters and compares tanks, signs, keeps and
 * bosses with each other and with the road, using partCovered for overlaps.
 */
#include "battle/levels/LevelCampain1.h"
#include "data/ConfigStats.h"
#include "data/DataChapterSO.h"
#include "driver/Shortcuts.h"
#include "engine/animation/Skeleton.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Image.h"
#include "engine/Template.h"
#include "framework/ui/UIManager.h"
#include "screens/campaign/BtnSelectLevel.h"
#include "screens/campaign/MapPiece.h"
#include "support/GameTest.h"
#include "widgets/tanks/FigureUi.h"

namespace {

class CampaignMapTest : public GameTest {
 protected:
  void open() {
    UIManager::Instance()->ShowUI(UIName::SelectMode);
    frame();
  }
};

TEST_F(CampaignMapTest, ItOpensAtTheChapterOfTheNewestLevel) {
  // A chapter has eight levels. Eight wins lead from level 1 to level 9, the first of the second
  // chapter, whose last sign is 16.
  for (int i = 0; i < 8; ++i) hub().NextLevel();
  open();
  EXPECT_TRUE(shows("2/38"));
  EXPECT_TRUE(shows("16"));
  EXPECT_FALSE(shows("17"));
  press("Previous");
  EXPECT_TRUE(shows("1/38"));
  EXPECT_FALSE(shows("Previous"));
}

// Bosses come in every tenth level, and whoever has a keep in every fourth.
TEST_F(CampaignMapTest, ASignWarnsOfEachBossAndOfEachKeep) {
  for (int i = 0; i < 8; ++i) hub().NextLevel();
  open();
  std::map<int, std::shared_ptr<engine::Picture>> signs;
  for (const BtnSelectLevel* sign : UIManager::Instance()->object().allBelow<BtnSelectLevel>()) {
    signs[sign->Level] = sign->imgBg->picture();
  }
  // The second chapter holds levels 9 to 16. Here 10 is a boss, 12 and 16 are keeps, and 11 is
  // neither, so it serves as the plain sign to compare with.
  for (const int level : {10, 16}) EXPECT_EQ(signs[level], signs[12]) << level;
  EXPECT_NE(signs[11], signs[12]);
}

// How much of a tank that stands there lies under or over things of this size.
float partCovered(engine::Vec2 tank, const std::vector<engine::Vec2>& things, engine::Vec2 size) {
  constexpr engine::Vec2 Tank{188, 130};
  const engine::Vec2 middle = tank + engine::Vec2{0, Tank.y / 2};
  float covered = 0;
  for (const engine::Vec2 thing : things) {
    // The overlap along one axis is half of both sizes less the distance of the middles, and line
    // by line it is capped at the smaller size. For a sign of 120 right on the middle this gives
    // (188 + 120) / 2 = 154, capped at 120; the height gives 125, also capped at 120. That is
    // 14400 / 24440, or 0.59 of the tank.
    const float wide = (Tank.x + size.x) / 2 - std::abs(thing.x - middle.x);
    const float high = (Tank.y + size.y) / 2 - std::abs(thing.y - middle.y);
    if (wide > 0 && high > 0) covered += std::min({wide, Tank.x, size.x}) * std::min({high, Tank.y, size.y});
  }
  return covered / (Tank.x * Tank.y);
}

TEST_F(CampaignMapTest, EveryChapterHasItsSignsOnTheRoad) {
  const auto piece = engine::instantiate<MapPiece>(engine::Template::load("UI/Campaign/Piece"));
  EXPECT_EQ(hub().dbChapter->chapter.size(), hub().dbChapter->chapterDatas.size())
      << "the journey ends on the last map";
  for (const std::string& map : hub().dbChapter->chapter) {
    piece->Show(map, true);  // a motion or a picture that isn't there is an error line
    MapPlaces places = PlacesOn(map);
    const std::vector<engine::Vec2>& road = places["road"];
    ASSERT_FALSE(road.empty()) << map;
    EXPECT_NEAR(road.front().y, road.back().y, 2) << "so the next piece goes on";
    for (const auto& [what, count] :
         std::map<std::string, std::size_t>{{"signs", 8}, {"tank", 8}, {"keeps", 2}, {"bosses", 2}}) {
      EXPECT_EQ(places[what].size(), count) << map << " " << what;
    }
    constexpr float TabsEnd = -776, HalfATank = 89, HalfAKeep = 79;
    EXPECT_GT(places["tank"].at(0).x - HalfATank, TabsEnd) << map << ": it would cover the tabs of the modes";
    for (const engine::Vec2 keep : places["keeps"]) EXPECT_GT(keep.x - HalfAKeep, TabsEnd) << map;
    for (std::size_t level = 0; level < places["tank"].size(); ++level) {
      const engine::Vec2 tank = places["tank"][level];
      // A tank may hide little of the sign of its own level, but the next check allows more for
      // all signs together, since neighbours can reach into its rectangle too.
      EXPECT_LT(partCovered(tank, {places["signs"].at(level)}, {120, 120}), 0.08f) << map << " " << level + 1;
      EXPECT_LT(partCovered(tank, places["signs"], {120, 120}), 0.34f) << map << " " << level + 1;
      EXPECT_LT(partCovered(tank, places["keeps"], {158, 206}), 0.01f) << map << " " << level + 1;
    }
    for (const std::size_t keep : {0u, 1u}) {
      constexpr engine::Vec2 Boss{180, 150};
      // A boss is also given by the point he stands on. He is lifted by half his height here
      // because partCovered expects the middles of things.
      const engine::Vec2 middle = places["bosses"][keep] + engine::Vec2{0, Boss.y / 2};
      EXPECT_LT(middle.x + Boss.x / 2, 960) << map << ": the edge of the screen cuts him off";
      // Keep 0 belongs to the fourth tank (4 * 0 + 3 = index 3) and keep 1 to the eighth (index
      // 7), the last levels before each boss's gate.
      EXPECT_LT(partCovered(places["tank"][4 * keep + 3], {middle}, Boss), 0.15f) << map << ": it hides the boss ahead";
    }
    // Each win moves the tank on, past the level that is won and not past the one after the next.
    const auto along = [&road](engine::Vec2 place) {
      // Gives an iterator to the nearest point of the road. Comparing two of them tells which
      // place comes first along the way, even where the road bends back, as long as the points are
      // listed from start to end.
      return std::ranges::min_element(road, {}, [&](engine::Vec2 point) { return point.distance(place); });
    };
    // Looks at neighbouring pairs, so eight stands give seven rounds. With won = 0 the first stand
    // must come before the second sign, and the second stand after the first sign.
    for (std::size_t won = 0; won + 1 < places["tank"].size(); ++won) {
      const auto before = along(places["tank"][won]), after = along(places["tank"][won + 1]);
      EXPECT_LT(before, after) << map << ": the tank stays at " << won + 1;
      EXPECT_LT(before, along(places["signs"][won + 1])) << map << " " << won + 1;
      EXPECT_GT(after, along(places["signs"][won])) << map << " " << won + 2;
    }
    for (const engine::Vec2 sign : places["signs"]) {
      // The distance is taken to the listed points and not to the lines between them, so the road
      // needs points close to each sign.
      const bool isOnRoad = std::ranges::any_of(road, [&](engine::Vec2 point) { return point.distance(sign) < 30; });
      EXPECT_TRUE(isOnRoad) << map << " " << sign.x << " " << sign.y;
    }
  }
}

TEST_F(CampaignMapTest, EveryFoeIsSeenBeforeItsLevel) {
  const auto figure = engine::instantiate<FigureUi>(engine::Template::load("UI/Garage/Figure"));
  for (int level = 1; level <= ConfigStats::MaxLevelCampain; ++level) {
    for (const DataTypeResource& foe : LevelCampain1::FoesOf(level)) {
      figure->ShowFoe(foe);
      EXPECT_TRUE(figure->ske->object().active()) << level << " " << DataTypeResource::GetKeyRes(foe);
    }
  }
}

TEST_F(CampaignMapTest, AfterAWinTheTankDrivesOnToTheNextLevel) {
  const auto tankAt = [&] { return find("Map/Tank")->get<engine::Frame>()->position(); };
  const auto stands = PlacesOn(hub().dbChapter->chapterDatas[0].chapterImage)["tank"];
  open();
  EXPECT_EQ(tankAt(), stands[0]);
  hub().NextLevel();
  open();
  // Right after opening, the tank is still next to its old stand although the win is already
  // counted. After 1.3 seconds it must be exactly on the new one.
  EXPECT_LT(tankAt().distance(stands[0]), 10);
  run(1.3f);
  EXPECT_EQ(tankAt(), stands[1]);
}

TEST_F(CampaignMapTest, ADifficultyOpensWithTheOneBefore) {
  hub().NextLevel();
  open();
  press("UiSelectLevel/Newest");
  EXPECT_TRUE(shows("LEVEL 2"));
  press("Hard");
  EXPECT_TRUE(shows("Win the easier one first."));
  press("FIGHT!");
  run(1);
  EXPECT_TRUE(shows("LEVEL 2"));  // nothing has begun
  press("Popup/Window/Close");
  EXPECT_FALSE(shows("LEVEL 2"));
}

TEST_F(CampaignMapTest, EscapeClosesTheListOfChaptersBeforeTheMap) {
  open();
  press("ShowChapters");
  run(0.5f);
  pressKey("Escape");
  run(0.5f);
  EXPECT_FALSE(shows("Chapters"));
  EXPECT_TRUE(shows("ShowChapters"));
}

TEST_F(CampaignMapTest, TheListOfChaptersOpensAtTheShownOneOrAtAChestThatWaits) {
  // Level 241 is 30 * 8 + 1, the first of chapter 31. The loop then marks the chests of the thirty
  // finished chapters as taken, so that none draws the list away from the shown chapter.
  shortcuts::reachLevel(241);
  for (std::int16_t chapter = 0; chapter < 30; ++chapter) hub().SetClaimChapter(chapter, 1);
  for (const char* const inSight : {"Chapter 31", "Chapter 10"}) {
    open();
    press("ShowChapters");
    frame();
    EXPECT_TRUE(shows(inSight));
    pressKey("Escape");
    // Chapters count from 0 here, so 9 is "Chapter 10". Its chest waits again from the second
    // round on, and the list must then open there instead of at chapter 31.
    hub().SetClaimChapter(9, 0);
  }
}

TEST_F(CampaignMapTest, TheChestOfAChapterIsTakenOnce) {
  // Seven wins leave the eighth level of the chapter open, so pressing the chest must give
  // nothing. The eighth win fills it, but also makes the map open at chapter 2, which is why the
  // test goes back with Previous.
  for (int i = 0; i < 7; ++i) hub().NextLevel();
  open();
  press("Chest/Box");
  EXPECT_EQ(hub().GetRes(RES_type::Gem), 0);
  EXPECT_FALSE(shows("Chest/Box/Dot"));
  hub().NextLevel();
  open();
  EXPECT_TRUE(shows("ShowChapters/Dot"));
  press("Previous");
  EXPECT_TRUE(shows("Chest/Box/Dot"));
  press("Chest/Box");
  EXPECT_TRUE(shows("FOR YOU!"));
  EXPECT_EQ(hub().GetRes(RES_type::Gem), 60);
  run(1);
  press("UiReceiveGift//Continue");
  // The second press finds the chest empty: the gems stay at 60 and the dot on the list is gone.
  press("Chest/Box");
  EXPECT_EQ(hub().GetRes(RES_type::Gem), 60);
  EXPECT_FALSE(shows("ShowChapters/Dot"));
}

}
