/*
 * Shows short messages and power changes. A text message passes a time check, takes a toast
 * through ShowSpare, gets its words and then starts to move.
 */
#include "framework/ui/UIToast.h"

#include "engine/Time.h"
#include "framework/MasterHelper.h"
#include "framework/ui/ToastNoti.h"
#include "framework/ui/ToastPowerHolder.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(UIToast, UIBase, toastPf, toastPowerHolder)

void UIToast::onCreated() {
  toastPf->object().hide();
}

ToastNoti& UIToast::GetToast() {
  return MasterHelper::ShowSpare(toastPf, listToast);
}

void UIToast::GetToastNoti(std::string_view key, float size, bool isText, StateCapText stateCapText,
                           FormatText formatText, engine::FormatValue oj) {
  constexpr double BetweenMessages = 0.5;  // seconds
  // A dropped message leaves curTime alone, so it doesn't lengthen the wait. The start value of -1
  // lets a message at time 0 through.
  if (engine::Time::real() < curTime + BetweenMessages) return;
  curTime = engine::Time::real();
  ToastNoti& toast = GetToast();
  if (isText) {
    UIExtention::SetText(toast.txtContentNoti, key, size, stateCapText, formatText, oj);
  } else {
    UIExtention::SetValue(toast.txtContentNoti, key, size);
  }
  toast.Move();
}

void UIToast::GetToastPower(int from, int to) {
  if (from != to) toastPowerHolder->NewLine(from, to);
}
