#pragma once

#include "engine/Template.h"
#include "records/enums/Units.h"
#include "records/saved/DataUnit.h"
#include "records/Stats.h"

struct SplitFamily;

// A piece of a unit that has split, on its way through the air. Where it lands it becomes a unit of its own.
class SplitSpawnItem : public engine::Component {
  DESCRIBED(SplitSpawnItem)

  void InitSplitSpawnItem(engine::TemplateRef child) { baseCharChild = std::move(child); }
  void InitSplitSpawn(std::shared_ptr<SplitFamily> relatives) { family = std::move(relatives); }
  void InitBaseChar(std::shared_ptr<Stats> stats, DataUnitRef data, ETeam team, int facing);

  void onStarted() override;
  void onTouch(const engine::Contact& contact) override;

 private:
  void Land();
  void SpawnTank() const;

  engine::TemplateRef baseCharChild;
  std::shared_ptr<SplitFamily> family;
  std::shared_ptr<Stats> unitStats;
  DataUnitRef dataUnit;
  ETeam teamId = ETeam::Enemy;
  int dicMove = -1;
};
