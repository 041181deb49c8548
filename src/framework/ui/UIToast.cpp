#include "framework/ui/UIToast.h"

#include "engine/Time.h"
#include "engine/World.h"
#include "framework/ui/ToastNoti.h"
#include "framework/ui/ToastPower.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(UIToast, UIBase, toastPf, toastPowerPf)

namespace {

constexpr double BetweenMessages = 0.5;  // seconds

// One that is hidden, or a new one; above or after the others.
template <class Toast>
Toast& freeOne(std::vector<engine::Ref<Toast>>& toasts, const engine::Ref<Toast>& original) {
  auto free = std::ranges::find_if(toasts, [](const auto& toast) { return !toast->object().active(); });
  if (free == toasts.end()) {
    const auto copy = engine::World::copy(original->object(), original->object().parent());
    free = toasts.insert(free, copy->template get<Toast>());
  }
  (*free)->object().moveToBack();
  (*free)->object().show();
  return **free;
}

}

void UIToast::onCreated() {
  toastPf->object().hide();
  toastPowerPf->object().hide();
}

void UIToast::GetToastNoti(std::string_view key, float size, bool isText, StateCapText stateCapText,
                           FormatText formatText, engine::FormatValue oj) {
  if (engine::Time::real() < curTime + BetweenMessages) return;
  curTime = engine::Time::real();
  ToastNoti& toast = freeOne(listToast, toastPf);
  if (isText) {
    UIExtention::SetText(toast.txtContentNoti, key, size, stateCapText, formatText, oj);
  } else {
    UIExtention::SetValue(toast.txtContentNoti, key, size);
  }
  toast.Move();
}

void UIToast::GetToastPower(int from, int to) {
  if (from != to) freeOne(listToastPower, toastPowerPf).Init(from, to);
}
