/*
 * Chooses a game for a single button whenever it is enabled, keeps that game for its turn, and
 * hands it to the PromoGame below once its icon has been read from the folder of downloads. If the
 * icon isn't in that folder, the pass ends there and hands nothing over.
 */
#include "sdk/promotion/WrapperBtOtherGame.h"

#include "engine/Files.h"
#include "engine/Object.h"
#include "engine/Owned.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/promotion/DownLoadUtil.h"
#include "sdk/promotion/ImageLoader.h"
#include "sdk/promotion/PromoGame.h"
#include "sdk/promotion/PromoGameOb.h"

DESCRIBE(WrapperBtOtherGame, engine::Component, gameOther)

namespace {

constexpr int IconSize = 100;  // pixels

// The log follows the choice of a game by a number for each branch that is taken.
void Trace(std::string_view step) {
  SdkUtil::logd("promo showPromoGame " + std::string(step));
}

}

void WrapperBtOtherGame::showPromoGame() {
  Trace("0");
  // Hidden first; PromoGame shows the object itself as soon as it has an icon.
  gameOther->object().hide();
  Choose();
  if (!gameProCurr) return;
  Trace("2");
  if (engine::Files::exists(DownLoadUtil::pathCache() / gameProCurr->IconName())) ShowFromCache(true);
}

// When its icon can't be read, another game may take its place; else the icon is fetched again.
void WrapperBtOtherGame::ShowFromCache(bool mayTakeAnother) {
  const auto show = [this, mayTakeAnother](std::shared_ptr<engine::Texture> icon) {
    // The unreadable file has to go before show is called below, since the loader gives nothing
    // for a kept picture that can't be read.
    if (!icon) engine::Files::remove(DownLoadUtil::pathCache() / gameProCurr->IconName());
    if (const auto other = !icon && mayTakeAnother ? FIRhelper::getGameHasIcon() : nullptr) {
      gameProCurr = other;
      // Passing false allows one replacement only, so a row of unreadable icons can't keep this
      // going. The time of choice isn't renewed: the replacement gets what is left of the turn.
      return ShowFromCache(false);
    }
    gameOther->intitGame(gameProCurr);
    // Without an icon CreateSprite gives nothing, and that makes show fetch the icon from its
    // address.
    gameOther->show(ImageLoader::CreateSprite(std::move(icon)));
  };
  ImageLoader::loadTexttureFromCache(gameProCurr->IconName(), IconSize, IconSize, engine::owned(this, show));
}

void WrapperBtOtherGame::Choose() {
  constexpr std::int64_t Turn = 90'000;  // milliseconds
  const std::int64_t now = GameHelper::CurrentTimeMilisReal();
  Trace(gameProCurr ? "11" : "10");
  // A game chosen at 1,000,000 is kept up to 1,089,999; from 1,090,000 on the next one is asked
  // for.
  if (gameProCurr && now - timeShoPromogame < Turn) return Trace("1103");
  if (gameProCurr) Trace("110");
  const auto next = gameProCurr ? FIRhelper::nextGamePromo() : FIRhelper::getGamePromo();
  if (!next && gameProCurr) Trace("1101");
  // The current game and its time stay as they were, so the next call asks again at once.
  if (!next) return;
  // Logged before the assignment, while gameProCurr still tells a first choice from a change.
  Trace(gameProCurr ? "1100" : "100");
  gameProCurr = next;
  timeShoPromogame = now;
}
