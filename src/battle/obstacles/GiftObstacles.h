#pragma once

#include "battle/obstacles/BaseObstacles.h"
#include "records/DataResource.h"

// A parcel that carries an event's ticket through the event's level.
class GiftObstacles : public BaseObstacles {
  DESCRIBED(GiftObstacles)

  engine::Ref<engine::Object> Ticket;  // seen while it carries one
  std::optional<DataResource> ticketDrop;

  void InitDropTicket(const std::optional<DataResource>& ticket);
  void Death(bool destroyOnDeath, int stateDeath) override;
  virtual void DropRes(engine::Vec2 posDrop);
};
