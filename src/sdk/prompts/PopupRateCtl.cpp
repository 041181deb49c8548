/*
 * Turns a press on a star into a count, lights the highlights up to it, and acts on the count when
 * Rate is pressed. Every time the popup is enabled the count starts again at zero.
 */
#include "sdk/prompts/PopupRateCtl.h"

#include "engine/interface/Button.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(PopupRateCtl, engine::Component, star, stars, Rate, Close)

void PopupRateCtl::onStarted() {
  for (std::size_t i = 0; i < star.size(); ++i) {
    star[i]->clicked.add(this, [this, i] { Choose(static_cast<int>(i) + 1); });
  }
  Rate->clicked.add(this, &PopupRateCtl::onRate);
  Close->clicked.add(this, [this] { object().hide(); });
}

void PopupRateCtl::Choose(int count) {
  countStar = count;
  // A count of 3 lights indexes 0 to 2 and puts out the others.
  for (std::size_t i = 0; i < stars.size(); ++i) stars[i]->setActive(static_cast<int>(i) < count);
}

void PopupRateCtl::onRate() {
  constexpr int Likes = 4;
  if (countStar > 0) FIRhelper::logEvent("game_rate_" + std::to_string(countStar));
  if (countStar >= Likes) GameHelper::rate();
  // Written after every press on Rate, even with no star chosen; Close doesn't write it.
  PrefsBase::setInt("is_show_rate", 1);
  object().hide();
}
