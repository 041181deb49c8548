/*
 * Keeps a running amount and its label, and makes the icon jump when something is added.
 */
#include "battle/hud/DropObjUi.h"

#include "engine/animation/Tween.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"

DESCRIBE(DropObjUi, engine::Component, icon, txtValue)

void DropObjUi::UpdateText(int value, bool init) {
  Value = init ? value : Value + value;
  txtValue->setText("x" + std::to_string(Value));
  if (init) return;
  engine::Object& picture = icon->object();
  // Ends the last jump first, so that quick pickups don't start from a scale that is still
  // stretched.
  engine::tween::complete(picture);
  engine::tween::punchScale(picture, {0.35f, 0.35f}, 0.25f, {.vibrato = 6});
}
