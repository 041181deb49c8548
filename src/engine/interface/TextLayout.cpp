/*
 * Sets marked-up text in stages. MarkupReader turns it into letters with size and colour, wordsOf
 * cuts those into words and pieces at the allowed breaks, and LineSetter gives the pieces their
 * pens, then reorders runs to the left and aligns the lines. The constructor runs these stages
 * once; afterwards the results are only read. Letters are counted the same way throughout, so a
 * piece's count also fits the plain text.
 */
#include "engine/interface/TextLayout.h"

#include <unicode/brkiter.h>
#include <unicode/uchar.h>
#include <unicode/uscript.h>

#include <charconv>
#include <optional>

#include "engine/Text.h"

namespace engine {

namespace {
struct Letter {
  char32_t character;
  int size;
  std::optional<Color> color;
};

// Takes the markup out and keeps what it says.
class MarkupReader {
 public:
  MarkupReader(std::u32string_view text, int size) : rest_(text) { sizes_.push_back(size); }

  std::vector<Letter> read() {
    std::vector<Letter> letters;
    while (!rest_.empty()) {
      // A '<' that opens no known tag falls through and is kept as a letter.
      if (rest_[0] == U'<' && readTag()) continue;
      const char32_t c = rest_[0];
      rest_.remove_prefix(1);
      if (c == U'\r' || isUnseen(c)) continue;
      letters.push_back({c, sizes_.back(), colors_.empty() ? std::nullopt : std::optional(colors_.back())});
    }
    return letters;
  }

 private:
  // Word joiners (they guard texts from being read as markup) and the choice between emoji and text.
  static bool isUnseen(char32_t c) { return c == 0x2060 || c == 0xFEFF || (c >= 0xFE00 && c <= 0xFE0F); }

  bool readTag() {
    constexpr std::size_t Longest = 20;
    const std::size_t end = rest_.find(U'>');
    // The longest colour tag, <color=#RRGGBBAA>, has its '>' at index 16 and fits. The limit keeps
    // a lone '<' from pairing with a '>' far behind it.
    if (end == rest_.npos || end > Longest) return false;
    const std::string tag = toText(rest_.substr(1, end - 1));
    if (!obey(tag)) return false;
    // Only a tag that was obeyed is cut off. After a refusal the text is untouched, and read()
    // shows it letter by letter.
    rest_.remove_prefix(end + 1);
    return true;
  }

  bool obey(const std::string& tag) {
    if (tag.starts_with("color=")) {
      colors_.push_back(Color::fromText(std::string_view(tag).substr(6)));
    } else if (tag.starts_with("size=")) {
      int size = 0;
      const auto [end, error] = std::from_chars(tag.data() + 5, tag.data() + tag.size(), size);
      if (error != std::errc{} || size <= 0) return false;
      sizes_.push_back(size);
    } else if (tag == "/color") {
      if (!colors_.empty()) colors_.pop_back();
    } else if (tag == "/size") {
      // The bottom entry is the style's own size. read() takes the last one for each letter, so a
      // surplus closing tag must not empty the stack.
      if (sizes_.size() > 1) sizes_.pop_back();
    } else {
      return false;
    }
    return true;
  }

