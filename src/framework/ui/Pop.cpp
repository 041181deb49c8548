/*
 * Makes a window grow from four fifths of its size when it is enabled. A disabled window can't be
 * animated any more, so its farewell is played by a separate object with an Echo of the window,
 * which shrinks, fades and is then destroyed.
 */
#include "framework/ui/Pop.h"

#include "engine/interface/Echo.h"
#include "engine/Object.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "framework/ui/UIManager.h"

DESCRIBE(Pop, engine::Component)

namespace {
constexpr float In = 0.2f, Out = 0.12f;  // seconds
constexpr float Small = 0.8f;
}

void Pop::onEnabled() {
  openedIn = engine::Time::frames();
  object().setLocalScale({Small, Small});
  opening = engine::tween::scale(object(), 1, In).ease(engine::Easing::OutBack).realTime();
}

void Pop::onDisabled() {
  opening.stop();
  if (openedIn == engine::Time::frames()) return;  // nobody has seen it
  // When a whole group of screens is hidden in one go, no echo is left behind.
  if (const auto screens = UIManager::Instance(); screens && screens->IsHidingSeveral()) return;
  // Climbs past the parents that are inactive too. The echo must hang under an active one, or it
  // would be hidden itself.
  const engine::Object* hidden = &object();  // the window, or the screen that it belongs to
  while (hidden->parent() && !hidden->parent()->activeInTree()) hidden = hidden->parent();
  if (!hidden->parent()) return;

  engine::Object& closing = engine::World::create("Closing", hidden->parent());
  closing.setSiblingIndex(hidden->siblingIndex() + 1);
  closing.add<engine::Frame>().setFree(true);
  closing.setPosition(object().position());
  auto& echo = closing.add<engine::Echo>();
  echo.of = &object();
  engine::tween::scale(closing, Small, Out).realTime();
  engine::tween::fade(echo, 0, Out).realTime().onComplete([&closing] { closing.destroy(); });
}
