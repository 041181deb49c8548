#pragma once
#include "platform/Device.h"

namespace engine {

// The computer under the desk. It can't vibrate. Its random id serves as the advertising id too, for the app takes a
// device without one for a tester's.
class LocalDevice : public Device {
 public:
  LocalDevice();

  Reach reach() const override;
  int freeMemory() const override;
  bool open(const std::string& link) override;
  void vibrate(int, int) override {}
};

}
