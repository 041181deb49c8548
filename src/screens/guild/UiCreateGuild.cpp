/*
 * Takes the founding of a guild from the form to the answer. Show fills the form with default
 * data; a click on create takes the fields, runs the checks and asks for confirmation. Then the
 * request goes out behind a waiting sign, and OnAnswer either moves on to the hall or tells why it
 * can't.
 */
#include "screens/guild/UiCreateGuild.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/Wallet.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Colored.h"
#include "screens/guild/GuildScreens.h"
#include "social/guild/GuildManager.h"
#include "widgets/Waiting.h"

DESCRIBE(UiCreateGuild, GuildForm, btnCreate, txtPrice, priceCreate)

void UiCreateGuild::Setup() {
  GuildForm::Setup();
  BindClick(btnCreate, this, &UiCreateGuild::OnClickCreate);
  txtPrice->setText(std::to_string(priceCreate));
}

void UiCreateGuild::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  Edit(DefaultCreateData());
}

void UiCreateGuild::RefreshUI() {
  GuildForm::RefreshUI();
  txtPrice->setColor(RedUnless(CanAfford()));
}

DataGuild UiCreateGuild::DefaultCreateData() {
  DataGuild fresh;
  fresh.SetupDataOnCreate(DataManager::Instance()->GetMyInfo());
  return fresh;
}

void UiCreateGuild::OnClickCreate() {
  // The fields are taken before data.name is tested below. If that fails, the click ends here
  // without a further toast.
  if (!TakeFields()) return;
  if (!MasterHelper::ValidateName(data.name)) return ShowToast("invalid_name");
  if (!GameManager::HasPushDataUser()) return ShowToast("need_push_data");
  if (!CanAfford()) return ShowToast("not_enought_resources");
  GuildScreens::Confirm("sure_create_guild", engine::owned(this, &UiCreateGuild::OnConfirmCreate));
}

bool UiCreateGuild::CanAfford() const {
  return Wallet::CanPay(Wallet::Gems(priceCreate));
}

void UiCreateGuild::OnConfirmCreate() {
  Waiting::Begin();
  GuildManager::Instance()->RequestCreateGuild(data, priceCreate, engine::owned(this, &UiCreateGuild::OnAnswer));
}

void UiCreateGuild::OnAnswer(EStatusMemberGuild answer) {
  // Comes before the test of enabled(), or the waiting sign would stay on when the screen was
  // hidden in the meantime.
  Waiting::End();
  if (!enabled()) return;
  if (answer == EStatusMemberGuild::Success) {
    GuildScreens::ShowGuild();
    return Hide();
  }
  if (answer == EStatusMemberGuild::Error) return ShowToast("request_faild");
  // Any answer but success and error is told as a wait, which ends at the time of the last request
  // to create plus the required gap.
  Waiting::ToastUntil(GuildManager::GetTimestampRequest(GuildManager::Kind::CreateGuild) +
                      GuildManager::TIMESPAN_RQ_CREATE_GUILD);
}
