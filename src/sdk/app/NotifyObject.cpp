/*
 * Turns the daily messages into JSON text for the device, or into a map by time of day.
 */
#include "sdk/app/NotifyObject.h"

#include <nlohmann/json.hpp>

#include "engine/Json.h"
#include "engine/Text.h"

DESCRIBE(NotiData, void, id, hour, minus, repeat, titleNoti, msgNoti)
DESCRIBE(NotifyObject, void, ver, data)

std::string NotifyObject::data2String() const {
  if (data.empty()) return "";
  auto list = engine::Json::array();
  for (const NotiData& one : data) list.push_back(engine::toJson(one));
  return engine::writeJson(list);
}

std::map<std::string, NotiData> NotifyObject::getGroupNoti() const {
  std::map<std::string, NotiData> byTime;
  // Two digits each make the order of the texts that of the day: "08:05" comes before "20:00".
  for (const NotiData& one : data) byTime.emplace(engine::format("{0:d2}:{1:d2}", one.hour, one.minus), one);
  return byTime;
}
