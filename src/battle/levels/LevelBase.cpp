/*
 * Supplies what the modes build on: the banner at the start, the report of the end and the
 * player's current tank.
 */
#include "battle/levels/LevelBase.h"

#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/DataManager.h"
#include "data/GameManager.h"

DESCRIBE(LevelBase, engine::Component, PointSpawn, layerGround)

void LevelBase::InitLevel() {
  GameManager::ShowBanner();
}

void LevelBase::OnEndGame(bool isWinGame, const std::string& where) {
  LevelManager::Instance()->OnEndGame(where, isWinGame ? LevelPassStatus::Win : LevelPassStatus::Lose);
}

DataUnitRef LevelBase::PlayersTank() const {
  return DataManager::Instance()->GetCurrentDataUnit();
}

void LevelBase::Replace(BaseCharacter& unit, BaseCharacter& heir) {
  // Goes through SetPlayer, so that a mode's override learns of the new tank.
  if (player == &unit) SetPlayer(&heir);
}
