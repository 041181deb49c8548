#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

// Counts what players do. Events that come before the service is ready are the caller's to keep.
class Analytics {
 public:
  using Parameters = std::vector<std::pair<std::string, std::variant<std::string, std::int64_t, double>>>;

  static Analytics& current();
  static void use(std::unique_ptr<Analytics> analytics);

  virtual ~Analytics() = default;

  // Answers on the main thread, on a later frame, whether events can be sent in this run.
  virtual void prepare(std::function<void(bool ready)> answered) = 0;
  virtual void send(std::string_view event, const Parameters& parameters) = 0;
  virtual void describePlayer(std::string_view property, std::string_view value) = 0;
  // A second count beside the first, which is always ready. Not every service keeps one.
  virtual void sendToEngine(std::string_view /*event*/, const Parameters&) {}
};

}
