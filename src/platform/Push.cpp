/*
 * Holds the run's push service, by default the plain Push, which remembers topics in a set, so
 * following one twice needs only one unfollowing.
 */
#include "platform/Push.h"

#include "engine/PerRun.h"

namespace engine {
namespace {

PerRun<std::unique_ptr<Push>> used;

}

Push& Push::current() {
  if (!*used) *used = std::make_unique<Push>();
  return **used;
}

void Push::use(std::unique_ptr<Push> push) {
  *used = std::move(push);
}

void Push::follow(const std::string& topic, bool follows) {
  if (follows) {
    topics_.insert(topic);
  } else {
    topics_.erase(topic);
  }
}

}
