/*
 * Prepares events for use and answers questions about their phase, reward steps and texts. Init
 * must run once the data is loaded: it numbers the steps and parses the texts, and GetLangValue
 * finds no text before that. The caller passes in the current time.
 */
#include "records/tables/DB_Event.h"

#include <nlohmann/json.hpp>

#include "engine/At.h"
#include "engine/Log.h"

DESCRIBE(DB_EventGift, void, require, limitAmount, data)
DESCRIBE(GroupEventGift, void, typeGift, data)
DESCRIBE(DB_EventLang, void, languageCode, eventlanguage)
DESCRIBE(DB_Event, void, id, name, position, idCollection, startTime, startActiveTime, endActiveTime, endPreviewTime,
         limitDaily, otherData, gifts, languages, preview)
DESCRIBE(DB_EventGuildBoss, void, bossId, levelBoss)
DESCRIBE(GroupDB_Event, void, groupData)
DESCRIBE(WrapGroupDB_Event, void, type, data)

void DB_EventLang::Init() {
  dicLanguage.clear();
  if (eventlanguage.empty()) return;
  try {
    const engine::Json texts = engine::parseJson(eventlanguage, "event");
    for (const auto& [key, text] : texts.get_ref<const engine::Json::object_t&>()) {
      // Converted before the key is touched, so a value that isn't a string throws without leaving
      // an empty entry. Texts read before it stay, those after it are skipped.
      std::string words = text.get<std::string>();
      dicLanguage[key] = std::move(words);
    }
  } catch (const std::exception&) {
    engine::Log::information("CheckErr: Parse Event Lang Err!");
  }
}

void GroupEventGift::Init(const std::string& idEvent) {
  // Places count from 0 in each track, so steps of different tracks can share an idGift.
  for (std::int16_t place = 0; DB_EventGift & step : data) {
    step.idEvent = idEvent;
    step.idGift = place++;
    step.type = typeGift;
  }
}

void DB_Event::Init() {
  initGift();
  initLangs();
}

void DB_Event::initGift() {
  for (GroupEventGift& track : gifts) track.Init(id);
}

void DB_Event::initLangs() {
  for (DB_EventLang& language : languages) language.Init();
}

// A phase includes its first millisecond and excludes its end. With limits of 1000, 5000 and 6000,
// 999 ms after the start is StartPreview, 1000 Active, 5000 EndPreview and 6000 Close. EndEvent
// sets the limits to 0, which makes it Close at any time.
EEventStatus DB_Event::GetStatus(std::int64_t now) const {
  const std::int64_t since = now - startTime;
  if (since < 0) return EEventStatus::Close;
  if (since < startActiveTime) return EEventStatus::StartPreview;
  if (since < endActiveTime) return EEventStatus::Active;
  return since < endPreviewTime ? EEventStatus::EndPreview : EEventStatus::Close;
}

const GroupEventGift* DB_Event::GetTrack(EEventGiftName type) const {
  return engine::findBy(gifts, type, &GroupEventGift::typeGift);
}

const std::vector<DB_EventGift>& DB_Event::Steps(EEventGiftName type) const {
  // Static, because a reference to it is returned.
  static const std::vector<DB_EventGift> None;
  const GroupEventGift* const track = GetTrack(type);
  return track ? track->data : None;
}

// Needs steps in rising order of require. With 10, 20 and 30, progress 10 gives 1 and progress 99
// gives 2. Without steps it gives 0, so check for an empty track before indexing.
int DB_Event::NextStep(int progress) const {
  const std::vector<DB_EventGift>& steps = Steps();
  int next = 0;
  while (next + 1 < std::ssize(steps) && progress >= steps[next].require) ++next;
  return next;
}

std::string DB_Event::GetLangValue(std::string_view keyCode, std::string_view keyValue) const {
  auto language = std::ranges::find(languages, keyCode, &DB_EventLang::languageCode);
  // Only a missing language falls back to this one; a key missing from a language that was found
  // gives an empty text.
  if (language == languages.end()) language = std::ranges::find(languages, "default", &DB_EventLang::languageCode);
  return language != languages.end() && language->dicLanguage.contains(keyValue) ? language->dicLanguage.at(keyValue)
                                                                                 : "";
}
