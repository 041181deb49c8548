/*
 * Reads the conditions for showing ads from delimited texts or JSON, and writes two of them back.
 * A delimited text with the wrong number of fields is ignored without a log entry. Where a field
 * is no number, the two level conditions log it and stop reading, while the day condition takes it
 * as zero. The levels or days of an earlier text stay when a new one is rejected for its field
 * count.
 */
#include "sdk/ads/policy/AdConditions.h"

#include <nlohmann/json.hpp>

#include "engine/Numbers.h"
#include "engine/Text.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/policy/AdTexts.h"

using engine::Json;

namespace {

// The targets before a field that is no number keep what they got.
bool readWholes(const std::vector<std::string>& fields, std::initializer_list<int*> targets) {
  // There must be at least as many fields as targets, since the iterator isn't checked against the
  // end; both callers test the count first.
  auto field = fields.begin();
  for (int* target : targets) {
    const auto value = engine::readWhole(*field++);
    if (!value) return false;
    *target = *value;
  }
  return true;
}

}

// "3;10;" followed by an order sets the levels to 3 and 10 and hands the rest to parSerStepFull.
// Both orders are cleared first, so a rejected text leaves none behind.
void StepLevelShowfull::fromStringData(std::string_view data) {
  fullStepShowCircle.clear();
  fullStepShowRe.clear();
  const auto parts = engine::fieldsOf(data, ';');
  if (parts.size() != 3) return;
  if (!readWholes(parts, {&startlevel, &endLevel})) {
    adSetUpLog("StepLevelShowfull fromStringData ex=no number in {0}", data);
    return;
  }
  parSerStepFull(parts[2]);
}

void StepLevelShowfull::parSerStepFull(std::string_view step) {
  if (step.empty()) return;
  adSetUpLog("StepLevelShowfull fromStringData data={0}", step);
  adtext::readOrder(step, fullStepShowCircle, fullStepShowRe);
}

void IntervalLevelShowfull::fromStringData(std::string_view data) {
  deltal4Show = -1;
  const auto parts = engine::fieldsOf(data, ',');
  if (parts.size() != 3) return;
  if (!readWholes(parts, {&startlevel, &endLevel, &deltal4Show}))
    adSetUpLog("fromStringData ex=no number in {0}", data);
  // The start must lie below the end: "5,5,30" reads 30 and then puts deltal4Show back to -1.
  if (startlevel >= endLevel) deltal4Show = -1;
}

void SpecialConditionShow::fromStringData(const Json& data) {
  deltal4Show = 0;
  stepFull = stepGift = "";
  if (data.is_null()) return;
  // Null just leaves the reset values, but any other non-object throws to the caller. Errors
  // within the fields are caught below and logged, and the fields read before them keep their new
  // values.
  if (!data.is_object()) throw engine::JsonError("a special condition must be an object");
  try {
    for (const auto& [name, number] : {std::pair{"start", &startCon}, {"end", &endCon}, {"delta", &deltal4Show}}) {
      if (data.contains(name)) *number = engine::wholeOf(data[name]);
    }
    for (const auto& [name, order] : {std::pair{"full", &stepFull}, {"gift", &stepGift}}) {
      if (data.contains(name) && !data[name].is_null()) *order = engine::valueAt<std::string>(data, name);
    }
  } catch (const engine::JsonError& error) {
    adSetUpLog("fromStringData ex={0}", error.what());
  }
}

std::string SpecialConditionShow::toJsonOb() const {
  Json object{{"start", startCon}, {"end", endCon}, {"delta", deltal4Show}};
  // Orders shorter than ShortestOrder are left out of the object instead of being written as short
  // or empty texts.
  if (stepFull.size() >= ShortestOrder) object["full"] = stepFull;
  if (stepGift.size() >= ShortestOrder) object["gift"] = stepGift;
  return engine::writeJson(object);
}

void DayActiveCondition::setDeltaTime(int seconds) {
  // Seconds are kept as milliseconds, so 30 becomes 30000; the saturating product guards against
  // overflow.
  deltaTime = engine::multiplySaturated(seconds, 1000);
}

void DayActiveCondition::fromStringData(std::string_view data) {
  const auto parts = engine::itemsOf(data, ',');
  if (parts.size() != 4) return;
  dayStart = engine::wholeOrZero(parts[0]);
  dayEnd = engine::wholeOrZero(parts[1]);
  setDeltaTime(engine::wholeOrZero(parts[2]));
  deltaCall = engine::wholeOrZero(parts[3]);
}

std::string DayActiveCondition::toString() {
  if (dayEnd < 1) return "";
  // This changes the object itself: a gap under one second becomes zero. Longer gaps are written
  // in whole seconds, 30000 as 30, which is the unit fromStringData reads.
  if (deltaTime < 1000) deltaTime = 0;
  return engine::format("{0},{1},{2},{3}", dayStart, dayEnd, deltaTime / 1000, deltaCall);
}
