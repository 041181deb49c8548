/*
 * Reads the power before and after the change; the change runs even when there is no toast to show
 * the difference.
 */
#include "data/tanks/PowerToast.h"

#include "data/DataManager.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UIToast.h"

void WithPowerToast(const std::function<void()>& change) {
  const int before = DataManager::Instance()->GetCurrentPower();
  change();
  const auto screens = UIManager::Instance();
  if (screens && screens->toastUI) screens->toastUI->GetToastPower(before, DataManager::Instance()->GetCurrentPower());
}
