#pragma once

#include <memory>
#include <vector>

#include "engine/Signal.h"
#include "engine/Template.h"

class BaseCharacter;
class SplitSpawnItem;

// What the members of a splitting family share.
struct SplitFamily {
  std::vector<engine::Ref<BaseCharacter>> listBaseChar;  // the dead, in the order of their deaths
  int numSpawnChild = 0;                                 // all members, the first one included
  engine::Signal<> OnDeathFinal;                         // who listened for the death of the first
};

// The unit beside it falls apart into smaller ones when it dies. To its level the whole family is one enemy, which is
// dead when its last member is.
class SplitSpawnComponent : public engine::Component {
  DESCRIBED(SplitSpawnComponent)

  engine::TemplateRef baseCharChild;   // it has one of these too, with the same numbers
  engine::TemplateRef splitSpawnItem;  // what is thrown, and turns into a child where it lands
  int numWaveSpawn = 3;                // generations, the first unit included
  int numSpawnChildInWave = 2;         // children of one split
  float HpSpawn = 0.6f;                // the part of its health that its children have together

  void onCreated() override;
  int GetNumSpawnChild() const;
  void InitSplitSpawn(std::shared_ptr<SplitFamily> relatives) { family = std::move(relatives); }
  void OnActionDeath();

 private:
  int Generation(int number) const;  // how many members it has
  void SpawnTank(int pub);
  void InitSplitItem(SplitSpawnItem& item) const;
  void MoveJump(engine::Object& item, int pub) const;

  engine::Ref<BaseCharacter> _baseChar;
  std::shared_ptr<SplitFamily> family;
};
