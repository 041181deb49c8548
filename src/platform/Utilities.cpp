/*
 * Holds the run's plugin, by default a LocalUtilities, and passes its messages on through the main
 * thread's queue. The posted call owns both texts, so the sender's thread need not keep them.
 */
#include "platform/Utilities.h"

#include "engine/MainThreadQueue.h"
#include "platform/local/LocalUtilities.h"

namespace engine {
namespace {

PerRun<std::unique_ptr<Utilities>> used;

}

PerRun<Signal<const std::string&, const std::string&>> Utilities::heard;

Utilities& Utilities::current() {
  if (!*used) *used = std::make_unique<LocalUtilities>();
  return **used;
}

void Utilities::use(std::unique_ptr<Utilities> utilities) {
  *used = std::move(utilities);
}

void Utilities::send(std::string message, std::string text) {
  MainThreadQueue::shared().post([message = std::move(message), text = std::move(text)] { heard(message, text); });
}

}
