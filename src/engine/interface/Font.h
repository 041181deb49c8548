#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Vector.h"

namespace engine {

class Texture;

// A piece of text as it lies in a sheet of letters.
struct Ink {
  Texture* texture = nullptr;  // none when there is nothing to see
  Rect inTexture;              // 0 to 1, `min` is the lower left corner
  Rect area;                   // in pixels, about where the pen stood on the line
};

// Letters, from a file in content/fonts. What that one lacks comes from the other files there, those of the same weight
// first. Lengths are in shares of the font size.
class Font {
 public:
  static std::shared_ptr<Font> load(std::string_view name);
  ~Font();

  float ascent() const;
  float lineHeight() const;

  // The number of the file that has a letter.
  int faceOf(char32_t letter) const;
  // A letter, or several that join.
  float width(int face, std::u32string_view text) const;
  // What two neighbours move apart; negative where they come closer.
  float kerning(int face, char32_t left, char32_t right) const;

  // Valid until the sheets have a new edition.
  const Ink& ink(int face, std::u32string_view text, int pixels, int outline) const;
  static int edition();

 private:
  class Face;
  Font() = default;
  Face& face(int index) const { return *faces_[static_cast<std::size_t>(index)]; }
  std::vector<std::unique_ptr<Face>> faces_;
};

}
