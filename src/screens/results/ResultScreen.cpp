/*
 * Shared helpers for result screens: the loot joined with the reward, a delayed interstitial, and
 * the fight's time as text.
 */
#include "screens/results/ResultScreen.h"

#include "battle/drops/DropResManager.h"
#include "data/GameManager.h"
#include "data/Receipt.h"
#include "engine/Text.h"
#include "framework/MGTime.h"
#include "framework/ui/Colored.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIBase.h"

namespace {

// Takes the placement by value, since the routine runs on after its caller has returned and a
// reference could dangle.
engine::Routine showFull(std::string placement, int level) {
  co_await engine::RealSeconds(2);
  GameManager::ShowFull(placement, level, {});
}

}

std::vector<DataResource> ResultScreen::WithLoot(const std::vector<DataResource>& reward) {
  Receipt total{.gifts = DropResManager::Instance()->droppedDataResourceList};
  // Added to a copy, so the manager's list of drops stays as it was.
  total.Add({.gifts = reward});
  return total.gifts;
}

void ResultScreen::ShowFullLater(UIBase& screen, std::string placement, int level) {
  screen.start(showFull(std::move(placement), level));
}

std::string ResultScreen::FightTime(std::int64_t milliseconds) {
  // The short form has minutes and seconds only, so a day or more goes to GreenClock.
  if (milliseconds >= MGTime::Day) return TimeLeft::GreenClock(milliseconds);
  const TimeLeft::Span span(milliseconds);
  return Colored("0AFF00", engine::format("{0:00}:{1:00}", span.minutes, span.seconds));
}
