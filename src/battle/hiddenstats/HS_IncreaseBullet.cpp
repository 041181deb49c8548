/*
 * Adds bullets to the skills of one list and scales their split damage; the same code with the
 * sign turned takes both back.
 */
#include "battle/hiddenstats/HS_IncreaseBullet.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"

DESCRIBE(HS_IncreaseBullet, SelfStartingHiddenStats)

void HS_IncreaseBullet::AddBullets(int sign) {
  constexpr float ShootDelay = 0.1f;
  const EHiddenSkill kind = hiddenStats->hiddenType;
  if (kind != EHiddenSkill::IncreaseMainBullet && kind != EHiddenSkill::IncreaseSubBullet) return;
  const float growth = 1 + hiddenStats->maxAmount;
  for (const auto& skill : kind == EHiddenSkill::IncreaseMainBullet ? owner->skillCf : owner->autoSkillCf) {
    skill->ChangeTotalBullet(sign * engine::toInt(hiddenStats->amount), ShootDelay);
    // Dividing by the same factor undoes it even if others have multiplied the rate since: 1.25 on
    // the way in, 1 / 1.25 on the way out.
    skill->dameRateSplit *= sign > 0 ? growth : 1 / growth;
  }
}
