#pragma once
#include <functional>
#include <memory>
#include <string>

namespace engine {

// A tree of JSON values that all players share, addressed by paths such as "Chat_Guild/0_0_1/42". It is called from
// the main thread; it may report from any thread, at once or later.
class RealtimeDatabase {
 public:
  struct Report {
    std::string key, json;
    std::string error;  // instead of a child, if not empty
  };
  using Listener = std::function<void(const Report&)>;
  using Done = std::function<void(const std::string& error)>;  // empty after a success

  // Throws when this device has none.
  static RealtimeDatabase& current();
  static void use(std::unique_ptr<RealtimeDatabase> database);

  virtual ~RealtimeDatabase() = default;

  virtual bool connected() const = 0;
  // Reports the children that are there, in the order of one of their fields if that is named, and then each new one.
  // The answer is the number by which to stop.
  virtual int listen(const std::string& path, const std::string& orderBy, Listener listener) = 0;
  virtual void stop(int listener) = 0;
  // The new child's key sorts after those before it.
  virtual void push(const std::string& path, const std::string& json, Done done) = 0;
  virtual void remove(const std::string& path, Done done) = 0;
};

}