  std::u32string_view rest_;
  std::vector<int> sizes_;
  std::vector<Color> colors_;
};

// Whether a line may break before each letter.
std::vector<bool> breaks(const std::vector<Letter>& letters) {
  std::vector<bool> allowed(letters.size() + 1);
  const auto isPlain = [](const Letter& letter) { return letter.character < 0x80; };
  // Plain ASCII needs only spaces, hyphens and newlines looked at, and so goes without ICU.
  if (std::all_of(letters.begin(), letters.end(), isPlain)) {
    for (std::size_t i = 1; i < letters.size(); ++i) {
      const char32_t before = letters[i - 1].character;
      // A hyphen needs something other than a space before it: "well-known" may break before the
      // k, but " -5" may not break before the 5.
      const bool hyphen = before == U'-' && i > 1 && letters[i - 2].character != U' ';
      // In a run of spaces the break comes after the last one, so the spaces stay with the word
      // before them.
      allowed[i] = (before == U' ' && letters[i].character != U' ') || hyphen || before == U'\n';
    }
    return allowed;
  }
  icu::UnicodeString text;
  std::vector<std::size_t> letterAt;
  for (std::size_t i = 0; i < letters.size(); ++i) {
    text.append(static_cast<UChar32>(letters[i].character));
    // ICU counts UTF-16 units, and a character above 0xFFFF takes two. An emoji followed by "a"
    // gives 0, 0, 1, so a break at unit 2 lands on letter 1.
    letterAt.resize(static_cast<std::size_t>(text.length()), i);
  }
  UErrorCode error = U_ZERO_ERROR;
  // Made at the first call and shared by later ones. It holds the text being cut, so two threads
  // must not be in here together.
  static const std::unique_ptr<icu::BreakIterator> lines(
      icu::BreakIterator::createLineInstance(icu::Locale::getRoot(), error));
  // Without it, lines still end at newlines, and a word that is too long is broken between its
  // pieces.
  if (!lines) return allowed;
  lines->setText(text);
  // The end of the text counts as a boundary too, but letterAt has no entry for it.
  for (int at = lines->next(); at != icu::BreakIterator::DONE && at < text.length(); at = lines->next()) {
    allowed[letterAt[static_cast<std::size_t>(at)]] = true;
  }
  return allowed;
}

UScriptCode scriptOf(char32_t c) {
  UErrorCode error = U_ZERO_ERROR;
  return uscript_getScript(static_cast<UChar32>(c), &error);
}

// In these scripts a letter's shape depends on its neighbours.
bool joins(char32_t c) {
  // The common Latin, Greek and Cyrillic blocks lie below this and skip the lookup of the script.
  if (c < 0x590) return false;
  switch (scriptOf(c)) {
    case USCRIPT_ARABIC:
    case USCRIPT_HEBREW:
    case USCRIPT_SYRIAC:
    case USCRIPT_DEVANAGARI:
    case USCRIPT_BENGALI:
    case USCRIPT_GURMUKHI:
    case USCRIPT_GUJARATI:
    case USCRIPT_ORIYA:
    case USCRIPT_TAMIL:
    case USCRIPT_TELUGU:
    case USCRIPT_KANNADA:
    case USCRIPT_MALAYALAM:
    case USCRIPT_SINHALA:
    case USCRIPT_THAI:
    case USCRIPT_LAO:
    case USCRIPT_KHMER:
    case USCRIPT_MYANMAR:
      return true;
    default:
      return false;
  }
}

bool runsLeft(const TextLayout::Piece& piece) {
  return piece.text[0] >= 0x590 && uscript_isRightToLeft(scriptOf(piece.text[0]));
}

struct Word {
  std::vector<TextLayout::Piece> pieces;
  float width = 0;
  float space = 0;  // at its end, which may hang over the edge
  bool endsLine = false;
};

// Whether a letter is drawn as one with the first of a piece: as a mark on it, or because the script joins its letters.
bool belongs(const Letter& next, const Letter& first, const Font& font) {
  constexpr char32_t Joiner = 0x200D;  // as between emoji that make one picture
  // A piece has one size and one colour, so a change of either starts a new one, even inside a
  // joined word.
  if (next.size != first.size || next.color != first.color) return false;
  if (isMark(next.character) || next.character == Joiner) return true;
  return joins(first.character) && joins(next.character) && font.faceOf(next.character) == font.faceOf(first.character);
}

TextLayout::Piece pieceOf(std::span<const Letter> letters, const Font& font) {
  const Letter& first = letters.front();
  TextLayout::Piece piece;
  for (const Letter& letter : letters) piece.text += letter.character;
  piece.face = font.faceOf(first.character);
  piece.size = first.size;
  piece.color = first.color.value_or(Color{});
  piece.hasColor = first.color.has_value();
  // The font measures at size 1; the piece's size scales it.
  piece.width = font.width(piece.face, piece.text) * static_cast<float>(piece.size);
  return piece;
}

void add(Word& word, TextLayout::Piece piece, const Font& font) {
  TextLayout::Piece* const before = word.pieces.empty() ? nullptr : &word.pieces.back();
  // Kerning is for pairs of single letters; a piece of several is measured as a whole. It widens
  // the earlier piece, which shifts the pen of the next.
  if (before && before->face == piece.face && before->text.size() == 1 && piece.text.size() == 1) {
    const float kerning = font.kerning(piece.face, before->text[0], piece.text[0]) * static_cast<float>(piece.size);
    before->width += kerning;
    word.width += kerning;
  }
  word.width += piece.width;
  // Adds up the spaces at the end, and starts again from 0 at any other letter.
  word.space = piece.text[0] == U' ' ? word.space + piece.width : 0;
  word.pieces.push_back(std::move(piece));
}

// Cuts the letters into words, and those into what is drawn as one.
std::vector<Word> wordsOf(const std::vector<Letter>& letters, const Font& font) {
  const std::vector<bool> mayBreak = breaks(letters);
  std::vector<Word> words(1);
  for (std::size_t i = 0; i < letters.size();) {
    // A newline has already opened an empty word, so the break after it must not add another.
    if (mayBreak[i] && !words.back().pieces.empty()) words.emplace_back();
    if (letters[i].character == U'\n') {
      words.back().endsLine = true;
      words.emplace_back();
      // A newline makes no piece but still counts as a letter: in "a\nb" the pieces have counts 1
      // and 3.
      ++i;
      continue;
    }
    std::size_t end = i + 1;
    while (end < letters.size() && !mayBreak[end] && belongs(letters[end], letters[i], font)) ++end;
    TextLayout::Piece piece = pieceOf(std::span(letters).subspan(i, end - i), font);
    piece.letters = static_cast<int>(end);
    add(words.back(), std::move(piece), font);
    i = end;
  }
  return words;
}

// Words of a script that runs to the left stand in that order.
void orderLine(std::span<TextLayout::Piece> line) {
  const auto isSpace = [](const TextLayout::Piece& piece) { return piece.text == U" "; };
  for (std::size_t i = 0; i < line.size();) {
    if (!runsLeft(line[i])) {
      ++i;
      continue;
    }
    std::size_t end = i + 1;
    for (std::size_t k = end; k < line.size() && (runsLeft(line[k]) || isSpace(line[k])); ++k) {
      // The run ends at its last piece that runs left, so spaces behind it keep their place.
      if (runsLeft(line[k])) end = k + 1;
    }
    // Lays the run out from its last piece to its first, starting at its old left edge. Widths of
    // 30, 10 and 20 from x 100 put the last piece at 100, the space at 120 and the first at 130.
    // The total stays the same, so what follows need not move.
    float x = line[i].pen.x;
    for (std::size_t k = end; k-- > i;) {
      line[k].pen.x = x;
      x += line[k].width;
    }
    i = end;
  }
}

// Puts word after word into lines, and gives each piece its pen.
class LineSetter {
 public:
  LineSetter(std::vector<TextLayout::Piece>& pieces, const TextLayout::Style& style, float width)
      : pieces_(pieces), style_(style), width_(width) {}

