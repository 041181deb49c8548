// What those with a role do to their guild and its members. The server judges; its answer is then made true here.
#include "data/DataManager.h"
#include "social/guild/GuildManager.h"
#include "social/guild/GuildRequests.h"

using enum EStatusMemberGuild;

namespace {

// Works for guilds and accounts alike, as both carry a `status`. A number the enum has no name for
// passes the cast and matches no case, so it ends in the caller's fallback: FullSlot for an
// accept, NotPermission for the rest.
template <class Answer>
EStatusMemberGuild statusOf(const Answer& answer) {
  return static_cast<EStatusMemberGuild>(answer.status);
}

// Takes the applicant by value, so guild and role are set on a copy and the record held by the
// waiting callback stays as it was.
std::shared_ptr<DataUser> asMemberOf(int guildId, DataUser applicant) {
  applicant.guildId = guildId;
  applicant.permissionGuild = EPermissionGuild::Member;
  return std::make_shared<DataUser>(std::move(applicant));
}

}

void GuildManager::RequestUpdateProfileGuild(const DataGuild& data, MemberAnswer cb) {
  if (IsTooSoon(Kind::UpdateProfile, TIMESPAN_RQ_UPDATE_PROFILE)) return Tell(cb, NotRequest);
  // The profile is captured by value because the answer comes after this method has returned.
  // Nothing changes on the device until the server says Success.
  const auto take = [this, data](const std::shared_ptr<DataUser>& answer) {
    // Stamped before the outcome is looked at, so a refusal starts the wait that IsTooSoon checks
    // just as a success does.
    Stamp(Kind::UpdateProfile);
    if (statusOf(*answer) != Success) return OnRefusal(*answer);
    UpdateProfileGuild(data);
    return Success;
  };
  API_UpdateProfileGuild::Instance().RequestData(data, Answering(std::move(cb), take), ApiManager::TimeOut);
}

void GuildManager::RequestAcceptJoinGuild(const DataUser& applicant, MemberAnswer cb) {
  constexpr auto Action = EActionJoinGuild::AcceptJoin;
  const auto take = [this, applicant](const DataGuildRef& answer) { return OnDecision(Action, applicant, *answer); };
  API_AcceptJoinGuild::Instance().RequestData(Action, applicant.userId, Answering(std::move(cb), take),
                                              ApiManager::TimeOut);
}

// Goes through the same API_AcceptJoinGuild as an accept and so shares its single place: a
// rejection asked for while an accept is on its way is dropped.
void GuildManager::RequestRejectJoinGuild(const DataUser& applicant, MemberAnswer cb) {
  constexpr auto Action = EActionJoinGuild::RejectJoin;
  const auto take = [this, applicant](const DataGuildRef& answer) { return OnDecision(Action, applicant, *answer); };
  API_AcceptJoinGuild::Instance().RequestData(Action, applicant.userId, Answering(std::move(cb), take),
                                              ApiManager::TimeOut);
}

EStatusMemberGuild GuildManager::OnDecision(EActionJoinGuild action, const DataUser& applicant,
                                            const DataGuild& answer) {
  const EStatusMemberGuild status = statusOf(answer);
  const bool isAccept = action == EActionJoinGuild::AcceptJoin;
  if (status == WasKicked) {
    LeaveGuild();
    return status;
  }
  // With JoinOtherGuild the applicant is no longer to be had, so his request goes too, but only an
  // accept that succeeded makes him a member.
  if (status == Success || status == JoinOtherGuild) {
    RemoveMemberRequest(applicant);
    if (status == Success && isAccept) UpdateMember(asMemberOf(Me().guildId, applicant));
    return status;
  }
  // Whatever else stopped an accept is told as FullSlot, even Error. A rejection that failed goes
  // on and ends as NotPermission.
  if (isAccept && status != NotPermission) return FullSlot;
  // The role noted here may be out of date, so it is taken from the player's own entry in the
  // answer. Without an entry it stays as it is.
  if (const auto entry = answer.FindMember(Me().userId)) UpdatePermission(entry->permissionGuild, entry->userId);
  return NotPermission;
}

// WasKicked leaves open who is out, the member or the player. The next look at the guild tells, so it is due at once.
void GuildManager::RequestKickUser(const DataUser& member, MemberAnswer cb) {
  const auto take = [this, memberId = member.userId](const std::shared_ptr<DataUser>& answer) {
    const EStatusMemberGuild status = statusOf(*answer);
    if (status != Success && status != WasKicked && status != WasLeaveGuild) return OnRefusal(*answer);
    // Must come before KickMember: if the member is the player himself, that leaves the guild and
    // sets his guildId to 0, and the wrong timestamp would be cleared.
    if (status == WasKicked) SetTimestampRequestInfo(Me().guildId, 0);
    KickMember(memberId);
    return status;
  };
  API_KickUserInGuild::Instance().RequestData(member.userId, Answering(std::move(cb), take), ApiManager::TimeOut);
}

