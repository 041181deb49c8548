#pragma once

#include "engine/Component.h"
#include "quests/gifts/DB_Gift7DaySO.h"
#include "records/saved/DataModes.h"

// The daily gifts of an event with a boss. What was taken stands in the event's own record.
class Gift7DayHalloweenManager : public engine::Component {
  DESCRIBED(Gift7DayHalloweenManager)
 public:
  std::shared_ptr<DB_Gift7DaySO> _dBGift7Day;

  const std::vector<GroupGift>& GetGift7Day() const { return _dBGift7Day->giftDay; }
  int GetIndexDayClaim(const std::string& idEvent) const;
  bool CanClaimDailyGift(const std::string& idEvent) const;
  void ClaimDailyGift(const std::string& idEvent) const;
  // Moves on to the next day's gift, if that of the last day was taken.
  void OnNewDay(DataBossSecret& record) const;
};
