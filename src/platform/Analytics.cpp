/*
 * Holds the analytics service in use and makes a LocalAnalytics when current() finds none. use()
 * destroys the one before.
 */
#include "platform/Analytics.h"

#include "engine/PerRun.h"
#include "platform/local/LocalAnalytics.h"

namespace engine {
namespace {

PerRun<std::unique_ptr<Analytics>> used;

}

Analytics& Analytics::current() {
  if (!*used) *used = std::make_unique<LocalAnalytics>();
  return **used;
}

void Analytics::use(std::unique_ptr<Analytics> analytics) {
  *used = std::move(analytics);
}

}
