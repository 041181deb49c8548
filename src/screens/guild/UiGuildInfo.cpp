/*
 * Runs the page of the player's own guild. Show draws what is known at once and asks the server
 * for the guild; the answer refreshes the open screens through the UI manager. The settings and
 * invite buttons depend on the player's role, which is tested again at the click. The time of the
 * last invitation is kept outside the class, so it outlasts the page.
 */
#include "screens/guild/UiGuildInfo.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/ReusedList.h"
#include "engine/Time.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "screens/guild/GuildLook.h"
#include "screens/guild/GuildScreens.h"
#include "screens/guild/HoldUserInfoInGuild.h"
#include "social/chat/ChatManager.h"
#include "social/guild/GuildManager.h"
#include "widgets/Waiting.h"

DESCRIBE(UiGuildInfo, UIBase, look, listMember, btnManager, btnRecruitment, btnSetting, btnGuildList, btnInvite,
         btnLeave, tabManager, notiRecruitment)

using namespace GuildScreens;

namespace {

// Empty before the first attempt, which therefore has no wait.
engine::PerRun<std::optional<double>> timeInviteJoinGuild;  // of the last attempt, in seconds of real time

}

void UiGuildInfo::Setup() {
  UIBase::Setup();
  BindClick(btnManager, this, [this] { tabManager->setActive(!tabManager->active()); });
  BindClick(btnRecruitment, this, [] { UIManager::Instance()->ShowUI(UIName::GuildRecruitment); });
  BindClick(btnGuildList, this, [] { UIManager::Instance()->ShowUI(UIName::GuildListPopup); });
  BindClick(btnSetting, this, &UiGuildInfo::OnClickSetting);
  BindClick(btnInvite, this, &UiGuildInfo::OnClickInvite);
  BindClick(btnLeave, this, &UiGuildInfo::OnClickLeave);
  // These handlers come on top of the ones bound above: a click on one of the three also folds the
  // tab away.
  for (const auto& choice : {btnSetting, btnGuildList, btnLeave})
    choice->clicked.add(this, [this] { tabManager->hide(); });
}

void UiGuildInfo::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  tabManager->hide();
  RefreshUI();
  // Whoever comes from the guild's boss may be looking at the boss's page when the answer comes. It concerns that too.
  const auto onAnswer = [](EStatusMemberGuild answer) {
    // It is the hall that must be open, not this page, so whileShown would drop answers that are
    // wanted here.
    if (!UIManager::Instance()->GetUiActive(UIName::Guild)) return;
    UIManager::Instance()->RefreshUI();
    if (answer == EStatusMemberGuild::WasKicked) ShowToast("was_kicked_guild");
  };
  GuildManager::Instance()->RequestGuildInfo(DataManager::Instance()->GetMyInfo().guildId,
                                             engine::owned(this, onAnswer), true);
}

void UiGuildInfo::RefreshUI() {
  const auto guilds = GuildManager::Instance();
  notiRecruitment->setActive(GuildManager::GetNotiGuild(0));
  ActiveButtonPermission();
  const DataGuildRef guild = guilds->GetOwnGuildToShow();
  // Without members there is nothing to draw and the page keeps its former content, but the dot
  // and the buttons above are already up to date.
  if (!guild || guild->members.empty()) return;
  look->Show(*guild);
  engine::Scroll& scroll = *listMember->object().get<engine::Scroll>();
  // The place is read before the rows are filled and set again after. The cap is for a list that
  // has become shorter: from 900, with the furthest offset now 700, it goes to 700.
  const float place = scroll.offset().y;
  HoldUserInfoInGuild::Fill(*listMember, guild, UIName::GuildUserInfo);
  scroll.setOffset({0, std::min(place, scroll.furthest().y)});
}

void UiGuildInfo::ActiveButtonPermission() {
  btnSetting->object().setActive(GuildManager::Instance()->CanSettingGuild(OwnRole()));
  btnInvite->object().setActive(GuildManager::Instance()->CanInviteUser(OwnRole()));
}

void UiGuildInfo::OnClickSetting() {
  // The role may have changed since the button was last shown or hidden.
  if (!GuildManager::Instance()->CanSettingGuild(OwnRole())) return ShowToast("not_permission_to_action");
  UIManager::Instance()->ShowUI(UIName::GuildSetting);
}

void UiGuildInfo::OnClickLeave() {
  const bool hasMates = GuildManager::Instance()->dataGuild->members.size() > 1;
  // A leader with mates can't leave. His popup gets an empty callback, so confirming it sends no
  // request. A leader who is alone in the guild goes on to the question below.
  if (OwnRole() == EPermissionGuild::Leader && hasMates) return Confirm("you_need_promote_other", {});
  const auto onAnswer = whileShown(this, [](EStatusMemberGuild answer) {
    if (answer != EStatusMemberGuild::Success) return ShowToast("leave_guild_faild");
    ShowToast("leave_guild_success");
    ShowGuild();
  });
  Confirm("sure_leave_guild", [onAnswer] { GuildManager::Instance()->RequestLeaveGuild(onAnswer); });
}

// An invitation is a message in the global chat.
void UiGuildInfo::OnClickInvite() {
  constexpr double BetweenInvitations = 600;  // seconds
  std::optional<double>& last = *timeInviteJoinGuild;
  // If the last attempt was at 1000 and it is now 1200, wait is 1000 + 600 - 1200 = 400, and the
  // toast is given 400000 milliseconds. Without an earlier attempt the -1 lets the click through.
  const double wait = last ? *last + BetweenInvitations - engine::Time::real() : -1;
  if (wait >= 0) return Waiting::ToastFor(static_cast<std::int64_t>(wait) * 1000);
  last = engine::Time::real();
  if (!GuildManager::Instance()->CanInviteUser(OwnRole())) return ShowToast("not_permission_to_action");

  DataChatGuild card;
  card.SetData(*GuildManager::Instance()->dataGuild);
  DataChat invitation = DataChat::From(DataManager::Instance()->GetMyInfo(), MGTime::GetUtcTime());
  // The card goes into the message as JSON text, and the whole message is turned into JSON again
  // below, so a reader has to parse twice.
  invitation.messageGuild = engine::toJsonText(card);
  UIManager::Instance()->ShowUI(UIName::Chat);
  ChatManager::Instance()->PushDataChatGlobal(engine::toJsonText(invitation));
}
