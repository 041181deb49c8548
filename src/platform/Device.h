#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>

namespace engine {

struct DeviceFacts {
  std::string model, name, processor, graphics;
  int cores = 0, megahertz = 0;
  int memory = 0;  // in MB
  int screenWidth = 0, screenHeight = 0;
  float dotsPerInch = 0;  // 0 if unknown

  std::string language, country;  // two letters each; empty if unknown
  std::string id;                 // the same for as long as the player's data stays
  std::string advertisingId;      // empty if the player has none
  std::string version;            // of this game
};

// The machine that the game runs on.
class Device {
 public:
  enum class Reach { Nothing, Carrier, LocalNetwork };

  static Device& current();
  static void use(std::unique_ptr<Device> device);

  virtual ~Device() = default;

  // The window and the drawing enter what only they know.
  DeviceFacts facts;

  // By the shape of its screen. The window stands for that of a device that doesn't know its own.
  bool isTablet() const { return isSquarerThan(1.65f); }
  bool isSquarerThan(float ratio) const;  // of the longer side to the shorter

  std::int64_t now() const;      // in Unix milliseconds
  std::int64_t fromUtc() const;  // milliseconds that the clock on the wall is ahead of UTC

  // From now on the clock stands at this moment, until it is set again.
  void setClock(std::int64_t now, std::int64_t fromUtc = 0);

  virtual Reach reach() const = 0;
  virtual int freeMemory() const = 0;              // in MB
  virtual bool open(const std::string& link) = 0;  // in the program that the player uses for it
  virtual void vibrate(int strength, int milliseconds) = 0;

 private:
  struct Clock {
    std::int64_t now, fromUtc;
  };
  std::optional<Clock> clock_;
};

}
