/*
 * Holds the attribution service in use and makes a LocalAttribution when current() finds none.
 * use() destroys the one before.
 */
#include "platform/Attribution.h"

#include "engine/PerRun.h"
#include "platform/local/LocalAttribution.h"

namespace engine {
namespace {

PerRun<std::unique_ptr<Attribution>> used;

}

Attribution& Attribution::current() {
  if (!*used) *used = std::make_unique<LocalAttribution>();
  return **used;
}

void Attribution::use(std::unique_ptr<Attribution> attribution) {
  *used = std::move(attribution);
}

}
