#pragma once

#include "engine/Component.h"
#include "records/enums/Events.h"
#include "records/enums/Screens.h"

namespace engine {
class Button;
}

// The way from home to a screen, with its red dot. Home refreshes all of these that stand in it, hidden ones too.
class HomeButton : public engine::Component {
  DESCRIBED(HomeButton)

  engine::Ref<engine::Button> button;
  engine::Ref<engine::Object> noti;
  UIName screen = UIName::None;
  std::string logName;  // for the analytics; may be empty

  virtual void Refresh() = 0;
  void onCreated() override;
};

// One whose dot follows the dispatcher's, also between two refreshes.
class ListeningButton : public HomeButton {
  DESCRIBED(ListeningButton)

  std::vector<ENotiEvent> dots;  // any of them lights it

  void Refresh() override { OnNoti(true); }
  void onEnabled() override;
  void onDisabled() override;

 private:
  void OnNoti(bool);
};
