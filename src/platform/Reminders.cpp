/*
 * Holds the run's reminders; unless use() puts in others, a fallback turns down each plan, so the
 * caller knows that nothing was planned.
 */
#include "platform/Reminders.h"

#include "engine/PerRun.h"

namespace engine {
namespace {

struct NoReminders : Reminders {
  bool plan(const std::string&) override { return false; }
};

PerRun<std::unique_ptr<Reminders>> used;

}

Reminders& Reminders::current() {
  if (!*used) *used = std::make_unique<NoReminders>();
  return **used;
}

void Reminders::use(std::unique_ptr<Reminders> reminders) {
  *used = std::move(reminders);
}

}
