/*
 * Lists the players who ask to join the guild, to be accepted or rejected. The rows come from
 * memberRequestJoin of the manager's dataGuild, and their buttons act on the applicant that the
 * row holds at the click. One request runs at a time: a click sets isRequest, and OnAnswer clears
 * it and, after most answers, refreshes the screens.
 */
#include "screens/guild/UiGuildRecruitment.h"

#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/ReusedList.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "screens/guild/GuildScreens.h"
#include "screens/guild/UiUserInfo.h"
#include "social/guild/GuildManager.h"
#include "widgets/players/PlayerLook.h"

DESCRIBE(HoldUserRecruitmentInfoInGuild, engine::Component, look, btnInfo, btnAcceptJoin, btnRejectJoin)
DESCRIBE(UiGuildRecruitment, UIBase, listApplicant, objEmpty)

void HoldUserRecruitmentInfoInGuild::Init(std::shared_ptr<DataUser> applicant) {
  data = std::move(applicant);
  const DataUser& me = DataManager::Instance()->GetMyInfo();
  object().name = "Applicant-" + data->userId;
  look->Show(data->userId == me.userId ? me : *data);
}

void UiGuildRecruitment::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // If an answer never came, the flag would still be set and both buttons would do nothing;
  // opening the screen anew frees them.
  isRequest = false;
  // Has to come before the refresh, or the guild's page would draw its dot once more.
  GuildManager::SetNotiGuild(0, false);
  UIManager::Instance()->RefreshUI();  // this screen, and the dots behind it
}

void UiGuildRecruitment::RefreshUI() {
  const DataGuildRef guild = GuildManager::Instance()->dataGuild;
  // Without a guild the list is empty and objEmpty shows.
  const auto applicants = guild ? guild->memberRequestJoin : std::vector<std::shared_ptr<DataUser>>();
  objEmpty->setActive(applicants.empty());
  listApplicant->show(engine::countOf(applicants), [this, applicants](engine::Object& object, int i) {
    const auto row = object.get<HoldUserRecruitmentInfoInGuild>();
    row->Init(engine::at(applicants, i));
    // A row is bound once, though it is filled many times. The handlers read row.data at the
    // click, so Init is enough to turn it to another applicant.
    if (!std::exchange(row->IsSetup, true)) Bind(*row);
  });
}

void UiGuildRecruitment::Bind(HoldUserRecruitmentInfoInGuild& row) {
  BindClick(row.btnInfo, &row,
            [&row] { UIManager::Instance()->ShowUI<UiUserInfo>(UIName::UserInfo)->Init(row.data, nullptr); });
  BindClick(row.btnAcceptJoin, &row, [this, &row] { OnClickAccept(*row.data); });
  BindClick(row.btnRejectJoin, &row, [this, &row] { OnClickReject(*row.data); });
}

void UiGuildRecruitment::OnClickAccept(const DataUser& applicant) {
  // The exchange sets the flag and gives its former value, so a second click before the answer, on
  // this row or another, is dropped.
  if (std::exchange(isRequest, true)) return;
  GuildManager::Instance()->RequestAcceptJoinGuild(applicant, engine::owned(this, &UiGuildRecruitment::OnAnswer));
}

void UiGuildRecruitment::OnClickReject(const DataUser& applicant) {
  if (std::exchange(isRequest, true)) return;
  GuildManager::Instance()->RequestRejectJoinGuild(applicant, engine::owned(this, &UiGuildRecruitment::OnAnswer));
}

void UiGuildRecruitment::OnAnswer(EStatusMemberGuild answer) {
  // Cleared before the test of enabled(), so an answer to a hidden screen ends the request as
  // well.
  isRequest = false;
  if (!enabled()) return;
  switch (answer) {
    case EStatusMemberGuild::Success:
      ShowToast("request_success");
      break;
    case EStatusMemberGuild::NotPermission:
      ShowToast("not_permission_to_action");
      // Without the permission there is nothing left to do here. The refresh at the end still
      // runs, for the other screens.
      Hide();
      break;
    case EStatusMemberGuild::FullSlot:
      ShowToast("full_slot_guild");
      break;
    case EStatusMemberGuild::JoinOtherGuild:
      ShowToast("player_join_other_guild");
      break;
    case EStatusMemberGuild::WasKicked:
      ShowToast("was_kicked_guild");
      // The player is out of his guild, so the open screens go first and the hall is then shown
      // anew. The return skips the refresh below.
      UIManager::Instance()->HideAll();
      return GuildScreens::ShowGuild();
    default:
      return ShowToast("request_faild");
  }
  UIManager::Instance()->RefreshUI();
}
