#pragma once

#include <memory>

namespace engine {

// A scene on its way. Held back, it waits ready until it may enter.
class SceneLoad {
 public:
  float progress() const { return progress_; }
  bool ready() const { return progress_ >= Ready; }
  bool done() const { return done_; }  // its objects have started
  void hold(bool held) { held_ = held; }

 private:
  friend class Scenes;
  static constexpr float Ready = 0.9f;
  int number_ = 0;
  float progress_ = 0;
  bool held_ = false;
  bool done_ = false;
};

// Scenes are templates whose children are the roots: content/Scenes/0.json and so on. One runs at a time. The clocks
// and the time scale go on through a change.
class Scenes {
 public:
  // Takes the running scene's place at the start of the next frame.
  static std::shared_ptr<SceneLoad> load(int number);
  // Reads the scene while the running one goes on.
  static std::shared_ptr<SceneLoad> loadInBackground(int number);
  static int running();  // -1 before the first

 private:
  friend class Engine;
  static void change();
  static void finish();  // after the first frame of a scene has started its objects
};

}
