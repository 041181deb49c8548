#pragma once

#include <string>
#include <vector>

#include "engine/Object.h"
#include "records/DataTypeResource.h"

// The counters on a battle's display that show what was collected.
class IDropResourceUI {
 public:
  virtual ~IDropResourceUI() = default;

  // Where the counter of a kind is; nothing when it isn't shown. The key is that of DataTypeResource::GetKeyRes.
  virtual engine::Ref<engine::Object> CounterOf(const std::string& key) const = 0;
  // Shows the counters of exactly these kinds, at zero.
  virtual void InitDropRes(const std::vector<DataTypeResource>& data) = 0;
  virtual void UpdateTextDrop(const std::string& key, int value) = 0;  // adds
};
