#pragma once

#include "battle/attacks/BaseAttack.h"
#include "battle/control/AITankShip.h"
#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/bosses/BossShip.h"
#include "engine/physics/Body.h"
#include "support/GameTest.h"

// The first level of the real game, before its first wave. The player's tank stands at the start, holds its fire and
// can take anything; the test puts in whom it wants to see fight.
class ArenaTest : public GameTest {
 protected:
  static constexpr int PlayerHealth = 1'000'000, FoeHealth = 10'000, FoeDamage = 100;

  using GameTest::GameTest;

  static BaseCharacter& player() { return *level().player; }
  static LevelBase& level() { return *LevelManager::Instance()->currentLevel; }
  static int damageTaken() { return player().stats->health - player().CurrentHealth(); }

  void begin() {
    LevelManager::Instance()->StartLevel(1, ELevelDiff::Easy);
    runUntil([] { return bool(level().player); }, 5);
    run(1.5f);
    player().stats->armor = 0;
    player().stats->health = PlayerHealth;
    player().SetHealth(PlayerHealth);
    for (const auto& skill : player().autoSkillCf) skill->isUnlock = false;
  }

  // Puts a foe into the battle in the way that a level does it.
  static engine::Ref<BaseCharacter> place(const DataTypeResource& type, engine::Vec2 fromPlayer = {38, 1}) {
    const bool isPerch = type == DataTypeResource{RES_type::Char_Enemy, 6};
    const auto data = std::make_shared<DataUnit>(DataUnit{.type = type});
    const auto stats = std::make_shared<Stats>(Stats{.health = FoeHealth, .damage = FoeDamage, .accurate = 100});
    const auto foe =
        hub().SpawnCharacter(*data, &level().object(), player().object().position() + fromPlayer)->get<BaseCharacter>();
    foe->RbBody->setGravityScale(5);
    BaseController* const brain = foe.as<BossShip>() ? &foe->object().add<AITankShip>() : nullptr;
    foe->Initialized(stats, data, ETeam::Enemy, isPerch ? 0 : -1, brain);
    if (!isPerch) foe->CharacterScale(1);
    return foe;
  }

  static std::vector<BaseCharacter*> livingFoes() {
    auto units = engine::World::findAll<BaseCharacter>();
    std::erase_if(units, [](BaseCharacter* unit) { return unit->IsDeath || unit->Team != ETeam::Enemy; });
    return units;
  }
  static void hurt(BaseCharacter& unit, int damage) { unit.TakeDamage(damage, {}, 0, true); }
};
