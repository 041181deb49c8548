#pragma once

#include <vector>

#include "engine/Component.h"

class ToastPower;

// Shows the toasts about the tank's power, and uses each again once it has gone. A new one covers those before it.
class ToastPowerHolder : public engine::Component {
  DESCRIBED(ToastPowerHolder)

  engine::Ref<ToastPower> pf;  // the original, hidden

  void NewLine(int from, int to);
  // Piles up those that are seen, so that none is covered: the newest lowest.
  void Reposition();
  void HideAll();

  void onCreated() override;

 private:
  ToastPower& GetNewToastPower();

  std::vector<engine::Ref<ToastPower>> toasts;
};
