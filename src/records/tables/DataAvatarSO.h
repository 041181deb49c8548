#pragma once

#include "engine/Describe.h"

// The pictures among which a player chooses his portrait and its frame. An account names them by their places here.
struct DataAvatarSO {
  DESCRIBED(DataAvatarSO)
  std::vector<std::string> avatars, frames;

  // Beyond an end of a list, the last picture there.
  const std::string& GetAvatar(int id) const;
  const std::string& GetFrame(int id) const;
};
