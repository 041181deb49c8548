/*
 * Lays out a text in its frame and paints it as textured rectangles. The layout is made when first
 * asked for and kept until the room changes size or changed() discards it; measuring, placing and
 * drawing all go through layout(). draw() settles the scale for which letters are rendered and the
 * place of the text, then calls drawInk() for the shadow, the outline and the letters.
 */
#include "engine/interface/Label.h"

#include "engine/drawing/Painter.h"
#include "engine/Object.h"
#include "engine/Text.h"

namespace engine {

REGISTER_TYPE(Label)
void Label::describe(TypeBuilder<Label>& type) {
  type.base<FrameGraphic>();
  type.add<&Label::text_>("text");
  type.add<&Label::font_>("font");
  type.add<&Label::fontSize_>("fontSize");
  type.add<&Label::smallest_>("smallest");  // the font size down to which it shrinks to fit its frame; 0: it doesn't
  type.add<&Label::wrap_>("wrap");
  type.add<&Label::capitals_>("capitals");  // whoever writes the text
  type.add<&Label::lineSpacing_>("lineSpacing");
  type.add<&Label::align_>("align");
  type.add<&Label::inset_>("inset");      // from the edges of the frame
  type.add<&Label::outline_>("outline");  // width
  type.add<&Label::outlineColor_>("outlineColor");
  type.add<&Label::shadow_>("shadow");  // offset
  type.add<&Label::shadowColor_>("shadowColor");
  type.add<&Label::setText>("setText");
  type.add<&Label::setFontSize>("setFontSize");
}

namespace {
const Color DeepBlue = Color::fromText("#1D2433");
// Letters are redrawn for another scale only when it has come to rest or has left these bounds.
constexpr float Coarsest = 0.6f, Finest = 1.6f;
constexpr int FewestPixels = 8, MostPixels = 220;
}

Label::Label() : outlineColor_(DeepBlue), shadowColor_(DeepBlue.faded(0.5f)) {
  touchable = false;
}

void Label::changed() {
  // No usual room has this size, so the next layout() starts anew. Zero would not do, as a label
  // without a frame has a room of 0 by 0.
  layoutRoom_ = {-1, -1};
  if (Frame* const frame = Frame::of(object())) frame->contentChanged();
}

void Label::setText(std::string text) {
  if (text_ == text) return;
  text_ = std::move(text);
  changed();
}
void Label::setFontSize(int size) {
  if (fontSize_ == size) return;
  fontSize_ = size;
  changed();
}
void Label::setFont(std::shared_ptr<Font> font) {
  font_ = std::move(font);
  changed();
}

TextLayout Label::lay(float width, int size) const {
  const std::shared_ptr<Font> font = font_ ? font_ : Font::load("RobotoCondensed-Bold");
  return {text_, {font, size, lineSpacing_, align_.min.x, capitals_}, width};
}

Rect Label::room() const {
  const Frame* const frame = Frame::of(object());
  if (!frame) return {};
  const Rect rect = frame->rect();
  return {rect.min + inset_.min, rect.max - inset_.max};
}

const TextLayout& Label::layout() const {
  const Vec2 room = this->room().size();
  // Only the size of the room is compared. Whatever else affects the layout has to go through
  // changed().
  if (room == layoutRoom_) return layout_;
  layoutRoom_ = room;
  const float width = wrap_ ? room.x : 0;
  layout_ = lay(width, fontSize_);
  // The room for accents above a text and for tails below it is mostly empty, and may stand out.
  constexpr float AccentsAndTails = 0.2f;  // of the font size
  // At size 50, 10 units of height are forgiven: a text 68 high fits a room of 60, as 58 <= 60. A
  // broken word counts as not fitting.
  const auto fits = [&room](const TextLayout& text, int size) {
    const float height = text.size().y - AccentsAndTails * static_cast<float>(size);
    return text.size().x <= room.x + 0.5f && height <= room.y && !text.breaksAWord();
  };
  // Each step lays out the whole text again. From 30 down to a smallest of 20 that is at most ten
  // times, and 20 is kept even if it doesn't fit.
  for (int size = fontSize_; smallest_ > 0 && size > smallest_ && !fits(layout_, size);) {
    layout_ = lay(width, --size);
  }
  return layout_;
}

Vec2 Label::preferredSize(float width) const {
  const Vec2 inset = inset_.sum();
  // Measured at the full font size and apart from the kept layout, so shrinking to the present
  // frame has no influence on the wish.
  return lay(wrap_ ? std::max(0.0f, width - inset.x) : 0, fontSize_).size() + inset;
}

int Label::letters() const {
  return layout().letters();
}

std::string Label::plainText() const {
  return toText(layout().plain());
}

// The upper left corner of the lines, which are as wide as the frame when they wrap.
Vec2 Label::upperLeft() const {
  const Rect room = this->room();
  const Vec2 size = layout().size();
  // Lines that wrap get their alignment from the layout, others are shifted here: a text 200 wide
  // in a room of 300, aligned at 0.5, starts at 50.
  const float x = wrap_ && room.size().x > 0 ? 0 : (room.size().x - size.x) * align_.min.x;
  return room.min + Vec2{x, (room.size().y - size.y) * align_.min.y + size.y};
}

Rect Label::textRect() const {
  const Vec2 corner = upperLeft();
  const Vec2 size = layout().size();
  // The corner of wrapped lines is that of the room, so the shift of the text itself is added
  // here.
  const float spare = wrap_ && room().size().x > 0 ? (room().size().x - size.x) * align_.min.x : 0;
  return {corner + Vec2{spare, -size.y}, corner + Vec2{spare + size.x, 0}};
}

Vec2 Label::penAfter(int letters) const {
  return upperLeft() + layout().penAfter(letters);
}

float Label::drawnFontSize() const {
  const auto& pieces = layout().pieces();
  const auto smallest = std::ranges::min_element(pieces, {}, &TextLayout::Piece::size);
  return smallest == pieces.end() ? 0 : static_cast<float>(smallest->size) * scale_;
}

int Label::pixelsFor(int size, float scale) const {
  // Size 30 at a scale of 0.2 would be 6 pixels and becomes 8. drawInk() divides by the result, so
  // the text keeps its size on the screen.
  return std::clamp(static_cast<int>(std::lround(static_cast<float>(size) * scale)), FewestPixels, MostPixels);
}

void Label::draw(Painter& painter) {
  if (text_.empty()) return;
  Matrix place = object().matrix();
  const Matrix toPixels = painter.view() * place;
  const float scale = toPixels.yAxis.length();
  if (scale <= 0) return;
  // At rest means the same scale as in the last drawing, or the first drawing. With letters made
  // for a scale of 2, growing through 2.5 reuses them, while 3.4 is 1.7 times as much and has them
  // redrawn.
  const bool resting = scale == scale_ || scale_ == 0;
  const float change = sharpScale_ > 0 ? scale / sharpScale_ : 0;
  if (resting || change < Coarsest || change > Finest) sharpScale_ = scale;
  scale_ = scale;

  Vec2 corner = upperLeft() + dip_;
  // Only for a level text: while the scale changes, rounding would make it jump from pixel to
  // pixel.
  if (toPixels.xAxis.y == 0 && resting) {  // whole pixels keep the lines sharp
    const Vec2 pixel = toPixels.point(corner);
    corner = toPixels.inverse().point({std::round(pixel.x), std::round(pixel.y)});
  }
  place.origin = place.point(corner);

  // Painted from back to front. The shadow has the outline's width too, so it matches the whole
  // shape.
  if (shadow_ != Vec2{}) drawInk(painter, place, shadow_, outline_, shadowColor_.faded(shadowColor_.a * alpha()));
  if (outline_ > 0) drawInk(painter, place, {}, outline_, outlineColor_.faded(outlineColor_.a * alpha()));
  drawInk(painter, place, {}, 0, std::nullopt);
}

void Label::drawInk(Painter& painter, const Matrix& place, Vec2 offset, float outline, std::optional<Color> color) {
  const std::shared_ptr<Font> font = font_ ? font_ : Font::load("RobotoCondensed-Bold");
  // A thin outline keeps at least one pixel rather than being rounded away.
  const int outlinePixels = outline > 0 ? std::max(1, static_cast<int>(std::lround(outline * sharpScale_))) : 0;
  static constexpr int Corners[] = {0, 1, 2, 2, 3, 0};
  for (const TextLayout::Piece& piece : layout().pieces()) {
    if (shown_ >= 0 && piece.letters > shown_) break;
    const int pixels = pixelsFor(piece.size, sharpScale_);
    const Ink& ink = font->ink(piece.face, piece.text, pixels, outlinePixels);
    if (!ink.texture) continue;
    // Turns pixels of the ink into units: a size of 30 made with 60 pixels gives 0.5.
    const float unit = static_cast<float>(piece.size) / static_cast<float>(pixels);
    const Vec2 pen = piece.pen + offset;
    const auto corner = [&](float x, float y) { return place.point(pen + Vec2{x, y} * unit); };
    // A given colour, as for shadow and outline, overrides the markup; without either the label's
    // own is used.
    const Color paint = color ? *color : piece.hasColor ? piece.color.faded(piece.color.a * alpha()) : this->color();
    const auto [area, texture] = std::pair(ink.area, ink.inTexture);
    const Vertex vertices[] = {{corner(area.min.x, area.min.y), texture.min, paint},
                               {corner(area.max.x, area.min.y), {texture.max.x, texture.min.y}, paint},
                               {corner(area.max.x, area.max.y), texture.max, paint},
                               {corner(area.min.x, area.max.y), {texture.min.x, texture.max.y}, paint}};
    painter.triangles(ink.texture, vertices, Corners);
  }
}

}
