#pragma once

#include "framework/Singleton.h"

// What killed enemies leave behind.
class DropResManager : public Singleton<DropResManager> {
 public:
  virtual void DropRes(engine::Vec2 place) = 0;
};
