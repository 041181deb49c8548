#pragma once

#include "records/saved/DataGuild.h"

namespace server {

// A player's place in a guild, or in the queue before it.
struct Seat {
  DESCRIBED(Seat)
  std::string userId;
  EPermissionGuild role = EPermissionGuild::Member;
  std::int64_t since = 0;  // Unix ms; for a member, the time up to which he has had his points
  int points = 0;
};

struct Guild {
  DESCRIBED(Guild)
  DataGuild profile;  // without members and applicants
  std::vector<Seat> members, applicants;
  std::int64_t nextVisit = 0;  // of a rival who looks for a guild; 0: none ever comes
  int visits = 0;

  Seat* Member(std::string_view userId);
  Seat* Applicant(std::string_view userId);
  bool IsFull() const { return std::cmp_greater_equal(members.size(), profile.maxMember); }
  // Whether somebody of this rank gets in, at once or by asking.
  bool Admits(EMilitaryRank rank) const;
  bool IsLedByRival() const;
};

// All guilds of the stand-in server. Nobody is in two of them, and nobody who is in one waits for another.
struct GuildBook {
  DESCRIBED(GuildBook)
  static constexpr char File[] = "guilds.json";  // in the server's folder

  int lastId = 0;
  std::vector<Guild> guilds;

  Guild* Find(int id);
  Guild* GuildOf(std::string_view userId);
  Guild& Found(DataGuild profile, const std::string& leaderId, std::int64_t now);
  void Admit(Guild& guild, const std::string& userId, EPermissionGuild role, std::int64_t now);

  // What has happened by itself until now: the computer's guilds exist, members have earned their points, and rivals
  // have come to the guilds of players.
  void Settle(std::int64_t now, const std::function<const std::vector<DataUser>&()>& rivals);

 private:
  void FoundRivalsGuilds(std::int64_t now);
  void Visit(Guild& guild, const std::vector<DataUser>& rivals);
};

// The computer's guilds are founded before a new player has chosen his language, so their mottos are translated when
// they are shown. What a player has written stays.
std::string MottoToShow(const std::string& motto);

}
