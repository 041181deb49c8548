#pragma once
#include "engine/Component.h"
#include "platform/Ads.h"

namespace engine {

class Button;
class Label;

// Stands in for an ad. A player who closes it too early gets no reward.
class AdPanel : public Component {
  DESCRIBED(AdPanel)

  Ref<Label> time;
  Ref<Button> closing;
  int seconds = 5;  // to the reward

  void begin(Ads::Kind kind, std::function<void(Ads::Event)> report);

 private:
  Routine wait(bool rewards);
  void close();

  std::function<void(Ads::Event)> report_;
};

}
