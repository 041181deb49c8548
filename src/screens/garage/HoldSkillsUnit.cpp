/*
 * Lays out a button for each skill of a tank and describes the chosen one. initBtnSkill stores the
 * tank and its level, which onClickSkill reads at every click, so the same buttons can serve one
 * tank after another.
 */
#include "screens/garage/HoldSkillsUnit.h"

#include "data/ConfigStats.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIBase.h"
#include "framework/ui/UIExtention.h"
#include "widgets/stats/HoldStarUi.h"
#include "widgets/tanks/BtnSkillUi.h"

DESCRIBE(HoldSkillsUnit, engine::Component, btnSkillPf, holdSkill, spBtnSkill, txtSkillName, txtDesSkill, holdStarSkill,
         objLocked, txtLocked)

void HoldSkillsUnit::initBtnSkill(const DataBaseCharacter& character, const DataUnit& unit) {
  // Kept as a pointer, so the record has to outlive its use here; the level is copied and needs a
  // new call after an upgrade.
  this->character = &character;
  level = unit.level;
  const std::vector<DataSkillInfor>& skills = character.skillInfor;
  MasterHelper::InitListObj(skills.size(), btnSkillPf, listBtnSkill, holdSkill, [&](BtnSkillUi& skill, std::size_t i) {
    skill.object().show();
    UIExtention::SetSprite(skill.icon, skills[i].icon);
    skill.objLock->setActive(level < skills[i].requireLevel);
    // Buttons are reused for the next tank, and binding again would add a second handler. The
    // bound index stays right because the skill itself is looked up at the click.
    if (std::exchange(skill.IsSetup, true)) return;
    BindClick(skill.btn, this, [this, i] { onClickSkill(static_cast<int>(i)); });
  });
  // The chosen place carries over between tanks: index 3 becomes 1 on a tank with two skills.
  // Without skills nothing is chosen and the old texts stay.
  if (!skills.empty()) onClickSkill(std::min(curIdxSkill, engine::countOf(skills) - 1));
}

void HoldSkillsUnit::onClickSkill(int index) {
  curIdxSkill = index;
  for (int i = 0; const auto& skill : listBtnSkill) {
    UIExtention::SetSprite(skill->btn->object().get<engine::Image>(), spBtnSkill.at(i++ == index ? 1 : 0));
  }
  constexpr int MostStars = 15;
  const DataSkillInfor& skill = engine::at(character->skillInfor, index);
  // Shows at least one star, even for a skill whose level converts to 0.
  const int stars = std::clamp(ConfigStats::ConvertLvToEvolution(skill.requireLevel), 1, MostStars);
  holdStarSkill->InitStar(stars, true, character->mix);
  UIExtention::SetText(txtSkillName, skill.name);
  UIExtention::SetText(txtDesSkill, skill.description);
  objLocked->setActive(level < skill.requireLevel);
  UIExtention::SetText(txtLocked, "opens_at_lv_x", skill.requireLevel);
}
