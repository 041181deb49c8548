/*
 * Measures text and draws it into shared sheets, from which it is reused. A font is a row of
 * faces, the wanted file first and the others as fallbacks for letters it lacks. Each face
 * measures at one fixed size and draws at whatever size is asked for. The inks it remembers point
 * into the sheets; when those begin anew, the edition rises and each face drops its inks at the
 * next request. An ink kept elsewhere is only good as long as edition() stays the same.
 */
#include "engine/interface/Font.h"

#include <SDL_ttf.h>
#include <unicode/uscript.h>

#include "engine/Content.h"
#include "engine/drawing/Texture.h"
#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/Text.h"
#include "engine/Time.h"

namespace engine {

namespace {
// Measures are divided by this, so they come out in shares of the font size: an advance of 110
// pixels becomes 0.55 and fits any size.
constexpr int MeasuringSize = 200;  // pixels
constexpr int SheetWidth = 1024, SheetHeight = 512;
constexpr std::size_t MostSheets = 8;

// Letters of every font and size side by side, so that texts are drawn in few batches.
struct Sheets {
  std::vector<std::shared_ptr<Texture>> pages;
  std::vector<std::shared_ptr<Texture>> retired;  // the frame in which they were full is still drawn with them
  std::uint64_t retiredIn = 0;
  int x = 0, y = 0, rowHeight = 0;
  int edition = 1;

  void turnPage() {
    // All pages go at once, since inks of any of them may be remembered. The new edition is what
    // tells the faces to forget those.
    if (pages.size() >= MostSheets) {
      retired = std::exchange(pages, {});
      retiredIn = Time::frames();
      ++edition;
    }
    Pixels blank(SheetWidth, SheetHeight);
    // Clear but white, so that soft filtering at a letter's edge doesn't mix in a dark fringe.
    for (std::size_t i = 0; i < blank.bytes.size(); ++i) blank.bytes[i] = i % 4 == 3 ? 0 : 255;
    pages.push_back(Texture::make(std::move(blank)));
    x = y = rowHeight = 0;
  }

  // Where a rectangle finds room, with a pixel between neighbours.
  std::pair<int, int> reserve(int width, int height) {
    // Only in a later frame than the one that retired them can the old pages go.
    if (Time::frames() > retiredIn) retired.clear();
    if (pages.empty()) turnPage();
    // Rows are filled from left to right: at x = 1000 a width of 30 needs 1031 pixels, more than
    // 1024, so a new row starts below the tallest entry of this one.
    if (x + width + 1 > SheetWidth) {
      x = 0;
      y += std::exchange(rowHeight, 0);
    }
    // Checked after the row may have changed, since that moves y down.
    if (y + height + 1 > SheetHeight) turnPage();
    const std::pair<int, int> corner{x, y};
    x += width + 1;
    rowHeight = std::max(rowHeight, height + 1);
    return corner;
  }
};
PerRun<Sheets> sheets;

struct InkKey {
  std::u32string text;
  int pixels;
  int outline;
  bool operator==(const InkKey&) const = default;
};
struct InkHash {
  std::size_t operator()(const InkKey& key) const {
    // Mixes size and outline into the text's hash; keys that still collide are told apart by
    // comparing them.
    return std::hash<std::u32string>()(key.text) * 31 + static_cast<std::size_t>(key.pixels * 64 + key.outline);
  }
};

// White letters whose opacity is the surface's, without the empty edges.
Pixels trimmed(const SDL_Surface& surface, int& left, int& top) {
  const auto alpha = [&surface](int x, int y) {
    // The pitch counts bytes, not pixels, so the row is found before the cast to whole pixels.
    const auto* row = static_cast<const std::uint8_t*>(surface.pixels) + y * surface.pitch;
    return static_cast<std::uint8_t>(reinterpret_cast<const std::uint32_t*>(row)[x] >> 24);
  };
  int right = -1, bottom = -1;
  left = surface.w, top = surface.h;
  for (int y = 0; y < surface.h; ++y) {
    for (int x = 0; x < surface.w; ++x) {
      if (alpha(x, y) == 0) continue;
      left = std::min(left, x), right = std::max(right, x);
      top = std::min(top, y), bottom = std::max(bottom, y);
    }
  }
  // Nothing visible was met, as with a space.
  if (right < 0) return {};
  Pixels pixels(right - left + 1, bottom - top + 1);
  for (int y = 0; y < pixels.height; ++y) {
    for (int x = 0; x < pixels.width; ++x) {
      std::uint8_t* const pixel = pixels.at(x, y);
      pixel[0] = pixel[1] = pixel[2] = 255;
      pixel[3] = alpha(left + x, top + y);
    }
  }
  return pixels;
}
}

// One file of a font, what its letters measure, and where those that have been drawn lie in the sheets.
class Font::Face {
 public:
  explicit Face(std::string path) : path_(std::move(path)) {}
  ~Face() {
    for (TTF_Font* font : {measuring_, drawing_}) {
      if (font) TTF_CloseFont(font);
    }
  }

