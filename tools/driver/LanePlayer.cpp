/*
 * Gives the player his tanks through the data managers, then plays by clicking cards on the
 * battle's display, at most one a call.
 */
#include "driver/LanePlayer.h"

#include "battle/lane/TankCardCommander.h"
#include "battle/lane/UiCommanderGameplay.h"
#include "commander/LevelCommanderTankInfor.h"
#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "engine/interface/Button.h"
#include "framework/ui/UIManager.h"

void LanePlayer::field(const std::vector<std::int16_t>& tanks, int level) {
  for (const std::int16_t id : tanks) {
    const DataUnit tank = LevelCommanderTankInfor::AtLevel({RES_type::Char_Player, id}, level).Unit();
    DataManager::Instance()->SaveDataTank(std::make_shared<DataUnit>(tank));
  }
  CommanderDataManager::Current().UpdateFormation(tanks);
}

void LanePlayer::play() {
  const auto display = UIManager::Instance()->GetUiActive<UiCommanderGameplay>(UIName::GameplayCommander);
  // Goes round once from the card after the last one played: with 4 cards and next at 3 it looks
  // at 3, 0, 1 and 2. Without a display or cards nothing happens.
  for (std::size_t tried = 0; display && tried < display->listTankCard.size(); ++tried) {
    const std::size_t place = (next + tried) % display->listTankCard.size();
    engine::Button& card = *display->listTankCard[place]->_button;
    if (!card.enabled() || !card.usable()) continue;
    // This may equal the number of cards; the remainder above brings it back to 0.
    next = place + 1;
    return card.click();
  }
}
