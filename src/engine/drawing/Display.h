#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/drawing/Pixels.h"
#include "engine/Vector.h"

namespace engine {

class Painter;
struct GraphicsDevice;

// The screen that the game is drawn on. Without a window there is one too, of a given size, and a shot of it can be
// taken.
class Display {
 public:
  // Pixels. In a window it is the part between the bars.
  static Vec2 size();
  // The part of a window that the game fills. Screens are made for 4:3 to 21:9; beyond that there are black bars.
  static Rect areaIn(Vec2 window);
  // From shares of the window's size, counted from its upper left corner, to the game's pixels.
  static Vec2 fromWindow(Vec2 shares);
  static bool hasWindow();
  // The part that no notch or rounded corner covers: all of it, unless the platform names pixels that it loses at its
  // lower left and upper right edges.
  static Rect safeArea();
  static void setCutOuts(Vec2 lowerLeft, Vec2 upperRight);

  // A plain box of the desktop, for when there is no game to say it. Returns when the player has closed it.
  static void alert(const std::string& text);

  static int frameRate();
  static void setFrameRate(int framesPerSecond);
  static void setVerticalSync(bool on);
  // Drawing with fewer pixels than the screen has, 0 to 1.
  static void setScale(float scale);
  // Gives back the memory of pictures that haven't been seen for a while. They are read again when they are needed.
  static void releaseIdleTextures();

  // What a player would see now, or whatever else is drawn, in pixels of its own.
  static Pixels shot();
  static Pixels shot(int width, int height, const std::function<void(Painter&)>& draw);

  // The device is opened when it is first asked for.
  static std::shared_ptr<GraphicsDevice> device();
  static std::shared_ptr<GraphicsDevice> deviceIfOpen();

 private:
  friend class Engine;
  // False when there is no screen for a window.
  static bool open(bool window, int width, int height);
  static void drawFrame();
};

}
