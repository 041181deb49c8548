/*
 * Presents a newly learned skill with its icon, name and the tank's stars. Init keeps the
 * translated description back, and ShowTextDes types it out later, so Init has to come first.
 */
#include "screens/garage/UIUnlockedSkill.h"

#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/animation/Tween.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "widgets/stats/HoldStarUi.h"

// ShowTextDes is listed with the fields so that the entrance animation can reach it.
DESCRIBE(UIUnlockedSkill, UIBase, imIcon, txName, txDes, holdStarUi, ShowTextDes)

void UIUnlockedSkill::Init(const DataSkillInfor& data, const DataUnit& currentUnit) {
  if (!imIcon || !txName || !txDes || !holdStarUi) return;
  const DataBaseCharacter& tank = DataManager::Instance()->dbCharacter().GetDatabaseCharacter(currentUnit.type);
  UIExtention::SetSprite(imIcon, data.icon);
  UIExtention::SetText(txName, data.name);
  strDes = MutilLanguage::getStringWithKey(data.description);
  // Left empty until the entrance is over, or the text would be readable before it is typed.
  txDes->setText({});
  holdStarUi->InitStar(currentUnit.levelEvolution, true, tank.mix, true);
}

void UIUnlockedSkill::ShowTextDes() {
  constexpr float Typing = 1;  // seconds
  // The whole text is set first; the tween then reveals its letters.
  txDes->setText(strDes);
  engine::tween::letters(*txDes, Typing);
}
