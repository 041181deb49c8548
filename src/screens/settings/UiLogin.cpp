#include "screens/settings/UiLogin.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/interface/Button.h"
#include "engine/Owned.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "widgets/players/PlayerLook.h"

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
  GameManager::Instance()->LoginSocial(engine::owned(this, &UiLogin::OnLoginDone));
}

void UiLogin::OnLoginDone(int status) {
  const bool isSignedIn = status == 1;
  UIManager::Instance()->HideUiActive(UIName::Loading);
  ShowToast(isSignedIn ? "login_suc" : "login_false", PlayerLook::OneLine(DataManager::Instance()->GetMyInfo().name));
  if (isSignedIn) Hide();
}
