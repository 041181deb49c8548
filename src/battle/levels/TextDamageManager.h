#pragma once

#include <string>

#include "framework/Singleton.h"
#include "records/Battle.h"

// The texts that jump out of units: damage, misses, healing.
class TextDamageManager : public Singleton<TextDamageManager> {
 public:
  virtual void SpawnText(engine::Vec2 place, const std::string& message, TextType type) = 0;
};
