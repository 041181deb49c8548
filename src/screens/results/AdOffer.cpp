/*
 * Switches the ad button between its two looks by isOffered alone; the count is merely printed, so
 * the caller keeps both in step.
 */
#include "screens/results/AdOffer.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(AdOffer, engine::Component, btnAds, txtCountAds, imgAds, spAds, animAds, lightAds)

void AdOffer::Show(int left, bool isOffered) {
  txtCountAds->setText(engine::format("{0}/{1}", left, Most));
  btnAds->setUsable(isOffered);
  animAds->switchOn(isOffered);
  lightAds->setActive(isOffered);
  // Needs both pictures, as at() throws on a missing one.
  UIExtention::SetSprite(imgAds, spAds.at(isOffered ? 1 : 0));
}