  TTF_Font* measuring() {
    if (!measuring_) measuring_ = open(MeasuringSize);
    return measuring_;
  }
  bool has(char32_t letter) { return measuring() && TTF_GlyphIsProvided32(measuring(), letter); }

  float width(std::u32string_view text) {
    if (!measuring()) return 0;
    if (text.size() == 1) {
      const auto [place, isNew] = advances_.try_emplace(text[0]);
      if (isNew) {
        int advance = 0;
        TTF_GlyphMetrics32(measuring(), text[0], nullptr, nullptr, nullptr, nullptr, &advance);
        place->second = static_cast<float>(advance) / MeasuringSize;
      }
      return place->second;
    }
    return static_cast<float>(pixelWidth(text)) / MeasuringSize;
  }

  float kerning(char32_t left, char32_t right) {
    // The left letter fills the upper half of the key, so that AV and VA are different pairs.
    const auto [place, isNew] = kernings_.try_emplace(std::uint64_t{left} << 32 | right);
    if (isNew && measuring()) {
      // A pair is measured between two equal neighbours, so that the letters' own side bearings cancel out.
      const int pair = pixelWidth(std::u32string{U'H', left, right, U'H'}) + pixelWidth(U"HH");
      // Both sums hold four H and each letter once. If they are 900 and 910 pixels, the kerning is
      // -10 / 200 = -0.05.
      const int apart = pixelWidth(std::u32string{U'H', left, U'H'}) + pixelWidth(std::u32string{U'H', right, U'H'});
      place->second = static_cast<float>(pair - apart) / MeasuringSize;
    }
    return place->second;
  }

  // The reference lasts until this face next clears its inks. An empty ink is remembered as well,
  // so a space or a failed text isn't drawn again each time.
  const Ink& ink(std::u32string_view text, int pixels, int outline) {
    if (edition_ != sheets->edition) {
      inks_.clear();
      edition_ = sheets->edition;
    }
    const auto [place, isNew] = inks_.try_emplace(InkKey{std::u32string(text), pixels, outline});
    if (isNew) {
      const Ink ink = draw(text, pixels, outline);
      // Drawing may have turned the last page, so the edition has to be compared once more before
      // `place` is used.
      if (edition_ == sheets->edition) return place->second = ink;
      // The sheets were full and have begun anew, without the letters that were drawn before.
      inks_.clear();
      edition_ = sheets->edition;
      // Clearing took `place` with it, so the fresh ink is entered again.
      return inks_[{std::u32string(text), pixels, outline}] = ink;
    }
    return place->second;
  }

 private:
  TTF_Font* open(int size) const {
    // The library starts with the first font that is opened. Its failure throws, while a single
    // unreadable file is only logged.
    if (!TTF_WasInit() && TTF_Init() != 0) throw std::runtime_error(std::string("no fonts: ") + TTF_GetError());
    TTF_Font* const font = TTF_OpenFont(path_.c_str(), size);
    if (!font) {
      Log::error(std::string("a font can't be read: ") + TTF_GetError());
      return nullptr;
    }
    TTF_SetFontHinting(font, TTF_HINTING_LIGHT_SUBPIXEL);
    return font;
  }

  int pixelWidth(std::u32string_view text) {
    shape(measuring(), text);
    int width = 0;
    TTF_SizeUTF8(measuring(), toText(text).c_str(), &width, nullptr);
    return width;
  }

  static void shape(TTF_Font* font, std::u32string_view text) {
    // The first letter decides for the whole text, which must therefore not be empty and should be
    // of one script. Digits and punctuation belong to no particular script and are shaped as
    // Latin.
    UErrorCode error = U_ZERO_ERROR;
    const UScriptCode script = uscript_getScript(static_cast<UChar32>(text.front()), &error);
    const bool common = script <= USCRIPT_INHERITED;
    TTF_SetFontScriptName(font, common ? "Latn" : uscript_getShortName(script));
    TTF_SetFontDirection(font, uscript_isRightToLeft(script) ? TTF_DIRECTION_RTL : TTF_DIRECTION_LTR);
  }

