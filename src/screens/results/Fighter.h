#pragma once

#include "engine/Component.h"

class FigureUi;

// The tank that has just fought, on the rim of the window that tells how. It can't be on the battlefield as well.
class Fighter : public engine::Component {
  DESCRIBED(Fighter)

  engine::Ref<FigureUi> tank;

  void onEnabled() override;

 private:
  static engine::Routine LeaveField();
};
