#pragma once
#include <fstream>

#include "platform/Attribution.h"

namespace engine {

// Knows of no advertisement and no link, and writes what it is told in this run into a file of the player's folder.
// Nothing leaves the device.
class LocalAttribution : public Attribution {
 public:
  void prepare(const Account&, Answers) override {}
  void start() override {}
  void send(std::string_view event, const NamedTexts& parameters) override;
  void sendRevenue(const AdRevenue& revenue, const NamedTexts& parameters) override;

 private:
  std::ofstream file_;
};

}
