/*
 * Turns a raw request into a Request, and values into JSON and back. From cuts path and query
 * piece by piece off the front of one string_view; Text and Number then look fields up in the
 * finished map. WriteValue and ReadValue work on untyped pointers, so the ValueType passed along
 * must be that of the value, as ToText and FromText see to.
 */
#include "server/Request.h"

#include <charconv>
#include <nlohmann/json.hpp>

#include "engine/Preferences.h"

namespace server {

namespace {

// Takes the text up to the first `mark` out of `rest`, and the mark with it.
std::string_view takeUpTo(char mark, std::string_view& rest) {
  // Without a mark, find gives npos and substr takes everything; the min keeps the removal within
  // what is left.
  const std::string_view taken = rest.substr(0, rest.find(mark));
  rest.remove_prefix(std::min(rest.size(), taken.size() + 1));
  return taken;
}

}

std::string percentDecoded(std::string_view text) {
  std::string plain;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const std::string_view digits = text.substr(i + 1, 2);
    unsigned char byte = 0;
    const char* const end = std::from_chars(digits.data(), digits.data() + digits.size(), byte, 16).ptr;
    // An escape needs two hex digits after the sign: "%41" gives "A", while "%zz" or a "%4" at the
    // end stays as it is. A plus is not turned into a space.
    const bool isEscape = text[i] == '%' && end == digits.data() + 2;
    plain += isEscape ? static_cast<char>(byte) : text[i];
    if (isEscape) i += 2;
  }
  return plain;
}

std::string languageOfGame() {
  const std::string chosen = engine::Preferences::shared().readText("mem_set_lang", "default");
  return chosen != "default" ? chosen : engine::Preferences::shared().readText("mem_languageCode", chosen);
}

Request Request::From(std::string_view pathAndQuery, std::string body, std::int64_t now) {
  Request request{.path = std::string(takeUpTo('?', pathAndQuery)), .body = std::move(body), .now = now};
  while (!pathAndQuery.empty()) {
    std::string_view field = takeUpTo('&', pathAndQuery);
    const std::string name(takeUpTo('=', field));
    // A repeated field keeps its last value, and only the value is decoded, not the name.
    request.query[name] = percentDecoded(field);
  }
  return request;
}

std::string Request::Text(std::string_view field) const {
  const auto found = query.find(field);
  return found == query.end() ? "" : found->second;
}

int Request::Number(std::string_view field) const {
  const std::string text = Text(field);
  int number = 0;
  // The 0 stays when the text doesn't start with a number or the number doesn't fit an int;
  // "12abc" gives 12.
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

std::string WriteValue(const void* value, const engine::ValueType& type) {
  engine::Json json;
  type.write(value, json);
  return engine::writeJson(json);
}

void ReadValue(void* value, const engine::ValueType& type, std::string_view text) {
  engine::Reader reader;
  type.read(value, engine::parseJson(text, "request"), reader);
}

}
