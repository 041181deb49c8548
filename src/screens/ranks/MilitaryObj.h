#pragma once

#include <vector>

#include "engine/Component.h"
#include "records/Const.h"
#include "records/enums/Progression.h"

namespace engine {
class Image;
class Label;
}
struct DB_Military;

// One rank in the list of all.
class MilitaryObj : public engine::Component {
  DESCRIBED(MilitaryObj)

  engine::Ref<engine::Label> txtName, txtRequire, txtBuffDame;
  engine::Ref<engine::Image> imgIcon, imgActive;
  std::vector<std::string> spActive;  // behind a rank, and behind the player's own

  void Init(const DB_Military& d, EMilitaryRank curRank);
  // Empties the label for a rank without a buff.
  static void ShowBuff(const engine::Ref<engine::Label>& label, const DB_Military& rank,
                       std::string_view color = Const::COLOR_GREEN);
};
