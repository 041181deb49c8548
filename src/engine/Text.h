#pragma once
#include <concepts>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/Dates.h"

namespace engine {

// One value that a format shows. Texts are only looked at, so they must outlive the call.
class FormatValue {
 public:
  using Any = std::variant<bool, std::int64_t, std::uint64_t, float, double, std::string_view, TimeSpan>;

  FormatValue(bool value) : value_(value) {}
  FormatValue(char) = delete;
  FormatValue(std::signed_integral auto value) : value_(std::int64_t{value}) {}
  FormatValue(std::unsigned_integral auto value) : value_(std::uint64_t{value}) {}
  FormatValue(float value) : value_(value) {}
  FormatValue(double value) : value_(value) {}
  FormatValue(const char* text) : value_(std::string_view(text)) {}
  FormatValue(std::string_view text) : value_(text) {}
  FormatValue(const std::string& text) : value_(std::string_view(text)) {}
  template <class Number, class Unit>
  FormatValue(std::chrono::duration<Number, Unit> span) : value_(std::chrono::duration_cast<TimeSpan>(span)) {}

  const Any& value() const { return value_; }

 private:
  Any value_;
};

// format("{0:00}:{1:00}", 4, 7) is "04:07". A marker is {index} or {index:pattern}; {{ and }} stand for the braces.
//   d3             at least three digits, for whole numbers
//   #.0, 0.##, 00  a digit for each 0, one where there is one for each #, rounded half away from zero; other
//                  characters stand as they are
//   d\d\ hh\:mm    for time spans: days, hours, minutes (m) and seconds (s); a backslash keeps the next character
// Numbers have `point` before their decimals. A marker that can't be filled leaves the whole text as it is, with one
// line in the log.
std::string format(std::string_view text, std::span<const FormatValue> values, std::string_view point = ".");

template <class... Values>
  requires(std::constructible_from<FormatValue, const Values&> && ...)
std::string format(std::string_view text, const Values&... values) {
  const std::initializer_list<FormatValue> list{FormatValue(values)...};
  return format(text, std::span(list.begin(), list.size()));
}

// "a,,b" has the fields "a", "" and "b", and the items "a" and "b". An empty text has one field and no item.
std::vector<std::string> fieldsOf(std::string_view text, char separator);
std::vector<std::string> itemsOf(std::string_view text, char separator);
bool hasField(std::string_view text, char separator, std::string_view field);  // a whole one: "14,7" has no "4"

// Without the blanks, tabs and ends of lines around it.
std::string_view trimmed(std::string_view text);
std::string hexOf(unsigned char byte);  // two digits, in small letters

bool contains(std::string_view text, std::string_view part);
std::string replaced(std::string text, std::string_view every, std::string_view by);

// Letter by letter, the same in every language.
std::string upperCase(std::string_view text);
std::string lowerCase(std::string_view text);

// Bytes that are no UTF-8 become U+FFFD.
std::u32string characters(std::string_view text);
std::string toText(std::u32string_view characters);
std::u16string toUtf16(std::string_view text);
std::string toText(std::u16string_view units);

bool isLetter(char32_t character);
bool isMark(char32_t character);  // accents and vowel signs that join the letter before them
bool isNumber(char32_t character);

// Servers and limits count texts in UTF-16 units.
std::size_t lengthOf(std::string_view text);

// As much of the beginning as fits into `units`. Never half a character.
std::string_view beginningOf(std::string_view text, std::size_t units);

// Keeps a label from taking what a player or a server wrote for markup.
std::string escapeMarkup(std::string_view text);

}
