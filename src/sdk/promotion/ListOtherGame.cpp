/*
 * Fills a row of promotion buttons. The first is authored and the others are copied from it once,
 * on creation; each time the row is enabled, the current games are dealt out to the buttons in
 * order and the spare buttons are hidden.
 */
#include "sdk/promotion/ListOtherGame.h"

#include "engine/interface/Image.h"
#include "engine/World.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/promotion/PromoGame.h"
#include "sdk/promotion/PromoGameOb.h"

DESCRIBE(ListOtherGame, engine::Component, obList, obPref, spGameDef, numOfItem)

void ListOtherGame::onCreated() {
  if (obPref->uiImg) obPref->uiImg->setPicture(spGameDef);
  listGames = {obPref};
  // Counting starts at 1 because the authored button is already in the list: with numOfItem 3, two
  // copies are made.
  for (int i = 1; i < numOfItem; ++i) {
    listGames.push_back(engine::World::copy(obPref->object(), obPref->object().parent())->get<PromoGame>());
  }
}

void ListOtherGame::onEnabled() {
  const auto games = FIRhelper::getListGamePromo(numOfItem);
  obList->setActive(!games.empty());
  for (std::size_t i = 0; i < listGames.size(); ++i) {
    const bool isUsed = i < games.size();
    listGames[i]->object().setActive(isUsed);
    if (!isUsed) continue;
    // The game has to be set before show, which does nothing without one.
    listGames[i]->intitGame(games[i]);
    listGames[i]->show(nullptr);
  }
}
