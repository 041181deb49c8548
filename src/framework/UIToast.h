#pragma once

#include "framework/UIBase.h"

// Short messages over whatever is open.
class UIToast : public UIBase {
  DESCRIBED(UIToast)
};
