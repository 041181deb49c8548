/*
 * Holds two tables, the player's values and the authored settings, and looks a key up in the first
 * before the second. Writing and removing touch only the player's table and mark it as changed.
 * keep() then hands that whole table to Files as JSON and clears the mark.
 */
#include "engine/Preferences.h"

#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/PerRun.h"

namespace engine {
namespace {

// The way a number is written decides its type: 1.0 becomes a float, 1 an integer. readFloat on a
// key stored as 1 therefore gives `otherwise`.
std::map<std::string, Preferences::Value, std::less<>> parse(std::string_view text, const std::string& file) {
  const auto json = parseJson(text, file);
  std::map<std::string, Preferences::Value, std::less<>> values;
  for (const auto& [key, value] : json.items()) {
    if (value.is_null()) continue;  // NaN and infinity are written as null
    if (value.is_string()) {
      values[key] = valueAt<std::string>(json, key);
    } else if (value.is_number_float()) {
      values[key] = static_cast<float>(valueAt<double>(json, key));
    } else {
      values[key] = valueAt<std::int32_t>(json, key);
    }
  }
  return values;
}

}

Preferences& Preferences::shared() {
  static PerRun<Preferences> instance;
  return *instance;
}

Preferences::Preferences(std::filesystem::path file) : file_(std::move(file)) {
  try {
    Files::read(file_, [&](const std::string& content) {
      values_ = parse(content, file_.string());
      return true;
    });
  } catch (const FileLost& error) {
    Log::error(error.what());
    // This counts as a change, so the next keep() saves the mark even when nothing else is
    // written.
    writeInt(WereLost, 1);
  } catch (const FileError& error) {
    Log::error(error.what());
    Files::holdBack(true);
  }
}

void Preferences::loadSettings(std::string_view text) {
  // Replaces earlier settings as a whole and leaves changed_ alone, since settings are not saved.
  settings_ = parse(text, "settings.json");
}

// A player's value hides the setting even when its type differs: the readers then give
// `otherwise`, not the setting.
const Preferences::Value* Preferences::find(std::string_view key) const {
  if (const auto value = values_.find(key); value != values_.end()) return &value->second;
  const auto setting = settings_.find(key);
  return setting == settings_.end() ? nullptr : &setting->second;
}

std::int32_t Preferences::readInt(std::string_view key, std::int32_t otherwise) const {
  // get_if takes a null pointer and gives null, so a missing key and a wrong type end the same
  // way.
  const auto* value = std::get_if<std::int32_t>(find(key));
  return value ? *value : otherwise;
}

float Preferences::readFloat(std::string_view key, float otherwise) const {
  const auto* value = std::get_if<float>(find(key));
  return value ? *value : otherwise;
}

std::string Preferences::readText(std::string_view key, std::string_view otherwise) const {
  const auto* value = std::get_if<std::string>(find(key));
  return value ? *value : std::string(otherwise);
}

bool Preferences::has(std::string_view key) const {
  return find(key);
}

// Compares with the player's table only, so a value equal to the setting is still stored. Integer
// 1 over float 1 is a change, because the types differ.
void Preferences::write(std::string_view key, Value value) {
  const auto place = values_.find(key);
  if (place == values_.end()) {
    values_.emplace(key, std::move(value));
  } else if (place->second != value) {
    place->second = std::move(value);
  } else {
    return;
  }
  changed_ = true;
}

void Preferences::writeInt(std::string_view key, std::int32_t value) {
  write(key, value);
}
void Preferences::writeFloat(std::string_view key, float value) {
  write(key, value);
}
void Preferences::writeText(std::string_view key, std::string_view value) {
  write(key, std::string(value));
}

void Preferences::remove(std::string_view key) {
  const auto value = values_.find(key);
  if (value == values_.end()) return;
  // From now on a setting under the same key shows through again.
  values_.erase(value);
  changed_ = true;
}

void Preferences::keep() {
  if (!changed_) return;
  auto json = Json::object();
  for (const auto& [key, value] : values_) {
    // On a JSON object, push_back with a text and a value adds a member.
    std::visit([&json, &key = key](const auto& plain) { json.push_back({key, plain}); }, value);
  }
  Files::keep(file_.string(), writeJson(json, 1));
  // Cleared last: if writing throws, the change stays marked for the next call.
  changed_ = false;
}

}
