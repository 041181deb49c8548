/*
 * Shifts the offset of the graphic's own material a little further each frame.
 */
#include "widgets/TextureTiling.h"

#include "engine/drawing/Graphic.h"
#include "engine/Time.h"

DESCRIBE(TextureTiling, engine::Component, speed)

void TextureTiling::onStarted() {
  target = &object().get<engine::Graphic>()->ownMaterial();
}

void TextureTiling::onFrame() {
  x += speed * engine::Time::frame();
  // On a repeating picture a shift by a whole width looks like none, so starting again hardly
  // shows.
  if (std::abs(x) >= 1) x = 0;
  target->offset = {x, 0};
}
