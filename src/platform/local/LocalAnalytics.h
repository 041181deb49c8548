#pragma once
#include <fstream>

#include "platform/Analytics.h"

namespace engine {

// Writes the events of this run into a file of the player's folder, one a line. Nothing leaves the device.
class LocalAnalytics : public Analytics {
 public:
  LocalAnalytics();

  void prepare(std::function<void(bool ready)> answered) override;
  void send(std::string_view event, const Parameters& parameters) override;
  void describePlayer(std::string_view property, std::string_view value) override;
  void sendToEngine(std::string_view event, const Parameters& parameters) override;

 private:
  std::ofstream file_;
};

}
