// A tank, hills and a panel: the engine without the game. ./play sandbox starts it.
#include "engine/Engine.h"
#include "engine/Template.h"

using namespace engine;

int main() {
  Engine::start({});
  instantiate(Template::load("Sandbox/Sandbox"));
  Engine::run();
  Engine::end();
}
