/*
 * Plays the sandbox scene through its controls, and checks that it is built only from parts of the
 * engine and the sandbox.
 */
#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/Template.h"

using namespace engine;

TEST(SandboxTest, ATankDrivesAimsAndBurstsCrates) {
  Driver driver;
  instantiate(Template::load("Sandbox/Sandbox"));
  driver.run(2);
  driver.press("Fire");
  EXPECT_TRUE(driver.runUntil([&] { return driver.shows("Crate 1"); }, 3));
  driver.run(1);
  EXPECT_EQ(driver.text("Score"), "100");
  driver.press("MORE CRATES");

  const Ref<Object> tank = driver.find("Tank"), barrel = driver.find("Muzzle");
  const float level = barrel->rotation(), start = tank->position().x;
  driver.hold("Raise");
  driver.run(0.5f);
  driver.release("Raise");
  // The difference is wrapped because a rotation may pass the end of the circle.
  EXPECT_GT(wrap180(barrel->rotation() - level), 10);

  driver.hold("Right");
  driver.run(3);
  driver.release("Right");
  EXPECT_GT(tank->position().x, start + 15);
}

TEST(SandboxTest, ItNeedsNothingOfTheGame) {
  Driver driver;
  const auto sandbox = instantiate(Template::load("Sandbox/Sandbox"));
  for (const Component* const part : sandbox->allBelow<Component>(Inactive::Include)) {
    // On GCC and Clang this is the mangled name, where a type inside the namespace engine starts
    // with N, the length 6 and the name.
    const std::string_view type = typeid(*part).name();
    EXPECT_TRUE(type.starts_with("N6engine") || type.find("Sandbox") != type.npos) << type;
  }
}
