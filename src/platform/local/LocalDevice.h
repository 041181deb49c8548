#pragma once
#include "platform/Device.h"

namespace engine {

// The computer under the desk. It can't vibrate and has no advertising id.
class LocalDevice : public Device {
 public:
  LocalDevice();

  Reach reach() const override;
  int freeMemory() const override;
  bool open(const std::string& link) override;
  void vibrate(int, int) override {}
};

}
