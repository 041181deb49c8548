#include "sdk/promotion/WrapperBtOtherGame.h"

#include "engine/Files.h"
#include "engine/Object.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/promotion/DownLoadUtil.h"
#include "sdk/promotion/ImageLoader.h"
#include "sdk/promotion/PromoGame.h"
#include "sdk/promotion/PromoGameOb.h"

DESCRIBE(WrapperBtOtherGame, engine::Component, gameOther)

void WrapperBtOtherGame::showPromoGame() {
  constexpr int TypeImage = 1;
  gameOther->object().hide();
  Choose();
  if (!gameProCurr) return;
  const auto icon = DownLoadUtil::pathCache() / ImageLoader::url2nameData(gameProCurr->getImg(0), TypeImage);
  if (!engine::Files::exists(icon)) return;
  gameOther->intitGame(gameProCurr);
  gameOther->show(nullptr);
}

void WrapperBtOtherGame::Choose() {
  constexpr std::int64_t Turn = 90'000;  // milliseconds
  const std::int64_t now = GameHelper::CurrentTimeMilisReal();
  if (gameProCurr && now - timeShoPromogame < Turn) return;
  const auto next = gameProCurr ? FIRhelper::nextGamePromo() : FIRhelper::getGamePromo();
  if (!next) return;
  gameProCurr = next;
  timeShoPromogame = now;
}
