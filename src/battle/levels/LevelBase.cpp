#include "battle/levels/LevelBase.h"

#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/GameManager.h"

DESCRIBE(LevelBase, engine::Component, PointSpawn, layerGround)

void LevelBase::InitLevel() {
  GameManager::ShowBanner();
}

void LevelBase::OnEndGame(bool isWinGame, const std::string& where) {
  LevelManager::Instance()->OnEndGame(where, isWinGame ? LevelPassStatus::Win : LevelPassStatus::Lose);
}

void LevelBase::Replace(BaseCharacter& unit, BaseCharacter& heir) {
  if (player == &unit) SetPlayer(&heir);
}
