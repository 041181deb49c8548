#pragma once

#include <deque>
#include <vector>

#include "engine/Template.h"
#include "framework/Singleton.h"
#include "records/DataResource.h"
#include "records/enums/Resources.h"

class DropRes;
class IDropResourceUI;

namespace engine {
class Component;
}

// The loot of a battle. What each kill will leave behind is laid out at the start; a kill takes the next lot, and its
// pieces fly. What was collected stays readable until the next battle begins.
class DropResManager : public Singleton<DropResManager> {
  DESCRIBED(DropResManager)

  engine::TemplateRef iconDrop;             // a piece on its way
  engine::Ref<engine::Object> holdAllIcon;  // inactive parent of the pooled icons
  int maxSpawnGold = 0;                     // pieces in the air, by the device's strength; 0: none, they only count
  float dropRateGold = 1;                   // what a tank's skill makes of the gold; 1 again at each start

  std::vector<DataResource> droppedDataResourceList;  // collected, one for each kind
  engine::Ref<IDropResourceUI> dropResourceUI;  // the counters of the running battle; what has none isn't collected

  void onCreated() override;

  // `totalDrop` kills are expected.
  void Init(int totalDrop);
  void DropRes(engine::Vec2 posDrop);  // an enemy was killed there
  void SpawnDropRes(const std::vector<DataResource>& dataResources, engine::Vec2 posDrop);
  int GetDropGold() const;
  void SetMaxSpawnGold(int most) { maxSpawnGold = most; }

  // Spreads an amount over the kills of this battle, in about so many pieces for each.
  void DistributeDropResource(int totalEnemyCount, int totalResourceCount, int totalDropCountExpected,
                              const DataTypeResource& type, bool shouldBossDropResource,
                              int expectedIconVisualCountPerDrop);

 private:
  using Lot = std::vector<DataResource>;

  void RemoveAll();
  void InitDataDropGold();
  void InitEventDrop(const std::vector<DataResourceRdAmount>& items);
  Lot GetDropRes();  // that of the next kill
  int Raised(int gold);

  engine::Routine IE_FillIconPool();
  engine::Routine IE_SpawnIcon(Lot lot, engine::Vec2 posDrop);
  void Launch(const DataResource& resource, const std::string& key, engine::Vec2 posDrop);
  bool HasCounter(const DataResource& resource) const;
  engine::Ref<::DropRes> GetIcon();
  void RemoveIcon(const engine::Ref<::DropRes>& icon);

  std::deque<Lot> listDrop;
  std::vector<engine::Ref<::DropRes>> listActive;
  std::vector<engine::Ref<::DropRes>> poolIcon;
  engine::OrderedMap<std::string, int> dicDropResValue;
  float goldRest = 0;  // a part of a coin, which the next piece gets
  engine::RoutineHandle fillIconPool;
};
