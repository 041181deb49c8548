#pragma once

#include <string>

#include "framework/ui/UIBase.h"
#include "records/enums/Packs.h"

struct DataTypeResource;
struct DB_Event;

// What the pack manager knows of the popups that it opens.
class PackPopup : public UIBase {
 public:
  // `where` tells the logs which place has offered the pack. A popup whose pack isn't on offer closes itself here.
  virtual void Initialized(PackType tp, const std::string& where) = 0;
};

// A popup that sells the cards of the tank that it is told.
class IEvolutionPopup {
 public:
  virtual ~IEvolutionPopup() = default;
  virtual void Init(const DataTypeResource& typeEvo) = 0;
};

// A popup whose pack can be bought once in an event.
class IEventPopup {
 public:
  virtual ~IEventPopup() = default;
  virtual void InitDbEvent(const DB_Event* dbEvent) = 0;
};
