/*
 * Answers what a role may do in a guild: both forms of Allows find the role's entry, then read the
 * member that the caller points to.
 */
#include "records/tables/DB_Guild.h"

#include "engine/At.h"

DESCRIBE(DB_PermissionGuild::RoleColor, void, r, g, b, a)
DESCRIBE(DB_PermissionGuild, void, name, color, type, kick, promote, demote, updateNoti, acceptJoin, rejectJoin,
         updateProfile, invite)
DESCRIBE(DB_Guild, void, version, levelPermission, permissions)
DESCRIBE(DB_LevelGuild, void, rqPoint)
DESCRIBE(DB_AvaBgFrameGuild, void, avatars, bg)

const DB_PermissionGuild* DB_Guild::Find(EPermissionGuild role) const {
  return engine::findBy(permissions, role, &DB_PermissionGuild::type);
}

int DB_Guild::LevelOf(EPermissionGuild role) const {
  const auto found = std::ranges::find(levelPermission, role);
  return found == levelPermission.end() ? -1 : static_cast<int>(found - levelPermission.begin());
}

bool DB_Guild::Allows(EPermissionGuild role, Right right) const {
  const DB_PermissionGuild* const entry = Find(role);
  // Exactly 1 grants the right; a role without an entry has none.
  return entry && entry->*right == 1;
}

bool DB_Guild::Allows(EPermissionGuild role, RightOver right, EPermissionGuild target) const {
  const DB_PermissionGuild* const entry = Find(role);
  // Levels play no part here: a higher role has power over a lower one only if its own list names
  // it.
  return entry && std::ranges::count(entry->*right, target) > 0;
}
