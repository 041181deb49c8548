#pragma once

#include "engine/Component.h"
#include "records/saved/DataUnit.h"

namespace engine {
class Button;
}
class FigureUi;

// The screen that a drone slot opens.
class DroneScreen {
 public:
  static constexpr std::int16_t FittedDrone = -1;  // in place of a drone's id: the one that the tank carries

  virtual ~DroneScreen() = default;
  virtual void Init(std::int16_t idTank, std::int16_t idCurrentDrone) = 0;
};

// The drone of the tank that is looked at, at home and in the workshop. Pressed, it leads to all drones.
class DroneSlot : public engine::Component {
  DESCRIBED(DroneSlot)

  engine::Ref<engine::Button> btDrone;
  engine::Ref<FigureUi> skeGra;
  engine::Ref<engine::Object> goDemodrone;  // stands in while the tank has no drone

  void SetUpDrone(const DataUnit& unit);
  static bool CheckEquipDrone(const DataUnit& unit) { return !unit.drones.empty(); }

  void onCreated() override;

 private:
  void OnClickDrone();

  std::int16_t idTank = 0;
};