  Ink draw(std::u32string_view text, int pixels, int outline) {
    if (!drawing_) drawing_ = open(pixels);
    if (!drawing_) return {};
    // The metrics below are wanted without an outline, which is then added to the pen by hand.
    TTF_SetFontOutline(drawing_, 0);
    TTF_SetFontSize(drawing_, pixels);
    shape(drawing_, text);
    int left = 0;  // how far the first letter reaches back behind the pen
    int top = 0;   // accents on a capital may rise above the font's ascent, and the surface then grows upwards
    TTF_GlyphMetrics32(drawing_, text.front(), &left, nullptr, nullptr, &top, nullptr);
    // A first letter that reaches 3 pixels back, with an outline of 4, puts the pen at 7 on the
    // surface.
    const int penX = outline + std::max(0, -left);
    const int penY = outline + std::max(top, TTF_FontAscent(drawing_));
    TTF_SetFontOutline(drawing_, outline);
    SDL_Surface* const surface = TTF_RenderUTF8_Blended(drawing_, toText(text).c_str(), {255, 255, 255, 255});
    if (!surface) return {};
    int x = 0, y = 0;
    const Pixels letters = trimmed(*surface, x, y);
    SDL_FreeSurface(surface);
    // A sheet keeps a free pixel beside each entry, so something as wide or high as the sheet
    // itself would never fit.
    if (letters.width == 0 || letters.width >= SheetWidth || letters.height >= SheetHeight) return {};

    const auto [sheetX, sheetY] = sheets->reserve(letters.width, letters.height);
    // Taken after reserve(), which may have added a page; the reserved room is on the last one.
    Texture* const page = sheets->pages.back().get();
    page->update(sheetX, sheetY, letters);
    const auto point = [](int x, int y) { return Vec2{static_cast<float>(x), static_cast<float>(y)}; };
    const auto inSheet = [&](int x, int y) { return point(x, y) / point(SheetWidth, SheetHeight); };
    // From rows that run downwards to heights above the baseline. With the pen at (7, 60) and
    // letters of height 40 found at (5, 20), the lower left is (-2, 0).
    const Vec2 lowerLeft = point(x - penX, penY - y - letters.height);
    // The lower left corner comes first, and in the sheet that is the larger y.
    return {page,
            {inSheet(sheetX, sheetY + letters.height), inSheet(sheetX + letters.width, sheetY)},
            {lowerLeft, lowerLeft + point(letters.width, letters.height)}};
  }

  std::string path_;
  TTF_Font* measuring_ = nullptr;
  TTF_Font* drawing_ = nullptr;
  std::unordered_map<char32_t, float> advances_;
  std::unordered_map<std::uint64_t, float> kernings_;
  std::unordered_map<InkKey, Ink, InkHash> inks_;
  int edition_ = 0;
};

Font::~Font() = default;

std::shared_ptr<Font> Font::load(std::string_view name) {
  return std::static_pointer_cast<Font>(Content::shared("font " + std::string(name), [name]() -> std::shared_ptr<void> {
    const std::string own = "fonts/" + std::string(name);
    std::vector<std::string> files = Content::list("fonts");
    if (std::ranges::find(files, own) == files.end()) {
      Log::error("there is no font " + std::string(name));
    }
    const std::string weight = own.substr(own.rfind('-') + 1);
    // For "fonts/Sans-Bold" the file itself ranks first, then others that end in "Bold", then the
    // rest, so a borrowed letter has the same weight where possible. A missing font is replaced in
    // the same way.
    const auto rank = [&](const std::string& file) { return file == own ? 0 : file.ends_with(weight) ? 1 : 2; };
    std::ranges::stable_sort(files, [&](const auto& a, const auto& b) { return rank(a) < rank(b); });
    if (files.empty()) return nullptr;
    const std::shared_ptr<Font> font(new Font);
    for (const std::string& file : files) {
      font->faces_.push_back(std::make_unique<Face>((Content::folder() / (file + ".ttf")).string()));
    }
    return font;
  }));
}

float Font::ascent() const {
  return static_cast<float>(TTF_FontAscent(face(0).measuring())) / MeasuringSize;
}
float Font::lineHeight() const {
  return static_cast<float>(TTF_FontLineSkip(face(0).measuring())) / MeasuringSize;
}

int Font::faceOf(char32_t letter) const {
  for (int i = 0; i < static_cast<int>(faces_.size()); ++i) {
    if (face(i).has(letter)) return i;
  }
  // No face has the letter, so the first one draws whatever it shows for unknown letters.
  return 0;
}

float Font::width(int face, std::u32string_view text) const {
  return this->face(face).width(text);
}
float Font::kerning(int face, char32_t left, char32_t right) const {
  return this->face(face).kerning(left, right);
}
const Ink& Font::ink(int face, std::u32string_view text, int pixels, int outline) const {
  return this->face(face).ink(text, pixels, outline);
}
int Font::edition() {
  return sheets->edition;
}

}
