#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
}

// Leads from home to the chat, unless remote configuration has switched that off.
class BtnChat : public engine::Component {
  DESCRIBED(BtnChat)

  engine::Ref<engine::Button> btn;

  void Init();

 private:
  void OnClickBtn();

  bool IsSetup = false;
};
