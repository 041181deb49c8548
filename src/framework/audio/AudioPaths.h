#pragma once

#include <array>
#include <string_view>

#include "records/enums/Sounds.h"

// Where the sounds stand, below the folder Audio.
struct AudioPaths {
  static std::string_view Of(EAudioClip clip);  // empty for one that is silent

  static const std::array<std::string_view, 26> pathTankShoot;  // by an attack's shootFx
  static const std::array<std::string_view, 6> pathImpactRifleLand;
  static const std::array<std::string_view, 5> pathImpactRifleMetal;
  static const std::array<std::string_view, 11> pathImpactOther;
  static const std::array<std::string_view, 9> pathIngame;  // the music of battles
};
