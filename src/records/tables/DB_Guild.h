#pragma once

#include "records/enums/Guilds.h"

// The rights of one role in a guild.
struct DB_PermissionGuild {
  DESCRIBED(DB_PermissionGuild)
  // The server writes a colour as an object of its four channels, each 0 to 1.
  struct RoleColor {
    DESCRIBED(RoleColor)
    float r = 1, g = 1, b = 1, a = 1;
  };

  std::string name;  // text key
  RoleColor color;
  EPermissionGuild type = EPermissionGuild::Member;
  std::vector<EPermissionGuild> kick, promote, demote;                                         // whom
  std::uint8_t updateNoti = 0, acceptJoin = 0, rejectJoin = 0, updateProfile = 0, invite = 0;  // 1: may
};

// Who may do what in a guild. The game and the server judge by the same questions.
struct DB_Guild {
  DESCRIBED(DB_Guild)
  std::string version;
  std::vector<EPermissionGuild> levelPermission;  // from the lowest role to the highest
  std::vector<DB_PermissionGuild> permissions;

  // The first entry of a role counts. Nothing, or -1, for a role that isn't in the table.
  const DB_PermissionGuild* Find(EPermissionGuild role) const;
  int LevelOf(EPermissionGuild role) const;

  using Right = std::uint8_t DB_PermissionGuild::*;
  using RightOver = std::vector<EPermissionGuild> DB_PermissionGuild::*;
  bool Allows(EPermissionGuild role, Right right) const;
  bool Allows(EPermissionGuild role, RightOver right, EPermissionGuild target) const;
};

struct DB_LevelGuild {
  DESCRIBED(DB_LevelGuild)
  std::vector<int> rqPoint;  // the activity points that fill each level, from level 1 to the top
};

// An emblem is a figure on a background.
struct DB_AvaBgFrameGuild {
  DESCRIBED(DB_AvaBgFrameGuild)
  std::vector<std::string> avatars, bg;
};
