#pragma once

#include "engine/MainThreadQueue.h"
#include "engine/Text.h"
#include "platform/Analytics.h"

// Remembers the names of all events; gets ready on the next frame.
class RecordingAnalytics : public engine::Analytics {
 public:
  // Puts one to work for the running engine. The names outlive it. With values, those of its parameters follow each.
  static std::shared_ptr<std::vector<std::string>> install(bool withValues = false) {
    auto recorder = std::make_unique<RecordingAnalytics>();
    recorder->withValues_ = withValues;
    auto events = recorder->events_;
    use(std::move(recorder));
    return events;
  }

  void prepare(std::function<void(bool)> answered) override {
    engine::MainThreadQueue::shared().post([answered] { answered(true); });
  }
  void send(std::string_view event, const Parameters& parameters) override {
    std::string& line = events_->emplace_back(event);
    if (!withValues_) return;
    for (const auto& [name, value] : parameters) {
      const char* const pattern = std::holds_alternative<double>(value) ? " {0:0.######}" : " {0}";
      line += std::visit([pattern](const auto& it) { return engine::format(pattern, it); }, value);
    }
  }
  void describePlayer(std::string_view property, std::string_view value) override {
    events_->push_back(std::string(property) + "=" + std::string(value));
  }

 private:
  bool withValues_ = false;
  std::shared_ptr<std::vector<std::string>> events_ = std::make_shared<std::vector<std::string>>();
};
