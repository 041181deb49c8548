#pragma once

#include "engine/MainThreadQueue.h"
#include "platform/Analytics.h"

// Remembers the names of all events; gets ready on the next frame.
class RecordingAnalytics : public engine::Analytics {
 public:
  // Puts one to work for the running engine. The names outlive it.
  static std::shared_ptr<std::vector<std::string>> install() {
    auto recorder = std::make_unique<RecordingAnalytics>();
    auto events = recorder->events_;
    use(std::move(recorder));
    return events;
  }

  void prepare(std::function<void(bool)> answered) override {
    engine::MainThreadQueue::shared().post([answered] { answered(true); });
  }
  void send(std::string_view event, const Parameters&) override { events_->emplace_back(event); }
  void describePlayer(std::string_view property, std::string_view value) override {
    events_->push_back(std::string(property) + "=" + std::string(value));
  }

 private:
  std::shared_ptr<std::vector<std::string>> events_ = std::make_shared<std::vector<std::string>>();
};
