/*
 * Checks that a local device describes its machine, keeps one id, reads language and country from
 * the locale and accepts another clock.
 */
#include "platform/Device.h"

#include <gtest/gtest.h>

#include "platform/local/LocalDevice.h"

using engine::Device;
using engine::LocalDevice;

TEST(Device, KnowsItsMachineAndKeepsItsId) {
  const auto first = LocalDevice().facts;
  EXPECT_EQ(first.id.size(), 36);
  EXPECT_GT(first.memory, 0);
  EXPECT_GT(first.cores, 0);
  // A second device is built here, so the id has to outlive the first.
  EXPECT_EQ(LocalDevice().facts.id, first.id);
}

TEST(Device, TakesItsLanguageFromTheSystem) {
  const struct {
    const char *locale, *language, *country;
  } cases[] = {{"vi_VN.UTF-8", "vi", "VN"}, {"de@euro", "de", ""}, {"C.UTF-8", "", ""}};
  const auto* before = std::getenv("LC_ALL");
  // Copied, because setenv may invalidate the pointer that getenv returned.
  const auto kept = before ? std::optional<std::string>(before) : std::nullopt;
  for (const auto& [locale, language, country] : cases) {
    setenv("LC_ALL", locale, 1);
    const auto facts = LocalDevice().facts;
    EXPECT_EQ(facts.language, language);
    EXPECT_EQ(facts.country, country);
  }
  kept ? setenv("LC_ALL", kept->c_str(), 1) : unsetenv("LC_ALL");
}

TEST(Device, ItsClockCanBeSet) {
  LocalDevice device;
  EXPECT_GT(device.now(), 1'700'000'000'000);
  device.setClock(5000, 3'600'000);
  EXPECT_EQ(device.now(), 5000);
  EXPECT_EQ(device.fromUtc(), 3'600'000);
}
