/*
 * Shows the tank's automatic skills with their remaining cooldown. Init pairs the AUTO rows of the
 * tank's data with the attacks in autoSkillCf by their order, and onStep then copies each attack's
 * progress to its icon.
 */
#include "battle/hud/CoolDownAutoSkill.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/control/ObjSkillUI.h"
#include "battle/units/BaseCharacter.h"
#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "framework/MasterHelper.h"

DESCRIBE(CoolDownAutoSkill, engine::Component, skillUI, holdSkill)

void CoolDownAutoSkill::Init(const engine::Ref<BaseCharacter>& basechar) {
  object().setActive(bool(basechar));
  character = basechar;
  if (!basechar) return;

  const DataManager& data = *DataManager::Instance();
  const auto& row = data.dbCharacter().GetDatabaseCharacter(basechar->Data->type);
  const auto& skills = basechar->autoSkillCf;
  // Counts the icons shown so far, which is also the position in autoSkillCf. If the first of
  // three rows isn't AUTO and the other two are, these get the attacks 0 and 1, not 1 and 2.
  std::size_t count = 0;
  MasterHelper::InitListObj(
      row.skillInfor.size(), skillUI, listAutoSkillUI, holdSkill, [&](ObjSkillUI& icon, std::size_t i) {
        const DataSkillInfor& infor = row.skillInfor[i];
        const bool isShown = infor.skillType == SkillType::AUTO && count < skills.size() && skills[count];
        icon.object().setActive(isShown);
        if (!isShown) return;
        icon.InitSkill(infor, basechar->Data->level, static_cast<int>(count), data.GetIconStar(row.mix));
        ++count;
      });
}

void CoolDownAutoSkill::onStep() {
  if (!character) return;
  for (const auto& icon : listAutoSkillUI) {
    const auto index = static_cast<std::size_t>(icon->index);
    // A hidden icon was not set up for this unit, so its index means nothing. The size is checked
    // again in each step because the unit's list is read live.
    if (!icon->object().activeInTree() || index >= character->autoSkillCf.size()) continue;
    const auto& skill = character->autoSkillCf[index];
    if (!skill) continue;
    icon->SetBlurImage(skill->PercentTimeReMain());
    icon->SetTextTime(skill->TimeAutoSkillRemain());
  }
}
