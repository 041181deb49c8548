/*
 * Fills values into texts, converts between UTF-8, UTF-16 and code points, and splits, trims and
 * replaces. format() hands each marker to addMarker(), which picks the value and calls the show()
 * for its type. Numbers are written out as plain decimals first, then split into Digits, which
 * fill() lays into the pattern; time spans have a fill() of their own. The Unicode functions share
 * next() and append(), which put U+FFFD in place of what is malformed. Nothing is kept between
 * calls.
 */
#include "engine/Text.h"

#include <unicode/uchar.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <charconv>

#include "engine/Log.h"

namespace engine {
namespace {

std::string decimals(auto number) {
  char text[400];  // the smallest double has 324 decimals
  if constexpr (std::integral<decltype(number)>) {
    return {text, std::to_chars(text, std::end(text), number).ptr};
  } else {
    // Without a precision to_chars writes the shortest digits that read back as the same number;
    // the fixed format keeps out exponents, which digitsOf() doesn't split off.
    return {text, std::to_chars(text, std::end(text), number, std::chars_format::fixed).ptr};
  }
}

// A float holds seven digits; what a product leaves behind them is noise. 0.3f * 100 is 30, not 30.000002.
std::string decimals(float number) {
  constexpr int Digits = 7;
  if (!std::isfinite(number) || number == 0) return decimals(static_cast<double>(number));
  // The digits before the point, zero or less for numbers below 1. 30.000002 has 2, which leaves 5
  // decimals: 3000000.2 is rounded to 3000000 and gives 30.
  const int whole = static_cast<int>(std::floor(std::log10(std::abs(number)))) + 1;
  const double unit = std::pow(10.0, std::max(Digits - whole, 0));
  return decimals(std::round(static_cast<double>(number) * unit) / unit);
}

// A number as its digits around the point, without zeros at either end.
struct Digits {
  bool negative;
  std::string whole, fraction;

  void trim() {
    whole.erase(0, whole.find_first_not_of('0'));
    fraction.resize(fraction.find_last_not_of('0') + 1);
    // So that -0.4 rounded to no places shows as 0 and not as -0.
    if (whole.empty() && fraction.empty()) negative = false;
  }

  // The first digit dropped decides, and the sign is kept apart, so halves go away from zero: with
  // one place 2.45 and -2.45 become 2.5 and -2.5.
  void round(std::size_t places) {
    if (fraction.size() <= places) return;
    const bool up = fraction[places] >= '5';
    fraction.resize(places);
    if (up) increment();
    trim();
  }

