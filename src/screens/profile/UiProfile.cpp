/*
 * Shows the player's profile and leads him through signing in, saving his account and fetching the
 * server's copy. RefreshUI redraws the figures, and ShowAccount picks the account's buttons and
 * text by whether he is signed in, can sign in, or has lost data for good. Saving and synching
 * both go through FetchCopy while HasSynchData is false. A copy that arrives is handed to
 * tabConfirmSynchData, where the player chooses.
 */
#include "screens/profile/UiProfile.h"

#include "data/account/AccountPush.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ranks/VipManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "framework/requests/ApiManager.h"
#include "framework/store/SaveLoadUtil.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "platform/GameAccount.h"
#include "screens/profile/AvatarPopup.h"
#include "screens/profile/TabConfirmSynchData.h"
#include "screens/settings/UiLogin.h"
#include "widgets/ButtonSprite.h"
#include "widgets/players/PlayerLook.h"
#include "widgets/UiConfirmation.h"
#include "widgets/Waiting.h"

DESCRIBE(UiProfile, UIBase, look, txtPlayerId, txtStar, txtLevel, txtVip, iconVip, infor, avatarPopup, btnEditName,
         btnChangeAvatar, btnInfor, btnSave, btnSynch, btnLoginGG, btnLoginGameCenter, spBtnSynchData, txtAccount,
         tabConfirmSynchData)

namespace {

// The server hands its copy only to one who is signed in, and not every device can sign in.
bool hasLostDataForGood() {
  // All three must hold: something was lost, no sign-in is stored, and the device has no game
  // account to sign in with.
  return SaveLoadUtil::HasLostData() && DataManager::Instance()->GetMyInfo().socialId.empty() &&
         !engine::GameAccount::current().exists();
}

}

void UiProfile::Setup() {
  UIBase::Setup();
  BindClick(btnEditName, this, &UiProfile::OnClickEditName);
  BindClick(btnChangeAvatar, this, &UiProfile::OnClickChangeAvatar);
  BindClick(btnInfor, this, &UiProfile::OnClickInfor);
  BindClick(btnSave, this, &UiProfile::OnClickSave);
  BindClick(btnSynch, this, &UiProfile::OnClickSynchData);
  BindClick(btnLoginGG, this, &UiProfile::OnClickLogin);
  BindClick(btnLoginGameCenter, this, &UiProfile::OnClickLogin);
}

void UiProfile::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // The choice between the copies or the avatar picker may still be open from last time, so each
  // Show goes back to the plain profile.
  tabConfirmSynchData->object().hide();
  OnClickInfor();
  RefreshUI();
}

void UiProfile::RefreshUI() {
  constexpr int StarsPerLevel = 3;
  const auto hub = DataManager::Instance();
  const auto vips = VipManager::Instance();
  const DataUser& me = hub->GetMyInfo();
  look->Show(me);
  txtPlayerId->setText(me.userId.empty() ? Localized("profile_no_id") : "Id:" + me.userId);
  // The total allows three stars for each level: with 10 levels, 12 stars read as 12/30.
  txtStar->setText(
      engine::format("{0}/{1}", hub->DbCampain->TotalStars, ConfigStats::MaxLevelCampain() * StarsPerLevel));
  txtLevel->setText(Localized("level_x", hub->DbCampain->Level));
  txtVip->setText(engine::format("VIP {0}", vips->dataVip->vip));
  UIExtention::SetSprite(iconVip, vips->GetIconVip(vips->dataVip->vip));
  ShowAccount(!me.socialId.empty());
}

