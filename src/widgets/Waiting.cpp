/*
 * Shows and hides the loading screen around a request, and tells the player in a toast how long he
 * has to wait.
 */
#include "widgets/Waiting.h"

#include "framework/MGTime.h"
#include "framework/ui/Colored.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIManager.h"
#include "records/Const.h"

void Waiting::Begin() {
  UIManager::Instance()->ShowUI(UIName::Loading);
}
void Waiting::End() {
  UIManager::Instance()->HideUiActive(UIName::Loading);
}

void Waiting::ToastUntil(std::int64_t time) {
  // Both times are in milliseconds: until 10000, asked at 4000, leaves 6000.
  ToastFor(time - MGTime::GetUtcTime());
}
void Waiting::ToastFor(std::int64_t milliseconds) {
  ShowToast("can_request_before_x", Colored(Const::COLOR_YELLOW, TimeLeft::Clock(milliseconds)));
}
