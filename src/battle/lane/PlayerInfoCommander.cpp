/*
 * Shows one side of the battle: its name, its avatar with frame, its elo in the label named for
 * power, and a health bar that starts full at 1 and is adjusted afterwards.
 */
#include "battle/lane/PlayerInfoCommander.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "records/saved/DataUser.h"
#include "widgets/players/AvatarObj.h"
#include "widgets/players/PlayerLook.h"

DESCRIBE(PlayerInfoCommander, engine::Component, _playerName, _playerPower, _playerAva, _healthBarFill)

void PlayerInfoCommander::Init(const DataUser& player, int elo) {
  PlayerLook::ShowName(*_playerName, player.name);
  _playerPower->setText(std::to_string(elo));
  _playerAva->Init(player.avaId, player.frameId);
  AdjustHealthBarFill(1);
}

void PlayerInfoCommander::AdjustHealthBarFill(float amount) {
  _healthBarFill->setFill(amount);
}
