#pragma once

#include <filesystem>
#include <map>
#include <vector>

#include "engine/Json.h"
#include "platform/RealtimeDatabase.h"

namespace engine {

// Stands in for the realtime database with one file on this device. It holds only what players have written, and
// reports inside the call. Only removals wait for the main thread's queue, so that many of them are one write.
class LocalDatabase : public RealtimeDatabase {
 public:
  // Whether the player may read and write at a path. It is asked each time, and a refusal ends all listening there.
  using Rule = std::function<bool(const std::string& path)>;

  // In the player's folder, unless the path is absolute. Players who share one meet.
  LocalDatabase(const std::filesystem::path& folder, Rule allows)
      : file_(folder / "chat.json"), allows_(std::move(allows)) {}

  bool connected() const override { return true; }
  int listen(const std::string& path, const std::string& orderBy, Listener listener) override;
  void stop(int listener) override { listeners_.erase(listener); }
  void push(const std::string& path, const std::string& json, Done done) override;
  void remove(const std::string& path, Done done) override;

 private:
  using Removals = std::vector<std::pair<std::string, Done>>;

  // Throws when the rule refuses the path.
  void admit(const std::string& path);
  void report(const std::string& path, const Report& report) const;
  void removeWaiting();
  // Every value by its whole path, which ends in its key.
  Json read() const;
  // What went wrong, or nothing once the change is on disk.
  std::string change(const std::function<void(Json& values)>& edit) const;

  std::filesystem::path file_;
  Rule allows_;
  std::map<int, std::pair<std::string, Listener>> listeners_;
  int lastListener_ = 0;
  std::shared_ptr<Removals> removals_;  // while some wait
};

}
