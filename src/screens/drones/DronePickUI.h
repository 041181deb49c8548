#pragma once

#include <functional>

#include "engine/Component.h"

namespace engine {
class Button;
class Group;
class Image;
}
class HoldStarUi;
struct DB_Drone;

// A drone in the list of all, with its level and the tank that carries it.
class DronePickUI : public engine::Component {
  DESCRIBED(DronePickUI)

  engine::Ref<engine::Button> _btClick;
  engine::Ref<engine::Group> canvasGroup;
  engine::Ref<engine::Image> imIcon, bgDrone, imTankUse;
  engine::Ref<engine::Object> gOTankUse;
  engine::Ref<HoldStarUi> holdStarUi;
  std::string spCommon, spGreen, spBlue, spPurple, spOrange;

  std::function<void(const DB_Drone&)> actionClick;

  void Init(const DB_Drone& drone);
  void SetStatusSelect(bool isStatus);

  void onCreated() override;

 private:
  const DB_Drone* dbDrone = nullptr;
};
