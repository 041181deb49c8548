/*
 * Shows the button only while the skill tree is active, and opens that screen at a click.
 */
#include "screens/ranks/SkillTreeBtn.h"

#include "data/ranks/SkillTreeManager.h"
#include "engine/interface/Button.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogEvent.h"

DESCRIBE(SkillTreeBtn, engine::Component, btn)

void SkillTreeBtn::Init() {
  btn->object().setActive(SkillTreeManager::IsActiveSkillTree());
  // The visibility above is renewed on each Init, but the click is bound only on the first.
  if (std::exchange(IsSetup, true)) return;
  const auto open = [] { UIManager::Instance()->ShowUI(UIName::SkillTree); };
  BindClick(btn, this, open, LogEvent::ClickBtnInUiUpgrade("skilltree"));
}
