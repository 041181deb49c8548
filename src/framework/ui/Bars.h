#pragma once

#include "framework/ui/DataUIBase.h"
#include "framework/ui/UIBase.h"

// The bars that UIManager shows with a screen.

class TopBar : public UIBase {
 public:
  virtual void ShowTopGroup(DataUIBase::Top group) = 0;
};

class TabBar : public UIBase {
 public:
  virtual void ShowController(UIName screen) = 0;  // nothing for one without a tab
};
