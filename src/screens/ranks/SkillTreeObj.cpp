#include "screens/ranks/SkillTreeObj.h"

#include "data/ranks/SkillTreeManager.h"
#include "engine/interface/Button.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(SkillTreeObj, engine::Component, btn, rect, icon, objLock, objDone, objSelect)

// A stage without a picture for being out of reach shows its usual one under a lock.
void SkillTreeObj::Init(const DB_SkillTreeStats& d, bool isAvtive) {
  data = &d;
  UIExtention::SetSprite(icon, isAvtive || d.iconDeactive.empty() ? d.iconActive : d.iconDeactive);
  objLock->setActive(!isAvtive && d.iconDeactive.empty());
}
