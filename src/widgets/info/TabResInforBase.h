#pragma once

#include "engine/Component.h"
#include "records/DataResource.h"

// The part of the popup that explains one sort of resource.
class TabResInforBase : public engine::Component {
  DESCRIBED(TabResInforBase)
  virtual void Show(const DataResource& d) = 0;
};
