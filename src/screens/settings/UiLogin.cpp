/*
 * Signs the player in from a button or from any caller of the static SignIn, which reports the
 * outcome in a toast. This screen hides on success and stays open after a failure, so the player
 * can try again.
 */
#include "screens/settings/UiLogin.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/interface/Button.h"
#include "engine/Owned.h"
#include "widgets/players/PlayerLook.h"
#include "widgets/Waiting.h"

DESCRIBE(UiLogin, UIBase, btnLoginGG, btnLoginGameCenter)

void UiLogin::Setup() {
  UIBase::Setup();
  btnLoginGG->clicked.add(this, &UiLogin::OnClickLogin);
  btnLoginGameCenter->clicked.add(this, &UiLogin::OnClickLogin);
  btnLoginGG->object().show();
  btnLoginGameCenter->object().hide();
}

void UiLogin::OnClickLogin() {
  SignIn(engine::owned(this, [this] { Hide(); }));
}

void UiLogin::SignIn(std::function<void()> onSignedIn) {
  Waiting::Begin();
  GameManager::Instance()->LoginSocial([onSignedIn = std::move(onSignedIn)](int status) {
    const bool isSignedIn = status == 1;
    // Ended before the outcome is looked at, so a failed sign-in doesn't leave the player waiting.
    Waiting::End();
    ShowToast(isSignedIn ? "login_suc" : "login_false", PlayerLook::OneLine(DataManager::Instance()->GetMyInfo().name));
    if (isSignedIn) onSignedIn();
  });
}
