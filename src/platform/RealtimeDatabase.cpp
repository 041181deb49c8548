/*
 * Holds the run's database. There is no fallback: current() throws until use() has put one in.
 */
#include "platform/RealtimeDatabase.h"

#include <stdexcept>

#include "engine/PerRun.h"

namespace engine {
namespace {
PerRun<std::unique_ptr<RealtimeDatabase>> used;
}

RealtimeDatabase& RealtimeDatabase::current() {
  if (!*used) throw std::runtime_error("there is no realtime database");
  return **used;
}

void RealtimeDatabase::use(std::unique_ptr<RealtimeDatabase> database) {
  *used = std::move(database);
}

}