  // A word that is longer than a line is broken between its pieces.
  void add(const Word& word) {
    // Spaces at the end may hang over, so they don't count. An empty line is not ended, or a word
    // that is too long would leave a blank one above it. The 0.01 forgives rounding in the added
    // widths.
    if (width_ > 0 && x_ > 0 && x_ + word.width - word.space > width_ + 0.01f) endLine();
    const bool tooLong = width_ > 0 && word.width - word.space > width_;
    breaksAWord_ |= tooLong;
    for (const TextLayout::Piece& piece : word.pieces) {
      // A line takes at least one piece, even one that is wider than the line.
      if (tooLong && x_ > 0 && x_ + piece.width > width_) endLine();
      pieces_.emplace_back(piece).pen.x = x_;
      x_ += piece.width;
    }
    // In "a \nb" the newline sits in an empty word of its own. The space before it is still the
    // end of the line and must stay known.
    if (!word.pieces.empty()) space_ = word.space;
    if (word.endsLine) endLine();
  }

  // Ends the last line, and aligns them all.
  void finish() {
    // Empty text, too, becomes one line, as high as the style's size asks.
    endLine();
    for (const SetLine& line : lines_) {
      orderLine(piecesOf(line));
      // Without a width, lines align to the widest of them. A line of 120 in a width of 200 shifts
      // by 40 at align 0.5.
      const float shift = ((width_ > 0 ? width_ : size_.x) - line.width) * style_.align;
      for (TextLayout::Piece& piece : piecesOf(line)) piece.pen.x += shift;
    }
  }

