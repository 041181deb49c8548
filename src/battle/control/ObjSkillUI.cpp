/*
 * Shows a skill either as locked, with the stage that opens it, or with a shade and a countdown.
 * InitSkill has to come first: it decides isUnlock, and without that the other two methods do
 * nothing.
 */
#include "battle/control/ObjSkillUI.h"

#include "data/ConfigStats.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/MasterHelper.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "records/tables/DataBaseCharacter.h"

DESCRIBE(ObjSkillUI, engine::Component, imSkill, imFill, objLock, txtLevelLock, txCount, imStar)

void ObjSkillUI::InitSkill(const DataSkillInfor& data, int level, int skillIndex, const std::string& star) {
  constexpr int LastStage = 15;
  index = skillIndex;
  isUnlock = level >= data.requireLevel;
  // Forgets the number of the skill shown before, so that the first countdown is written even if
  // it is the same.
  shownTenths = -1;
  decimalMark = Localized("before_decimals");
  UIExtention::SetSprite(imSkill, data.icon);
  UIExtention::SetSprite(imStar, star);
  imFill->setFill(1);
  objLock->setActive(!isUnlock);
  txtLevelLock->object().setActive(!isUnlock);
  txCount->object().setActive(isUnlock);
  // Stages outside 1 to 15 are shown as the nearest of the two.
  const int stage = std::clamp(ConfigStats::ConvertLvToEvolution(data.requireLevel), 1, LastStage);
  txtLevelLock->setText(std::to_string(stage));
}

void ObjSkillUI::SetBlurImage(float percentTime) {
  if (isUnlock) imFill->setFill(1 - percentTime);
}

void ObjSkillUI::SetTextTime(float time) {
  constexpr float Longest = 100;
  if (!isUnlock) return;
  // At 0, and above 100 seconds, the number is hidden.
  const bool isShown = time != 0 && time <= Longest;
  txCount->object().setActive(isShown);
  const float rounded = MasterHelper::Round(time, 1);
  // The half guards against a product just under the whole number: 22.9999 becomes 23, not 22.
  const int tenths = static_cast<int>(rounded * 10 + 0.5f);
  // The text is built only when the tenth changes. A hidden label leaves shownTenths alone, since
  // it still holds the text that belongs to it.
  if (!isShown || std::exchange(shownTenths, tenths) == tenths) return;
  std::string text = engine::format("{0}s", rounded);  // short enough to need no memory
  if (const std::size_t mark = text.find('.'); mark != text.npos) text.replace(mark, 1, decimalMark);
  txCount->setText(text);
}
