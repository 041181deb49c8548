/*
 * Presents the search for an opponent and then the opponent himself. Init sets up the player's
 * side and leaves the other side unknown, and Match fills that side in and swaps the search marks
 * for the versus mark. Init has to come first, as it also clears what an earlier Match has shown.
 */
#include "screens/commander/FindMatchScreen.h"

#include "commander/Formation.h"
#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "engine/animation/Tween.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Label.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/DataUIBase.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIManager.h"
#include "screens/commander/CommanderPlate.h"
#include "screens/commander/LineUp.h"

DESCRIBE(FindMatchScreen, engine::Component, ally, enemy, allies, enemies, txtSearch, radarScan, versus, popup,
         backToMain)

void FindMatchScreen::onEnabled() {
  backToMain->hide();
}

void FindMatchScreen::onDisabled() {
  // The lobby's object may be gone by the time this is disabled, so it is tested first.
  if (backToMain) backToMain->show();
}

void FindMatchScreen::Init() {
  UIManager::Instance()->ShowTop(DataUIBase::None);
  AudioManager::Instance()->PlayMusicUIPvPMatching();
  // Match shakes the popup, so each search starts by putting it back in its place.
  popup->setPosition({});
  ally->Show(DataManager::Instance()->GetMyInfo(), CommanderDataManager::Data().elo);
  allies->Show(Formation::OwnTanks());
  // Stays hidden until Match, where LineUp::Show brings it back.
  enemies->object().hide();
  enemy->ShowNobody();
  ShowFound(false);
}

void FindMatchScreen::Match(const DataUser& opponent) {
  enemy->Show(opponent, opponent.eloPvP);
  enemies->Show(Formation::TanksOf(opponent));
  ShowFound(true);
  engine::tween::shake(popup->object(), 0.5f, {.strength = 20, .vibrato = 30, .randomness = 45}).delay(0.3f);
}

void FindMatchScreen::ShowFound(bool isFound) {
  txtSearch->object().setActive(!isFound);
  radarScan->setActive(!isFound);
  versus->setActive(isFound);
}

void FindMatchScreen::onFrame() {
  txtSearch->setText(WithDots("pvp_looking", engine::Time::real()));
}

std::string FindMatchScreen::WithDots(std::string_view key, double seconds) {
  // The seconds are cut to a whole number: 4.7 becomes 4, and 4 % 3 + 1 gives two full stops.
  return Localized(key).append(static_cast<std::size_t>(seconds) % 3 + 1, '.');
}
