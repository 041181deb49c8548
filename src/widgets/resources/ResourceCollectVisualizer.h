#pragma once

#include <functional>
#include <vector>

#include "framework/Singleton.h"
#include "records/DataTypeResource.h"

namespace engine {
class Frame;
}
class VisualResUI;

// Lets the icons of a reward burst out of its cell and fly to the counter where it is kept.
class ResourceCollectVisualizer : public Singleton<ResourceCollectVisualizer> {
  DESCRIBED(ResourceCollectVisualizer)

  engine::Ref<VisualResUI> visualResUIPf;  // the original, hidden
  int cacheItemCount = 20;                 // made in advance
  float flyTime = 1;                       // seconds until they land, all at once
  float spawnInterval = 0.0125f;           // seconds by which each may burst out later than the one before

  // The callback runs when they have landed.
  void VisualizeResourceCollect(const DataTypeResource& resourceToCollect, const engine::Frame& spawnRectArea,
                                const engine::Frame& toRectArea, int resourceCount,
                                const std::function<void()>& OnComplete = {});
  void onCreated() override;

 private:
  VisualResUI& GetVisualResUI();
  void RemoveVisualResUI(VisualResUI& visualResUI);
  void AddToPool();

  std::vector<engine::Ref<VisualResUI>> _visualResUIPool;  // the free ones, hidden
};
