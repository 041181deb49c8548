// Plays the game from inside the process, by what a player sees and touches. In a test:
//
//   Driver driver({.scene = 0});                   // a new player, on 2 January 2024, always with the same luck
//   driver.press("PLAY");                          // by the name of a control or by the text on it
//   driver.hold("moveRight"), driver.run(3);       // seconds of the game, as fast as the machine can
//   EXPECT_TRUE(driver.runUntil([&] { return driver.shows("VICTORY"); }, 120));
//   driver.save("/tmp/victory.png");               // and look at it
//
// Whatever a player couldn't do throws and says why: a control that isn't there, isn't usable or lies under another.
#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "driver/TemporaryFolder.h"
#include "engine/Object.h"

namespace engine {
class Picture;
}

struct CantDo : std::runtime_error {
  using runtime_error::runtime_error;
};

class Driver {
 public:
  struct Options {
    int scene = -1;                      // -1: none, only an engine
    std::filesystem::path data;          // empty: a new folder that goes with the driver
    std::int64_t clock = 1704186000000;  // Unix milliseconds at the start; it runs with the game
    std::uint64_t seed = 1;
    int width = 1280;
    int height = 720;
    bool sound = false;                                                 // in a program that has a device for it
    std::map<std::string, std::variant<int, std::string>> preferences;  // written before the first scene is loaded
  };
  explicit Driver(const Options& options);
  Driver() : Driver(Options()) {}
  ~Driver();
  Driver(const Driver&) = delete;
  Driver& operator=(const Driver&) = delete;

  // The player closes the game and starts it again, with the same files. The clock goes on.
  void restart();
  // The same after the process was killed: only what was on disk at this moment is left. `meanwhile` can change even
  // that.
  void killAndRestart(const std::function<void()>& meanwhile = {});

  void frame();
  void run(float seconds);
  // False when it didn't come true within so many seconds.
  bool runUntil(const std::function<bool()>& condition, float seconds);
  // The device's clock jumps, as after a night.
  void sleep(std::int64_t milliseconds) { clock_ += milliseconds; }

  std::int64_t now() const;  // by the device's clock, in Unix milliseconds

  // A name is that of an object, "Play" or "UiMain/Play", or else a text that can be read on it. "UiShop//Price"
  // is a Price anywhere below UiShop.
  void press(std::string_view name);
  bool tryPress(std::string_view name, float thenWait = 0.2f);  // false where press would throw
  void hold(std::string_view name);                             // until release; several can be held at once
  void release(std::string_view name);
  void drag(std::string_view name, engine::Vec2 pixels, float seconds = 0.3f);
  void type(std::string_view text);  // into the field that was pressed last
  void pressKey(std::string_view key);

  // All that can be read, from back to front, without markup.
  std::vector<std::string> texts() const;
  // Whether a text can be read somewhere, also as a part of a longer one, or an object of that name can be seen.
  bool shows(std::string_view textOrName) const;
  std::string text(std::string_view name) const;  // on an object and what stands in it
  std::shared_ptr<engine::Picture> picture(std::string_view name) const;
  bool usable(std::string_view name) const;
  engine::Ref<engine::Object> find(std::string_view name) const;

  void save(const std::filesystem::path& png) const;

 private:
  struct Target {
    engine::Ref<engine::Object> object;
    engine::Vec2 pixel;
  };
  // With `anywhere`, what stands in it may take the finger.
  Target reach(std::string_view name, bool anywhere = false) const;

  void start();
  void end();

  Options options_;
  std::optional<TemporaryFolder> ownFolder_;
  std::int64_t clock_;
  std::map<std::string, int, std::less<>> held_;
};
