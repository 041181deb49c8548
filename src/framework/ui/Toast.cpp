/*
 * Passes messages on to the manager's toast screen, and drops them silently while there is no
 * manager or no such screen.
 */
#include "framework/ui/Toast.h"

#include "framework/ui/UIManager.h"
#include "framework/ui/UIToast.h"

namespace {

UIToast* toasts() {
  const auto manager = UIManager::Instance();
  return manager ? manager->toastUI.get() : nullptr;
}

}

void ShowToast(std::string_view key) {
  if (toasts()) toasts()->GetToastNoti(key);
}

void ShowToast(std::string_view key, engine::FormatValue value) {
  if (toasts()) toasts()->GetToastNoti(key, 1, true, StateCapText::None, FormatText::F_String, value);
}

void ShowToastText(std::string_view text) {
  // False marks a finished text, where the call with a value passes true for its key.
  if (toasts()) toasts()->GetToastNoti(text, 1, false);
}
