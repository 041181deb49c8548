/*
 * Takes a typed code from the button or the field's own submit to the gifts it holds. A code that
 * is long enough is sent to GiftCodeManager behind the Waiting cover, and OnVerified gets the
 * answer. A null answer means that the code was refused and leaves the typed text in place;
 * otherwise the code is marked as received before its gifts are paid out.
 */
#include "screens/mail/UiGiftCode.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/InputField.h"
#include "engine/Owned.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "quests/mail/GiftCodeManager.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/Waiting.h"

DESCRIBE(UiGiftCode, UIBase, input, txtNotice, btnConfirm)
DESCRIBE(UiGiftCodeLimited, UiGiftCode)

void UiGiftCode::Setup() {
  UIBase::Setup();
  BindClick(btnConfirm, this, &UiGiftCode::OnClickConfirm);
  input->submitted.add(this, &UiGiftCode::OnClickConfirm);
}

void UiGiftCode::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  input->setText("");
  UIExtention::SetText(txtNotice, "enter_code_to_receive");
  GiftCodeManager::Instance()->RequestGiftCode({});
}

void UiGiftCode::OnClickConfirm() {
  constexpr std::size_t ShortestCode = 6;
  // Five characters stop here with a warning in the notice, and six go on to be checked.
  if (engine::lengthOf(input->text()) < ShortestCode) return UIExtention::SetText(txtNotice, "warning_giftcode");
  if (UIManager::Instance()->GetUiActive(UIName::Loading)) return;
  Waiting::Begin();
  GiftCodeManager::Instance()->VerificationGiftCode(input->text(), engine::owned(this, &UiGiftCode::OnVerified));
}

void UiGiftCode::OnVerified(const DB_GiftCode* code) {
  Waiting::End();
  UIExtention::SetText(txtNotice, "enter_code_to_receive");
  if (!code) return ShowToast("not_giftcode");
  GiftCodeManager::Instance()->ReceiveGiftCode(code->code);
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::GiftCode, code->gifts);
  input->setText("");
  UIManager::Instance()->RefreshUI();
}
