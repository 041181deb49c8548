#pragma once

#include "records/DataResource.h"
#include "records/enums/Events.h"

// A step of a reward track.
struct DB_EventGift {
  DESCRIBED(DB_EventGift)
  int require = 0;      // progress; for an exchange its price
  int limitAmount = 0;  // how often an exchange can be made
  std::vector<DataResource> data;

  // Set by its event.
  std::string idEvent;
  std::int16_t idGift = 0;  // its place in its track
  EEventGiftName type = EEventGiftName::Normal;
};

struct GroupEventGift {
  DESCRIBED(GroupEventGift)
  EEventGiftName typeGift = EEventGiftName::Normal;
  std::vector<DB_EventGift> data;  // a step's place is its id

  void Init(const std::string& idEvent);
};

struct DB_EventLang {
  DESCRIBED(DB_EventLang)
  std::string languageCode;   // or "default"
  std::string eventlanguage;  // a JSON object of texts

  engine::OrderedMap<std::string, std::string> dicLanguage;  // those texts, as far as Init could read them
  void Init();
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

  void Init();
  void initGift();   // tells each step its event, its track and its place
  void initLangs();  // reads the texts
  EEventStatus GetStatus(std::int64_t now) const;
  std::int64_t CloseTime() const { return startTime + endPreviewTime; }
  void EndEvent() { startActiveTime = endActiveTime = endPreviewTime = 0; }

  const GroupEventGift* GetTrack(EEventGiftName type) const;
  // None when the event has no such track.
  const std::vector<DB_EventGift>& Steps(EEventGiftName type = EEventGiftName::Normal) const;
  // The place of the first Normal step that this progress hasn't reached, else that of the last one.
  int NextStep(int progress) const;
  // In that language, or in "default" if the event doesn't have it. Empty for a text that is missing there.
  std::string GetLangValue(std::string_view keyCode, std::string_view keyValue) const;
};

// What `otherData` of a guild's boss event holds.
struct DB_EventGuildBoss {
  DESCRIBED(DB_EventGuildBoss)
  std::vector<std::int16_t> bossId;     // two for each day
  std::vector<std::int16_t> levelBoss;  // one for each step of the track
};

// Events without times, which the local calendar starts together.
struct GroupDB_Event {
  DESCRIBED(GroupDB_Event)
  std::vector<DB_Event> groupData;
};

// The groups that take turns at one position.
struct WrapGroupDB_Event {
  DESCRIBED(WrapGroupDB_Event)
  EEventPosition type = EEventPosition::Monthly;
  std::vector<GroupDB_Event> data;
};
