#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
}

// Leads to the factions. Its red dot says that an open slot is empty.
class BtnFaction : public engine::Component {
  DESCRIBED(BtnFaction)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Object> noti;

  void onStarted() override;

 private:
  void OnNoti(bool);
};
