#pragma once

#include "battle/lane/CommanderBotStrategies.h"
#include "battle/lane/Mana.h"
#include "commander/LevelCommanderTankInfor.h"
#include "engine/Component.h"

class LevelCommander;
struct DataUser;

// Plays the opponent's side of a lane battle, with another player's formation or a generated one. It holds the cards,
// their cooldowns and the mana; a strategy decides what to do with them.
class LevelCommanderBot : public engine::Component {
  DESCRIBED(LevelCommanderBot)

  std::vector<LevelCommanderTankInfor> originTankInfoList;    // as they were dealt
  std::vector<LevelCommanderTankInfor> modifiedTankInfoList;  // as they are played, with the difficulty's prices
  std::vector<std::vector<DataItemRef>> dataItemBot;          // what each generated tank wears
  std::vector<float> cardCooldown;                            // seconds since each was played, up to its `tankCd`
  Mana enemyMana;
  engine::Ref<LevelCommander> levelCommander;

  void Init(LevelCommander& levelCommander, const DataUser& enemyData);

  int CardCount() const;
  const LevelCommanderTankInfor& Card(int index) const;
  // Plays the card if it is ready and can be paid. Whether it did.
  bool TryDeploy(int index);
  bool IsTowerBelow(float share) const;

  void onFrame() override;

 private:
  std::unique_ptr<ICommanderBotStrategy> _strategy;
};

// Makes the cards of a generated opponent dearer or cheaper, in three phases of the match.
class LevelCommanderBotDifficultyModifier : public engine::Component {
  DESCRIBED(LevelCommanderBotDifficultyModifier)

  // It stands beside the battle and the bot.
  void Init();
  void ApplyConfigPhase(int phase);

  void onFrame() override;

 private:
  engine::Ref<LevelCommanderBot> _levelCommanderBot;
  std::shared_ptr<LevelCommanderBotDifficultyModifierConfig> _levelCommanderBotDifficultyModifierConfig;
  int _configPhase = 0;  // the latest that was applied
};
