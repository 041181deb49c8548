/*
 * Runs one promotion button. After intitGame has set the game, show puts up a given picture or
 * fetches the first icon; ShowFirst then asks for the further icons, and AddFurther starts the
 * cycle through them once none is missing. The pictures lie in the game object, which several
 * buttons may share, while the flags and the cycle belong to this button.
 */
#include "sdk/promotion/PromoGame.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/Owned.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/SDKManager.h"
#include "sdk/promotion/ImageLoader.h"
#include "sdk/promotion/PromoGameOb.h"

DESCRIBE(PromoGame, engine::Component, uiBt, uiImg, spDefault)

void PromoGame::intitGame(engine::Ref<engine::Button> bt, engine::Ref<engine::Image> img,
                          std::shared_ptr<PromoGameOb> g) {
  uiBt = bt;
  uiImg = img;
  intitGame(std::move(g));
}

void PromoGame::intitGame(std::shared_ptr<PromoGameOb> g) {
  // The cycle reads gameOb at every step, so it has to end before the game is replaced.
  stopRoutines();
  gameOb = std::move(g);
  isani = isLoadOk = false;
  if (!uiBt) return;
  // A button may be given games many times. Without clearing, each time would add another handler,
  // and one press would be reported more than once.
  uiBt->clicked.clear();
  uiBt->clicked.add(this, &PromoGame::onclickOtherGame);
}

void PromoGame::show(std::shared_ptr<engine::Picture> sp2) {
  if (!uiImg || !gameOb || gameOb->getImg(0).empty()) return;
  if (sp2) return ShowFirst(std::move(sp2));
  uiImg->setPicture(spDefault);
  Load(0);
}

void PromoGame::Load(std::size_t index) {
  constexpr int IconSize = 100;
  // The request holds on to its game, so the address of that game can't be reused by a new one
  // while the answer is awaited, and comparing the pointers is enough.
  const auto show = [this, game = gameOb, index](auto texture) {
    if (!texture || gameOb != game) return;  // it may show another game by now
    auto icon = ImageLoader::CreateSprite(std::move(texture));
    index == 0 ? ShowFirst(std::move(icon)) : AddFurther(index, std::move(icon));
  };
  ImageLoader::loadImageTexture(gameOb->getImg(index), IconSize, IconSize, engine::owned(this, show));
}

void PromoGame::ShowFirst(std::shared_ptr<engine::Picture> icon) {
  stopRoutines();
  isani = false;
  uiImg->setPicture(icon);
  gameOb->ListTT.resize(gameOb->listImgs.size());  // another button may be showing the same icons
  gameOb->ListTT.front() = std::move(icon);
  // Set before the object is shown, so that onEnabled can already count the impression if this is
  // what brings the button up.
  isLoadOk = true;
  object().show();
  for (std::size_t i = 1; i < gameOb->listImgs.size(); ++i) Load(i);
}

void PromoGame::AddFurther(std::size_t index, std::shared_ptr<engine::Picture> icon) {
  gameOb->ListTT[index] = std::move(icon);
  // With three icons the cycle waits until slots 1 and 2 are filled as well. A download that fails
  // leaves its slot null, and the first icon then simply stays. The flag keeps a later arrival
  // from starting a second cycle.
  if (isani || std::ranges::count(gameOb->ListTT, nullptr) > 0) return;
  isani = true;
  // On a disabled button only the flag is set; onEnabled starts the cycle later.
  if (enabled()) start(TakeTurns());
}

void PromoGame::onEnabled() {
  if (isLoadOk) FIRhelper::ReportPromotion("af_cross_promotion_impression", *gameOb);
  if (isani) start(TakeTurns());
}

engine::Routine PromoGame::TakeTurns() {
  constexpr float Turn = 0.3f, Rest = 3.5f;  // seconds
  for (idxImg = 0;;) {
    uiImg->setPicture(gameOb->ListTT[idxImg]);
    co_await engine::Seconds(Turn);
    // Three icons change every 0.3 seconds; the last one also stays through the rest, 3.8 seconds
    // in all, before the first returns.
    if (++idxImg < gameOb->ListTT.size()) continue;
    idxImg = 0;
    co_await engine::Seconds(Rest);
  }
}

void PromoGame::onclickOtherGame() {
  if (!gameOb) return;
  FIRhelper::onClickPromoGame(*gameOb);
  if (const auto manager = SDKManager::Instance()) manager->onClickAd();
}