void UiProfile::ShowAccount(bool isSignedIn) {
  // False for one who is signed in, so the buttons for signing in and for synching never show
  // together.
  const bool canSignIn = !isSignedIn && engine::GameAccount::current().exists();
  // Without a sign-in the save button shows only for data lost for good, and OnClickSave then asks
  // before it replaces the copy.
  btnSave->object().setActive(isSignedIn || hasLostDataForGood());
  btnSynch->object().setActive(isSignedIn);
  btnLoginGG->object().setActive(canSignIn);
  btnLoginGameCenter->object().hide();
  SetButtonSprite(btnSynch, spBtnSynchData, DataManager::HasSynchData() ? 0 : 1);
  txtAccount->object().setActive(isSignedIn || canSignIn || hasLostDataForGood());
  const char* const keeping = ApiManager::HasRealServer() ? "account_server_des" : "account_des";
  const char* const purpose = isSignedIn ? keeping : "login_des";
  const char* const advice = hasLostDataForGood() ? "account_lost_for_good_des" : "account_lost_des";
  // Lost data outranks the sign-in: its advice replaces the text on what the account is for.
  UIExtention::SetText(txtAccount, SaveLoadUtil::HasLostData() ? advice : purpose);
}

void UiProfile::OnClickEditName() {
  UIManager::Instance()->ShowUI(UIName::InputName);
}

void UiProfile::OnClickInfor() {
  // The button of the part on view is hidden and the other one shown, so there is a single way
  // across; OnClickChangeAvatar does the reverse.
  btnChangeAvatar->object().show();
  infor->show();
  btnInfor->object().hide();
  avatarPopup->Hide();
}

void UiProfile::OnClickChangeAvatar() {
  infor->hide();
  btnChangeAvatar->object().hide();
  btnInfor->object().show();
  avatarPopup->Show();
}

void UiProfile::OnClickLogin() {
  UiLogin::SignIn([] { UIManager::Instance()->RefreshUI(); });
}

// While the server may have another copy, the player sees both before one replaces the other.
void UiProfile::OnClickSave() {
  // This case goes first, because the step through FetchCopy needs a copy that the server won't
  // hand out here.
  if (hasLostDataForGood()) return AskToReplaceCopy();
  if (DataManager::HasSynchData()) return Save(true);
  // Saves only if the server answers that it has no copy. If it has one, the choice opens instead,
  // and nothing is saved by this click.
  FetchCopy([this] { Save(true); });
}

// The player can't get the copy back here, but it is still his to give up.
void UiProfile::AskToReplaceCopy() {
  const auto replace = [this] {
    SaveLoadUtil::ForgetLostData();
    Save(false);
    // The buttons and the advice depend on HasLostData, so they are drawn again after the loss is
    // forgotten.
    RefreshUI();
  };
  const auto question = UIManager::Instance()->ShowUI<UiConfirmation>(UIName::Confirmation);
  question->SetDescription("sure_replace_copy");
  question->Init(engine::owned(this, replace), {}, {});
}

void UiProfile::Save(bool isLimitRq) {
  constexpr int TooSoon = -2;
  // Answer 1 is success and -2 means too soon, where the toast is given the time at which the wait
  // ends. Any other answer counts as a failure.
  const auto tell = [](int answer) {
    if (answer == 1) return ShowToast("request_success");
    if (answer != TooSoon) return ShowToast("request_faild");
    Waiting::ToastUntil(GameManager::GetTimestampRequest(0) + TIMESPAN_SAVE_DATAUSER);
  };
  DataManager::Instance()->SaveDataUser(engine::owned(this, tell), isLimitRq);
}

void UiProfile::OnClickSynchData() {
  // Once the two copies have been brought together, a click does nothing.
  if (!DataManager::HasSynchData()) FetchCopy([] {});
}

void UiProfile::FetchCopy(std::function<void()> ifThereIsNone) {
  // Status 0 is a failure and 2 means that there is no copy; any other status is taken to bring
  // one. The callback is captured by value, since the answer may come after FetchCopy has
  // returned.
  const auto onAnswer = [this, ifThereIsNone](int status, std::shared_ptr<DataUser> copy) {
    Waiting::End();
    if (status == 0) return ShowToast("request_faild");
    if (status == 2) return RefreshUI(), ifThereIsNone();
    tabConfirmSynchData->Show();
    tabConfirmSynchData->Init(std::move(copy));
  };
  // Begins before the request goes out, so that the End in the answer can't come first.
  Waiting::Begin();
  DataManager::Instance()->RequestSynchData(engine::owned(this, onAnswer));
}
