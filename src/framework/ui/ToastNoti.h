#pragma once

#include "engine/Component.h"

namespace engine {
class Frame;
class Group;
class Label;
}

// One message: it rises, stays for a moment, and fades.
class ToastNoti : public engine::Component {
  DESCRIBED(ToastNoti)

  engine::Ref<engine::Frame> holdNoti;  // what moves
  engine::Ref<engine::Label> txtContentNoti;
  engine::Ref<engine::Group> canvasGroup;  // what fades

  void Move();
};
