/*
 * Fills a list row with one guild's figures and lets the player ask to join, withdraw that request
 * or open the guild's card. Init stores the record and draws it; the clicks then send requests for
 * its id. A list may give the row to another guild before an answer comes, so answers that touch
 * the row pass through WhileSameGuild.
 */
#include "screens/guild/HoldGuildInfor.h"

#include "data/ranks/MilitaryManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "screens/guild/GuildLook.h"
#include "screens/guild/GuildScreens.h"
#include "social/guild/GuildManager.h"
#include "widgets/players/PlayerLook.h"

DESCRIBE(HoldGuildInfor, engine::Component, emblem, txtName, txtMember, txtPower, txtLevel, txtPoint, txtTerms,
         btnShowInfo, btnJoin, btnCancel)

namespace {

std::string termsOf(const DataGuild& guild) {
  const std::string terms = Localized(GuildManager::GetVerificationKey(guild.verificationType));
  // NEWBIE sets no bar, so the kind of verification stands alone; any other rank is joined with it
  // in one phrase.
  if (guild.rqMilitary == EMilitaryRank::NEWBIE) return terms;
  return Localized("guild_terms_from_rank", terms,
                   Localized(MilitaryManager::Instance()->GetDbMilitary(guild.rqMilitary).name));
}

}

template <class Callback>
auto HoldGuildInfor::WhileSameGuild(Callback callback) {
  // The id is copied at the time of the click, because data may point to another guild when the
  // answer comes.
  return whileShown(this, [this, id = data->id, callback](auto answer) {
    if (data->id == id) callback(answer);
  });
}

void HoldGuildInfor::onCreated() {
  // These two may be unset, but btnShowInfo is bound without a test and has to be there in each
  // kind of row.
  if (btnJoin) BindClick(btnJoin, this, &HoldGuildInfor::OnclickJoin);
  if (btnCancel) BindClick(btnCancel, this, &HoldGuildInfor::OnclickCancel);
  BindClick(btnShowInfo, this, &HoldGuildInfor::OnClickInfo);
}

void HoldGuildInfor::Init(DataGuildRef guild) {
  data = std::move(guild);
  data->Init();
  object().name = "Guild" + std::to_string(data->id);
  emblem->Show(data->avaId, data->backgroundId);
  PlayerLook::ShowName(*txtName, data->name);
  txtMember->setText(GuildLook::Seats(data->members.size(), data->maxMember));
  txtPower->setText(std::to_string(data->GetPower()));
  txtLevel->setText(std::to_string(data->level));
  txtPoint->setText(std::to_string(data->pointActivity));
  txtTerms->setText(termsOf(*data));
  ActiveButtonRequest();
}

void HoldGuildInfor::ActiveButtonRequest() {
  // One of the two buttons shows at a time: cancel while a request to this guild waits, join
  // otherwise.
  const bool waits = GuildManager::Instance()->IsWaitingFor(data->id);
  if (btnCancel) btnCancel->object().setActive(waits);
  if (btnJoin) btnJoin->object().setActive(!waits);
}

void HoldGuildInfor::OnclickJoin() {
  const auto tell = WhileSameGuild([this](EStatusJoinGuild answer) {
    ActiveButtonRequest();
    GuildScreens::ToastJoinAnswer(answer);
  });
  // A new member leaves the list even when this row has been scrolled away.
  GuildManager::Instance()->RequestJoinGuild(data->id, [tell](EStatusJoinGuild answer) {
    tell(answer);
    if (answer == EStatusJoinGuild::Success) GuildScreens::ShowInfoTab();
  });
}

void HoldGuildInfor::OnclickCancel() {
  const auto tell = [this](EStatusJoinGuild answer) {
    GuildScreens::ToastJoinAnswer(answer);
    // After any other answer the toast is the whole reaction: the buttons and the other screens
    // stay as they are.
    if (answer != EStatusJoinGuild::Success) return;
    ActiveButtonRequest();
    UIManager::Instance()->RefreshUI();
  };
  GuildManager::Instance()->RequestCancelJoinGuild(data->id, WhileSameGuild(tell));
}

// The row's record may be older than the one that has just been fetched.
void HoldGuildInfor::OnClickInfo() {
  const auto show = [this](EStatusMemberGuild) {
    // The answer's value is not looked at. If the manager finds a record for the id, that one is
    // shown; otherwise the row's own record serves.
    const DataGuildRef fresh = GuildManager::Instance()->FindGuild(data->id);
    GuildScreens::ShowCard(fresh ? fresh : data);
  };
  GuildManager::Instance()->RequestGuildInfo(data->id, WhileSameGuild(show), true);
}