void GuildManager::RequestPromoteUser(const DataUser& member, MemberAnswer cb) {
  const auto take = [this, memberId = member.userId](const std::shared_ptr<DataUser>& answer) {
    const EStatusMemberGuild status = OnRoleChange(memberId, *answer);
    // Leadership passes on rather than being shared. If a promoted Coleader comes back as Leader,
    // OnRoleChange has already noted that, and the player himself now steps down to Coleader.
    const bool hasHandedOver = status == Success && answer->permissionGuild == EPermissionGuild::Leader;
    if (hasHandedOver) UpdatePermission(EPermissionGuild::Coleader, Me().userId);
    return status;
  };
  API_PromoteUserInGuild::Instance().RequestData(member.userId, Answering(std::move(cb), take), ApiManager::TimeOut);
}

void GuildManager::RequestDemoteUser(const DataUser& member, MemberAnswer cb) {
  const auto take = [this, memberId = member.userId](const auto& answer) { return OnRoleChange(memberId, *answer); };
  API_DemoteUserInGuild::Instance().RequestData(member.userId, Answering(std::move(cb), take), ApiManager::TimeOut);
}

EStatusMemberGuild GuildManager::OnRoleChange(const std::string& memberId, const DataUser& answer) {
  engine::Log::information(
      engine::format("CheckErr: status={0} role={1}", answer.status, engine::nameOf(answer.permissionGuild)));
  const EStatusMemberGuild status = statusOf(answer);
  if (status != Success && status != WasLeaveGuild) return OnRefusal(answer);
  // The new role is the one the server names, not one step up or down worked out here. A member
  // who has left in the meantime is taken off the list instead.
  status == Success ? UpdatePermission(answer.permissionGuild, memberId) : KickMember(memberId);
  return status;
}

// Only NotPermission names the player's role. In any other answer it is missing, which would read as Member.
EStatusMemberGuild GuildManager::OnRefusal(const DataUser& answer) {
  const EStatusMemberGuild status = statusOf(answer);
  if (status == WasKicked) LeaveGuild();
  if (status == NotPermission) UpdatePermission(answer.permissionGuild, Me().userId);
  // Callers hear only these three outcomes. WasLeaveGuild after a profile update, for example, is
  // told as NotPermission, yet leaves the role alone, since the line above looks at the real
  // status.
  return status == WasKicked || status == Error ? status : NotPermission;
}

// ---- What changes on this device

void GuildManager::UpdateProfileGuild(const DataGuild& data) {
  if (!HasGuildRecord()) return;
  dataGuild->UpdateProfile(data);
  SaveDataGuild();
}

void GuildManager::KickMember(const std::string& userIsKicked) {
  if (!HasGuildRecord()) return;
  // The player's own removal has to clear his role, the saved guild and the notice as well, which
  // LeaveGuild does.
  if (userIsKicked == Me().userId) return LeaveGuild();
  // Compares pointers, so it removes the very entry that FindMember found. For a stranger nothing
  // is erased and nothing is saved.
  if (std::erase(dataGuild->members, dataGuild->FindMember(userIsKicked)) > 0) SaveDataGuild();
}

void GuildManager::UpdatePermission(EPermissionGuild permissionGuild, const std::string& userId) {
  if (!HasGuildRecord()) return;
  if (const auto member = dataGuild->FindMember(userId)) {
    member->permissionGuild = permissionGuild;
    SaveDataGuild();
  }
  // Stands outside the search on purpose: the player's own role is noted in his account even when
  // the member list has no entry for him.
  if (userId == Me().userId) DataManager::Instance()->SetGuildInfor(dataGuild->id, permissionGuild);
}

void GuildManager::UpdateMember(const std::shared_ptr<DataUser>& data) {
  if (!HasGuildRecord()) return;
  data->InitData();
  // The member may be listed already, for instance when the guild was fetched anew before this
  // answer came. His entry is then overwritten in place, so he is never listed twice.
  if (const auto known = dataGuild->FindMember(data->userId)) {
    *known = *data;
  } else {
    dataGuild->members.push_back(data);
  }
  SaveDataGuild();
}

void GuildManager::RemoveMemberRequest(const DataUser& data) {
  if (!HasGuildRecord()) return;
  // Matches by userId, as the applicant given is a copy and not the object in the list.
  std::erase_if(dataGuild->memberRequestJoin, [&](const auto& applicant) { return applicant->userId == data.userId; });
  SaveDataGuild();
}
