#pragma once

#include "engine/Component.h"
#include "records/enums/Screens.h"

namespace engine {
class Button;
}

// The way from home to a screen. Home refreshes all of these that stand in it, hidden ones too.
class HomeButton : public engine::Component {
  DESCRIBED(HomeButton)

  engine::Ref<engine::Button> button;
  engine::Ref<engine::Object> noti;  // for those that set their red dot themselves
  UIName screen = UIName::None;
  std::string logName;  // for the analytics; may be empty

  virtual void Refresh() {}
  void onCreated() override;
};
