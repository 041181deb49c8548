/*
 * Keeps a native ad's place on a game screen in step with what there is to show. Enabling it
 * clears the card, asks the ad manager for an ad with this object as the target, and falls back to
 * a promoted game. An ad that arrives through setAd becomes held and replaces whatever was drawn.
 * Clicks go to drawn, so they reach the ad that is on the screen, whether or not it is the
 * network's.
 */
#include "sdk/ads/natives/AdsNativeObject.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "engine/Text.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/natives/AdsNativeWrapper.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/promotion/ImageLoader.h"

DESCRIBE(AdsNativeObject, engine::Component, placement, dfShow, stillShowWhenRmAd, isVertical, card, headline, body,
         blank, picture, spDefault)

void AdsNativeObject::onCreated() {
  // drawn is used here without a null check; this relies on draw hiding the card whenever drawn is
  // null.
  card->clicked.add(this, [this] { drawn->onClick(); });
}

void AdsNativeObject::onEnabled() {
  draw(nullptr);
  const auto ads = AdsHelper::Instance();
  if (!ads) return;
  ads->showNative(placement, this, true, stillShowWhenRmAd, {}, dfShow);
  // No promoted game is needed when an ad is already held after the request, or when this object
  // is no longer active.
  if (held || !object().activeInTree()) return;
  draw(AdsNativeWrapper::ofPromotedGame(isVertical ? MyAdNativeOrient::Vertical : MyAdNativeOrient::Horizontal));
}

void AdsNativeObject::onDisabled() {
  if (const auto ads = AdsHelper::Instance()) ads->freeNative(this);
}

void AdsNativeObject::setAd(std::shared_ptr<AdsNativeWrapper> ad) {
  held = std::move(ad);
  draw(held);
}

void AdsNativeObject::draw(std::shared_ptr<AdsNativeWrapper> what) {
  constexpr int PictureSize = 256;  // pixels
  drawn = std::move(what);
  card->object().setActive(drawn != nullptr);
  if (!drawn) return;
  const engine::Ads::NativeAd& content = *drawn->content;
  headline->setText(engine::escapeMarkup(content.headline));
  body->setText(engine::escapeMarkup(content.body));
  blank->setActive(content.headline.empty() && content.body.empty());
  // The default goes in first, so the last ad's picture doesn't stay while the new one loads or
  // when there is no URL.
  picture->setPicture(spDefault);
  if (content.pictureUrl.empty()) return;
  // The picture may come after another ad has been drawn; comparing with the captured wrapper
  // drops such a late one.
  const auto onLoaded = [this, wanted = drawn](auto texture) {
    if (drawn == wanted) picture->setPicture(ImageLoader::CreateSprite(std::move(texture)));
  };
  ImageLoader::loadImageTexture(content.pictureUrl, PictureSize, PictureSize, engine::owned(this, onLoaded));
}
