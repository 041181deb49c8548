/*
 * Looks on the running level's object for the ticket interface; null without a level.
 */
#include "battle/units/ITicketTaker.h"

#include "battle/attacks/Battlefield.h"

engine::Ref<ITicketTaker> ITicketTaker::Current() {
  const engine::Object* const level = battlefield::level();
  return level ? level->get<ITicketTaker>() : nullptr;
}
