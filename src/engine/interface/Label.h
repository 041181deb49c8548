#pragma once

#include "engine/interface/Canvas.h"
#include "engine/interface/TextLayout.h"

namespace engine {

// A text. It may hold markup, see TextLayout; what players or servers wrote goes through escapeMarkup first.
//
//   "Label": { "text": "PLAY", "fontSize": 64, "outline": 5 }
//
// Touches go through it unless it is `touchable`. In the world, without a frame, it stands about its object.
class Label final : public FrameGraphic {
  DESCRIBED(Label)
  Label();

  const std::string& text() const { return text_; }
  int fontSize() const { return fontSize_; }
  const std::shared_ptr<Font>& font() const { return font_; }
  void setText(std::string text);
  void setFontSize(int size);
  void setFont(std::shared_ptr<Font> font);

  // How many letters the text has without its markup, and how many of them are shown; a negative number shows all.
  int letters() const;
  std::string plainText() const;
  int shown() const { return shown_; }
  void showLetters(int count) { shown_ = count; }
  // Sinks with the button that it stands on.
  void setDip(Vec2 dip) { dip_ = dip; }

  Vec2 preferredSize(float width) const override;
  // What the text covers, in the units of the frame.
  Rect textRect() const;
  Vec2 penAfter(int letters) const;  // the lower end of that place, in the units of the frame
  // Of the smallest letters, in pixels as last drawn.
  float drawnFontSize() const;

  void draw(Painter& painter) override;

 private:
  TextLayout lay(float width, int size) const;
  const TextLayout& layout() const;
  void changed();
  Rect room() const;
  Vec2 upperLeft() const;
  int pixelsFor(int size, float scale) const;
  void drawInk(Painter& painter, const Matrix& place, Vec2 offset, float outline, std::optional<Color> color);

  std::string text_;
  std::shared_ptr<Font> font_;
  int fontSize_ = 30;
  int smallest_ = 0;
  bool wrap_ = true;
  bool capitals_ = false;
  float lineSpacing_ = 1;
  Anchor align_;
  Margin inset_;
  float outline_ = 0;
  Color outlineColor_;
  Vec2 shadow_;
  Color shadowColor_;
  int shown_ = -1;
  Vec2 dip_;

  mutable TextLayout layout_;
  mutable Vec2 layoutRoom_{-1, -1};
  float scale_ = 0;       // pixels for a unit, as last drawn
  float sharpScale_ = 0;  // those that the letters were drawn for
};

}
