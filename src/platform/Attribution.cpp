#include "platform/Attribution.h"

#include "engine/PerRun.h"

namespace engine {
namespace {

// Without an attribution service nothing is known, and nothing leaves the device.
class NoAttribution : public Attribution {
  void begin(Answers) override {}
  void send(std::string_view, const NamedTexts&) override {}
};

PerRun<std::unique_ptr<Attribution>> used;

}

Attribution& Attribution::current() {
  if (!*used) *used = std::make_unique<NoAttribution>();
  return **used;
}

void Attribution::use(std::unique_ptr<Attribution> attribution) {
  *used = std::move(attribution);
}

}
