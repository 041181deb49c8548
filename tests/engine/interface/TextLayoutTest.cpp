/*
 * Lays out short texts in a real font and checks the pieces, lines and sizes that come out.
 * Expected widths and heights are mostly measured with the same font through a second layout, so
 * few of them depend on its exact figures.
 */
#include "engine/interface/TextLayout.h"

#include <nlohmann/json.hpp>

#include "engine/interface/Label.h"
#include "engine/Template.h"
#include "engine/Text.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

class TextLayoutTest : public EngineTest {
 protected:
  TextLayout lay(std::string_view text, float width = 0, float align = 0) {
    return {text, {Font::load("RobotoCondensed-Bold"), 40, 1, align}, width};
  }
};

TEST_F(TextLayoutTest, ReadsMarkupAndShowsTheRest) {
  // A piece is one letter here, so pieces[3] is the space after the closing size tag, back at 40.
  // A lone "<" and a tag that is not known stay in the text.
  const TextLayout text = lay("a<color=#ff0000>b</color><size=80>c</size> < 1 <b>");
  EXPECT_EQ(toText(text.plain()), "abc < 1 <b>");
  const auto& pieces = text.pieces();
  EXPECT_FALSE(pieces[0].hasColor);
  EXPECT_EQ(pieces[1].color, (Color{1, 0, 0, 1}));
  EXPECT_EQ(pieces[2].size, 80);
  EXPECT_EQ(pieces[3].size, 40);
  // A player's own text is no markup.
  EXPECT_EQ(toText(lay(escapeMarkup("<color=#ff0000>x")).plain()), "<color=#ff0000>x");
}

TEST_F(TextLayoutTest, CapitalsLeaveTheMarkupAndThePlainTextAlone) {
  // Capitals change what the pieces draw, while plain() keeps the letters as written and the size
  // tag still works.
  const TextLayout text("<size=80>ế</size>", {.font = Font::load("RobotoCondensed-Bold"), .capitals = true}, 0);
  EXPECT_EQ(toText(text.plain()), "ế");
  EXPECT_EQ(toText(text.pieces().at(0).text), "Ế");
  EXPECT_EQ(text.pieces().at(0).size, 80);
}

TEST_F(TextLayoutTest, BreaksLinesWhereTheScriptAllows) {
  const struct {
    const char* text;
    int lines;
  } cases[] = {
      {"one", 1},
      {"one two three four five six", 3},
      {"one\ntwo\n", 3},
      {"aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa", 4},  // too long for any line
      {"日本語日本語日本語日本語", 3},
      {"ภาษาไทยง่ายมากจริงๆนะครับ", 4},
  };
  for (const auto& c : cases) {
    const TextLayout text = lay(c.text, 200);
    EXPECT_EQ(text.lines(), c.lines) << c.text;
    EXPECT_LE(text.size().x, 200.1f) << c.text;
    EXPECT_NEAR(text.size().y, static_cast<float>(c.lines) * lay("x").size().y, 0.1f);
  }
}

TEST_F(TextLayoutTest, ALabelShrinksBeforeItBreaksAWord) {
  // The frame is 200 high, with room for the number broken over several lines. A height below 40
  // shows that it was kept on one line in smaller letters.
  const auto json = parseJson(R"({"name": "Gold", "components": {"Frame": {"size": [150, 200]},
      "Label": {"text": "2147483647", "fontSize": 40, "smallest": 10}}})",
                              "test");
  const Rect covered = instantiate<Label>(Template::fromJson(json, "test"), nullptr)->textRect();
  EXPECT_LE(covered.size().x, 150);
  EXPECT_LT(covered.size().y, 40);
}

TEST_F(TextLayoutTest, AlignsLinesAndJoinsLettersWhereTheScriptDoes) {
  // Align 1 puts the text's right edge at the width, so the pen starts at 300 less the width of
  // the letter.
  EXPECT_FLOAT_EQ(lay("x", 300, 1).pieces()[0].pen.x, 300 - lay("x").size().x);
  EXPECT_EQ(lay("हिन्दी").pieces().size(), 1u);
  // An accent that follows as its own character joins the piece of its letter, which leaves two
  // pieces.
  EXPECT_EQ(lay("e\u0301a").pieces().size(), 2u);
  EXPECT_LT(lay("AV").size().x, lay("A").size().x + lay("V").size().x);
  // From right to left: the first word stands last.
  const TextLayout hebrew = lay("שלום עולם");
  EXPECT_GT(hebrew.pieces().front().pen.x, hebrew.pieces().back().pen.x);
}

TEST_F(TextLayoutTest, ACapitalWithTallAccentsStandsOnTheLine) {
  const auto font = Font::load("RobotoCondensed-Bold");
  for (const int outline : {0, 4}) {
    // The lowest edge of the drawn letter; accents above it must not push it down, with an outline
    // or without.
    const auto foot = [&](std::u32string_view letter) { return font->ink(0, letter, 60, outline).area.min.y; };
    EXPECT_EQ(foot(U"Ễ"), foot(U"E")) << outline;
    EXPECT_EQ(foot(U"Ồ"), foot(U"O")) << outline;
  }
}

}
}
