#pragma once

#include "records/DataTypeResource.h"
#include "records/enums/Battle.h"

// The way into the dungeon or the treasure run. Each has its free entries of the day and then costs a ticket, but only
// a win is paid for.
class ModeEntry {
 public:
  explicit ModeEntry(GameMode mode) : isDungeon(mode == GameMode::Dungeon) {}

  static bool IsOpen();  // by the player's rank
  int Level() const;     // the stage that is to be won next
  int FreeEntrance() const;
  int FreeEntranceADay() const;
  DataTypeResource Ticket() const;
  int Tickets() const;
  bool CanEnter() const { return FreeEntrance() > 0 || Tickets() > 0; }

  bool HasCompletedTutorial() const;
  void CompleteTutorial() const;
  // Takes the entry. Winning the newest stage opens the next.
  void Win(int level) const;

 private:
  bool isDungeon;
};
