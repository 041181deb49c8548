#pragma once

namespace engine {
class Component;
}

// A way in which the battle's camera moves. It stands beside the CameraController, which exchanges it.
class ICameraBehavior {
 public:
  virtual ~ICameraBehavior() = default;
  virtual engine::Component& CameraBehaviorComponent() = 0;
};
