#pragma once

#include "engine/Component.h"

namespace engine {
class Frame;
class Label;
}

class CommanderPlate;
class LineUp;
struct DataUser;

// Lies over the lobby while an opponent is looked for, and presents him.
class FindMatchScreen : public engine::Component {
  DESCRIBED(FindMatchScreen)

  engine::Ref<CommanderPlate> ally, enemy;
  engine::Ref<LineUp> allies, enemies;
  engine::Ref<engine::Label> txtSearch;
  engine::Ref<engine::Object> radarScan, versus;
  engine::Ref<engine::Frame> popup;
  engine::Ref<engine::Object> backToMain;  // the lobby's, away while this is shown

  void Init();
  void Match(const DataUser& opponent);

  // A text with one to three full stops, by the second.
  static std::string WithDots(std::string_view key, double seconds);

  void onEnabled() override;
  void onDisabled() override;
  void onFrame() override;

 private:
  void ShowFound(bool isFound);
};
