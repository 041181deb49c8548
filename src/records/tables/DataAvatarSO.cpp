/*
 * Looks up portraits and frames by index, and hands out references instead of copies.
 */
#include "records/tables/DataAvatarSO.h"

#include "records/Clamped.h"

DESCRIBE(DataAvatarSO, void, avatars, frames)

const std::string& DataAvatarSO::GetAvatar(int id) const {
  return Clamped(avatars, id);
}
const std::string& DataAvatarSO::GetFrame(int id) const {
  return Clamped(frames, id);
}
