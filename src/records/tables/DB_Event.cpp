#include "records/tables/DB_Event.h"

DESCRIBE(DB_EventGift, void, require, limitAmount, data)
DESCRIBE(GroupEventGift, void, typeGift, data)
DESCRIBE(DB_EventLang, void, languageCode, eventlanguage)
DESCRIBE(DB_Event, void, id, name, position, idCollection, startTime, startActiveTime, endActiveTime, endPreviewTime,
         limitDaily, otherData, gifts, languages, preview)

EEventStatus DB_Event::GetStatus(std::int64_t now) const {
  const std::int64_t since = now - startTime;
  if (since < 0) return EEventStatus::Close;
  if (since < startActiveTime) return EEventStatus::StartPreview;
  if (since < endActiveTime) return EEventStatus::Active;
  return since < endPreviewTime ? EEventStatus::EndPreview : EEventStatus::Close;
}

const GroupEventGift* DB_Event::GetTrack(EEventGiftName type) const {
  const auto track = std::ranges::find(gifts, type, &GroupEventGift::typeGift);
  return track == gifts.end() ? nullptr : &*track;
}
