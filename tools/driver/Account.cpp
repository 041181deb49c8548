#include "driver/Account.h"

#include <cstring>
#include <nlohmann/json.hpp>

#include "data/DataManager.h"

using namespace engine;

namespace {

// A text that is a document itself is opened too.
void flatten(const Json& json, const std::string& path, Account& account) {
  if (json.is_string()) {
    const Json inner = Json::parse(json.get<std::string>(), nullptr, false);
    if (inner.is_structured()) return flatten(inner, path, account);
  }
  if (!json.is_structured()) return void(account[path] = writeJson(json));
  for (const auto& [key, value] : json.items()) {
    // Tanks, events and items are known by what they are, not by their place in the list.
    const bool hasId = path == "/otherData/eventUser" || path == "/otherData/items";
    const char* const name = path == "/allUnit" ? "type" : hasId ? "id" : nullptr;
    flatten(value, path + "/" + (name ? writeJson(value[name]) : key), account);
  }
}

// A table of numbers travels as one text in Base64; here each of its rows gets a path.
template <class Value>
void unpack(Account& account, const std::string& table, std::size_t keySize, const auto& nameOfKey) {
  const auto found = account.find("/otherData/" + table);
  if (found == account.end()) return;
  const Json text = Json::parse(found->second);
  account.erase(found);
  const auto bytes = fromBase64(text.is_string() ? text.get<std::string>() : "");
  for (std::size_t at = 0; at + keySize + sizeof(Value) <= bytes.size(); at += keySize + sizeof(Value)) {
    std::uint32_t key = 0;
    Value value = 0;
    std::memcpy(&key, &bytes[at], keySize);
    std::memcpy(&value, &bytes[at + keySize], sizeof value);
    account["/" + table + "/" + nameOfKey(key)] = std::to_string(value);
  }
}

}

Account accountNow() {
  Account account;
  flatten(toJson(DataManager::Instance()->GetAllDataToPushServer()), "", account);
  const auto named = [](auto value) {
    return nameOf(value).empty() ? std::to_string(static_cast<int>(value)) : std::string(nameOf(value));
  };
  unpack<std::int32_t>(account, "resValue", 3, [&](std::uint32_t key) {
    return named(static_cast<RES_type>(key & 0xff)) + " " + std::to_string(key >> 8);
  });
  unpack<std::int32_t>(account, "intValue", 2, [&](std::uint32_t key) { return named(static_cast<EKeyInt>(key)); });
  unpack<std::int64_t>(account, "longValue", 2, [&](std::uint32_t key) { return named(static_cast<EKeyLong>(key)); });
  return account;
}
