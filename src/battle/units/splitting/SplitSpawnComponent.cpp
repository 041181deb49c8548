/*
 * Splits a dying unit into thrown pieces and keeps count of the whole family in one shared record.
 * Each death is entered there, and the number of the dead decides whether pieces are thrown,
 * nothing happens or the listeners of the first unit are told. A piece carries the family, its
 * share of the stats and the child's template to the place where the child is born.
 */
#include "battle/units/splitting/SplitSpawnComponent.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/splitting/SplitSpawnItem.h"
#include "engine/animation/Tween.h"
#include "engine/Numbers.h"
#include "engine/physics/Physics.h"

DESCRIBE(SplitSpawnComponent, engine::Component, baseCharChild, splitSpawnItem, numWaveSpawn, numSpawnChildInWave,
         HpSpawn)

using engine::Vec2;

void SplitSpawnComponent::onCreated() {
  _baseChar = object().get<BaseCharacter>();
  if (!_baseChar) return;
  // A child is given its parent's family by InitSplitSpawn, which has to come after this, or the
  // child would count its deaths alone.
  family = std::make_shared<SplitFamily>();
  family->numSpawnChild = GetNumSpawnChild();
  _baseChar->OnActionDeath.clear();
  _baseChar->OnActionDeath.add(this, &SplitSpawnComponent::OnActionDeath);
}

int SplitSpawnComponent::Generation(int number) const {
  return engine::toInt(std::pow(static_cast<float>(numSpawnChildInWave), static_cast<float>(number)));
}

int SplitSpawnComponent::GetNumSpawnChild() const {
  int members = 0;
  // With 3 generations and 2 children per split this is 1 + 2 + 4 = 7.
  for (int number = 0; number < numWaveSpawn; ++number) members += Generation(number);
  return members;
}

// Any member of the family splits when it dies, until all members have been born. The last death of all is the one that
// the level hears of.
void SplitSpawnComponent::OnActionDeath() {
  family->listBaseChar.push_back(_baseChar);
  const auto dead = static_cast<int>(family->listBaseChar.size());
  // The first unit's listeners move to the family, and its own signal is left empty, so its death
  // isn't announced yet.
  if (dead == 1) family->OnDeathFinal = std::exchange(_baseChar->OnDeath, {});
  if (dead >= family->numSpawnChild) return family->OnDeathFinal();
  // Of 7 members the last generation has 4, so deaths 1 to 3 throw two pieces each, which makes
  // the 6 children. Deaths 4 to 6 throw none, and the 7th is the final one. Only the count
  // matters, not the generation of the dead.
  if (dead > family->numSpawnChild - Generation(numWaveSpawn - 1)) return;
  for (int pub = 0; pub < numSpawnChildInWave; ++pub) SpawnTank(pub);
}

void SplitSpawnComponent::SpawnTank(int pub) {
  const auto item = battlefield::spawn(splitSpawnItem, object().position() + Vec2{0, 1});
  InitSplitItem(*item->get<SplitSpawnItem>());
  MoveJump(*item, pub);
}

void SplitSpawnComponent::InitSplitItem(SplitSpawnItem& item) const {
  const Stats& whole = *_baseChar->stats;
  const auto stats = std::make_shared<Stats>();
  stats->InitDefault();
  // With a share of 0.6 and two children, a unit of 1000 health leaves 300 to each. Damage is
  // divided by the number of children without that share.
  stats->health = engine::toInt(HpSpawn * static_cast<float>(whole.health) / static_cast<float>(numSpawnChildInWave));
  stats->damage = whole.damage / numSpawnChildInWave;
  item.InitSplitSpawnItem(baseCharChild);
  item.InitSplitSpawn(family);
  item.InitBaseChar(stats, std::make_shared<DataUnit>(DataUnit{.type = _baseChar->Data->type}), _baseChar->Team,
                    _baseChar->DicMove);
}

// The pieces jump apart to both sides, or far back when an opponent is near.
void SplitSpawnComponent::MoveJump(engine::Object& item, int pub) const {
  constexpr float Near = 45, Height = 10, Flight = 1.5f;
  constexpr int Apart = 15, Behind = 30;
  const Vec2 here = object().position();
  const bool isThreatened = bool(engine::Physics::firstInCircle(here, Near, _baseChar->layerDetect));
  // With 7 members and two pieces the offsets are -7 and 8, or -30 and -45 under threat. DicMove
  // turns them to the unit's facing, so negative ones lie behind it.
  const int offset = isThreatened ? -Apart * pub - Behind : Apart * pub - family->numSpawnChild;
  Vec2 landing = here + Vec2{static_cast<float>(_baseChar->DicMove * offset), 0.2f};
  // A child that fell off the end of the ground could never be beaten.
  if (!battlefield::groundAt(landing)) landing.x = here.x;
  engine::tween::jump(item, landing, Height, 1, Flight).ease(engine::Easing::Linear);

  // The size is read before it is set to zero; the piece grows back to it in the first half of the
  // flight.
  const Vec2 size = item.localScale();
  item.setLocalScale({});
  engine::tween::scale(item, size, Flight / 2);
}
