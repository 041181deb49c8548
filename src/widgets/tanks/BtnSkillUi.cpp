/*
 * Registers the parts of a skill's button, which has no behaviour of its own here.
 */
#include "widgets/tanks/BtnSkillUi.h"

#include "engine/interface/Button.h"

DESCRIBE(BtnSkillUi, engine::Component, btn, icon, objLock)
