#pragma once

#include "engine/Log.h"
#include "engine/Text.h"
#include "sdk/app/SdkUtil.h"

// A line in the log of the app's services, which adds "mysdk: " and can be switched off.
template <class... Values>
void adLog(std::string_view text, const Values&... values) {
  if (SdkUtil::isLog()) SdkUtil::logd(engine::format(text, values...));
}

// The same for a line that says why a request ends here, and the answer to that request.
template <class... Values>
bool adRefusal(std::string_view text, const Values&... values) {
  adLog(text, values...);
  return false;
}

// A line about the set-up, which is always written.
template <class... Values>
void adSetUpLog(std::string_view text, const Values&... values) {
  engine::Log::information("mysdk: " + engine::format(text, values...));
}
