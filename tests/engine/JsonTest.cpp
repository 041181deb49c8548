/*
 * Checks the JSON helpers: parsing with errors that name file and line, writing in the order of
 * the members, walking to a nested value, and bytes as Base64. Most faults are checked by their
 * message, which errorOf() catches.
 */
#include "engine/Json.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

using namespace engine;

namespace {

std::string errorOf(auto&& action) {
  try {
    action();
  } catch (const JsonError& error) {
    return error.what();
  }
  return "no error";
}

}

TEST(Json, NamesFileAndLineOfAFault) {
  const auto error = errorOf([] { parseJson("{\n  // fuel\n  \"litres\": 12,\n  oops\n}", "tanks/t1.json"); });
  EXPECT_TRUE(error.starts_with("tanks/t1.json:4: ")) << error;
  EXPECT_TRUE(errorOf([] { parseJson("", "empty.json"); }).starts_with("empty.json:1: "));
  // The number is too large for a double, which is an error and not infinity.
  EXPECT_TRUE(errorOf([] { parseJson("[1e999]", "huge.json"); }).starts_with("huge.json"));
}

TEST(Json, KeepsTheOrderOfMembersAndTheirLastValue) {
  // The repeated "z" keeps its first place but takes the later value.
  EXPECT_EQ(writeJson(parseJson(R"({"z": 1, "a": null, "z": 2.5})", "")), R"({"z":2.5,"a":null})");
}

TEST(Json, WalksToAValueOrSaysWhatIsMissing) {
  const auto json = parseJson(R"({"shops": [{"price": 30, "name": "Depot"}], "most": 5000000000})", "");
  EXPECT_EQ(valueAt<int>(json, "shops", 0, "price"), 30);
  EXPECT_EQ(valueAt<std::string>(json, "shops", 0, "name"), "Depot");
  EXPECT_EQ(valueAt<std::int64_t>(json, "most"), 5'000'000'000);
  EXPECT_EQ(errorOf([&] { at(json, "shops", 1, "price"); }), R"(JSON: there is no "shops[1]")");
  EXPECT_EQ(errorOf([&] { valueAt<int>(json, "shops", 0, "name"); }),
            R"(JSON: "shops[0].name" must be a whole number that fits, but is "Depot")");
  // 5,000,000,000 is beyond a 32-bit int, so it must be refused rather than cut down.
  EXPECT_NE(errorOf([&] { valueAt<int>(json, "most"); }), "no error");
}

TEST(Json, BytesGoThroughBase64) {
  // Lengths from 0 to 3 cover each kind of padding, and the last text has bytes outside ASCII.
  for (const std::string text : {"", "f", "fo", "foo", "\xff\x01"}) {
    const std::vector<std::uint8_t> bytes(text.begin(), text.end());
    EXPECT_EQ(fromBase64(toBase64(bytes)), bytes);
  }
  EXPECT_EQ(toBase64({'f', 'o'}), "Zm8=");
  EXPECT_THROW(fromBase64("Zm8"), JsonError);
  EXPECT_THROW(fromBase64("Z*8="), JsonError);
}
