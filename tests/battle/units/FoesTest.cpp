#include "battle/ArenaTest.h"
#include "battle/attacks/Battlefield.h"
#include "battle/bullets/Projectile.h"
#include "battle/units/BaseTank.h"
#include "engine/drawing/Particles.h"

namespace {

// The ship, 10, can't be beaten and has tests of its own.
std::vector<DataTypeResource> allBosses() {
  std::vector<DataTypeResource> bosses;
  for (const std::int16_t id : {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 11}) bosses.push_back({RES_type::Char_Boss, id});
  return bosses;
}

std::vector<DataTypeResource> allFoes() {
  std::vector<DataTypeResource> foes = allBosses();
  for (std::int16_t id = 0; id <= 17; ++id) foes.push_back({RES_type::Char_Enemy, id});
  return foes;
}

class FoesTest : public ArenaTest, public testing::WithParamInterface<DataTypeResource> {
 protected:
  FoesTest() { begin(); }

  int deaths = 0;  // that its level would count

  engine::Ref<BaseCharacter> enter() {
    const bool flies = GetParam() == DataTypeResource{RES_type::Char_Enemy, 8};
    const auto foe = place(GetParam(), {38, flies ? 12.0f : 1.0f});
    deaths = 0;
    foe->OnDeath.add([this] { ++deaths; });
    return foe;
  }

  // No two tanks of a kind keep quite the same distance, so this one keeps the greatest.
  static void keepAway(BaseTank& foe) {
    constexpr float Most = 1.2f;
    engine::Object& another = *hub().SpawnCharacter(*foe.Data, nullptr, {});
    foe.maxRangeMove = std::min(Most * another.get<BaseTank>()->maxRangeMove, foe.attackRange);
    another.destroyNow();
  }

  // Beats all foes in small bites, so that every second phase, shape and generation has its turn.
  void beatEverybody() {
    for (int quiet = 0, round = 0; quiet < 8 && round < 200; ++round, run(0.5f)) {
      const auto foes = livingFoes();
      quiet = foes.empty() ? quiet + 1 : 0;
      for (BaseCharacter* const foe : foes) hurt(*foe, foe->stats->health / 7);
    }
  }

  void expectPeace() {
    run(9);  // the longest that a mine lies
    const int before = damageTaken();
    run(8);
    EXPECT_EQ(damageTaken(), before);
    EXPECT_EQ(deaths, 1);
    EXPECT_THAT(livingFoes(), testing::IsEmpty());
    EXPECT_THAT(engine::World::findAll<Projectile>(), testing::IsEmpty());
    EXPECT_EQ(player().slowPercent, 1);
  }
};

TEST_P(FoesTest, ItHurtsWhoStandsStillAndIsCountedOnceWhenBeaten) {
  const auto foe = enter();
  if (const auto tank = foe.as<BaseTank>()) keepAway(*tank);
  run(20);
  EXPECT_GT(damageTaken(), FoeDamage / 2);
  EXPECT_LT(damageTaken(), 20 * FoeDamage);
  beatEverybody();
  expectPeace();
}

// A foe of which nothing can be seen any more has been driven past.
TEST_P(FoesTest, ItLeavesWhoHasDrivenPastInPeace) {
  if (GetParam() == DataTypeResource{RES_type::Char_Enemy, 11}) return;  // a Gadfly overtakes him
  const auto foe = place(GetParam(), {battlefield::view().min.x - 12 - player().object().position().x, 1});
  foe->InitFreezeUnit();
  run(6);
  EXPECT_EQ(damageTaken(), 0);
  EXPECT_THAT(engine::World::findAll<Projectile>(), testing::IsEmpty());
}

class BossFoesTest : public FoesTest {};

// The boss is worn down meanwhile, because some bosses only strike back.
TEST_P(BossFoesTest, ItSoundsAnAlarmBeforeItsGreatBlow) {
  const auto foe = enter();
  const auto alarm = foe->object().child("Alarm")->get<engine::Particles>();
  for (int round = 0; round < 200 && !alarm->isPlaying(); ++round, run(0.1f)) hurt(*foe, foe->stats->health / 500);
  EXPECT_TRUE(alarm->isPlaying());
}

TEST_P(FoesTest, WhateverBefallsItInTheMiddleOfASkillTheFightEnds) {
  const std::pair<const char*, std::function<void(BaseCharacter&)>> mishaps[] = {
      {"killed outright", [](BaseCharacter& foe) { foe.SetHealth(0); }},
      {"left behind", [](BaseCharacter& foe) { foe.OnDeathImmediatly(true); }},
      {"nearly killed", [](BaseCharacter& foe) { foe.SetHealth(foe.stats->health / 10); }},
      {"revived",
       [](BaseCharacter& foe) {
         foe.reincarnation = true;
         foe.SetHealth(0);
       }},
      {"left behind while it changes",
       [this](BaseCharacter& foe) {
         foe.SetHealth(foe.stats->health / 10);
         run(0.4f);
         if (!foe.IsDeath) foe.OnDeathImmediatly(true);
       }},
  };
  for (float moment = 1.3f; const auto& [name, befall] : mishaps) {
    SCOPED_TRACE(name);
    const auto foe = enter();
    run(std::exchange(moment, moment + 0.3f));
    for (const auto& skill : foe->autoSkillCf) skill->delayAutoSkill = 0;
    run(0.3f);
    if (!foe->IsDeath) befall(*foe);
    run(6.5f);
    beatEverybody();
    expectPeace();
  }
}

INSTANTIATE_TEST_SUITE_P(Each, FoesTest, testing::ValuesIn(allFoes()),
                         [](const auto& foe) { return DataTypeResource::GetKeyRes(foe.param); });
INSTANTIATE_TEST_SUITE_P(Each, BossFoesTest, testing::ValuesIn(allBosses()),
                         [](const auto& foe) { return DataTypeResource::GetKeyRes(foe.param); });

}
