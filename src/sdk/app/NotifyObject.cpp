#include "sdk/app/NotifyObject.h"

#include <nlohmann/json.hpp>

#include "engine/Json.h"

DESCRIBE(NotiData, void, id, hour, minus, repeat, titleNoti, msgNoti)
DESCRIBE(NotifyObject, void, ver, data)

std::string NotifyObject::data2String() const {
  if (data.empty()) return "";
  auto list = engine::Json::array();
  for (const NotiData& one : data) list.push_back(engine::toJson(one));
  return engine::writeJson(list);
}
