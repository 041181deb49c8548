#pragma once

#include "records/DataResource.h"
#include "records/enums/Events.h"

// A step of a reward track.
struct DB_EventGift {
  DESCRIBED(DB_EventGift)
  int require = 0;      // progress; for an exchange its price
  int limitAmount = 0;  // how often an exchange can be made
  std::vector<DataResource> data;
};

struct GroupEventGift {
  DESCRIBED(GroupEventGift)
  EEventGiftName typeGift = EEventGiftName::Normal;
  std::vector<DB_EventGift> data;  // a step's place is its id
};

struct DB_EventLang {
  DESCRIBED(DB_EventLang)
  std::string languageCode;   // or "default"
  std::string eventlanguage;  // a JSON object of texts
};

// An event as the server or the local calendar gives it. Its phases are told in milliseconds from its start.
struct DB_Event {
  DESCRIBED(DB_Event)
  std::string id;
  EEventName name = EEventName::Fill;
  EEventPosition position = EEventPosition::Daily;
  std::int16_t idCollection = 0;
  std::int64_t startTime = 0;  // Unix ms
  std::int64_t startActiveTime = 0;
  std::int64_t endActiveTime = 0;
  std::int64_t endPreviewTime = 0;
  int limitDaily = 0;
  std::string otherData;
  std::vector<GroupEventGift> gifts;
  std::vector<DB_EventLang> languages;
  DataTypeResource preview;

  EEventStatus GetStatus(std::int64_t now) const;
  const GroupEventGift* GetTrack(EEventGiftName type) const;
};
