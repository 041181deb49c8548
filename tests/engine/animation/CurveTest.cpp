/*
 * Checks curves, gradients and easings as they are authored in JSON, at their keys, between them
 * and beyond their ends. The values go through one helper, which also tests that writing and
 * reading again loses nothing.
 */
#include "engine/animation/Curve.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/animation/Easing.h"
#include "engine/animation/Gradient.h"

namespace engine {
namespace {

// Reads the text, writes the value and reads that back, so each value a test asks for has made the
// round trip. A JsonError from the first read passes through to the caller.
template <class T>
T authored(const char* text) {
  Reader reader;
  T value;
  valueType<T>().read(&value, Json::parse(text), reader);
  Json written;
  valueType<T>().write(&value, written);
  T again;
  valueType<T>().read(&again, written, reader);
  EXPECT_EQ(value, again) << text;
  return value;
}

TEST(CurveTest, RunsThroughItsKeysAndStaysAtTheEnds) {
  const auto curve = authored<Curve>("[[1, 2], [2, 6], [3, 4]]");
  for (const auto& [at, value] : {std::pair{0, 2}, {1, 2}, {2, 6}, {3, 4}, {9, 4}}) {
    EXPECT_FLOAT_EQ(curve(static_cast<float>(at)), static_cast<float>(value));
  }
  EXPECT_FLOAT_EQ(authored<Curve>("[[0, 0], [1, 1]]")(0.25f), 0.25f);
  // With both slopes 0 this is 3t² - 2t³: 0.1875 - 0.03125 = 0.15625.
  EXPECT_FLOAT_EQ(authored<Curve>("[[0, 0, 0], [1, 1, 0]]")(0.25f), 0.15625f);  // slow at both ends
  // The third number is the slope into a key, the fourth the slope out of it. Leaving 1 at -1
  // heads straight for 0.
  EXPECT_FLOAT_EQ(authored<Curve>("[[0, 0], [1, 1, 1, -1], [2, 0]]")(1.5f), 0.5f);
  EXPECT_FLOAT_EQ(authored<Curve>("3")(7), 3);
  EXPECT_FLOAT_EQ(Curve()(1), 0);
  EXPECT_THROW(authored<Curve>("[[1, 0], [0, 1]]"), JsonError);
}

TEST(CurveTest, GradientsBlendBetweenTheirColours) {
  const auto even = authored<Gradient>(R"(["#ff0000", "#00ff00", "#0000ff"])");
  EXPECT_EQ(even(0.5f), Color::fromText("#00ff00"));
  EXPECT_EQ(even(2), Color::fromText("#0000ff"));
  const auto placed = authored<Gradient>(R"([[0.2, "#000000"], [0.6, "#ffffff"]])");
  // 0.4 lies halfway between the keys at 0.2 and 0.6.
  EXPECT_FLOAT_EQ(placed(0.4f).g, 0.5f);
  EXPECT_FLOAT_EQ(placed(0).g, 0);
}

TEST(EasingTest, EveryOneStartsAtNoughtAndEndsAtOne) {
  for (int name = Easing::Linear; name <= Easing::InOutBounce; ++name) {
    const Easing easing = static_cast<Easing::Name>(name);
    EXPECT_NEAR(easing(0), 0, 1e-3) << name;
    EXPECT_NEAR(easing(1), 1, 1e-3) << name;
  }
  // The default eases out by 1 - (1 - t)², which gives 0.75 at the middle.
  EXPECT_FLOAT_EQ(Easing()(0.5f), 0.75f);
  EXPECT_NEAR(authored<Easing>(R"("OutBack")")(0.5f), 1.0877, 1e-3);
  EXPECT_NEAR(authored<Easing>(R"("OutBounce")")(0.5f), 0.765625, 1e-3);
  EXPECT_FLOAT_EQ(authored<Easing>("[[0, 0], [0.5, 2], [1, 1]]")(0.5f), 2);
  EXPECT_THROW(authored<Easing>(R"("Sideways")"), JsonError);
}

}
}
