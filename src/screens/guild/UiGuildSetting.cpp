/*
 * Edits a copy of the guild's data and sends it to the server once it is confirmed. Show closes
 * both drop-downs and hands Edit the current guild, or an empty record without one. Each choice
 * writes into data and calls RefreshUI, which redraws captions, marks and rank rows from it.
 * OnClickConfirm starts the waiting state and the request, and OnAnswer ends that state and
 * decides whether the screen stays open.
 */
#include "screens/guild/UiGuildSetting.h"

#include "data/ranks/MilitaryManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/guild/GuildLook.h"
#include "screens/guild/GuildScreens.h"
#include "social/guild/GuildManager.h"
#include "widgets/ButtonSprite.h"
#include "widgets/Waiting.h"

DESCRIBE(BtnRequireRankGuild, engine::Component, btn, imgRank, txtRank)
DESCRIBE(DropDown, void, panel, bntShowDown, bntShowUp)
DESCRIBE(UiGuildSetting, GuildForm, btnConfirm, spBtnSelect, opVerification, txtVerification, btnOpVerification,
         opRqRank, txtRequireRank, imgRequireRank, btnRankPf, holdRank)

void DropDown::SetOpen(bool isOpen) const {
  panel->setActive(isOpen);
  // The two buttons take turns: exactly one of them is active, so the panel can be either opened
  // or closed, never both.
  bntShowDown->object().setActive(!isOpen);
  bntShowUp->object().setActive(isOpen);
}

void UiGuildSetting::Setup() {
  GuildForm::Setup();
  BindClick(btnConfirm, this, &UiGuildSetting::OnClickConfirm);
  // Pointers to the members are captured, not the loop's own variable, so they stay valid as long
  // as the screen does.
  for (const DropDown* const choices : {&opVerification, &opRqRank}) {
    BindClick(choices->bntShowDown, this, [this, choices] { Open(choices); });
    BindClick(choices->bntShowUp, this, [this] { Open(nullptr); });
  }
  for (const EGuildVerification type : engine::allOf<EGuildVerification>()) {
    // The enum's value is the index, so the list needs one button for each value, in the enum's
    // order.
    BindClick(engine::at(btnOpVerification, static_cast<int>(type)), this,
              [this, type] { OnClickOpVerification(type); });
  }
}

void UiGuildSetting::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  Open(nullptr);
  const DataGuildRef guild = GuildManager::Instance()->dataGuild;
  // The conditional yields a new DataGuild in both cases, so edits that are never confirmed leave
  // the manager's record alone.
  Edit(guild ? *guild : DataGuild());
}

void UiGuildSetting::RefreshUI() {
  GuildForm::RefreshUI();
  UIExtention::SetText(txtVerification, GuildManager::GetVerificationKey(data.verificationType));
  for (const EGuildVerification type : engine::allOf<EGuildVerification>()) {
    SetButtonSprite(engine::at(btnOpVerification, static_cast<int>(type)), spBtnSelect, type == data.verificationType);
  }
  GuildLook::ShowRank(imgRequireRank, txtRequireRank, data.rqMilitary);
  ShowRanks();
}

void UiGuildSetting::Open(const DropDown* wanted) {
  // Compares addresses: Open(&opRqRank) opens the ranks and closes the verification, while nullptr
  // matches neither and closes both.
  for (const DropDown* const choices : {&opVerification, &opRqRank}) choices->SetOpen(choices == wanted);
}

void UiGuildSetting::ShowRanks() {
  const std::vector<DB_Military>& ranks = MilitaryManager::Instance()->_dbMilitary;
  const auto fill = [&](BtnRequireRankGuild& choice, std::size_t i) {
    const EMilitaryRank rank = ranks[i].type;
    // fill can meet the same row again on a later refresh, so the click is bound the first time
    // only. The row keeps the rank it was bound with, which relies on the order of _dbMilitary
    // staying the same.
    if (!std::exchange(choice.IsSetup, true)) BindClick(choice.btn, this, [this, rank] { OnClickRqRank(rank); });
    choice.object().name = engine::nameOf(rank);
    choice.object().show();
    GuildLook::ShowRank(choice.imgRank, choice.txtRank, rank);
    SetButtonSprite(choice.btn, spBtnSelect, rank == data.rqMilitary);
  };
  MasterHelper::InitListObj(ranks.size(), btnRankPf, listRank, holdRank, fill);
}

void UiGuildSetting::OnClickOpVerification(EGuildVerification type) {
  data.verificationType = type;
  RefreshUI();
}

void UiGuildSetting::OnClickRqRank(EMilitaryRank rank) {
  data.rqMilitary = rank;
  RefreshUI();
}

void UiGuildSetting::OnClickConfirm() {
  // Refused fields stop here, before Begin, so no waiting state is left without an answer to end
  // it.
  if (!TakeFields()) return;
  Waiting::Begin();
  GuildManager::Instance()->RequestUpdateProfileGuild(data, engine::owned(this, &UiGuildSetting::OnAnswer));
}

void UiGuildSetting::OnAnswer(EStatusMemberGuild answer) {
  // Comes before the check below, so that waiting ends even if the screen was closed before the
  // answer.
  Waiting::End();
  if (!enabled()) return;
  switch (answer) {
    case EStatusMemberGuild::Error:
      // The screen stays open with the player's edits, so he can confirm again.
      return ShowToast("request_faild");
    case EStatusMemberGuild::WasKicked:
      ShowToast("was_kicked_guild");
      Hide();
      return GuildScreens::ShowGuild();
    case EStatusMemberGuild::Success:
    case EStatusMemberGuild::NotPermission:
      ShowToast(answer == EStatusMemberGuild::Success ? "request_success" : "not_permission_to_action");
      Hide();
      // Runs after Hide, so the screens that remain are redrawn with what the answer changed.
      return UIManager::Instance()->RefreshUI();
    default:
      // The wait ends at the time of the last request plus the required gap: a stamp of 1000 and a
      // gap of 60 give 1060.
      return Waiting::ToastUntil(GuildManager::GetTimestampRequest(GuildManager::Kind::UpdateProfile) +
                                 GuildManager::TIMESPAN_RQ_UPDATE_PROFILE);
  }
}
