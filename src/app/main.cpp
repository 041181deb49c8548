/*
 * Starts the game and sees it through to its end: it claims the folder, starts the engine, notes
 * facts about the device, loads scene 0 and gives control to Engine::run until that returns.
 */
#include "engine/drawing/Display.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/Engine.h"
#include "engine/Files.h"
#include "engine/Scenes.h"
#include "platform/Device.h"

int main() {
  // Two games would write over each other's saves, so the second one touches nothing.
  if (!engine::Files::claimFolder()) {
    engine::Display::alert("Kettle Brigade is running already.\nKettle Brigade đang chạy rồi.");
    return 1;
  }
  try {
    engine::Engine::start({});
  } catch (const std::exception& error) {
    engine::Display::alert(
        "A file of the game is damaged. Please install the game again.\n"
        "Một tệp của trò chơi đã hỏng. Hãy cài đặt lại trò chơi.\n" +
        std::string(error.what()));
    return 1;
  }
  engine::Device::current().facts.version = "0.1";
  // Without an open display there is no device to name, and the graphics fact stays as it was.
  if (const auto graphics = engine::Display::deviceIfOpen())
    engine::Device::current().facts.graphics = graphics->name();
  engine::Scenes::load(0);
  engine::Engine::run();
  engine::Engine::end();
}
