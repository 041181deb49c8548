#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/Describe.h"

namespace server {

// What the server is asked, taken apart.
struct Request {
  std::string path;  // behind "/api/kestrel/", such as "mail/list"
  std::map<std::string, std::string, std::less<>> query;
  std::string body;
  std::int64_t now = 0;  // Unix milliseconds

  static Request From(std::string_view pathAndQuery, std::string body, std::int64_t now);

  // Empty, or 0, for a field that the query doesn't have.
  std::string Text(std::string_view field) const;
  int Number(std::string_view field) const;
  std::string UserId() const { return Text("userId"); }
};

std::string percentDecoded(std::string_view text);

// In which the server writes: the one that the player has chosen, else that of the device.
std::string languageOfGame();

// For each path, what makes the text of its answer. One that throws is answered with HTTP 500.
using Routes = std::map<std::string, std::function<std::string(const Request&)>, std::less<>>;

// Any value that a record could hold, lists included, to and from the JSON of the wire. Reading throws at a wrong kind.
std::string WriteValue(const void* value, const engine::ValueType& type);
void ReadValue(void* value, const engine::ValueType& type, std::string_view text);

template <class T>
std::string ToText(const T& value) {
  return WriteValue(&value, engine::valueType<T>());
}
template <class T>
T FromText(std::string_view text) {
  T value{};
  ReadValue(&value, engine::valueType<T>(), text);
  return value;
}

}
