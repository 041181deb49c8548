/*
 * Answers the guild requests on a working copy of the guild book. Serve wraps every handler: it
 * takes the copy from the ledger, settles it to the request's time, runs the handler and writes
 * the copy back if it has changed. Handlers can therefore change the book freely, and one that
 * throws leaves the ledger's value alone. What a member may do is looked up in the roles table by
 * his seat in the book, and RecordOf joins seats with accounts for the answers that show a guild.
 */
#include "server/Guilds.h"

#include "engine/At.h"
#include "engine/Content.h"
#include "engine/Dates.h"
#include "engine/Text.h"
#include "records/tables/DB_Guild.h"
#include "server/Rivals.h"

using engine::Millis;

namespace server {

namespace {

constexpr std::int64_t UntilFirstVisit = Millis::Minute, UntilRivalAccepts = 2 * Millis::Minute;
constexpr int MostMembers = 30;
constexpr std::size_t LongestName = 24, LongestDescription = 120;

std::shared_ptr<DB_Guild> rights() {
  return engine::Content::record<DB_Guild>("Data/Guilds/Roles");
}

// An answer that has no guild to tell of.
template <class Status>
std::string onlyStatus(Status status) {
  return ToText(DataGuild{.status = static_cast<int>(status)});
}

std::string withRole(EStatusMemberGuild status, EPermissionGuild role = EPermissionGuild::None) {
  return ToText(DataUser{.status = static_cast<int>(status), .permissionGuild = role});
}

// Of what a player sends, only this much is his to say.
void takeProfile(DataGuild& profile, DataGuild wish) {
  wish.name = std::string(engine::beginningOf(wish.name, LongestName));
  wish.description = std::string(engine::beginningOf(wish.description, LongestDescription));
  // The limit is carried over from the present profile, so a wish can't make the guild larger.
  wish.maxMember = profile.maxMember;
  profile.UpdateProfile(wish);
  profile.recruitDeclaration = profile.description;
}

}

Guilds::Guilds(const std::filesystem::path& folder, Routes& routes, Accounts& accounts, Mails& mails)
    : ledger(folder / GuildBook::File), accounts(accounts), mails(mails) {
  const std::pair<const char*, Answer> answers[] = {{"guild/index-all", &Guilds::IndexAll},
                                                    {"guild/index", &Guilds::Index},
                                                    {"guild/show", &Guilds::Show},
                                                    {"guild/store", &Guilds::Create},
                                                    {"guild/update", &Guilds::Update},
                                                    {"guild-role/get-permission", &Guilds::Permissions},
                                                    {"guild-request/store", &Guilds::Join},
                                                    {"guild-request/self-destroy", &Guilds::CancelJoin},
                                                    {"guild-request/destroy", &Guilds::Decide},
                                                    {"guild-member/get-accept-join-guild", &Guilds::CheckJoin},
                                                    {"guild-member/destroy", &Guilds::Leave},
                                                    {"guild-member/destroy-member", &Guilds::Kick},
                                                    {"guild-member/update-member-role", &Guilds::ChangeRole}};
  // Each path is bound to Serve with its handler as an argument, so none can skip the settling and
  // saving. The routes and the hook below keep this, so the object has to stay where it is.
  for (const auto& [path, answer] : answers) routes[path] = std::bind_front(&Guilds::Serve, this, answer);
  accounts.beforeSync = std::bind_front(&Guilds::AddMembership, this);
}

std::string Guilds::Serve(Answer answer, const Request& request) {
  // No request may act in the name of one of the computer's players. The exception reaches the
  // game as a failed request.
  if (request.UserId().empty() || IsRival(request.UserId())) throw std::invalid_argument("no player asks");
  book = ledger.Read();
  book.Settle(request.now, [this]() -> const auto& { return accounts.Rivals(); });
  const std::string text = (this->*answer)(request);
  // Both are compared as text, so a request that changes nothing writes nothing. Settling counts
  // as a change too, so even a mere listing can save. When the write throws, the request fails and
  // no answer is given.
  if (ToText(book) != ToText(ledger.Read())) ledger.Write([this](GuildBook& kept) { kept = book; });
  return text;
}

// A saved account may be older than its owner's last step in or out of a guild.
void Guilds::AddMembership(DataUser& account) {
  // This replaces the working copy, so it must not run in the middle of an answer, whose unsaved
  // changes would be lost. Nothing is settled here.
  book = ledger.Read();
  Guild* const guild = book.GuildOf(account.userId);
  // Both fields are set even without a guild, so that an account which still names one is put
  // right.
  account.guildId = guild ? guild->profile.id : 0;
  account.permissionGuild = guild ? guild->Member(account.userId)->role : EPermissionGuild::None;
}

// Builds the record on a copy of the profile, so that translated mottos and the lists of people
// never get into the book.
DataGuild Guilds::RecordOf(const Guild& guild, int status) {
  const auto playerOn = [this](const Seat& seat, int guildId) {
    // A seat whose account can't be found is still shown, under a plain name. The guild's fields
    // below come from the seat and not from the account.
    const auto player = std::make_shared<DataUser>(accounts.Find(seat.userId).value_or(DataUser{.name = "Player"}));
    player->userId = seat.userId;
    player->guildId = guildId;
    player->permissionGuild = guildId > 0 ? seat.role : EPermissionGuild::None;
    player->pointActivityGuild = seat.points;
    return player;
  };
  DataGuild record = guild.profile;
  // Only the copy is translated. The book keeps the motto as it was stored.
  record.description = MottoToShow(record.description);
  record.recruitDeclaration = MottoToShow(record.recruitDeclaration);
  record.status = status;
  for (const Seat& seat : guild.members) record.members.push_back(playerOn(seat, record.id));
  // An applicant gets 0 as his guild, and with it the role None, since he belongs to none yet.
  for (const Seat& seat : guild.applicants) record.memberRequestJoin.push_back(playerOn(seat, 0));
  // Sorted by role from the greatest value down. Being stable, it leaves members of the same role
  // in the order in which they joined.
  std::ranges::stable_sort(record.members, std::greater(), &DataUser::permissionGuild);
  return record;
}

// ---- Looking

std::string Guilds::IndexAll(const Request&) {
  std::vector<DataShortGuild> index;
  for (const Guild& guild : book.guilds) index.push_back({guild.profile.id, guild.profile.name});
  return ToText(index);
}

std::string Guilds::Index(const Request&) {
  std::vector<DataGuild> records;
  for (const Guild& guild : book.guilds) records.push_back(RecordOf(guild));
  return ToText(records);
}

std::string Guilds::Show(const Request& request) {
  const Guild* const guild = book.Find(request.Number("guildId"));
  // An id that is in no guild gets an otherwise default record with that id, not a failure.
  return ToText(guild ? RecordOf(*guild) : DataGuild{.id = request.Number("guildId")});
}

std::string Guilds::Permissions(const Request&) {
  return ToText(*rights());
}

// ---- Coming and going

std::string Guilds::Create(const Request& request) {
  const DataGuild wish = FromText<DataGuild>(request.body);
  // A founder needs a name for the guild, an account, and no seat elsewhere. "0" can stand for a
  // refusal because guild ids begin at 1.
  if (wish.name.empty() || book.GuildOf(request.UserId()) || !accounts.Find(request.UserId())) return "0";
  DataGuild profile{.verApp = request.Text("verApp"), .maxMember = MostMembers};
  takeProfile(profile, wish);
  Guild& guild = book.Found(profile, request.UserId(), request.now);
  // Only this starts the visits. The computer's guilds keep 0 here, so no rival comes to them.
  guild.nextVisit = request.now + UntilFirstVisit;
  Welcome(request);
  return std::to_string(guild.profile.id);
}

// The letter has one id, so only the first guild brings it.
void Guilds::Welcome(const Request& request) {
  mails.Send(request.UserId(), Mails::Letter("first_guild"));
}

// Also tells a player whom a member has accepted through Decide: his next Join or CheckJoin finds
// him seated and ends here, and the letter goes out then.
std::string Guilds::Joined(const Guild& guild, const Request& request) {
  Welcome(request);
  return ToText(RecordOf(guild, static_cast<int>(EStatusJoinGuild::Success)));
}

std::string Guilds::Join(const Request& request) {
  const std::string userId = request.UserId();
  // Asking again does no harm: whoever has a guild gets Success with that one, whichever he has
  // asked for.
  if (const Guild* const own = book.GuildOf(userId)) return Joined(*own, request);
  const auto rank = static_cast<EMilitaryRank>(request.Number("rank"));
  const auto isOpen = [](const Guild& guild) {
    return guild.profile.verificationType == EGuildVerification::AnyoneCanJoin;
  };
  const auto guild = std::ranges::find_if(book.guilds, [&](const Guild& any) {
    // Without a guildId the first open guild that admits his rank is taken. With one, only that
    // guild will do, and it may be one that asks for approval.
    const bool isMeant = request.Text("guildId").empty() ? isOpen(any) : any.profile.id == request.Number("guildId");
    return isMeant && any.Admits(rank);
  });
  // One answer stands for an unknown guild, a full one, a closed one and a rank that is too low.
  if (guild == book.guilds.end()) return onlyStatus(EStatusJoinGuild::HasNotAccept);
  if (!isOpen(*guild)) {
    // A repeated request keeps the old since, so that it doesn't start the wait in CheckJoin over
    // again.
    if (!guild->Applicant(userId)) guild->applicants.push_back({.userId = userId, .since = request.now});
    return onlyStatus(EStatusJoinGuild::WaitAccept);
  }
  book.Admit(*guild, userId, EPermissionGuild::Member, request.now);
  return Joined(*guild, request);
}

std::string Guilds::CancelJoin(const Request& request) {
  if (Guild* const guild = book.Find(request.Number("guildId"))) {
    std::erase_if(guild->applicants, [&](const Seat& seat) { return seat.userId == request.UserId(); });
  }
  // Also the answer when there was nothing to withdraw.
  return "1";
}

// A rival who leads a guild accepts here and nowhere else, so that no player is in a guild before he can know it.
std::string Guilds::CheckJoin(const Request& request) {
  const std::string userId = request.UserId();
  if (const Guild* const own = book.GuildOf(userId)) return Joined(*own, request);
  bool waits = false;
  for (Guild& guild : book.guilds) {
    const Seat* const seat = guild.Applicant(userId);
    // Noted before the tests below, so that an application which isn't ready yet is answered with
    // WaitAccept.
    waits |= seat != nullptr;
    // With a wait of two minutes, an application from 10:00:00 still waits at 10:01:59 and is
    // accepted from 10:02:00 on. An application to a guild of players is passed over, as it needs
    // Decide.
    if (!seat || !guild.IsLedByRival() || guild.IsFull() || request.now - seat->since < UntilRivalAccepts) continue;
    // Admit erases him from every queue, so seat is no longer valid after this, and the loop has
    // to end here.
    book.Admit(guild, userId, EPermissionGuild::Member, request.now);
    return Joined(guild, request);
  }
  return onlyStatus(waits ? EStatusJoinGuild::WaitAccept : EStatusJoinGuild::HasNotAccept);
}

std::string Guilds::Leave(const Request& request) {
  Guild* const guild = book.GuildOf(request.UserId());
  if (!guild) return "1";
  // A leader can leave only as the last member. Otherwise he has to promote somebody to Leader
  // first, which ChangeRole allows for.
  if (guild->Member(request.UserId())->role == EPermissionGuild::Leader && guild->members.size() > 1) return "0";
  std::erase_if(guild->members, [&](const Seat& seat) { return seat.userId == request.UserId(); });
  // A guild without members is dissolved, and its queue goes with it. The pointer guild must not
  // be used after this.
  std::erase_if(book.guilds, [](const Guild& any) { return any.members.empty(); });
  return "1";
}

// ---- Running a guild

std::string Guilds::Update(const Request& request) {
  using enum EStatusMemberGuild;
  Guild* const guild = book.GuildOf(request.UserId());
  // The guild in the request has to be the one he sits in now. A game that still shows a former
  // guild learns here that he is out.
  if (!guild || guild->profile.id != request.Number("guildId")) return withRole(WasKicked);
  const EPermissionGuild role = guild->Member(request.UserId())->role;
  if (!rights()->Allows(role, &DB_PermissionGuild::updateProfile)) return withRole(NotPermission, role);
  if (request.Text("name").empty()) return withRole(Error, role);
  takeProfile(guild->profile,
              {.name = request.Text("name"),
               .description = request.Text("description"),
               .avaId = request.Number("avaId"),
               .frameId = request.Number("frameId"),
               .backgroundId = request.Number("backgroundId"),
               .rqMilitary = static_cast<EMilitaryRank>(request.Number("rqMilitary")),
               .verificationType = static_cast<EGuildVerification>(request.Number("verificationType"))});
  // The next visit is due a minute after the change instead of up to six hours later, so new entry
  // rules are soon tried. A guild at 0 stays without visits.
  if (guild->nextVisit > 0) guild->nextVisit = request.now + UntilFirstVisit;
  return withRole(Success, role);
}

std::string Guilds::Decide(const Request& request) {
  using enum EStatusMemberGuild;
  Guild* const guild = book.GuildOf(request.UserId());
  if (!guild) return onlyStatus(WasKicked);
  // The record is built when this is called, so after a decision it shows the members and the
  // queue as they are then.
  const auto answer = [&](EStatusMemberGuild status) { return ToText(RecordOf(*guild, static_cast<int>(status))); };
  const bool isAccept = request.Number("actionType") == static_cast<int>(EActionJoinGuild::AcceptJoin);
  const auto right = isAccept ? &DB_PermissionGuild::acceptJoin : &DB_PermissionGuild::rejectJoin;
  const std::string applicantId = request.Text("requestUserId");
  if (!rights()->Allows(guild->Member(request.UserId())->role, right)) return answer(NotPermission);
  // He isn't waiting here: he may have withdrawn, or a seat elsewhere has cleared his
  // applications.
  if (!guild->Applicant(applicantId)) return answer(JoinOtherGuild);
  // Admit doesn't look at the limit, so it is checked here. A full guild can still turn applicants
  // away.
  if (isAccept && guild->IsFull()) return answer(FullSlot);
  if (isAccept) book.Admit(*guild, applicantId, EPermissionGuild::Member, request.now);
  // After an acceptance Admit has removed him already. For a rejection this is the whole decision.
  std::erase_if(guild->applicants, [&](const Seat& seat) { return seat.userId == applicantId; });
  return answer(Success);
}

std::string Guilds::Kick(const Request& request) {
  using enum EStatusMemberGuild;
  Guild* const guild = book.GuildOf(request.UserId());
  if (!guild) return withRole(WasKicked);
  const EPermissionGuild role = guild->Member(request.UserId())->role;
  const Seat* const target = guild->Member(request.Text("memberId"));
  // The right depends on both roles. Somebody who isn't a member any more needs no right, and the
  // answer is Success because he is gone.
  if (target && !rights()->Allows(role, &DB_PermissionGuild::kick, target->role)) return withRole(NotPermission, role);
  std::erase_if(guild->members, [&](const Seat& seat) { return seat.userId == request.Text("memberId"); });
  return withRole(Success, role);
}

std::string Guilds::ChangeRole(const Request& request) {
  using enum EStatusMemberGuild;
  Guild* const guild = book.GuildOf(request.UserId());
  if (!guild) return withRole(WasKicked);
  // Caller and target lie in the same vector. Nothing below adds or removes a member, so both stay
  // valid.
  Seat& caller = *guild->Member(request.UserId());
  Seat* const target = guild->Member(request.Text("memberId"));
  if (!target) return withRole(WasLeaveGuild);
  const bool isPromotion = request.Number("actionType") == static_cast<int>(EActionGuild::Promote);
  const auto table = rights();
  const auto right = isPromotion ? &DB_PermissionGuild::promote : &DB_PermissionGuild::demote;
  if (!table->Allows(caller.role, right, target->role)) return withRole(NotPermission, caller.role);
  // Roles move one step along levelPermission: from level 2, a promotion looks up entry 3 and a
  // demotion entry 1.
  const int level = table->LevelOf(target->role) + (isPromotion ? 1 : -1);
  target->role = engine::at(table->levelPermission, level);
  // Leadership is handed over, not shared: the caller steps down in the same request.
  if (target->role == EPermissionGuild::Leader) caller.role = EPermissionGuild::Coleader;
  // Success tells the target's new role, while the refusal above tells the caller's own.
  return withRole(Success, target->role);
}

}
