/*
 * Tests what kills drop, how it is counted and how much of it is shown. The fixture loads the
 * battle's managers and sets a level; a test then calls Init with the number of kills to expect,
 * drops something, and lets frames pass before it reads the gold or the sum in a GoldCounter. The
 * last test uses the same managers to check how many floating texts a low quality allows.
 */
#include "battle/BattleTest.h"
#include "battle/drops/DropResManager.h"
#include "battle/drops/IDropResourceUI.h"
#include "battle/drops/ModeDrops.h"
#include "battle/effects/TextDamage.h"
#include "battle/effects/TextDamageManager.h"

namespace {

// A display that counts one kind and nothing else.
class GoldCounter final : public engine::Component, public IDropResourceUI {
  DESCRIBED(GoldCounter)
  std::string counted = "gold_0";
  int shown = 0;

  // Null for another key says that this display has no place for that kind.
  engine::Ref<engine::Object> CounterOf(const std::string& key) const override {
    return key == counted ? &object() : nullptr;
  }
  void InitDropRes(const std::vector<DataTypeResource>&) override {}
  // Adds the values up instead of keeping the last one, so a test can compare the sum with all
  // that was dropped.
  void UpdateTextDrop(const std::string&, int value) override { shown += value; }
};
DESCRIBE(GoldCounter, engine::Component)

class LootTest : public BattleTest {
 protected:
  LootTest() {
    engine::instantiate(engine::Template::load("Managers/Battle"));
    levels().currentLevel = &engine::World::create("Level").add<LevelBase>();
    GameManager::Instance()->gameMode = GameMode::Campain;
    levels().Level = 1;
  }
  static LevelManager& levels() { return *LevelManager::Instance(); }
  static DropResManager& loot() { return *DropResManager::Instance(); }
};

TEST_F(LootTest, AFifthOfTheFirstRewardIsSpreadOverAllKillsButTheLast) {
  // The gold can differ from battle to battle, so twenty are played: none may give more than 100,
  // and the best must pass 60, or too little would be spread.
  int most = 0;
  for (int battle = 0; battle < 20; ++battle) {
    loot().Init(11);
    for (int kill = 0; kill < 10; ++kill) loot().DropRes({0, 5});
    frames(30);
    // Read after ten of the eleven kills. Neither the last one nor a twelfth may add to it.
    const int gold = loot().GetDropGold();
    loot().DropRes({0, 5});
    loot().DropRes({0, 5});  // one more than was expected
    frames(30);
    EXPECT_EQ(loot().GetDropGold(), gold);
    EXPECT_LE(gold, 100);
    most = std::max(most, gold);
  }
  EXPECT_GT(most, 60);
}

TEST_F(LootTest, WhoFindsAFifthMoreGoldFindsItInSmallPiecesAndInPursesToo) {
  const auto found = [](float rate) {
    // Both runs start from the same seed, so only the rate tells them apart: 150 at the usual rate
    // would have to become 180.
    engine::Random::shared().seed(1);
    loot().Init(11);
    loot().dropRateGold = rate;
    for (int kill = 0; kill < 10; ++kill) loot().DropRes({0, 5});
    engine::instantiate(engine::Template::load("Drops/Purse"));
    frames(1);
    return static_cast<float>(loot().GetDropGold());
  };
  const float usual = found(1);
  // Kills alone bring at most 100, as the test above shows, so more than 120 means that the purse
  // was counted too.
  EXPECT_GT(usual, 120);
  EXPECT_NEAR(found(1.2f), 1.2f * usual, 1);
}

TEST_F(LootTest, TheDungeonsGemsCanBeSpreadOverAllKillsButTheLast) {
  GameManager::Instance()->gameMode = GameMode::Dungeon;
  loot().Init(15);
  DropResourceDungeon::InitDataDrop(15);
  GoldCounter& counter = engine::World::create("Counter").add<GoldCounter>();
  counter.counted = "gem_0";
  loot().dropResourceUI = &counter;
  // 14 of the 15 kills must already bring all 300 gems. The counter has to be told its key and
  // handed over before the first of them.
  for (int kill = 0; kill < 14; ++kill) loot().DropRes({0, 5});
  frames(300);
  EXPECT_EQ(counter.shown, 300);
}

TEST_F(LootTest, PiecesFlyAsFarAsTheDeviceCanShowThem) {
  // With 0 no piece flies at all, yet the gold must still arrive in full.
  for (const int most : {0, 3}) {
    loot().maxSpawnGold = most;
    loot().Init(3);
    GoldCounter& counter = engine::World::create("Counter").add<GoldCounter>();
    loot().dropResourceUI = &counter;
    loot().SpawnDropRes({DataResource::Init(RES_type::Gem, 0, 1)}, {0, 5});
    EXPECT_TRUE(loot().droppedDataResourceList.empty()) << "what has no counter isn't collected";
    // Eight times 5 makes the 40 expected below. Of the eight pieces only as many as allowed
    // become children of the level.
    loot().SpawnDropRes(std::vector(8, DataResource::Init(RES_type::Gold, 0, 5)), {0, 5});
    frames(40);
    EXPECT_EQ(loot().GetDropGold(), 40);
    EXPECT_EQ(static_cast<int>(levels().currentLevel->object().children().size()), most);
    frames(300);
    EXPECT_TRUE(levels().currentLevel->object().children().empty()) << "they are used again";
    EXPECT_EQ(counter.shown, 40);
  }
}

TEST_F(LootTest, AWeakDeviceShowsFewDamageNumbersButEveryOtherText) {
  TextDamageManager& texts = *TextDamageManager::Instance();
  const auto shown = [&] { return texts.object().allBelow<TextDamage>().size(); };
  texts.SetQuality(EQuality::VeryLow);
  // Of 20 damage numbers 15 stay. The losses have a limit of their own and add another 15, while
  // all 20 misses are shown: 15 + 15 + 20 = 50.
  for (int i = 0; i < 20; ++i) texts.SpawnText({}, "7", TextType::DAMAGE);
  EXPECT_EQ(shown(), 15);
  for (int i = 0; i < 20; ++i) texts.SpawnLoss(texts.object(), {}, "7", 5);
  EXPECT_EQ(shown(), 30);
  for (int i = 0; i < 20; ++i) texts.SpawnText({}, "MISS", TextType::MISS);
  EXPECT_EQ(shown(), 50);
  frames(100);
  EXPECT_EQ(shown(), 0);
  // The limit must count the texts on show, not those ever made, so there is room again once the
  // old ones are gone.
  texts.SpawnText({}, "8", TextType::DAMAGE);
  EXPECT_EQ(shown(), 1);
}

}
