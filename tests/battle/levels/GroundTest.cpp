/*
 * Tests how the road is put together from modules: new pieces are laid ahead of a position, old
 * ones are removed behind it, the edges of neighbours fit, and a bridge falls apart. The fixture
 * fills the shared LevelManager with a level, its records and the spawn distances before a test
 * generates a module. The road tests move a bare position instead of a tank and then look at the
 * modules below the level's object.
 */
#include "battle/BattleTest.h"
#include "battle/ground/CheckPoint.h"
#include "battle/ground/Module.h"
#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelSO.h"
#include "engine/drawing/GroundProfile.h"
#include "engine/physics/Physics.h"
#include "records/Const.h"

namespace {

class GroundTest : public BattleTest {
 protected:
  GroundTest() {
    engine::Object& level = engine::World::create("Level");
    levels().currentLevel = &level.add<LevelBase>();
    levels().currentLevel->PointSpawn = &engine::World::create("PointSpawn", &level);
    levels().currentLevel->PointSpawn->setPosition({0, 50});  // well above the ground that is there already
    levels()._db = engine::Content::record<DB_LevelSO>("DataLevel/Places");
    levels()._dataLevel = engine::Content::record<LevelSO>("DataLevel/Levels");
    levels().rightCheckSpawnModules = {160, 300};
    levels().leftCheckSpawnModules = {60, 300};
    GameManager::Instance()->gameMode = GameMode::Dungeon;
    levels().SetOffsetSpawnModule();
    frames(60);
  }

  static LevelManager& levels() { return *LevelManager::Instance(); }
  // The search also finds the parts of a piece made of several modules. Those sit directly below a
  // MultiModule and are dropped, so that such a piece counts once.
  static std::vector<Module*> modules() {
    auto all = levels().currentLevel->object().allBelow<Module>();
    std::erase_if(all, [](const Module* piece) { return piece->object().parent()->get<MultiModule>(); });
    return all;
  }

  GroundProfileRef profile = engine::Content::record<engine::GroundProfile>("Ground/Grass");
  DataThemeLevel theme{.pathLoadModule = "Level/Modul/Base/Base1/Long"};
};

TEST_F(GroundTest, GoesOnForEverAndIsForgottenBehindThePlayer) {
  levels().GenerateModule(profile, theme);
  ASSERT_EQ(modules().size(), 2);
  // Neighbours overlap: the first piece must reach 2 units past the left edge of the second.
  EXPECT_NEAR(modules()[0]->Right().x, modules()[1]->Left().x + 2, 0.01f);

  levels().CheckSpawnModule({-1000, 0}, profile);
  EXPECT_EQ(modules().size(), 3) << "toward the left nothing is removed";

  float x = 0;
  // 1200 steps of 0.3 bring x to 360, so the road has to grow and shrink many times over while no
  // more than four pieces exist.
  for (int i = 0; i < 1200; ++i) {
    levels().CheckSpawnModule({x += 0.3f, 0}, profile);
    frames(1);
    ASSERT_LE(modules().size(), 4);
    const auto below = engine::Physics::ray({x, 90}, {0, -1}, engine::LayerMask::of(Const::Layer_Ground));
    // Hitting some ground isn't enough: it must belong to a module, as the ground of the fixture
    // would also stop the ray.
    ASSERT_TRUE(below && below.collider->object().getAbove<Module>()) << x;
  }
}

TEST_F(GroundTest, PiecesFitEachOther) {
  for (const std::string& path : levels()._db->pathAllModul) {
    if (path.starts_with("Ship")) continue;  // the quay lies alone
    const auto module = engine::instantiate<Module>(engine::Template::load("Level/Modul/" + path));
    module->Initialized();
    module->SetGroundProfile(profile);
    EXPECT_NEAR(module->topLeft.x, 0, 0.01f) << path;
    // Only these pieces may end at another height than they begin. With the others both top
    // corners are level, so any of them can follow any other.
    const bool isEnd = path.starts_with("Boss") || path.starts_with("LimitRight");
    if (!isEnd) {
      EXPECT_NEAR(module->topRight.y, module->topLeft.y, 0.01f) << path;
    }
  }
}

TEST_F(GroundTest, TheBridgeBreaksBehindThePlayer) {
  const auto bridge = engine::instantiate<ModuleCheckPoint>(engine::Template::load("Level/Modul/CheckPoint/Bridge"));
  const auto planks = bridge->checkPoint.as<NormalBridge>();
  ASSERT_TRUE(planks);
  frames(1);
  bridge->ActiveLimitBack();
  EXPECT_TRUE(planks->LimitBack->active());
  // The planks go from the back of the list to its front: after 20 frames the last one is gone and
  // the first still there, after 140 all are gone.
  frames(20);
  EXPECT_FALSE(planks->ListNote.back()->active());
  EXPECT_TRUE(planks->ListNote.front()->active());
  frames(120);
  for (const auto& plank : planks->ListNote) EXPECT_FALSE(plank->active());
}

}
