#include "screens/settings/UiLogin.h"

#include "engine/interface/Button.h"
#include "framework/GameManager.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UIToast.h"

DESCRIBE(UiLogin, UIBase, btnLoginGG, btnLoginGameCenter)

void UiLogin::Setup() {
  UIBase::Setup();
  btnLoginGG->clicked.add(this, &UiLogin::OnClickLogin);
  btnLoginGameCenter->clicked.add(this, &UiLogin::OnClickLogin);
  btnLoginGG->object().show();
  btnLoginGameCenter->object().hide();
}

void UiLogin::OnClickLogin() {
  UIManager::Instance()->ShowUI(UIName::Loading);
  GameManager::Instance()->LoginSocial([self = engine::Ref<UiLogin>(this)](int status) {
    if (self) self->OnLoginDone(status);
  });
}

void UiLogin::OnLoginDone(int status) {
  const auto screens = UIManager::Instance();
  const bool isSignedIn = status == 1;
  screens->HideUiActive(UIName::Loading);
  screens->toastUI->GetToastNoti(isSignedIn ? "login_suc" : "login_false");
  if (isSignedIn) Hide();
}
