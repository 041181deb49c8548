#pragma once

#include <cstdint>
#include <filesystem>

namespace engine {

// The frame loop, and everything that begins and ends with a run of the game. It can be started again in one process.
class Engine {
 public:
  struct Options {
    std::filesystem::path content;  // empty: the folder "content" beside the program
    std::filesystem::path data;     // empty: the player's own
    bool window = true;             // without one, it draws only into pictures
    bool sound = true;
    int width = 1280;  // of the window or picture, in pixels
    int height = 720;
    std::uint64_t seed = 0;  // 0: a new one each time
  };
  static void start(const Options& options);
  static void end();

  // One frame that took `seconds` of real time. Tests call it as fast as they like.
  static void frame(double seconds = 1.0 / 60);
  // Frames in real time until the player or the game quits.
  static void run();
  // What has changed since the last save is saved as one, preferences included. Each frame ends with it, so it is only
  // called for what must be on disk sooner. False if the device refuses.
  static bool save();
  // Behind another window the game stands still and is silent, as an app does that isn't in front.
  static void setInFront(bool inFront);
  // The same behind something that covers it inside its own window. Frames go on for that cover, in real time only.
  static void setCovered(bool covered);
  static void quit();
  static bool quitting();

 private:
  static int advanceClocks(double seconds);  // returns how many physics steps are due
};

}