  Vec2 size() const { return size_; }
  int lines() const { return static_cast<int>(lines_.size()); }
  bool breaksAWord() const { return breaksAWord_; }

 private:
  struct SetLine {
    std::size_t begin, end;
    float width;
  };
  std::span<TextLayout::Piece> piecesOf(const SetLine& line) {
    return std::span(pieces_).subspan(line.begin, line.end - line.begin);
  }

  // A line is as high as its largest piece needs.
  void endLine() {
    const SetLine line{lines_.empty() ? 0 : lines_.back().end, pieces_.size(), x_ - space_};
    const std::span pieces = piecesOf(line);
    const auto largest = std::ranges::max_element(pieces, {}, &TextLayout::Piece::size);
    const auto size = static_cast<float>(pieces.empty() ? style_.size : largest->size);
    const float height = style_.font->lineHeight() * size;
    // The first line gets no extra space, so the top stays put at any spacing. With a height of 40
    // and spacing 1.5, it takes 40 and each later line of that size 60.
    const float lead = lines_.empty() ? 0 : height * (style_.lineSpacing - 1);
    // size_.y is still the height of the lines above, so the pens must be set before it grows.
    for (TextLayout::Piece& piece : pieces) piece.pen.y = -size_.y - lead - style_.font->ascent() * size;
    size_ = {std::max(size_.x, line.width), size_.y + (height + lead)};
    lines_.push_back(line);
    x_ = space_ = 0;
  }

  std::vector<TextLayout::Piece>& pieces_;
  const TextLayout::Style& style_;
  float width_;
  std::vector<SetLine> lines_;
  Vec2 size_;
  bool breaksAWord_ = false;
  float x_ = 0;
  float space_ = 0;  // at the end of the line so far
};
}

TextLayout::TextLayout(std::string_view text, const Style& style, float width) {
  if (!style.font) return;
  std::vector<Letter> letters = MarkupReader(characters(text), style.size).read();
  letters_ = static_cast<int>(letters.size());
  for (Letter& letter : letters) {
    // The plain text takes the letter before it is made a capital. One letter becomes exactly one,
    // which keeps the counts equal.
    plain_ += letter.character;
    if (style.capitals) letter.character = static_cast<char32_t>(u_toupper(static_cast<UChar32>(letter.character)));
  }
  LineSetter setter(pieces_, style, width);
  for (const Word& word : wordsOf(letters, *style.font)) setter.add(word);
  setter.finish();
  size_ = setter.size();
  lines_ = setter.lines();
  breaksAWord_ = setter.breaksAWord();
}

Vec2 TextLayout::penAfter(int letters) const {
  const Piece* last = nullptr;
  for (const Piece& piece : pieces_) {
    // Pieces stay in the order of the text even where their pens were reordered, so the last match
    // is the furthest. A joined word counts once its last letter is reached; until then the pen
    // waits before it.
    if (piece.letters <= letters) last = &piece;
  }
  return last ? last->pen + Vec2{last->width, 0} : pieces_.empty() ? Vec2{} : pieces_.front().pen;
}

}
