/*
 * Gets a toast for a change of power from MasterHelper, which is given the original and the list
 * of toasts, and lets the toast show itself. Reposition is a separate step that NewLine doesn't
 * take.
 */
#include "framework/ui/ToastPowerHolder.h"

#include "engine/interface/Frame.h"
#include "framework/MasterHelper.h"
#include "framework/ui/ToastPower.h"

DESCRIBE(ToastPowerHolder, engine::Component, pf)

void ToastPowerHolder::onCreated() {
  pf->object().hide();
}

void ToastPowerHolder::NewLine(int from, int to) {
  GetNewToastPower().Init(from, to);
}

ToastPower& ToastPowerHolder::GetNewToastPower() {
  return MasterHelper::ShowSpare(pf, toasts);
}

void ToastPowerHolder::Reposition() {
  constexpr float Gap = 20;
  const float height = engine::Frame::of(pf->object())->size().y;
  const auto& newestLast = pf->object().parent()->children();
  float below = 0;
  // Goes from the last sibling to the first, stacking upwards. Positions are middles: with a
  // height of 100 at full scale, the first stands at 50 and the next at 170.
  for (auto next = newestLast.rbegin(); next != newestLast.rend(); ++next) {
    engine::Object& toast = **next;
    if (!toast.active() || !toast.get<ToastPower>()) continue;
    const float own = height * toast.localScale().y;
    engine::Frame::of(toast)->setPosition({0, below + own / 2});
    below += own + Gap;
  }
}

void ToastPowerHolder::HideAll() {
  for (const auto& toast : toasts) toast->object().hide();
}
