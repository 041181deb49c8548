#pragma once
#include "engine/Component.h"
#include "engine/Signal.h"
#include "platform/Ads.h"

namespace engine {

class Button;
class Frame;
class Label;

// Stands where an advertisement would, and says that it is none. Who closes a rewarded one too early gets no reward.
class AdPanel : public Component {
  DESCRIBED(AdPanel)

  Ref<Frame> view;      // of one that doesn't cover the screen
  Ref<Label> caption;   // names the kind of ad, for whoever tries the policy out
  Ref<Button> closing;  // only what covers the screen or collapses has one
  Ref<Object> waiting, earned;
  Ref<Label> time;
  int seconds = 5;  // to the reward

  Signal<> rewarded, closed;

  void begin(AdKind kind);
  void place(Vec2 size, bool atTop);

  void onCreated() override;

 private:
  Routine countDown();
};

}
