/*
 * Keeps the guilds as plain values and moves them forward to a given time when asked. Settle
 * founds the content table's guilds in an empty book, then makes up for the visits that have
 * fallen due and turns full days into points. Whoever gets a seat gets it through Admit, which
 * also withdraws his applications elsewhere. Pointers and references to guilds and seats hold only
 * until the vector behind them grows or shrinks.
 */
#include "server/GuildBook.h"

#include "engine/At.h"
#include "engine/Content.h"
#include "engine/Dates.h"
#include "records/tables/DB_Guild.h"
#include "server/Request.h"
#include "server/Rivals.h"

using engine::Millis;

namespace server {

DESCRIBE(Seat, void, userId, role, since, points)
DESCRIBE(Guild, void, profile, members, applicants, nextVisit, visits)
DESCRIBE(GuildBook, void, lastId, guilds)

namespace {

constexpr std::int64_t BetweenVisits = 6 * Millis::Hour;
constexpr int PointsADay = 10;
constexpr std::size_t MostRivalsWaiting = 3;

struct RivalsGuild {
  DESCRIBED(RivalsGuild)
  DataGuild profile;
  engine::OrderedMap<std::string, std::string> mottoIn;  // other languages
  int daysOld = 0;
  std::vector<std::string> members;  // the Leader, a Coleader, two Elders, and the rest
};
DESCRIBE(RivalsGuild, void, profile, mottoIn, daysOld, members)

struct RivalsGuilds {
  DESCRIBED(RivalsGuilds)
  std::vector<RivalsGuild> guilds;
};
DESCRIBE(RivalsGuilds, void, guilds)

void earnPoints(Guild& guild, std::int64_t now) {
  DataGuild& profile = guild.profile;
  for (Seat& member : guild.members) {
    // Only full days count, and since moves on by just those, so the rest isn't lost: after two
    // and a half days a member gets 20 points and keeps half a day towards the next 10. A since
    // that lies in the future counts as no days.
    const std::int64_t days = std::max<std::int64_t>(now - member.since, 0) / Millis::Day;
    member.since += days * Millis::Day;
    member.points += static_cast<int>(days) * PointsADay;
    profile.pointActivity += static_cast<int>(days) * PointsADay;
  }
  const auto levels = engine::Content::record<DB_LevelGuild>("Data/Guilds/Levels");
  // Levels are paid for with points: if level 1 needs 100, a guild with 130 becomes level 2 and
  // keeps 30. One pass can climb several levels, up to the number of entries in rqPoint.
  for (; std::cmp_less(profile.level, levels->rqPoint.size()); ++profile.level) {
    const int needed = engine::at(levels->rqPoint, profile.level - 1);
    if (profile.pointActivity < needed) break;
    profile.pointActivity -= needed;
  }
}

}

Seat* Guild::Member(std::string_view userId) {
  return engine::findBy(members, userId, &Seat::userId);
}
Seat* Guild::Applicant(std::string_view userId) {
  return engine::findBy(applicants, userId, &Seat::userId);
}

bool Guild::Admits(EMilitaryRank rank) const {
  return profile.verificationType != EGuildVerification::UnableToJoin && !IsFull() && rank >= profile.rqMilitary;
}

// A guild without a leader counts as not led by a rival.
bool Guild::IsLedByRival() const {
  const auto leader = std::ranges::find(members, EPermissionGuild::Leader, &Seat::role);
  return leader != members.end() && IsRival(leader->userId);
}

Guild* GuildBook::Find(int id) {
  const auto found = std::ranges::find_if(guilds, [id](const Guild& guild) { return guild.profile.id == id; });
  return found == guilds.end() ? nullptr : &*found;
}

Guild* GuildBook::GuildOf(std::string_view userId) {
  const auto found = std::ranges::find_if(guilds, [userId](Guild& guild) { return guild.Member(userId) != nullptr; });
  return found == guilds.end() ? nullptr : &*found;
}

// Ids count up from 1 and aren't given again after a guild is gone, which leaves 0 free to mean no
// guild.
Guild& GuildBook::Found(DataGuild profile, const std::string& leaderId, std::int64_t now) {
  profile.id = ++lastId;
  profile.createTime = now;
  profile.level = 1;
  Guild& guild = guilds.emplace_back(Guild{.profile = std::move(profile)});
  Admit(guild, leaderId, EPermissionGuild::Leader, now);
  return guild;
}

// Checks neither for room nor for a seat in another guild, so the caller has to have done both.
void GuildBook::Admit(Guild& guild, const std::string& userId, EPermissionGuild role, std::int64_t now) {
  guild.members.push_back({userId, role, now});
  // The caller's userId may be a string inside one of the queues that are about to be erased from,
  // so the comparison uses the new member's own copy.
  const std::string& admitted = guild.members.back().userId;
  for (Guild& any : guilds) std::erase_if(any.applicants, [&](const Seat& seat) { return seat.userId == admitted; });
}

// Knows a computer's motto by its text, in whichever language it stands, and falls back on the
// row's description when there is no translation into the game's language.
std::string MottoToShow(const std::string& motto) {
  const std::string language = languageOfGame();
  const auto table = engine::Content::record<RivalsGuilds>("Server/Guilds");
  for (const RivalsGuild& row : table->guilds) {
    const auto isIt = [&](const auto& translation) { return translation.second == motto; };
    if (motto != row.profile.description && std::ranges::none_of(row.mottoIn, isIt)) continue;
    return row.mottoIn.contains(language) ? row.mottoIn.at(language) : row.profile.description;
  }
  return motto;
}

void GuildBook::Settle(std::int64_t now, const std::function<const std::vector<DataUser>&()>& rivals) {
  // Founding raises lastId for good, so guilds that are dissolved later don't come back.
  if (lastId == 0) FoundRivalsGuilds(now);
  for (Guild& guild : guilds) {
    // Missed visits are made up for one by one: if one was due 13 hours ago, visits happen for 13,
    // 7 and 1 hours ago, and the next is due in 5. The rivals are asked for only when a visit is
    // due.
    for (; guild.nextVisit > 0 && guild.nextVisit <= now; guild.nextVisit += BetweenVisits) Visit(guild, rivals());
    // Comes after the visits, so that a rival who has just joined at a past time gets his points
    // for the days since.
    earnPoints(guild, now);
  }
}

void GuildBook::FoundRivalsGuilds(std::int64_t now) {
  using enum EPermissionGuild;
  constexpr std::array Roles{Leader, Coleader, Elder, Elder, Member};
  const auto table = engine::Content::record<RivalsGuilds>("Server/Guilds");
  for (const RivalsGuild& row : table->guilds) {
    const std::int64_t founded = now - row.daysOld * Millis::Day;
    // A row without members throws here, before its size is divided by below.
    Guild& guild = Found(row.profile, row.members.at(0), founded);
    guild.profile.recruitDeclaration = guild.profile.description;
    // The later ones have come one after the other, over the life of the guild.
    const std::int64_t between = (now - founded) / std::ssize(row.members);
    for (std::size_t i = 1; i < row.members.size(); ++i) {
      // Each counts from the one before: in a guild of five that is 10 days old, they came on days
      // 0, 2, 4, 6 and 8.
      Admit(guild, row.members[i], Roles[std::min(i, Roles.size() - 1)], guild.members.back().since + between);
    }
  }
}

// Each visit is by another rival, so that one who was sent away isn't the next at the door.
void GuildBook::Visit(Guild& guild, const std::vector<DataUser>& rivals) {
  const bool isOpen = guild.profile.verificationType == EGuildVerification::AnyoneCanJoin;
  if (!isOpen && guild.applicants.size() >= MostRivalsWaiting) return;
  std::vector<const DataUser*> free;
  for (const DataUser& rival : rivals) {
    if (guild.Admits(rival.rank) && !GuildOf(rival.userId) && !guild.Applicant(rival.userId)) free.push_back(&rival);
  }
  if (free.empty()) return;
  constexpr std::size_t Stride = 7;  // through the ranks
  // With 10 free rivals the picks are 0, 7, 4, 1 and so on, as long as the list stays the same.
  // The count goes up only when somebody comes.
  const std::string& userId = free[static_cast<std::size_t>(guild.visits++) * Stride % free.size()]->userId;
  // The time of the visit is used and not the present, so that a visit made up for late still
  // earns from its own day.
  if (isOpen) return Admit(guild, userId, EPermissionGuild::Member, guild.nextVisit);
  guild.applicants.push_back({.userId = userId, .since = guild.nextVisit});
}

}
