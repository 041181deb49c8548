#include "framework/ui/ToastPowerHolder.h"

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

void ToastPowerHolder::HideAll() {
  for (const auto& toast : toasts) toast->object().hide();
}
