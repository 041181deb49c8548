#pragma once

#include <optional>

#include "battle/units/BaseEnemy.h"
#include "records/DataResource.h"

// An enemy of the event that may carry a ticket on a balloon. Beaten, it leaves that ticket in place of loot.
class TankNoel : public BaseEnemy {
  DESCRIBED(TankNoel)

  engine::Ref<engine::Object> Ticket;  // the balloon, on a SuspensionBridge as its string

  void InitDropTicket(std::optional<DataResource> ticket);
  void DropRes(engine::Vec2 place) override;

 private:
  engine::Routine IE_BallonBreak(engine::Vec2 posDrop, int dropTicket);
  static void Drop(engine::Vec2 posDrop, int dropTicket);

  std::optional<DataResource> ticketDrop;
};
