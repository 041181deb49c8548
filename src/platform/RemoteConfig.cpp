/*
 * Holds the run's remote settings, a LocalRemoteConfig made at the first current() unless use()
 * came before it.
 */
#include "platform/RemoteConfig.h"

#include "engine/PerRun.h"
#include "platform/local/LocalRemoteConfig.h"

namespace engine {
namespace {

PerRun<std::unique_ptr<RemoteConfig>> used;

}

RemoteConfig& RemoteConfig::current() {
  if (!*used) *used = std::make_unique<LocalRemoteConfig>();
  return **used;
}

void RemoteConfig::use(std::unique_ptr<RemoteConfig> config) {
  *used = std::move(config);
}

}
