// The two ways in which the computer plays its cards in a lane battle.
#pragma once

#include <vector>

class LevelCommanderBot;

class ICommanderBotStrategy {
 public:
  virtual ~ICommanderBotStrategy() = default;
  // The bot owns its strategy.
  virtual void Init(LevelCommanderBot& context) = 0;
  virtual void Update() = 0;
};

// Once a battle, when its tower is in danger, a bot plays whatever it can until so many tanks are out.
struct LastStand {
  float towerShare = 0;
  int tanks = 0;
  bool shouldSpawnEverything = true;  // it is still to come, or under way
  int spawnEverythingCount = 0;

  // Whether this frame belongs to it.
  bool Update(LevelCommanderBot& bot);
};

// Plays each card once in its order, then draws them by lot, with better odds for those that it has played least.
class CommanderBotRandomSpawnStrategy : public ICommanderBotStrategy {
 public:
  void Init(LevelCommanderBot& context) override;
  void Update() override;

 private:
  int Choose() const;

  LevelCommanderBot* _context = nullptr;
  LastStand lastStand{.towerShare = 0.5f, .tanks = 3};
  int _spawnProcedureIndex = 0;            // the next card of the opening
  std::vector<int> _cummulativeSpawnRate;  // each card's weight in the lot
  int _cummulativeSpawnIndex = -1;         // the card that it waits for
};

// Saves its mana for one favourite card, and spends only what that leaves over on the others.
class CommanderBotLongStrategy : public ICommanderBotStrategy {
 public:
  void Init(LevelCommanderBot& context) override;
  void Update() override;

 private:
  bool CanSpare(int mana) const;

  LevelCommanderBot* _context = nullptr;
  LastStand lastStand{.towerShare = 0.33f, .tanks = 5};
  int _utilizedTank = -1;  // the favourite
};
