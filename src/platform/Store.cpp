/*
 * Holds the run's store; use() destroys the one before it, so no reference from current() may be
 * kept across it.
 */
#include "platform/Store.h"

#include "engine/PerRun.h"
#include "platform/local/LocalStore.h"

namespace engine {

namespace {
PerRun<std::unique_ptr<Store>> used;
}

Store& Store::current() {
  if (!*used) *used = std::make_unique<LocalStore>();
  return **used;
}

void Store::use(std::unique_ptr<Store> store) {
  *used = std::move(store);
}

}
