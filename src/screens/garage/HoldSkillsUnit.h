#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {
class Label;
}
class BtnSkillUi;
class HoldStarUi;
struct DataBaseCharacter;
struct DataUnit;

// The skills of a tank side by side, and what the chosen one does.
class HoldSkillsUnit : public engine::Component {
  DESCRIBED(HoldSkillsUnit)

  engine::Ref<BtnSkillUi> btnSkillPf;  // the original, hidden
  engine::Ref<engine::Object> holdSkill;
  std::vector<std::string> spBtnSkill;  // behind a skill, and behind the chosen one
  engine::Ref<engine::Label> txtSkillName, txtDesSkill;
  engine::Ref<HoldStarUi> holdStarSkill;  // the stars that the tank needs for the skill
  engine::Ref<engine::Object> objLocked;  // seen with a skill that is still to come
  engine::Ref<engine::Label> txtLocked;   // says from which level on the skill is there

  void initBtnSkill(const DataBaseCharacter& character, const DataUnit& unit);

 private:
  void onClickSkill(int index);

  const DataBaseCharacter* character = nullptr;
  int level = 0;
  int curIdxSkill = 0;
  std::vector<engine::Ref<BtnSkillUi>> listBtnSkill;
};
