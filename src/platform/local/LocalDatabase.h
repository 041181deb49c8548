#pragma once

#include <filesystem>
#include <map>

#include "engine/Json.h"
#include "platform/RealtimeDatabase.h"

namespace engine {

// Stands in for the realtime database with one file on this device. It holds only what players have written, and
// reports inside the call.
class LocalDatabase : public RealtimeDatabase {
 public:
  // In the player's folder, unless the path is absolute. Players who share one meet.
  explicit LocalDatabase(const std::filesystem::path& folder) : file_(folder / "chat.json") {}

  bool connected() const override { return true; }
  int listen(const std::string& path, const std::string& orderBy, Listener listener) override;
  void stop(int listener) override { listeners_.erase(listener); }
  void push(const std::string& path, const std::string& json, Done done) override;
  void remove(const std::string& path, Done done) override;

 private:
  // Every value by its whole path, which ends in its key.
  Json read() const;
  // What went wrong, or nothing once the change is on disk.
  std::string change(const std::function<void(Json& values)>& edit) const;

  std::filesystem::path file_;
  std::map<int, std::pair<std::string, Listener>> listeners_;
  int lastListener_ = 0;
};

}
