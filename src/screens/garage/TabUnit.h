#pragma once

#include "engine/Component.h"
#include "records/saved/DataUnit.h"
#include "records/Stats.h"

struct DataBaseCharacter;

// The tank that the workshop shows: the player's own, or, for one that he doesn't own, the tank as it would be when
// unlocked.
struct ShownUnit {
  const DataBaseCharacter* character = nullptr;
  DataUnitRef unit;
  bool isOwned = false;
  Stats currentStats;
  Stats nextStats;  // one level higher, or the same when only the highest level is left

  static ShownUnit Of(const DataBaseCharacter& tank);
  int Power() const;
  std::string WithGain(int Stats::* value) const;  // "800+12": the value, and in green what the next level adds
  bool IsCurrent() const;                          // it is the one that goes into battle
  bool MayChange() const;                          // otherwise the player is told that it has to be his first
};

// A page of the workshop. It is opened anew whenever something has changed.
class TabUnit : public engine::Component {
  DESCRIBED(TabUnit)
  virtual void Open(const ShownUnit& shown) = 0;
  // Something on it can be done now, which a red dot tells.
  virtual bool Waits(const ShownUnit&) const { return false; }

  // "+12", green, when there is something to gain.
  static std::string Gain(float difference, std::string_view pattern = "+{0}");
};
