#include "platform/local/AdPanel.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"

namespace engine {

DESCRIBE(AdPanel, Component, time, closing, seconds)

void AdPanel::begin(Ads::Kind kind, std::function<void(Ads::Event)> report) {
  report_ = std::move(report);
  closing->clicked.add(this, &AdPanel::close);
  start(wait(kind == Ads::Kind::Rewarded));
}

Routine AdPanel::wait(bool rewards) {
  co_await NextFrame();
  report_(Ads::Event::Shown);
  for (int left = rewards ? seconds : 0; left > 0; --left) {
    time->setText("Your reward comes in " + std::to_string(left));
    co_await RealSeconds(1);
  }
  time->setText(rewards ? "The reward is yours" : "");
  if (rewards) report_(Ads::Event::Rewarded);
}

void AdPanel::close() {
  object().destroy();
  report_(Ads::Event::Closed);
}

}
