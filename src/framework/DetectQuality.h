#pragma once

#include <cstdint>
#include <set>
#include <string_view>
#include <vector>

#include "engine/Component.h"
#include "engine/Signal.h"
#include "records/enums/Battle.h"
#include "records/enums/Resources.h"

// A unit's template, which can leave out what a weak device can't draw.
class HasQuality {
 public:
  virtual ~HasQuality() = default;
  virtual void SetQuality(EQuality quality) = 0;
};

// How much this device may draw, judged by its memory once a run. The player can choose otherwise.
class DetectQuality : public engine::Component {
  DESCRIBED(DetectQuality)
 public:
  // In MB: the most memory that each level of quality stands for.
  std::vector<std::int16_t> defaultMemorySize{3000, 5000, 9000, 16000};

  EQuality Quality = EQuality::Hight;
  engine::Signal<EQuality> OnDetected;

  // "3000,5000,9000,16000"; a text with a mistake counts for nothing.
  void GetMemorySize(std::string_view config);
  void SetQuality(EQuality quality);  // what the player chooses, for later runs too
  // Pieces of gold that may lie about at once.
  int GetMaxSpawnDropGold() const;

  // Once for each unit: its template is shared by all that are made later.
  void SetQualityUnit(HasQuality& unit, RES_type kind, std::int16_t id);

  void onStarted() override;

 private:
  void DetectQualityGame();
  bool HasLoadId(RES_type kind, std::int16_t id) const;
  void AddIdUnitLoaded(RES_type kind, std::int16_t id);

  std::vector<std::int16_t> memorySize;
  std::set<std::pair<RES_type, std::int16_t>> loaded;
};
