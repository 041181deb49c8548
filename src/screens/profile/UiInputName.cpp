/*
 * Changes the player's name, free while the stored count of changes is 0 and for gems from then
 * on. Show reads the count and picks the button. Both ways of confirming close at once on an
 * unchanged name and check the length before Rename, which stores the count plus one, so Show must
 * have run before.
 */
#include "screens/profile/UiInputName.h"

#include "data/DataManager.h"
#include "data/Wallet.h"
#include "engine/interface/Button.h"
#include "engine/interface/InputField.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ShowPrice.h"

DESCRIBE(UiInputName, UIBase, inputField, confirmButton, btnGem, txtGem, priceChangeName)

void UiInputName::Setup() {
  UIBase::Setup();
  inputField->setText(DataManager::Instance()->GetMyInfo().name);
  BindClick(confirmButton, this, &UiInputName::ConfirmFree);
  BindClick(btnGem, this, &UiInputName::ConfirmGem);
}

void UiInputName::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  ShowPrice(txtGem, Wallet::Gems(priceChangeName));
  countChangeName = DataManager::Instance()->GetIntValue(EKeyInt::count_change_name);
  btnGem->object().setActive(countChangeName > 0);
  confirmButton->object().setActive(countChangeName < 1);
}

void UiInputName::ConfirmFree() {
  // This comes before the length check, so an old name shorter than the minimum can be kept
  // without a warning.
  if (IsUnchanged()) return Hide();
  if (!CheckLength()) return;
  Rename();
  UIManager::Instance()->RefreshUI();
  Hide();
}

void UiInputName::ConfirmGem() {
  if (IsUnchanged()) return Hide();
  const DataResource price = Wallet::Gems(priceChangeName);
  if (!Wallet::CanPay(price)) return ShowToast("not_enought_resources");
  // The length is checked first, so a name that is too short never reaches Pay and costs nothing.
  if (CheckLength() && Wallet::Pay(price, LogServer::ChangeName, [this] { Rename(); })) Hide();
}

// The name that he has already costs neither gems nor the free change.
bool UiInputName::IsUnchanged() const {
  return inputField->written() == DataManager::Instance()->GetMyInfo().name;
}

bool UiInputName::CheckLength() const {
  constexpr std::size_t ShortestName = 4;
  // A length of 4 passes, and 3 brings the warning.
  const bool isLongEnough = engine::lengthOf(inputField->written()) >= ShortestName;
  if (!isLongEnough) ShowToast("warning_input_name");
  return isLongEnough;
}

void UiInputName::Rename() {
  const auto hub = DataManager::Instance();
  hub->SetIntValue(EKeyInt::count_change_name, countChangeName + 1);
  DataManager::SetHasChangeName(true);
  hub->SetName(inputField->written());
}
