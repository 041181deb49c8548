/*
 * Puts a network's ad and a promoted game behind the same content record, so that they can be
 * drawn alike. ofPromotedGame sets game as well as content, and a set game is what later sends a
 * click to the promotion instead of the network's click report and open action.
 */
#include "sdk/ads/natives/AdsNativeWrapper.h"

#include "sdk/ads/admob/AdmobPayment.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/SDKManager.h"
#include "sdk/promotion/PromoGameOb.h"

std::shared_ptr<AdsNativeWrapper> AdsNativeWrapper::ofPromotedGame(MyAdNativeOrient orient) {
  const auto game = FIRhelper::getGame4Native(orient);
  if (!game) return nullptr;
  const auto wrapper = std::make_shared<AdsNativeWrapper>("");
  wrapper->game = game;
  wrapper->content = {.headline = game->name,
                      .body = game->des,
                      .pictureUrl = orient == MyAdNativeOrient::Horizontal ? game->imgH : game->imgV};
  return wrapper;
}

void AdsNativeWrapper::onClick() const {
  if (const auto sdk = SDKManager::Instance()) sdk->onClickAd();
  // Promoted games leave here, so they are never reported as a network's click.
  if (game) return FIRhelper::onclickNativePromo(*game);
  AdsHelper::onAdClick({placement, formatOf(AdKind::Native), adsId, "admob", content->network});
  if (content->open) content->open();
}

void AdsNativeWrapper::onPaid(std::int64_t valueMicros, const std::string& currencyCode) const {
  // The network's name comes from content, so a payment without content is dropped.
  if (!content) return;
  reportAdmobPayment(
      AdKind::Native, placement,
      {.adsId = adsId, .adnet = content->network, .currencyCode = currencyCode, .valueMicros = valueMicros});
}
