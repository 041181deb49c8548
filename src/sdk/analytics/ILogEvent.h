#pragma once

#include <nlohmann/json.hpp>

#include "engine/Json.h"
#include "sdk/app/PrefsBase.h"

namespace mygame::sdk {

// An event that tells by itself who, when and where. Not the ObjectLog of LogEventApi, which is a request that waits.
struct ObjectLog {
  engine::Json log = engine::Json::object();
  bool sended = false, sendedServer = false;  // for the sinks' own use
};

}

// Takes the records of LogEventManager, keeps them, and sends them when it is told that the internet can be reached.
class ILogEvent {
 public:
  virtual ~ILogEvent() = default;

  bool EnableLog = true;  // the sink's own switch

  virtual void Initialized() = 0;
  virtual void AddLogCache(const mygame::sdk::ObjectLog& log) = 0;
  virtual void LogData() = 0;
};

// What a sink keeps between runs: the preferences, and switches among them.
struct LogPrefs : PrefsBase {
  static bool GetBool(std::string_view key, bool valdef = false) { return getInt(key, valdef) == 1; }
  static void SetBool(std::string_view key, bool on) { setInt(key, on); }
};
