#include "battle/StepWatch.h"

#include "battle/attacks/strikes/FlameBreathAttack.h"
#include "battle/bullets/ground/Mine.h"
#include "battle/levels/LevelCampain1.h"
#include "battle/units/BaseDroneTank.h"
#include "engine/animation/Skeleton.h"
#include "engine/physics/Body.h"
#include "support/Allocations.h"

DESCRIBE(StepWatch, engine::Component)

namespace {

// A fingerprint of what there is in the world and what is going on. It changes when anything is made, goes, is shown
// or hidden, when an animation, a skill or a wave begins, when a bullet lands or a mine is set off, and when a unit is
// hurt.
class Census {
 public:
  static std::uint64_t take() {
    Census census;
    for (const engine::Object* root : engine::World::roots()) census.count(*root);
    return census.print;
  }

 private:
  void note(auto value) { print = print * 1'000'003 + static_cast<std::uint64_t>(value); }

  void count(const engine::Object& object) {
    if (!object.alive()) return;
    note(object.number());
    note(object.localScale().x == 0);
    for (const engine::Component* component : object.components()) count(*component);
    for (const engine::Object* child : object.children()) count(*child);
  }

  void count(const engine::Component& component) {
    note(component.enabled());
    if (const auto* skeleton = dynamic_cast<const engine::Skeleton*>(&component)) {
      for (int track = 0; track < skeleton->tracks(); ++track) {
        const auto entry = skeleton->playing(track);
        if (entry && entry->current() == 0) note(track);
      }
    }
    if (const auto* level = dynamic_cast<const LevelCampain1*>(&component)) note(level->waveIdx + 1);
    if (const auto* unit = dynamic_cast<const BaseCharacter*>(&component)) {
      note(unit->CurrentHealth());
      note(unit->turnAttack);
    }
    if (const auto* body = dynamic_cast<const engine::Body*>(&component)) note(body->kind());
    if (const auto* flame = dynamic_cast<const FlameBreathAttack*>(&component)) note(flame->IsOpen());
    if (const auto* drone = dynamic_cast<const BaseDroneTank*>(&component)) note(drone->isAutoMove);
    if (const auto* mine = dynamic_cast<const Mine*>(&component)) note(mine->IsTriggered());
    if (const auto* skill = dynamic_cast<const BaseAttack*>(&component)) note(skill->lastTimeAutoSkill * 1000);
  }

  std::uint64_t print = 0;
};

}

void StepWatch::onStep() {
  const std::uint64_t last = std::exchange(census, Census::take());
  isQuiet = census == last;  // what is new still settles in
  before = allocations();
}

void StepWatch::onFrame() {
  const std::size_t asked = allocations() - before;
  ++steps;
  if (!isQuiet || Census::take() != census) return;
  ++quietSteps;
  if (asked > 0) ++greedySteps;
}
