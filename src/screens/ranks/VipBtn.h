#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
}

// The player's VIP badge at home. It leads to all levels; its red dot says that a gift waits there.
class VipBtn : public engine::Component {
  DESCRIBED(VipBtn)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Image> iconVip;
  engine::Ref<engine::Object> noti;

  void Init();
  void CheckNoti();

 private:
  bool IsSetup = false;
};
