#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

namespace engine {

// Settings that can be changed without a new version of the game.
class RemoteConfig {
 public:
  using Values = std::map<std::string, std::string, std::less<>>;

  static RemoteConfig& current();
  static void use(std::unique_ptr<RemoteConfig> config);

  virtual ~RemoteConfig() = default;

  // Asks anew each time. Answers once and later, on the main thread; with nothing when the fetch has failed.
  virtual void fetch(std::function<void(std::optional<Values>)> answered) = 0;
};

}
