/*
 * Runs the panel that stands in for an ad. begin() fits it to a kind and starts the countdown if
 * there is a reward; the owner hears `rewarded` and `closed`, and destroys the panel itself.
 */
#include "platform/local/AdPanel.h"

#include "engine/interface/Button.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Label.h"

namespace engine {

DESCRIBE(AdPanel, Component, view, caption, closing, waiting, earned, time, seconds)

void AdPanel::onCreated() {
  object().outliveScene();  // or its end would never be reported
  closing->clicked.add(this, [this] { closed(); });
}

void AdPanel::begin(AdKind kind) {
  caption->setText(kind == AdKind::Gift ? "" : std::string(nameOf(kind)));
  // Set either way, since begin() runs again when a collapsible banner shrinks to a plain one.
  closing->object().setActive(coversScreen(kind) || collapses(kind));
  if (isRewarded(kind)) start(countDown());
}

void AdPanel::place(Vec2 size, bool atTop) {
  // Anchor and pivot are the same point, so position zero lies flush with the edge.
  const Vec2 edge{0.5f, atTop ? 1.f : 0.f};
  view->setAnchor(Anchor::point(edge));
  view->setPivot(edge);
  view->setSize(size);
  view->setPosition({});
}

Routine AdPanel::countDown() {
  waiting->show();
  for (int left = seconds; left > 0; --left) {
    time->setText(std::to_string(left));
    co_await RealSeconds(1);
  }
  waiting->hide();
  earned->show();
  rewarded();
}

}
