#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/Describe.h"

// A message at a time of the day.
struct NotiData {
  DESCRIBED(NotiData)

  int id = 0;
  int hour = 0;
  int minus = 0;       // the minute
  std::string repeat;  // as the device's service has it
  std::string titleNoti;
  std::string msgNoti;
};

// All of them. A device takes them once for each version.
struct NotifyObject {
  DESCRIBED(NotifyObject)

  int ver = 0;
  std::vector<NotiData> data;

  std::string data2String() const;  // a JSON list; empty if there are none
  // By their time, such as "20:00". Of two at one time the first counts.
  std::map<std::string, NotiData> getGroupNoti() const;
};
