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
  float flyTime = 1;                       // seconds of one icon
  float spawnInterval = 0.05f;             // seconds between two icons, at most

  // The callback runs when the last one has arrived.
  void VisualizeResourceCollect(const DataTypeResource& resourceToCollect, const engine::Frame& spawnRectArea,
                                const engine::Frame& toRectArea, int resourceCount,
                                std::function<void()> OnComplete = {});
  void onCreated() override;

 private:
  VisualResUI& GetVisualResUI();
  void RemoveVisualResUI(VisualResUI& visualResUI);
  void AddToPool();

  std::vector<engine::Ref<VisualResUI>> _visualResUIPool;  // the free ones, hidden
};
