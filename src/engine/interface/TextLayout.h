#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Color.h"
#include "engine/interface/Font.h"

namespace engine {

// A text set in lines. Its markup: <color=#RRGGBB>, <color=#RRGGBBAA> and <size=n>, each up to its </color> or </size>.
// All else in angle brackets is shown as it is.
class TextLayout {
 public:
  struct Style {
    std::shared_ptr<Font> font;
    int size = 30;
    float lineSpacing = 1;  // in line heights
    float align = 0;        // of each line in the width: 0 left, 1 right
    bool capitals = false;  // changes the letters that are drawn, not the plain text
  };

  // What is drawn as one: a letter, or a word whose letters join.
  struct Piece {
    std::u32string text;
    int face = 0;
    int size = 0;
    Vec2 pen;  // from the upper left corner of the text, y upward
    float width = 0;
    Color color;
    bool hasColor = false;  // or that of the label
    int letters = 0;        // the piece is shown once this many letters are
  };

  TextLayout() = default;
  // Lines break where they would get wider than `width`, if that is more than 0.
  TextLayout(std::string_view text, const Style& style, float width);

  const std::vector<Piece>& pieces() const { return pieces_; }
  const std::u32string& plain() const { return plain_; }  // without markup
  Vec2 size() const { return size_; }
  int letters() const { return letters_; }
  int lines() const { return lines_; }
  bool breaksAWord() const { return breaksAWord_; }  // one is longer than a line
  // Where the pen stands after so many letters.
  Vec2 penAfter(int letters) const;

 private:
  std::vector<Piece> pieces_;
  std::u32string plain_;
  Vec2 size_;
  int letters_ = 0;
  int lines_ = 0;
  bool breaksAWord_ = false;
};

}