  // Adds one in the last place and carries through nines, from the fraction into the whole part:
  // 9.9 becomes 10.0.
  void increment() {
    for (auto* part : {&fraction, &whole}) {
      for (auto digit = part->rbegin(); digit != part->rend(); ++digit) {
        if (*digit != '9') return void(++*digit);
        *digit = '0';
      }
    }
    whole.insert(0, "1");
  }
};

Digits digitsOf(std::string_view number) {
  const bool negative = number.starts_with('-');
  number.remove_prefix(negative);
  const auto point = std::min(number.find('.'), number.size());
  Digits digits{negative, std::string(number.substr(0, point)),
                std::string(number.substr(std::min(point + 1, number.size())))};
  digits.trim();
  return digits;
}

bool isPlace(char c) {
  return c == '0' || c == '#';
}
std::size_t countPlaces(std::string_view pattern) {
  return std::ranges::count_if(pattern, isPlace);
}

// Digits fill the places of a pattern from the point outward; the first place takes all that are left.
std::string fill(std::string_view pattern, Digits digits) {
  const auto point = std::min(pattern.find('.'), pattern.size());
  const auto left = pattern.substr(0, point), right = pattern.substr(point);
  // Comes before the widths are worked out, since rounding may add a digit: 9.5 in "0" is 10.
  digits.round(countPlaces(right));

  auto& [negative, whole, fraction] = digits;
  // Places from the first 0 on must be filled, so "#00" asks for two digits. On the right it is
  // those up to the last 0: "0.0#" asks for one decimal.
  const auto least = countPlaces(left.substr(std::min(left.find('0'), left.size())));
  if (whole.size() < least) whole.insert(0, least - whole.size(), '0');
  fraction.resize(std::max(fraction.size(), countPlaces(right.substr(0, right.rfind('0') + 1))), '0');

  std::string text = negative ? "-" : "";
  auto places = countPlaces(left);
  // A pattern such as ".0" has no place for the whole part, which would otherwise be lost.
  if (places == 0) text += whole;
  std::string_view rest = whole;
  for (const char c : left) {
    if (!isPlace(c)) {
      text += c;
      continue;
    }
    --places;
    // Leaves one digit for each place still to come: 12345 in "00:00" gives 12 to the first place,
    // then 3, 4 and 5, so 123:45.
    const auto count = rest.size() - std::min(rest.size(), places);
    text += rest.substr(0, count);
    rest.remove_prefix(count);
  }
  rest = fraction;
  for (const char c : right) {
    if (isPlace(c)) {
      text += rest.substr(0, 1);
      rest.remove_prefix(std::min<std::size_t>(1, rest.size()));
    } else if (c != '.' || !fraction.empty()) {
      // The point is left out when there are no decimals: 3 in "0.##" is 3.
      text += c;
    }
  }
  return text;
}

std::string fill(std::string_view pattern, TimeSpan span) {
  using namespace std::chrono;
  // The sign is dropped here; show() puts it back only when it chooses the pattern itself.
  const auto length = abs(span);
  const auto part = [&](char unit) -> std::optional<std::int64_t> {
    switch (unit) {
      case 'd':
        return floor<days>(length).count();
      case 'h':
        return floor<hours>(length).count() % 24;
      case 'm':
        return floor<minutes>(length).count() % 60;
      case 's':
        return floor<seconds>(length).count() % 60;
      default:
        return {};
    }
  };
  std::string text;
  for (std::size_t i = 0; i < pattern.size();) {
    const char c = pattern[i];
    if (c == '\\' && i + 1 < pattern.size()) {
      text += pattern[i + 1];
      i += 2;
    } else if (const auto number = part(c)) {
      // The run of one letter is the least width, not the greatest: 5 hours in "hh" are 05, while
      // 12 days in "d" stay 12.
      const auto width = std::min(pattern.find_first_not_of(c, i), pattern.size()) - i;
      const auto digits = std::to_string(*number);
      if (digits.size() < width) text.append(width - digits.size(), '0');
      text += digits;
      i += width;
    } else {
      text += c;
      ++i;
    }
  }
  return text;
}

std::string show(TimeSpan span, std::string_view pattern) {
  if (!pattern.empty()) return fill(pattern, span);
  const auto text = fill(abs(span) < std::chrono::days(1) ? "hh:mm:ss" : "d.hh:mm:ss", span);
  return span < TimeSpan(0) ? "-" + text : text;
}

std::string show(bool value, std::string_view) {
  return value ? "True" : "False";
}
std::string show(std::string_view value, std::string_view) {
  return std::string(value);
}

template <class Number>
std::string show(Number value, std::string_view pattern) {
  const auto text = decimals(value);
  if constexpr (std::floating_point<Number>) {
    // "inf" and "nan" have no digits to lay into a pattern.
    if (!std::isfinite(value)) return text;
  }
  if (pattern.empty()) return text;
  if (pattern[0] == 'd' || pattern[0] == 'D') {
    int width = 0;
    std::from_chars(pattern.data() + 1, pattern.data() + pattern.size(), width);
    // d3 becomes the pattern 000. A bare d leaves the width at 0, which is raised to 1.
    return fill(std::string(std::clamp(width, 1, 99), '0'), digitsOf(text));
  }
  return fill(pattern, digitsOf(text));
}

// Adds what the marker between two braces stands for, or says that nothing does.
bool addMarker(std::string& result, std::string_view marker, std::span<const FormatValue> values,
               std::string_view point) {
  std::size_t index = 0;
  const auto* end = marker.data() + marker.size();
  const auto [rest, error] = std::from_chars(marker.data(), end, index);
  // The index must end where the marker ends or at a colon, so {}, {-1} and {1x} all fail.
  if (error != std::errc() || index >= values.size() || (rest != end && *rest != ':')) return false;
  const auto pattern = rest == end ? std::string_view() : std::string_view(rest + 1, end);
  const FormatValue::Any& value = values[index].value();
  std::string shown = std::visit([&](const auto& any) { return show(any, pattern); }, value);
  const bool hasDecimals = std::holds_alternative<float>(value) || std::holds_alternative<double>(value);
  // Limited to these two types, so that the dots in texts and time spans stay.
  if (hasDecimals && point != ".") shown = replaced(std::move(shown), ".", point);
  result += shown;
  return true;
}

template <class Change>
std::string changeEach(std::string_view text, Change change) {
  auto all = characters(text);
  // The change gives one code point for one, so ß, whose usual capital form is two letters, stays
  // as it is.
  for (auto& character : all) character = static_cast<char32_t>(change(static_cast<UChar32>(character)));
  return toText(all);
}

// The character at `i`, which moves behind it. U+FFFD if there is none.
char32_t next(std::string_view text, std::size_t& i) {
  UChar32 character;
  // Moves `i` by at least one byte even for malformed input, which is what ends the loops that
  // call this. `i` must be below the size.
  U8_NEXT_OR_FFFD(text.data(), i, text.size(), character);
  return static_cast<char32_t>(character);
}

void append(std::string& text, char32_t character) {
  char bytes[U8_MAX_LENGTH];
  std::size_t size = 0;
  // The macro below checks nothing, so what UTF-8 can't hold is replaced first.
  if (character > 0x10FFFF || U_IS_SURROGATE(character)) character = 0xFFFD;
  U8_APPEND_UNSAFE(bytes, size, character);
  text.append(bytes, size);
}

}

std::string format(std::string_view text, std::span<const FormatValue> values, std::string_view point) {
  std::string result;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const char c = text[i];
    if (c != '{' && c != '}') {
      result += c;
    } else if (i + 1 < text.size() && text[i + 1] == c) {
      result += c;
      ++i;
    } else {
      // A single } opens no marker and fails just like a { without an end.
      const auto end = c == '{' ? text.find('}', i) : text.npos;
      if (end == text.npos || !addMarker(result, text.substr(i + 1, end - i - 1), values, point)) {
        Log::error("Can't fill the text \"" + std::string(text) + "\" with " + std::to_string(values.size()) +
                   " values");
        return std::string(text);
      }
      i = end;
    }
  }
  return result;
}

