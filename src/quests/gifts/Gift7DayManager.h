#pragma once

#include "engine/Routine.h"
#include "framework/Singleton.h"
#include "quests/gifts/DB_Gift7DaySO.h"

// Gifts for a new player's first days. A day on which none was taken offers the same one again.
class Gift7DayManager : public Singleton<Gift7DayManager> {
  DESCRIBED(Gift7DayManager)
 public:
  std::shared_ptr<DB_Gift7DaySO> _dBGift7Day;
  std::uint8_t timeActive = 28;  // days from the first start

  void onCreated() override;
  void onDestroyed() override;

  void ActiveGift7Day();  // begins with the first start
  void OnNewDay();

  const std::vector<GroupGift>& GetGift7Day() const { return _dBGift7Day->giftDay; }
  int GetIndexDayClaim() const;
  bool CanClaimDailyGift() const;
  void ClaimDailyGift();
  std::int64_t GetTimeActive() const;  // milliseconds left
  bool IsActive() const;
  bool HasNoti() const;

 private:
  void OnStart();

  bool isGiftNew = false;  // and is shown once the game has started
};
