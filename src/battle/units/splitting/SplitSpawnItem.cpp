#include "battle/units/splitting/SplitSpawnItem.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/splitting/SplitSpawnComponent.h"
#include "engine/Delay.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"

DESCRIBE(SplitSpawnItem, engine::Component)

void SplitSpawnItem::InitBaseChar(std::shared_ptr<Stats> stats, DataUnitRef data, ETeam team, int facing) {
  unitStats = std::move(stats);
  dataUnit = std::move(data);
  teamId = team;
  dicMove = facing;
}

// The level waits for the whole family, so a piece that misses the ground becomes its child all the same.
void SplitSpawnItem::onStarted() {
  constexpr float Latest = 3;
  engine::Delay::call(*this, Latest, [this] { Land(); });
}

void SplitSpawnItem::onTouch(const engine::Contact& contact) {
  if (contact.other.layer() == Const::Layer_Ground) Land();
}

void SplitSpawnItem::Land() {
  if (baseCharChild) SpawnTank();
  object().destroy();
}

void SplitSpawnItem::SpawnTank() const {
  constexpr engine::Vec2 OverASlope{0, 3.2f};  // a wheel that began inside the ground would stay there
  const engine::Vec2 place = battlefield::groundAt(object().position()).value_or(object().position());
  const auto child = battlefield::spawn(baseCharChild, place + OverASlope);
  child->get<SplitSpawnComponent>()->InitSplitSpawn(family);
  BaseCharacter& unit = *child->get<BaseCharacter>();
  unit.Initialized(unitStats, dataUnit, teamId, dicMove, nullptr);
  unit.CharacterScale(1);
}
