/*
 * Starts a routine on enabling, if refreshOnEnable is set, that waits and then lays out the
 * neighbouring layout.
 */
#include "sdk/layout/RefreshLayoutGroup.h"

#include "engine/interface/Layout.h"

DESCRIBE(RefreshLayoutGroup, engine::Component, refreshOnEnable, delay)

void RefreshLayoutGroup::onEnabled() {
  if (refreshOnEnable) start(Refresh(delay));
}

engine::Routine RefreshLayoutGroup::Refresh(float wait) {
  co_await engine::Seconds(wait);
  object().get<engine::Layout>()->layOut();
}
