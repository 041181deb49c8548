#pragma once
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <nlohmann/json_fwd.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A document whose members keep their order. Source files that look inside include <nlohmann/json.hpp>.
using Json = nlohmann::ordered_json;

struct JsonError : std::runtime_error {
  using runtime_error::runtime_error;
};

// Comments are allowed, and 64 levels, so that nobody who walks through it runs out of stack. A fault throws a
// JsonError that names `file`, the line and what is wrong there.
Json parseJson(std::string_view text, std::string_view file);
// For a text that may be anything: null if it can't be read.
Json jsonOrNull(std::string_view text);

// On one line, or laid out with `indent` spaces a level. Bytes that are no UTF-8 become U+FFFD.
std::string writeJson(const Json& json, int indent = -1);

// A step into a document: the name of a member or the index of an element.
struct JsonStep {
  JsonStep(std::string_view name) : name(name) {}
  JsonStep(const std::string& name) : name(name) {}
  JsonStep(const char* name) : name(name) {}
  JsonStep(std::integral auto index) : index(static_cast<std::int64_t>(index)) {}

  std::string_view name;
  std::int64_t index = -1;  // negative: a name
};
const Json& walkJson(const Json& json, std::initializer_list<JsonStep> steps);

// at(json, "shops", 0, "price"): what stands there. Throws a JsonError that names the way to what is missing.
template <class... Steps>
const Json& at(const Json& json, const Steps&... steps) {
  return walkJson(json, {JsonStep(steps)...});
}

// The same for a value of one kind: bool, int, std::int64_t, double or std::string. Any other kind throws,
// as does a whole number that doesn't fit.
template <class T>
T readJson(const Json& json, std::initializer_list<JsonStep> steps);

template <class T, class... Steps>
T valueAt(const Json& json, const Steps&... steps) {
  return readJson<T>(json, {JsonStep(steps)...});
}

// For documents that are typed by hand: a number rounded to the nearest, a number in a text, or a truth as 1 or 0.
// Anything else throws.
int wholeOf(const Json& value);

std::string toBase64(const std::vector<std::uint8_t>& bytes);
std::vector<std::uint8_t> fromBase64(std::string_view text);  // throws a JsonError if it is none

}
