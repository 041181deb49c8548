#include "framework/ui/Page.h"

#include "engine/animation/Tween.h"
#include "engine/interface/Echo.h"
#include "engine/Object.h"
#include "engine/PerRun.h"
#include "engine/Time.h"
#include "engine/World.h"

DESCRIBE(Page, engine::Group)

using engine::Echo;
using engine::Object;
using engine::Ref;

namespace {

constexpr float Change = 0.15f;  // seconds

engine::PerRun<std::vector<Ref<Page>>> openPages;
engine::PerRun<std::vector<Ref<Echo>>> going;  // what is still seen of those that have closed

// Pages stand side by side in the layers of the interface.
bool liesOver(const Object& page, const Object& other) {
  if (page.parent() == other.parent()) return page.siblingIndex() > other.siblingIndex();
  return page.parent()->siblingIndex() > other.parent()->siblingIndex();
}

void endAt(Echo& echo, float alpha) {
  engine::tween::stop(echo);
  engine::tween::fade(echo, alpha, Change).realTime().onComplete([&echo] { echo.object().destroy(); });
}

}

bool Page::isLeavingOver(const Object& part) {
  return std::ranges::any_of(*going, [&part](const Ref<Echo>& echo) {
    if (!echo) return false;
    const Object& interface = *echo->object().parent()->parent();
    const Object* screen = &part;  // that of the part stands in a layer, as the echo does
    while (screen->parent() && screen->parent()->parent() != &interface) screen = screen->parent();
    return screen->parent() && liesOver(echo->object(), *screen);
  });
}

void Page::onEnabled() {
  Group::onEnabled();
  openedIn = engine::Time::frames();
  std::erase_if(*going, [](const Ref<Echo>& echo) { return !echo; });
  setAlpha(1);
  if (CoversNewcomer()) {
    for (const Ref<Echo>& echo : *going) {
      if (liesOver(echo->object(), object())) continue;
      echo->object().setParent(object().parent());
      endAt(*echo, 0);
    }
  }
  if (IsUppermost()) {
    // One gift after another, or a plus over a window of the shop, closes a page and opens it again at once.
    const auto own = std::ranges::find(*going, Ref<Object>(&object()), [](const Ref<Echo>& echo) { return echo->of; });
    setAlpha(own == going->end() ? 0 : (*own)->color().a);
    for (const Ref<Echo>& echo : *going) endAt(*echo, echo->color().a);  // they stay until this one covers them
    engine::tween::fade(*this, 1, Change).realTime();
  }
  openPages->push_back(this);
}

// Whether it lies over a page that has come with it, as that of a mode lies over home. Nobody is to see that one, so
// what goes fades out over both: a result would let it through.
bool Page::CoversNewcomer() const {
  return std::ranges::any_of(*openPages, [this](const Ref<Page>& page) {
    return page->openedIn == openedIn && liesOver(object(), page->object());
  });
}

// Of the pages that are seen. Where there is none, nothing has to be faded over.
bool Page::IsUppermost() const {
  std::vector<const Object*> seen;
  for (const Ref<Page>& page : *openPages)
    if (page->openedIn != openedIn) seen.push_back(&page->object());
  for (const Ref<Echo>& echo : *going) seen.push_back(&echo->object());
  return !seen.empty() && std::ranges::all_of(seen, [&](const Object* other) { return liesOver(object(), *other); });
}

// Whether nobody sees it go, as another one hides it whole, or did so until this frame.
bool Page::IsCovered() const {
  const auto covers = [this](const auto& other) {
    return other && other->color().a == 1 && liesOver(other->object(), object());
  };
  return std::ranges::any_of(*openPages, covers) || std::ranges::any_of(*going, covers);
}

void Page::onDisabled() {
  Group::onDisabled();
  engine::tween::stop(*this);
  std::erase(*openPages, Ref<Page>(this));
  Object* const layer = object().parent();
  if (openedIn == engine::Time::frames() || !layer || !layer->activeInTree() || IsCovered()) return;

  Object& leaving = engine::World::create("Leaving", layer);
  leaving.setSiblingIndex(object().siblingIndex() + 1);
  leaving.add<engine::Frame>().setFree(true);
  Echo& echo = leaving.add<Echo>();
  echo.of = &object();
  going->push_back(&echo);
  endAt(echo, 0);
}
