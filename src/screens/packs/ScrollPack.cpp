/*
 * Lays frames out at even steps and moves their holder on after each wait, with Scroll starting
 * itself again when a move ends.
 */
#include "screens/packs/ScrollPack.h"

#include "engine/interface/Frame.h"

DESCRIBE(ScrollPack, engine::Component, dfRoot, spaceMove, timeWait, holdPack, listScroll)

void ScrollPack::Init(const std::vector<engine::Ref<PackBtn>>& list) {
  if (list.empty()) return;
  for (std::size_t i = 0; i < listScroll.size(); ++i) listScroll[i]->setPosition(PlaceOf(i));
}

void ScrollPack::Scroll() {
  constexpr float Moving = 0.5f;  // seconds
  waiting.stop();
  if (listScroll.empty()) return;
  waiting = engine::tween::later(*this, timeWait, [this] {
    // Stays at the last place: with 3 frames the index goes 1, 2, 2.
    curIdx = std::min(curIdx + 1, listScroll.size() - 1);
    engine::tween::move(*holdPack, PlaceOf(curIdx), Moving).onComplete([this] { Scroll(); });
  });
}
