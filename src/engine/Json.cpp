/*
 * Parses, writes and walks JSON documents, and turns the parser's exceptions into JsonErrors.
 * walkJson goes down a document one step at a time through next(). readJson builds on it: it finds
 * the value, asks holds() whether the wanted type can take it and only then converts it, so that
 * nothing is cut or wrapped silently. Both name the place in their messages through way().
 */
#include "engine/Json.h"

#include <openssl/evp.h>

#include <nlohmann/json.hpp>

#include "engine/Numbers.h"

namespace engine {
namespace {

// Names only the first count steps, so that a message ends at the step that failed: for "shops",
// 0, "price" a count of 2 gives "shops[0]".
std::string way(std::initializer_list<JsonStep> steps, std::size_t count) {
  std::string text;
  for (const auto& step : steps) {
    if (count-- == 0) break;
    if (step.index < 0) {
      text.append(text.empty() ? "" : ".").append(step.name);
    } else {
      text += "[" + std::to_string(step.index) + "]";
    }
  }
  return text.empty() ? "the document" : "\"" + text + "\"";
}

// Null when the member or element is missing, and also when json is of the wrong kind for the
// step. The pointer leads into json and lasts no longer than it.
const Json* next(const Json& json, const JsonStep& step) {
  if (step.index < 0) {
    if (!json.is_object()) return nullptr;
    const auto member = json.find(std::string(step.name));
    return member == json.end() ? nullptr : &*member;
  }
  const auto index = static_cast<std::size_t>(step.index);
  return json.is_array() && index < json.size() ? &json[index] : nullptr;
}

template <class T>
bool holds(const Json& json) {
  if constexpr (std::is_same_v<T, bool>)
    return json.is_boolean();
  else if constexpr (std::is_same_v<T, std::string>)
    return json.is_string();
  else if constexpr (std::is_same_v<T, double>)
    return json.is_number();
  else {
    // The parser stores numbers without a minus as unsigned, and is_number_integer is true for
    // them too, so this test must come first: read as std::int64_t, a huge one would turn
    // negative. A 2.0 is a floating-point number and is refused.
    if (json.is_number_unsigned()) return std::in_range<T>(json.get<std::uint64_t>());
    return json.is_number_integer() && std::in_range<T>(json.get<std::int64_t>());
  }
}

template <class T>
constexpr const char* kind = "a whole number that fits";
template <>
constexpr const char* kind<bool> = "true or false";
template <>
constexpr const char* kind<double> = "a number";
template <>
constexpr const char* kind<std::string> = "a text";

// Called with 64, it lets the 64th nested array or object pass and throws at the 65th, so its own
// recursion is bounded too.
void refuseBelow(int levels, const Json& json) {
  if (!json.is_structured()) return;
  if (levels == 0) throw JsonError("it is nested too deeply");
  for (const Json& part : json) refuseBelow(levels - 1, part);
}

}

Json parseJson(std::string_view text, std::string_view file) {
  constexpr int DeepestLevel = 64;
  try {
    Json json = Json::parse(text, nullptr, true, true);
    refuseBelow(DeepestLevel, json);
    return json;
  } catch (const Json::parse_error& error) {
    // The position counts from 1, and 0 means unknown. For a fault at byte 5 with two line breaks
    // before it, end is 4 and line is 3.
    const auto end = std::min(text.size(), error.byte ? error.byte - 1 : 0);
    const auto line = 1 + std::count(text.begin(), text.begin() + end, '\n');
    std::string_view what = error.what();
    if (const auto column = what.find("column "); column != what.npos) what.remove_prefix(what.find(": ", column) + 2);
    throw JsonError(std::string(file) + ":" + std::to_string(line) + ": " + std::string(what));
  } catch (const Json::exception& error) {
    throw JsonError(std::string(file) + ": " + error.what());
  }
}

Json jsonOrNull(std::string_view text) {
  try {
    return parseJson(text, "");
  } catch (const JsonError&) {
    return nullptr;
  }
}

std::string writeJson(const Json& json, int indent) {
  // Without replace, dump would throw on bytes that are no UTF-8, even while an error message is
  // being put together.
  return json.dump(indent, ' ', false, Json::error_handler_t::replace);
}

const Json& walkJson(const Json& json, std::initializer_list<JsonStep> steps) {
  const auto* place = &json;
  std::size_t taken = 0;
  for (const auto& step : steps) {
    ++taken;
    place = next(*place, step);
    if (!place) throw JsonError("JSON: there is no " + way(steps, taken));
  }
  return *place;
}

template <class T>
T readJson(const Json& json, std::initializer_list<JsonStep> steps) {
  const auto& value = walkJson(json, steps);
  if (!holds<T>(value)) {
    throw JsonError("JSON: " + way(steps, steps.size()) + " must be " + kind<T> + ", but is " +
                    writeJson(value).substr(0, 40));
  }
  return value.get<T>();
}
template bool readJson(const Json&, std::initializer_list<JsonStep>);
template int readJson(const Json&, std::initializer_list<JsonStep>);
template std::int64_t readJson(const Json&, std::initializer_list<JsonStep>);
template double readJson(const Json&, std::initializer_list<JsonStep>);
template std::string readJson(const Json&, std::initializer_list<JsonStep>);

int wholeOf(const Json& value) {
  if (value.is_boolean()) return value.get<bool>();
  if (value.is_string()) {
    if (const auto whole = readWhole(value.get<std::string>())) return *whole;
  } else if (value.is_number()) {
    const double rounded = roundHalfToEven(value.get<double>());
    // NaN and numbers beyond 2147483647 either way fail this test and reach the throw, because
    // casting them could be undefined.
    if (std::abs(rounded) <= std::numeric_limits<int>::max()) return static_cast<int>(rounded);
  }
  throw JsonError("no whole number: " + writeJson(value));
}

std::string toBase64(const std::vector<std::uint8_t>& bytes) {
  // Four characters for every started group of three bytes: 4 bytes give 8. The closing zero that
  // EVP_EncodeBlock adds lands on the string's own terminator.
  std::string text((bytes.size() + 2) / 3 * 4, '\0');
  EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes.data(), static_cast<int>(bytes.size()));
  return text;
}

std::vector<std::uint8_t> fromBase64(std::string_view text) {
  std::vector<std::uint8_t> bytes(text.size() / 4 * 3);
  const auto size =
      EVP_DecodeBlock(bytes.data(), reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
  if (size < 0 || text.size() % 4 != 0) throw JsonError("JSON: a text that should be Base64 is none");
  // EVP_DecodeBlock counts padding as zero bytes: "QQ==" decodes to 3 bytes, of which 1 is kept.
  const auto padding = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
  bytes.resize(bytes.size() - padding);
  return bytes;
}

}
