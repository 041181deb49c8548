/*
 * Queues scene loads and works them off in change(), which reads a scene or lets one enter;
 * finish() then reports the entered one as done. Progress goes from 0 to Ready and then to 1.
 * load() begins at Ready, so it skips the reading turn and enters when its turn comes.
 */
#include "engine/Scenes.h"

#include <string>
#include <vector>

#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/Template.h"

namespace engine {

namespace {
struct State {
  std::vector<std::shared_ptr<SceneLoad>> loads;
  std::shared_ptr<SceneLoad> entered;
  int running = -1;
};
PerRun<State> state;

TemplateRef sceneFile(int number) {
  return Template::load("Scenes/" + std::to_string(number));
}
}

std::shared_ptr<SceneLoad> Scenes::load(int number) {
  auto load = loadInBackground(number);
  load->progress_ = SceneLoad::Ready;
  return load;
}

std::shared_ptr<SceneLoad> Scenes::loadInBackground(int number) {
  auto load = std::make_shared<SceneLoad>();
  load->number_ = number;
  state->loads.push_back(load);
  return load;
}

int Scenes::running() {
  return state->running;
}

// Each frame does one thing: it reads one waiting scene, or lets the first scene that is allowed to enter replace the
// running one.
void Scenes::change() {
  auto& loads = state->loads;
  // Being held delays entering, not reading, and a held scene that is ready doesn't block those
  // behind it.
  const auto found =
      std::find_if(loads.begin(), loads.end(), [](const auto& load) { return !load->ready() || !load->held_; });
  if (found == loads.end()) return;
  const std::shared_ptr<SceneLoad> next = *found;
  const TemplateRef scene = sceneFile(next->number_);
  if (!next->ready()) {
    next->progress_ = SceneLoad::Ready;
    return;
  }
  // Taken out before the check, so a scene that can't be loaded isn't tried again; its done()
  // stays false.
  loads.erase(found);
  if (!scene) return Log::error("scene " + std::to_string(next->number_) + " can't be loaded");
  state->running = next->number_;
  World::replaceScene(scene->root());
  state->entered = next;
}

void Scenes::finish() {
  if (!state->entered) return;
  state->entered->progress_ = 1;
  state->entered->done_ = true;
  state->entered.reset();
}

}
