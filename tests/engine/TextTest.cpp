/*
 * Compares the text helpers with exact expected strings: placeholders with number and time
 * patterns, list splitting, case changes, character classes, and lengths counted in UTF-16 units.
 * A text that can't be filled comes back unchanged with one line in the log.
 */
#include "engine/Text.h"

#include <gtest/gtest.h>

#include "support/WatchLog.h"

using namespace engine;
using namespace std::chrono_literals;

TEST(Text, FormatsNumbersByPattern) {
  // A half goes away from zero here, 0.25 to .3, unlike in roundHalfToEven. Zeros in a pattern
  // force digits while # drops needless ones, and a value that rounds to zero, such as -0.001,
  // loses its minus sign.
  const struct {
    std::string_view pattern;
    double value;
    std::string_view text;
  } cases[] = {
      {"{0: 00}", 5, " 05"},        {"{0:000}", 1234, "1234"},   {"{0:000000}", 42, "000042"},
      {"{0:#.0}", 0.25, ".3"},      {"{0:#.0}", 12, "12.0"},     {"{0:#.00}", -0.5, "-.50"},
      {"{0:.##}", 12.345, "12.35"}, {"{0:.##}", 0, ""},          {"{0:.##}", 7, "7"},
      {"{0:0.#}", 1.05, "1.1"},     {"{0:0.#}", 0.04, "0"},      {"{0:0.0#}", 3, "3.0"},
      {"{0:0.##}", -0.001, "0"},    {"{0:00}", 99.5, "100"},     {"{0:#}", 0, ""},
      {"{0:00-00}", 1234, "12-34"}, {"{0:0.0 km}", 2, "2.0 km"}, {"{0}", 100000, "100000"},
      {"{0}", 0.1, "0.1"},
  };
  for (const auto& [pattern, value, text] : cases) EXPECT_EQ(format(pattern, value), text) << pattern;
}

TEST(Text, FormatsEveryKindOfValue) {
  EXPECT_EQ(format("{0}:{1:d2}:{2:D2}", 1, 2, 25u), "1:02:25");
  EXPECT_EQ(format("{0:d3}", -7), "-007");
  EXPECT_EQ(format("{1} {0} {1}", std::string("tank"), "old"), "old tank old");
  EXPECT_EQ(format("{{{0}}} {1} {2}", 0.1f, true, INT64_MIN), "{0.1} True -9223372036854775808");
  // In float, 0.3f * 100 lands a hair above 30, while 16777216 needs eight digits: the first has
  // to lose its noise and the second keep every digit.
  EXPECT_EQ(format("{0} {1} {2}", 0.3f * 100, -1234.5f, 16777216.0f), "30 -1234.5 16777216");
  EXPECT_EQ(format("plain"), "plain");
}

TEST(Text, FormatsTimeSpans) {
  // 49 hours are 2 days and 1 hour, so hh shows 01. The 900 ms are cut off, not rounded up to 8
  // seconds.
  const auto span = 49h + 5min + 7s + 900ms;
  EXPECT_EQ(format(R"({0:dd\D\:hh\H})", span), "02D:01H");
  EXPECT_EQ(format(R"({0:hh\H\:mm\M})", span), "01H:05M");
  EXPECT_EQ(format(R"({0:mm\M\:ss\S})", span), "05M:07S");
  EXPECT_EQ(format(R"({0:d\d\ h\h})", span), "2d 1h");
  EXPECT_EQ(format("{0} {1}", span, -90s), "2.01:05:07 -00:01:30");
}

TEST(Text, LeavesATextThatCannotBeFilledAsItIs) {
  for (const std::string text : {"{0} of {1}", "{0", "}", "{level}", "{0;00}"}) {
    expectError(text);
    EXPECT_EQ(format(text, 3), text);
  }
  EXPECT_EQ(writtenLines().size(), 5);
}

TEST(Text, CutsAndSearchesLists) {
  using Texts = std::vector<std::string>;
  EXPECT_EQ(engine::fieldsOf("a,,b,", ','), (Texts{"a", "", "b", ""}));
  EXPECT_EQ(engine::itemsOf("a,,b,", ','), (Texts{"a", "b"}));
  EXPECT_EQ(engine::fieldsOf("", ',').size() - engine::itemsOf("", ',').size(), 1);
  EXPECT_TRUE(engine::hasField("14,7", ',', "7"));
  EXPECT_FALSE(engine::hasField("14,7", ',', "4"));
  EXPECT_EQ(engine::trimmed(" \ta b\r\n"), "a b");
  EXPECT_EQ(engine::trimmed("  "), "");
}

TEST(Text, ChangesCaseAlikeInEveryLanguage) {
  EXPECT_EQ(upperCase("pháo đài i"), "PHÁO ĐÀI I");
  EXPECT_EQ(lowerCase("ТАНК İI bıgo"), "танк ii bıgo");
}

TEST(Text, KnowsLettersMarksAndNumbers) {
  EXPECT_TRUE(isLetter(U'ก') && isLetter(U'é') && !isLetter(U'1') && !isLetter(U'<'));
  EXPECT_TRUE(isMark(U'\u0301') && !isMark(U'a'));
  EXPECT_TRUE(isNumber(U'7') && isNumber(U'٣') && !isNumber(U'a'));
}

TEST(Text, CountsAndCutsInUtf16) {
  const std::string text = "aé😀b";
  // The emoji takes a surrogate pair: 1 + 1 + 2 + 1 = 5.
  EXPECT_EQ(lengthOf(text), 5);
  EXPECT_EQ(beginningOf(text, 2), "aé");
  // Three units would end inside the pair, so the cut falls back to the character before it.
  EXPECT_EQ(beginningOf(text, 3), "aé");
  EXPECT_EQ(beginningOf(text, 4), "aé😀");
  EXPECT_EQ(beginningOf(text, 9), text);
  EXPECT_EQ(toUtf16(text), u"aé😀b");
  EXPECT_EQ(toText(toUtf16(text)), text);
  // The byte ff can't occur in UTF-8, and the replacement character takes its place.
  EXPECT_EQ(toText(toUtf16("a\xff")), "a\uFFFD");
}