std::string upperCase(std::string_view text) {
  return changeEach(text, u_toupper);
}
std::string lowerCase(std::string_view text) {
  return changeEach(text, u_tolower);
}

std::u32string characters(std::string_view text) {
  std::u32string all;
  all.reserve(text.size());
  for (std::size_t i = 0; i < text.size();) all += next(text, i);
  return all;
}

std::string toText(std::u32string_view characters) {
  std::string text;
  text.reserve(characters.size());
  for (const auto character : characters) append(text, character);
  return text;
}

std::u16string toUtf16(std::string_view text) {
  std::u16string units;
  units.reserve(text.size());
  for (std::size_t i = 0; i < text.size();) {
    const auto character = next(text, i);
    if (U16_LENGTH(character) == 1) {
      units += static_cast<char16_t>(character);
    } else {
      // Beyond U+FFFF a character takes two units: U+1F600 becomes D83D DE00.
      units += {static_cast<char16_t>(U16_LEAD(character)), static_cast<char16_t>(U16_TRAIL(character))};
    }
  }
  return units;
}

std::string toText(std::u16string_view units) {
  std::string text;
  text.reserve(units.size());
  for (std::size_t i = 0; i < units.size();) {
    UChar32 character;
    // A surrogate without its partner becomes U+FFFD.
    U16_NEXT_OR_FFFD(units.data(), i, units.size(), character);
    append(text, static_cast<char32_t>(character));
  }
  return text;
}

bool isLetter(char32_t character) {
  return U_GET_GC_MASK(character) & U_GC_L_MASK;
}
bool isMark(char32_t character) {
  return U_GET_GC_MASK(character) & U_GC_M_MASK;
}
bool isNumber(char32_t character) {
  return U_GET_GC_MASK(character) & U_GC_N_MASK;
}

std::size_t lengthOf(std::string_view text) {
  std::size_t units = 0;
  for (std::size_t i = 0; i < text.size();) units += U16_LENGTH(next(text, i));
  return units;
}

std::string_view beginningOf(std::string_view text, std::size_t units) {
  std::size_t end = 0;
  // `end` follows `i` only after a character that fits, since break skips that step. With 2 units,
  // "a" and an emoji that takes two give just "a".
  for (std::size_t i = 0; i < text.size(); end = i) {
    const auto length = static_cast<std::size_t>(U16_LENGTH(next(text, i)));
    if (length > units) break;
    units -= length;
  }
  return text.substr(0, end);
}

std::vector<std::string> fieldsOf(std::string_view text, char separator) {
  // Starts with one field, and each separator opens another: "a," has the fields "a" and "".
  std::vector<std::string> fields(1);
  for (const char letter : text) {
    if (letter == separator) {
      fields.emplace_back();
    } else {
      fields.back() += letter;
    }
  }
  return fields;
}

std::vector<std::string> itemsOf(std::string_view text, char separator) {
  std::vector<std::string> items = fieldsOf(text, separator);
  std::erase(items, "");
  return items;
}

bool hasField(std::string_view text, char separator, std::string_view field) {
  return std::ranges::count(fieldsOf(text, separator), field) > 0;
}

std::string_view trimmed(std::string_view text) {
  constexpr std::string_view blanks = " \t\r\n";
  text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
  // When nothing but blanks was there, the search gives npos, and npos + 1 is 0, so the result is
  // empty.
  return text.substr(0, text.find_last_not_of(blanks) + 1);
}

std::string hexOf(unsigned char byte) {
  constexpr std::string_view digits = "0123456789abcdef";
  return {digits[byte / 16], digits[byte % 16]};
}

bool contains(std::string_view text, std::string_view part) {
  return text.find(part) != text.npos;
}

std::string replaced(std::string text, std::string_view every, std::string_view by) {
  // Goes on behind what was put in, so `by` may contain `every`. `every` must not be empty: it
  // would be found at each position and the loop would not end.
  for (auto at = text.find(every); at != text.npos; at = text.find(every, at + by.size())) {
    text.replace(at, every.size(), by);
  }
  return text;
}

// An invisible word joiner behind each "<" ends what would otherwise be a tag.
std::string escapeMarkup(std::string_view text) {
  std::string result;
  for (const char c : text) {
    result += c;
    if (c == '<') result += "\u2060";
  }
  return result;
}

}
