/*
 * Spawns a unit on its owner's team with stats worked out from the owner's. The numbers are taken
 * at the moment of the call and put into a new Stats object, so later changes to the owner's do
 * not reach it.
 */
#include "battle/attacks/summons/SummonAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"

DESCRIBE(SummonAttack, BaseAttack, hpRate)

engine::Ref<BaseCharacter> SummonAttack::Summon(const engine::TemplateRef& original, engine::Vec2 place,
                                                float damageRate) const {
  constexpr int SummonedLevel = 66;  // high enough to have every skill
  const BaseCharacter& owner = *baseCharacter;
  const auto stats = std::make_shared<Stats>();
  stats->InitDefault();
  // An owner with 1000 health and the default hpRate of 0.25 gives 250.
  stats->health = engine::toInt(hpRate * static_cast<float>(owner.stats->health));
  stats->damage = engine::toInt(damageRate * static_cast<float>(owner.stats->damage));
  const auto data = std::make_shared<DataUnit>(DataUnit{.type = owner.Data->type, .level = SummonedLevel});

  const auto unit = battlefield::spawn(original, place)->get<BaseCharacter>();
  // Set before Initialized, so that it already holds during the set-up.
  unit->isSummoned = true;
  unit->Initialized(stats, data, owner.Team, owner.DicMove, nullptr);
  if (owner.DicMove != 0) unit->CharacterScale(1);
  return unit;
}
