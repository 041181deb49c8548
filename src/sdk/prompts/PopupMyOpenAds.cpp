/*
 * Shows an advertisement and reports it through a callback, with 1 when the popup is enabled and 2
 * when it is disabled or destroyed. The close button can be used only after three seconds;
 * pressing the advertisement hides the popup and opens its target.
 */
#include "sdk/prompts/PopupMyOpenAds.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "sdk/app/GameHelper.h"

DESCRIBE(PopupMyOpenAds, engine::Component, btClose, imgContent, onclickAds, onClickClose)

void PopupMyOpenAds::initAds(MyOpenAdsOb ad, Shown cb) {
  myads = std::move(ad);
  cbShow = std::move(cb);
  // Without a texture the picture that is already there stays.
  if (myads.texture) imgContent->setPicture(engine::Picture::of(myads.texture));
}

void PopupMyOpenAds::onEnabled() {
  btClose->setUsable(false);
  start(LetClose());
  if (cbShow) cbShow(1);
}

// In real time: the game may stand still behind it.
engine::Routine PopupMyOpenAds::LetClose() {
  co_await engine::RealSeconds(3);
  btClose->setUsable(true);
}

void PopupMyOpenAds::TellGone() {
  // The callback is emptied before it is called, so disabling and then destroying the popup
  // reports its end once.
  if (const Shown tell = std::exchange(cbShow, nullptr)) tell(2);
}

void PopupMyOpenAds::onclickAds() {
  object().hide();
  if (myads.gameId.empty()) return;
  if (myads.gameId.starts_with("http")) {
    GameHelper::gotoLink(myads.gameId);
  } else {
    GameHelper::gotoStore(myads.gameId);
  }
}
