/*
 * Keeps one device for the run, a LocalDevice unless use() put in another, and tells from it the
 * time and the shape of the screen.
 */
#include "platform/Device.h"

#include <ctime>

#include "engine/drawing/Display.h"
#include "engine/PerRun.h"
#include "platform/local/LocalDevice.h"

namespace engine {
namespace {

PerRun<std::unique_ptr<Device>> used;

}

Device& Device::current() {
  if (!*used) *used = std::make_unique<LocalDevice>();
  return **used;
}

void Device::use(std::unique_ptr<Device> device) {
  *used = std::move(device);
}

bool Device::isSquarerThan(float ratio) const {
  const Vec2 screen{static_cast<float>(facts.screenWidth), static_cast<float>(facts.screenHeight)};
  const Vec2 size = screen.x > 0 ? screen : Display::size();
  const auto [shorter, longer] = std::minmax(size.x, size.y);
  // 2048 by 1536 is squarer than 1.65, as 2048 < 2534; 1920 by 1080 is not, as 1920 > 1782.
  return longer < ratio * shorter;
}

std::int64_t Device::now() const {
  using namespace std::chrono;
  return clock_ ? clock_->now : duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

std::int64_t Device::fromUtc() const {
  if (clock_) return clock_->fromUtc;
  const std::time_t seconds = now() / 1000;
  std::tm local{};
  localtime_r(&seconds, &local);
  // tm_gmtoff is in seconds and follows summer time at that moment: two hours ahead gives 7200, so
  // 7200000.
  return local.tm_gmtoff * 1000;
}

void Device::setClock(std::int64_t now, std::int64_t fromUtc) {
  clock_ = {now, fromUtc};
}

}
