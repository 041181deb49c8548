#include "engine/Engine.h"
#include "engine/Scenes.h"
#include "platform/Device.h"

int main() {
  engine::Engine::start({});
  engine::Device::current().facts.version = "0.1";
  engine::Scenes::load(0);
  engine::Engine::run();
  engine::Engine::end();
}
